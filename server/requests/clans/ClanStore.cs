/*
 * Keeps the items that a clan owns in common and the secret arts it has unlocked. Buy pays from
 * the budget and adds to clan.Store, while Give and Use take single pieces out through TakeOne.
 * UnlockArt raises clan.Arts, which in turn decides which arts Buy will sell. Requests name an
 * item by its position in clan.Store, so positions shift when a stack is used up; Clans.Changed
 * follows each change.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The clan storage, which officers fill from the clan's shop and hand out piece by piece, and the secret arts.</summary>
static class ClanStore
{
    public const int ShopCode = 34;

    /// <summary>
    /// AskPrice is the step of UnlockArt that only asks; any other value pays.
    /// </summary>
    const int Token = 281, FirstArt = 423, LevelsAnArt = 5, LargestStack = 30_000, AskPrice = 0;

    // The prices that clients show.
    static readonly int[] artPrices = [1_000_000, 5_000_000, 10_000_000, 20_000_000, 30_000_000];

    static readonly Text
        StoreFull = new("Kho gia tộc đã đầy.", "The clan storage is full.", "คลังแคลนเต็มแล้ว"),
        Stored = new("Vật phẩm đã vào kho gia tộc.", "The item is in the clan storage.", "ไอเทมเข้าคลังแคลนแล้ว"),
        NoRoom = new("Hành trang của người này đã đầy.", "That member's inventory is full.", "กระเป๋าของสมาชิกคนนี้เต็มแล้ว"),
        Given = new("Đã phát vật phẩm.", "The item has been handed out.", "มอบไอเทมแล้ว"),
        Received = new("Gia tộc phát cho bạn một vật phẩm.", "Your clan has given you an item.", "แคลนมอบไอเทมให้คุณ"),
        NoTokens = new("Hôm nay không thể dùng thêm lệnh bài.", "No more orders can be used today.", "วันนี้ใช้ป้ายคำสั่งครบแล้ว"),
        ArtLocked = new("Gia tộc chưa mở khóa bí thuật này.", "The clan has not unlocked this secret art.", "แคลนยังไม่ได้ปลดล็อกวิชาลับนี้"),
        AllArts = new("Mọi bí thuật đã được mở khóa.", "All secret arts are unlocked.", "ปลดล็อกวิชาลับครบแล้ว");

    static Text NeedsLevel(int level) => new($"Gia tộc cần đạt cấp {level}.", $"The clan needs level {level}.", $"แคลนต้องถึงเลเวล {level}");

    /// <summary>
    /// The price is compared and booked once, so it must be for the whole quantity.
    /// </summary>
    public static void Buy(Player player, int template, int quantity, long price)
    {
        if (player.Game.Clans.Require(player, ClanRank.Deputy) is not { } clan) return;
        Item? stack = clan.Store.Find(item => item.Template == template);
        // A new kind of item needs a free slot, while a known one joins its stack and needs none,
        // but must stay within the limit: 29,990 and 20 more is refused.
        bool isFull = stack is null ? clan.Store.Count >= Clan.StoreSize : stack.Quantity + quantity > LargestStack;
        // Arts are consecutive templates, one for each price, here 423 to 427. With two arts
        // unlocked, 423 and 424 can be bought and 425 to 427 are locked.
        bool isLockedArt = template >= FirstArt + clan.Arts && template < FirstArt + artPrices.Length;
        if (isLockedArt) player.Refuse(ArtLocked);
        else if (price > clan.Silver) player.Refuse(ClanAffairs.BudgetTooLow);
        else if (isFull) player.Refuse(StoreFull);
        else
        {
            if (stack is null) clan.Store.Add(new() { Template = template, Quantity = quantity });
            else stack.Quantity += quantity;
            // The test against clan.Silver keeps the price within the range of an int, so the cast
            // cuts nothing off.
            clan.Book(Clan.Entry.TakenOut, player.Name, -(int)price);
            player.Note(Stored);
            player.Game.Clans.Changed(clan);
        }
    }

    /// <summary>The member must have room for the item.</summary>
    public static void Give(Player player, ByteReader fields)
    {
        byte slot = fields.Byte();
        string name = fields.Text().Trim();

        Clans clans = player.Game.Clans;
        if (clans.Require(player, ClanRank.Deputy, name) is not var (clan, member)) return;
        // Null for a member who is online without being a player. Such a member passes the room
        // test, since null is not false, and the piece simply leaves the store.
        Player? receiver = clans.PlayerOf(member);
        if (clan.Store.ElementAtOrDefault(slot) is not { } stack) player.Refuse(Notices.NoSuchThing);
        else if (!clans.IsOnline(member)) player.Refuse(Notices.NotOnline(member.Name));
        else if (receiver?.HasRoomFor([stack.With(1)]) == false) player.Refuse(NoRoom);
        else
        {
            TakeOne(clan, stack);
            receiver?.Take(stack.With(1));
            receiver?.Note(Received);
            // Officers who give something to themselves get only the receiver's note.
            if (receiver != player) player.Note(Given);
            clans.Changed(clan);
        }
    }

    /// <summary>An order allows one more training.</summary>
    public static void Use(Player player, ByteReader fields)
    {
        byte slot = fields.Byte();

        if (player.Game.Clans.Require(player, ClanRank.Deputy) is not { } clan) return;
        // An empty slot and an item that isn't an order get the same refusal.
        if (clan.Store.ElementAtOrDefault(slot) is not { Template: Token } stack) player.Refuse(Notices.NoSuchThing);
        else if (clan.Tokens == 0) player.Refuse(NoTokens);
        else
        {
            TakeOne(clan, stack);
            // Tokens limits how many orders can be used; the training gained is spent in
            // ClanAffairs.Train.
            clan.Tokens--;
            clan.Trainings++;
            player.Game.Clans.Changed(clan);
        }
    }

    static void TakeOne(Clan clan, Item stack)
    {
        stack.Quantity--;
        // An empty stack would go on filling a slot that Buy counts, and could still be handed
        // out.
        if (stack.Quantity == 0) clan.Store.Remove(stack);
    }

    /// <summary>Requested twice: first for the price, then to pay it.</summary>
    public static void UnlockArt(Player player, ByteReader fields)
    {
        byte step = fields.Byte();

        if (player.Game.Clans.Require(player, ClanRank.Chief) is not { } clan) return;
        int next = clan.Arts + 1;
        // Arts counts what is unlocked, so it is also the index of the next price. With 2
        // unlocked, the third art costs 10,000,000 and needs level 15. With all five unlocked the
        // price falls back to 0, but the first test below refuses before it is used.
        int price = artPrices.ElementAtOrDefault(clan.Arts);
        if (next > artPrices.Length) player.Refuse(AllArts);
        else if (clan.Level < next * LevelsAnArt) player.Refuse(NeedsLevel(next * LevelsAnArt));
        else if (step == AskPrice) player.Send(ServiceCommand.UnlockClanSlot, w => w.Byte(next).Int(price));
        else if (price > clan.Silver) player.Refuse(ClanAffairs.BudgetTooLow);
        else
        {
            clan.Arts = next;
            clan.Book(Clan.Entry.Raised, player.Name, -price);
            player.Game.Clans.Changed(clan);
        }
    }
}

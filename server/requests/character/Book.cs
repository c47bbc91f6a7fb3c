/*
 * Keeps the player's pages of the exploration book, where an id is both the index into World.Books
 * and the key in Self.Book. Unlock takes silver and opens the page at its current level. After
 * that, Count for a fallen monster and Feed for an item both go through Advance, which raises the
 * level once the need is met. Each change is sent to the client as a whole page.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The exploration book. A level is unlocked with silver, and filled by killing the monster or by giving up an item.</summary>
static class Book
{
    public static void SendAll(Player player) =>
        player.Send(FeatureCommand.Books, w => w.LongList(player.Self.Book, (_, page) => Write(w, page.Key, page.Value)));

    static void Send(Player player, int id) => player.Send(FeatureCommand.BookChanged, w => Write(w, id, player.Self.Book[id]));

    static void Write(ByteWriter w, int id, BookPage page) => w.Short(id).Byte(page.Level).Byte(page.Unlocked).Short(page.Count);

    /// <summary>
    /// Ids come from clients as signed numbers; a negative or too large one gives null, which
    /// callers refuse.
    /// </summary>
    static BookEntry? Entry(Player player, int id) => player.Game.World.Books.ElementAtOrDefault(id);

    public static void Unlock(Player player, ByteReader fields)
    {
        short id = fields.Short();

        // A new page enters Self.Book only after payment, so a refusal leaves no trace. WearBadge
        // depends on this, as it takes the mere presence of a page for an unlocked level.
        BookPage page = player.Self.Book.GetValueOrDefault(id) ?? new();
        if (Entry(player, id) is not { } entry || page.IsOpen || page.Level >= entry.Need.Length) player.Refuse(Notices.NothingHappens);
        else if (player.Self.Silver < entry.PriceOf(page.Level)) player.Refuse(Notices.NotEnoughMoney);
        else
        {
            player.Self.Silver -= entry.PriceOf(page.Level);
            player.SendMoney();
            page.Unlocked = page.Level;
            player.Self.Book[id] = page;
            Send(player, id);
            player.Send(FeatureCommand.UnlockBook);
        }
    }

    public static void Feed(Player player, ByteReader fields)
    {
        fields.Byte(); // the tab
        byte slot = fields.Byte();
        short id = fields.Short();

        if (Entry(player, id) is not { } entry || OpenPage(player, id) is not { } page) player.Refuse(Notices.NothingHappens);
        else if (player.InBag(slot)?.Template != entry.FoodOf(page.Level)) player.Refuse(Notices.NotForThisWork);
        else
        {
            player.UseUp(slot);
            Advance(player, id);
        }
    }

    public static void Count(Player player, Monster fallen)
    {
        // The kind must match too, because What holds a badge's id in other entries. A monster
        // without an entry gives -1 and is not counted.
        int id = Array.FindIndex(player.Game.World.Books, entry => entry.Kind == BookEntry.Monster && entry.What == fallen.Template.Id);
        if (id >= 0 && OpenPage(player, id) is not null) Advance(player, id);
    }

    static BookPage? OpenPage(Player player, int id) =>
        player.Self.Book.GetValueOrDefault(id) is { IsOpen: true } page && page.Level < player.Game.World.Books[id].Need.Length ? page : null;

    static void Advance(Player player, int id)
    {
        BookPage page = player.Self.Book[id];
        page.Count++;
        // With a need of 10, the tenth count moves level 0 to level 1 and starts again from 0,
        // while Unlocked stays at 0.
        if (page.Count >= player.Game.World.Books[id].Need[page.Level]) (page.Level, page.Count) = (page.Level + 1, 0);
        Send(player, id);
    }

    /// <summary>The badge is the character's from its first unlocked level on.</summary>
    public static void WearBadge(Player player, ByteReader fields)
    {
        short id = fields.Short();

        if (Entry(player, id) is not { Kind: BookEntry.Badge } entry || !player.Self.Book.ContainsKey(id))
        {
            player.Refuse(Notices.NoSuchThing);
            return;
        }
        player.GainBadge(entry.What);
        player.WearBadge(entry.What);
        player.Send(FeatureCommand.BookBadge);
    }
}

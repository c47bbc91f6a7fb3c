/*
 * Changes the player's own character: level, money, items, health, effects, companions, badge and
 * main quest. Simple rows call the player directly, and the others use the methods below. Typed
 * numbers are limited instead of rejected, and missing or unreadable ones get a default, so the
 * methods don't check for bad input themselves. A refusal means that the game could not apply the
 * change.
 */
namespace Kessar.Server;

/// <summary>Commands for the player's own character.</summary>
static class OwnCommands
{
    public static readonly CommandTable Table = new(new("Nhân vật", "Your character", "ตัวละครของคุณ"))
    {
        { "level", "[n]", "lên cấp", "rise to this level, or the next", RiseTo },
        { "exp", "n", "nhận kinh nghiệm", "gain experience", (player, amount) => player.Gain(amount.Number(100, int.MaxValue)) },
        { "money", "[n]", "nhận xu, yên và vàng", "silver, Coin and gold", Pay },
        { "item", "id [n]", "nhận vật phẩm", "an item into the inventory", GiveItem },
        { "heal", "", "hồi đầy HP", "full HP", (player, _) => player.Heal(player.MaxHp) },
        { "die", "", "gục ngã", "fall", (player, _) => player.Die() },
        { "effect", "id [giây] | id [seconds]", "trạng thái có thời gian", "a state that lasts for a while", GiveState },
        { "pet", "[id]", "quái vật này đi theo; 0 cho nó về", "this monster follows you; 0 sends it home", GivePet },
        { "train", "[n]", "thú đang cưỡi nhận kinh nghiệm", "the mount that you ride gains experience", Train },
        { "phone", "[số] | [number]", "tài khoản đã xác thực số này", "your account has verified this number", (player, number) => People.SetPhone(player, number.Or("0900000000", "0900000000")) },
        { "summon", "[giây] | [seconds]", "gọi một con rối cùng đánh", "a puppet fights at your side", (player, number) => player.Summon(number.Seconds(60)) },
        { "clone", "[giây] | [seconds]", "gọi phân thân đi theo", "a clone follows you", (player, number) => player.CallClone(number.Seconds(60)) },
        { "badge", "id", "đeo huy hiệu", "wear a badge", WearBadge },
        { "quest", "n", "đến nhiệm vụ chính thứ n", "the main quest of this number is next", SkipToQuest },
    };

    static void RiseTo(Player player, Arguments number)
    {
        // The wanted level is turned into the total experience that it takes. Without a number it
        // is the next level, and Of stops at the last row of the experience table.
        long goal = Stats.Threshold(player.Game.World, number.Of(player.Game.World.Experience, player.Level + 1));
        // Only the difference is gained: with a goal of 1000 and 700 already there, it is 300. A
        // lower level than the present one changes nothing.
        if (goal > player.Self.Exp) player.Gain(goal - player.Self.Exp);
    }

    static void Pay(Player player, Arguments number)
    {
        const int SilverAGold = 100;
        int amount = number.Number(100_000, most: 100_000_000);
        player.Earn(amount);
        player.EarnYen(amount);
        // Whole division, so the default of 100,000 brings 1,000 gold, and an amount below 100
        // brings none.
        player.EarnGold(amount / SilverAGold);
    }

    static void GiveItem(Player player, Arguments numbers)
    {
        const int MostPieces = 999;
        int template = numbers.Of(player.Game.World.Items, 13);
        // The first number is the item and the second the quantity: "/item 13 5" gives five pieces
        // of item 13. A quantity of 0 is raised to 1.
        player.Take(new Item { Template = template, Quantity = Math.Max(1, numbers.Number(1, MostPieces, position: 1)) });
    }

    static void GiveState(Player player, Arguments numbers)
    {
        int state = numbers.Of(player.Game.World.TimedEffects, 24);
        // Seconds become milliseconds here. The longest wait of 3600 gives 3,600,000, which fits
        // easily in an int.
        if (!player.AddEffect(state, numbers.Seconds(10, position: 1) * 1000, 10)) player.Refuse(Notices.NothingHappens);
    }

    static void GivePet(Player player, Arguments number)
    {
        const int Firefly = 70;
        int template = number.Of(player.Game.World.Monsters, Firefly);
        // Position 0 means that the pet goes home, so the monster at that position can't be chosen
        // as a pet.
        player.SetPet(template == 0 ? Person.NoPet : template);
    }

    static void Train(Player player, Arguments amount)
    {
        // Training needs a mount in the Ridden slot. Without a number it gains PerLevel, and at
        // most enough for TopUpgrade levels.
        if (player.Self.Mounts[Mounts.Ridden] is null) player.Refuse(Notices.NothingHappens);
        else Mounts.Train(player, amount.Number(Mounts.PerLevel, Mounts.TopUpgrade * Mounts.PerLevel));
    }

    static void WearBadge(Player player, Arguments number)
    {
        int type = number.Of(player.Game.World.Badges, 0);
        // The badge is gained before it is worn, so that the player wears one of their own.
        player.GainBadge(type);
        player.WearBadge(type);
    }

    static void SkipToQuest(Player player, Arguments number)
    {
        // Set before the record is sent below, so that the client receives the new quest number.
        player.Self.Quest = number.Of(player.Game.World.Quests, 0);
        // A step of 0 or more counts as a quest in progress, which is dropped so that its step
        // doesn't carry over to the new quest.
        if (player.Self.QuestStep >= 0) player.DropMainQuest();
        player.Client.Send(StateCommand.OwnCharacter, w => OwnRecord.Write(w, player));
        Room room = player.Room!;
        player.GoNear(room, room.Map.Start.X, room.Map.Start.Y);
    }
}

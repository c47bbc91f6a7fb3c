namespace Kessar.Server;

/// What happens to one's own character.
static class OwnCommands
{
    public static readonly CommandTable Table = new(new("Nhân vật", "Your character"))
    {
        { "level", "[n]", "lên cấp", "rise to this level, or the next", RiseTo },
        { "exp", "n", "nhận kinh nghiệm", "gain experience", (player, amount) => player.Gain(amount.Number(0, 100)) },
        { "money", "[n]", "nhận xu, yên và lượng", "coins, yen and gold", Pay },
        { "item", "id [n]", "nhận vật phẩm", "an item into the bag", GiveItem },
        { "heal", "", "hồi đầy máu", "full health", (player, _) => player.Heal(player.MaxHp) },
        { "die", "", "gục ngã", "fall", (player, _) => player.Die() },
        { "effect", "id [giây]", "trạng thái có thời gian", "a state that lasts for a while", (player, number) => player.AddEffect(number.Number(0, 24), number.Number(1, 10) * 1000, 10) },
        { "badge", "id", "đeo huy hiệu", "wear a badge", WearBadge },
        { "quest", "n", "đến nhiệm vụ chính thứ n", "the main quest of this number is next", SkipToQuest },
    };

    static void RiseTo(Player player, Arguments number)
    {
        long goal = Stats.Threshold(player.Game.World, number.Number(0, player.Level + 1));
        if (goal > player.Self.Exp) player.Gain(goal - player.Self.Exp);
    }

    static void Pay(Player player, Arguments number)
    {
        int amount = number.Number(0, 100_000);
        player.Earn(amount);
        player.EarnYen(amount);
        player.Self.Gold += amount / 100;
        player.Send(StateCommand.GoldGained, w => w.Int(amount / 100));
    }

    static void GiveItem(Player player, Arguments numbers)
    {
        int template = numbers.Number(0, 13);
        if (template >= 0 && template < player.Game.World.Items.Length) player.Take(new Item { Template = template, Quantity = numbers.Number(1, 1) });
        else player.Refuse(Notices.NoSuchThing);
    }

    static void WearBadge(Player player, Arguments number)
    {
        player.Badge = number.Number(0, 0);
        player.Room!.Tell(FeatureCommand.WearBadge, w => w.Int(player.Id).Byte(player.Badge.Value));
    }

    static void SkipToQuest(Player player, Arguments number)
    {
        (player.Self.Quest, player.Self.QuestStep) = (number.Number(0, 0), -1);
        player.Client.Send(StateCommand.OwnCharacter, w => OwnRecord.Write(w, player));
        player.GoTo(player.Room!.Map, player.Room.Map.Start, player.Room.Zone);
    }
}

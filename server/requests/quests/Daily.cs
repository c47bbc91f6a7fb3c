/*
 * Gives out, tracks and pays the hunting orders. Do carries out the officer's menu choices: Give
 * stores a task under its kind, and Pay ends it, counts it for the day and rewards it. Count
 * advances the tasks as monsters are reported to it. A character holds at most one task of each
 * kind, in Tasks, and the day's totals are in OrdersDone, valid only while LastOrder is today.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Hunting orders of the bounty officer: so many monsters of one kind, or one boss.</summary>
static class Daily
{
    /// <summary>
    /// These serve as keys of Tasks and OrdersDone, and are sent to the client as well.
    /// </summary>
    public const int Hunt = 0, Boss = 1;
    const int HuntedMonsters = 10, HuntYen = 2000, BossYen = 10_000, ExpPerLevel = 50;

    // Clients show how many hunts of 20 are done.
    const int HuntsADay = 20, BossesADay = 5;

    /// <summary>
    /// Counts from an earlier day read as 0 here, though they stay stored until CountDone clears
    /// them.
    /// </summary>
    public static int DoneToday(Character self, int kind) => self.LastOrder == Clans.Today ? self.OrdersDone.GetValueOrDefault(kind) : 0;

    public static int LeftToday(Character self, int kind) => (kind == Boss ? BossesADay : HuntsADay) - DoneToday(self, kind);

    /// <summary>what: "take", "drop", "done" or "go".</summary>
    public static void Do(Player player, NpcTemplate npc, int kind, string what)
    {
        Dictionary<int, DailyTask> tasks = player.Self.Tasks;
        // A client that stands beside the officer hands its boss in by the hunt's entry.
        if (what == "done" && tasks.GetValueOrDefault(kind) is not { IsDone: true } && tasks.GetValueOrDefault(Boss) is { IsDone: true }) kind = Boss;

        // Looked up after the kind may have changed above. With a task in hand, "take" falls
        // through to the last two branches and acts like "done".
        DailyTask? task = tasks.GetValueOrDefault(kind);
        if (task is null && what == "take" && LeftToday(player.Self, kind) <= 0) Npcs.SayUntilClosed(player, npc, Notices.NoOrderLeft);
        else if (task is null && what == "take") Give(player, npc, kind);
        else if (task is null) Npcs.SayUntilClosed(player, npc, Notices.NoTask);
        else if (what == "drop") End(player, kind);
        else if (what == "go") player.GoTo(player.Game.World.Maps[task.Map]);
        else if (!task.IsDone) Npcs.SayUntilClosed(player, npc, Notices.NotDoneYet);
        else Pay(player, npc, kind);
    }

    static void Pay(Player player, NpcTemplate npc, int kind)
    {
        End(player, kind);
        CountDone(player.Self, kind);
        player.EarnYen(kind == Boss ? BossYen : HuntYen);
        // At level 9 a hunt earns 50 * 10 = 500 and a boss 1000.
        player.Gain(ExpPerLevel * (1 + player.Level) * (kind == Boss ? 2 : 1));
        Npcs.Say(player, npc, Notices.BountyPaid);
    }

    static void CountDone(Character self, int kind)
    {
        // The test must come before LastOrder is set, or the old counts would be carried into
        // today. Both kinds share the date, so both are cleared.
        if (self.LastOrder != Clans.Today) self.OrdersDone.Clear();
        self.LastOrder = Clans.Today;
        self.OrdersDone[kind] = DoneToday(self, kind) + 1;
    }

    static void End(Player player, int kind)
    {
        // Dropping a task also ends here, without counting towards the daily limit.
        player.Self.Tasks.Remove(kind);
        player.Send(MainCommand.DailyTaskGone, w => w.Byte(kind));
    }

    // The monster nearest to the player's level. An edited world may have no boss.
    static void Give(Player player, NpcTemplate npc, int kind)
    {
        // At level 30, a monster of level 32 is chosen over one of level 27. MinBy gives null when
        // no monster fits the kind.
        var prey = player.Game.World.Maps.Values
            .SelectMany(map => map.Monsters, (map, monster) => new { Map = map, Monster = monster })
            .Where(each => (each.Monster.Rank == Monster.BossRank) == (kind == Boss))
            .MinBy(each => Math.Abs(each.Monster.Level - player.Level));
        if (prey is null)
        {
            Npcs.SayUntilClosed(player, npc, Notices.NoOrderLeft);
            return;
        }
        player.Self.Tasks[kind] = new(prey.Monster.Template, prey.Map.Id, kind == Boss ? 1 : HuntedMonsters);
        Send(player, kind);
        Npcs.Chatter(player, npc);
    }

    public static void SendAll(Player player)
    {
        foreach (int kind in player.Self.Tasks.Keys) Send(player, kind);
    }

    static void Send(Player player, int kind)
    {
        // The task must already be stored, as the indexer throws for a missing kind.
        DailyTask task = player.Self.Tasks[kind];
        WorldData world = player.Game.World;
        player.Send(MainCommand.DailyTask, w => w
            .Byte(kind).Int(task.Count).Int(task.Goal)
            .Text(player.Read(kind == Boss ? Notices.BossTask : Notices.HuntTask)).Text(player.Read(world.MapNames[task.Map]))
            .Byte(task.Monster).Byte(task.Map).Text(player.Read(world.Monsters[task.Monster].Name)));
    }

    public static void Count(Player player, Monster monster)
    {
        // Only the task objects change. Adding to the dictionary inside this loop would make the
        // enumeration throw.
        foreach ((int kind, DailyTask task) in player.Self.Tasks)
        {
            // A hunt accepts any monster of the template, bosses included, so one kill can count
            // for both tasks.
            bool isWanted = task.Monster == monster.Template.Id && (kind == Hunt || monster.IsBoss);
            if (!isWanted || task.IsDone) continue;
            task.Count++;
            player.Send(MainCommand.DailyTaskCount, w => w.Byte(kind).Int(task.Count));
        }
    }
}

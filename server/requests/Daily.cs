/*
 * Gives, counts and pays the tasks of the day, with at most one of each kind in player.Tasks. Do
 * chooses the step from the word it is given and the state of the task: Give stores a new task,
 * and End removes it, with or without pay. Count raises a task when a monster matches it. Each of
 * these changes is also sent to the client.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// Tasks of the day: so many monsters of one kind, or one boss.
static class Daily
{
    public const int Hunt = 0, Boss = 1;
    const int Amount = 10;

    /// What: "take", "drop", "done" or "go".
    public static void Do(Player player, NpcTemplate npc, int kind, string what)
    {
        DailyTask? task = player.Tasks.GetValueOrDefault(kind);
        if (task is null && what == "take") Give(player, npc, kind);
        else if (task is null) Npcs.Say(player, npc, Notices.NoTask);
        else if (what == "drop") End(player, kind);
        else if (what == "go") player.GoTo(player.Game.World.Maps[task.Map]);
        else if (what == "take" || task.Count < task.Goal) Npcs.Say(player, npc, Notices.NotDoneYet);
        else
        {
            // Reached only with the count at its goal. The task is removed before the pay, so
            // asking again finds no task.
            End(player, kind);
            // Since kind is 0 or 1, a hunt pays 2000 and a boss 10000. Other numbers for the kinds
            // would change the pay.
            player.EarnYen(2000 * (1 + 4 * kind));
            // At level 30 a hunt gives 50 * 31 = 1550 and a boss twice that, 3100.
            player.Gain(50 * (1 + player.Level) * (1 + kind));
            Npcs.Chatter(player, npc);
        }
    }

    static void End(Player player, int kind)
    {
        player.Tasks.Remove(kind);
        player.Send(MainCommand.DailyTaskGone, w => w.Byte(kind));
    }

    /// The prey nearest to the player's level.
    static void Give(Player player, NpcTemplate npc, int kind)
    {
        (GameMap map, MapMonster monster) = player.Game.World.Maps.Values
            .SelectMany(map => map.Monsters, (map, monster) => (map, monster))
            .Where(each => each.monster.Rank == Monster.BossRank == (kind == Boss))
            .MinBy(each => Math.Abs(each.monster.Level - player.Level));
        // Do calls Give only when no task of this kind exists, so none is overwritten. A boss has
        // to be counted once, other prey ten times.
        var task = player.Tasks[kind] = new DailyTask(monster.Template, map.Id, kind == Boss ? 1 : Amount);
        int language = player.Client.Language;
        player.Send(MainCommand.DailyTask, w => w
            .Byte(kind).Int(task.Count).Int(task.Goal)
            .Text((kind == Boss ? Notices.BossTask : Notices.HuntTask).In(language)).Text(map.Name.In(language))
            .Byte(task.Monster).Byte(task.Map).Text(player.Game.World.Monsters[task.Monster].Name.In(language)));
        Npcs.Chatter(player, npc);
    }

    public static void Count(Player player, Monster monster)
    {
        foreach ((int kind, DailyTask task) in player.Tasks)
        {
            // The map is not compared, so the same kind of monster counts wherever it is met. A
            // full task is passed over, which keeps Count from going beyond Goal.
            if (task.Monster != monster.Template.Id || task.Count >= task.Goal || kind == Boss && !monster.IsBoss) continue;
            task.Count++;
            player.Send(MainCommand.DailyTaskCount, w => w.Byte(kind).Int(task.Count));
        }
    }
}

sealed record DailyTask(int Monster, int Map, int Goal)
{
    /// <summary>
    /// Starts at 0 and is the only part that changes once the task is given.
    /// </summary>
    public int Count { get; set; }
}

/*
 * Edits a copy of the world's files, starts a server on that copy and checks that the additions
 * work in play. The new rows refer to one another by number: the map places the NPC, monster and
 * item, the book teaches the skill, and the quest needs the monster and the NPC. All edits must
 * therefore be done before the copy is read or the server starts.
 */
using System.Collections.Concurrent;
using Kessar.Server.World;

namespace Kessar.Server.Tests;

// A custom world, as the server's README describes it.
public sealed class OwnWorldTests : IDisposable
{
    const int Book = 2000, Apple = 2001;

    // The next free numbers.
    static readonly WorldData original = ServerFixture.World;
    /// <summary>
    /// Static fields are set in the order of the text, so these must stay below the original world
    /// that they count from. Lists use their length as the next number, while a skill takes the
    /// highest id plus one.
    /// </summary>
    static readonly int
        Map = Enumerable.Range(0, original.MapNames.Length).First(map => !original.Maps.ContainsKey(map)),
        Monster = original.Monsters.Length, Npc = original.Npcs.Length, Skill = 1 + original.Classes.SelectMany(own => own.Skills).Max(skill => skill.Id);

    readonly WorldCopy copy = new();

    public void Dispose() => copy.Dispose();

    void Append(string file, string rows) => copy.Edit(file, text => text + rows);

    /// <summary>
    /// Cuts the closing bracket off the JSON array and writes it again after the new entry;
    /// trailing white space must go first, or the cut would hit that instead.
    /// </summary>
    void AppendToList(string file, string entry) => copy.Edit(file, text => text.TrimEnd()[..^1] + $",{entry}]");

    [Fact]
    public void Custom_maps_monsters_items_NPCs_quests_and_skills_work()
    {
        File.WriteAllText(copy.In($"maps/{Map}.txt"), $"""
            name Vườn táo | Orchard | สวนแอปเปิล
            start 4 2
            exit 0 2 1 1 to 1 at 72 15
            npc {Npc} at 8 2
            monster {Monster} level 2 at 14 2
            item {Apple} at 6 2

            tiles
            ....................
            ....................
            ....................
            ====================
            """);
        Append("monsters.tsv", $"{Monster}\t1\t1\t1\t1\t11\t20\t2\t34\t26\ttoad\t\t0\t0\t-1\t{Apple}\tCóc táo | Apple toad | คางคกแอปเปิล\n");
        Append("items.tsv", $"{Book}\t27\t2\t1\t1\t3040\t0\t0\t{Skill}\t9\t\tSách táo | Book of apples | ตำราแอปเปิล\n{Apple}\t18\t2\t0\t1\t3040\t1\t0\t5\t9\t\tTáo | Apple | แอปเปิล\n");
        Append("skills.tsv", $"1\t{Skill}\t1\t1\t5\t0\t400\t54\t40\t1\t100\t-1\t0\t6\t25\t\t\tTrảm táo | Apple cut | ดาบแอปเปิล\n");
        // The row is found by its exact text: if the shop's row changes in the world's files, this
        // replaces nothing and raises no error.
        copy.Edit("shops.tsv", text => text.Replace("\n8\txu\t1\t23-34", $"\n8\txu\t1\t23-34 {Apple}"));
        AppendToList("npcs.json", """{ "name": "Bà Táo | Granny Apple | ยายแอปเปิล", "talk": ["Ăn đi! | Eat! | กินสิ!"], "menu": [{ "name": "Ăn | Eat | กิน", "icon": 0, "do": "open 8" }] }""");
        AppendToList("side-quests.json", $$"""
            { "name": "Cóc | Toads | คางคก", "note": "Giúp! | Help! | ช่วยด้วย!", "thanks": "Cảm ơn! | Thanks! | ขอบคุณ!", "npc": {{Npc}}, "map": {{Map}}, "exp": 100, "yen": 7, "steps": [
              { "name": "Đuổi cóc | Chase the toad | ไล่คางคก", "kind": "kill", "map": {{Map}}, "monster": {{Monster}}, "count": 1 },
              { "name": "Về | Back | กลับ", "kind": "report", "npc": {{Npc}}, "map": {{Map}} }] }
            """);
        WorldData world = copy.Read();
        using PracticeServer server = new(new() { WorldFolder = copy.Folder, SteppedWithSeed = 1 });
        using TestPlayer player = new(server, "Mai");
        Player hero = server.Game.FindPlayer("Mai")!;

        player.TravelTo(Map);
        player.Command($"/item {Book}");
        player.Client.CatchUp();
        // The book is used by its place in the bag, which is looked up because the new player may
        // carry other things.
        player.Client.Send("0B", $"{Array.FindIndex(hero.Self.Bag, item => item?.Template == Book):X2}");
        player.Client.CatchUp();
        Assert.Contains(Skill, hero.Self.Skills.Keys);

        // The appended quest is the last of the list, so its number is the length less one.
        hero.Self.SideQuest = world.SideQuests.Length - 1;
        player.MoveTo(world.Maps[Map].Npcs[0].At);
        TalkOfTheQuest();
        player.Client.Send("2F", $"{Npc:X2} 00");
        player.Client.CatchUp();
        Assert.Equal(StepKind.Kill, hero.SideStep!.Kind);

        // One blow with the new skill must kill the new monster, as the next line expects the
        // quest to have moved on.
        hero.Attack(Skill, [0], []);
        Assert.Equal(StepKind.Report, hero.SideStep!.Kind);
        // Read after the kill and just before the report, so that the difference of 7 is the
        // quest's reward alone.
        long yen = hero.Self.Yen;
        TalkOfTheQuest();
        Assert.Equal(yen + 7, hero.Self.Yen);

        void TalkOfTheQuest()
        {
            // Talking takes two requests: 28 addresses the NPC and 1D picks the first entry of its
            // menu.
            player.Client.Send("28", $"{Npc:X4}");
            player.Client.Send("1D", $"{Npc:X2} 00 00");
            player.Client.CatchUp();
        }
    }

    // A custom world may be older than the rule that shops show a range below each value.
    [Fact]
    public void Item_values_below_the_range_are_raised_and_logged_once()
    {
        const int Sword = 95;
        // Lowers one value of the sword from 98 to 49, which puts it below the range.
        copy.Edit("items.tsv", text => text.Replace("\t0:98 10:11 23:99\tKiếm đồng", "\t0:49 10:11 23:99\tKiếm đồng"));
        ConcurrentQueue<string> log = [];
        using PracticeServer server = new(new() { WorldFolder = copy.Folder, SteppedWithSeed = 1, Log = log.Enqueue });

        // Reading the edited file gives the original options again, so 49 was raised to 98.
        Assert.Equal(original.Items[Sword].Options, copy.Read().Items[Sword].Options);
        Assert.EndsWith($"of the items {Sword}", Assert.Single(log, line => line.Contains("items.tsv")));
    }
}

/*
 * Runs a single update of a character for whom every step has work to do, and compares the
 * recorded story with the expected one. The constructor prepares the character and the marks,
 * StoryOf runs the tick, and Note writes the story whenever Watched is called or the session sends
 * a message. Each test then changes one circumstance: the role, an exit, an injury or a flight.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// The order of a character's tick. Everything is due at once; each step leaves a mark, and the marks are read whenever the
// tick sends something or calls what a subclass may replace. Marks that appear between two such moments stand in one line.
public class TickOrderTests : CharTest
{
    /// <summary>
    /// Notes the call before passing it on, so the marks written with it belong to the steps that
    /// came earlier.
    /// </summary>
    sealed class Watched(Action<string> note) : Char
    {
        public override void updateListMove()
        {
            note("follows reports");
            base.updateListMove();
        }

        public override void updateRun()
        {
            note("runs");
            base.updateRun();
        }
    }

    readonly List<string> story = [];
    /// <summary>
    /// A mark is a condition that is false at the start and becomes true through one step; it is
    /// removed once it has been told.
    /// </summary>
    readonly List<(string Name, Func<bool> IsLeft)> marks;
    readonly Watched c;

    public TickOrderTests()
    {
        Lay(floor);
        GameCanvas.objGame = mUILib.CreatePanel(Stage.Canvas, 0, 0, 512, 288, "Game");
        ManagerDataGame.sks = new SkillPaint[39];
        c = new(Note)
        {
            x = 100, y = 120, speed = 2.5f, statusM = Char.S_STAND, HP = 10, maxHP = 100, MP = 10, maxMP = 100, cmtoChar = true,
            isKeyHold_6 = true, countBuocCHan = 0, resultTest = 5, isThuCuoi = true, vitaWolf = 900, isEffBatTu = true,
            wdx = 50, wdy = 120, moveFast = [10, 300, 120], listItemBag = [Item(ItemGame.T_HP), Item(ItemGame.T_EAT), Item(ItemGame.T_MP)],
        };
        c.listItemThuNuoi[4] = Item(ItemGame.T_MON4, 443);
        // The stamina starts at 900, above this 499, and its mark waits for exactly 499.
        c.listItemThuNuoi[4].options = [new() { param = 499, optTemplate = new() { id = 66 } }];
        c.listEff.Add(Effect(5, type: 7));
        c.startFlyText("-1", 100, 90, 0, -2, FlyTextObjMap.RED);
        // Names that share a line of the story appear in the order of this list, not in the order
        // of their steps. The mark "shield on" also asks for count 1, because the shield is
        // already on before the tick.
        marks =
        [
            ("keys", () => c.vx != 0),
            ("dust", () => c.countBuocCHan == 1),
            ("shield off", () => !c.isEffBatTu),
            ("duel result", () => c.resultTest == 4),
            ("texts", () => c.countStartFlyText == 4),
            ("stamina", () => c.vitaWolf == 499),
            ("dismounts", () => !c.isThuCuoi),
            ("shield on", () => c.count == 1 && c.isEffBatTu),
            ("camera", () => LoadMapgame.cmTo.X == 100 - 256 + 25),
            ("count", () => c.tick == 1),
            ("stop noted", () => c.isLastMove),
            ("name hidden", () => !c.paintName),
            ("dies", () => c.statusM == Char.S_DEADFLY),
            ("teleports", () => c.x == 300),
        ];
        // Pings are left out; a used item also tells its cell, the first byte of the message, so
        // that the three uses can be told apart.
        session.OnSend = m =>
        {
            if (m.command != CmdMsg.PING) Note("sends " + m.command + (m.command == CmdMsg.ITEM_USE ? " for cell " + m.getData()[0] : ""));
        };
        (Char.isAHP, Char.isAMP, AutomaticPopupQor.perHp, AutomaticPopupQor.perMp) = (true, true, 50, 50);
        AutomaticPopupQor.isDungTA = true;
        now += 4000;
        GameCanvas.gameTick = 20;
    }

    /// <summary>
    /// Puts the fresh marks before the moment, since their steps ran before it. They are collected
    /// into an array first, because removing them changes the list that is being searched.
    /// </summary>
    void Note(string moment)
    {
        string[] fresh = [.. marks.Where(mark => mark.IsLeft()).Select(mark => mark.Name)];
        marks.RemoveAll(mark => fresh.Contains(mark.Name));
        if (fresh.Length > 0) story.Add(string.Join(", ", fresh));
        story.Add(moment);
    }

    List<string> StoryOf(bool isPlayer)
    {
        if (isPlayer) (Char.mChar, c.me) = (c, true);
        c.update();
        // A last moment is needed to collect marks that appeared after the final call or message.
        Note("end");
        return story;
    }

    static readonly string[] playersStart =
    [
        "keys", "sends 1", "dust, shield off, duel result, texts, stamina, dismounts",
        "sends 11 for cell 0", "sends 11 for cell 1", "sends 11 for cell 2", "shield on, camera, count",
    ];

    /// <summary>
    /// No message separates "stop noted" from the count, so it joins the last line of the shared
    /// start. The mark "teleports" is expected in none of the stories: the move to x 300 must not
    /// happen.
    /// </summary>
    [Fact]
    public void The_steps_of_the_heros_tick_keep_their_order() =>
        Assert.Equal([.. playersStart[..^1], playersStart[^1] + ", stop noted", "runs", "dies", "end"], StoryOf(isPlayer: true));

    [Fact]
    public void An_exit_ends_the_heros_tick()
    {
        // The hero at (100, 120) stands in this exit, so the tick stops at its message, before he
        // runs or dies.
        LoadMapgame.vLink.Add(new(90, 0, 110, 240));
        Assert.Equal([.. playersStart, "sends -17", "end"], StoryOf(isPlayer: true));
    }

    /// <summary>
    /// Another player sends nothing, so all early steps fall into one line. "shield off" is missing
    /// there because the shield is on again by the time the marks are first read.
    /// </summary>
    [Fact]
    public void The_steps_of_another_players_tick_keep_their_order()
    {
        AddOther(110, 120);
        Assert.Equal(
            ["keys, dust, duel result, texts, stamina, dismounts, shield on, camera, count, name hidden", "follows reports", "runs", "dies", "end"],
            StoryOf(isPlayer: false));
    }

    [Fact]
    public void An_injury_replaces_only_the_movement_step()
    {
        c.isInjure = 2;
        // The first line is skipped; what matters is that "runs" is absent while the steps around
        // it remain.
        Assert.Equal(["follows reports", "dies", "end"], StoryOf(isPlayer: false)[1..]);
        Assert.Equal(1, c.isInjure);
    }

    // The keys use the speed of the mount that the same tick removes; the step precedes the flight, and the flight ends the teleport.
    [Fact]
    public void Each_step_uses_the_result_of_the_previous_one()
    {
        c.moveFast = null;
        StoryOf(isPlayer: true);
        // The step is 3 units, more than the character's own speed of 2.5, so the mount still
        // counted when the keys were read.
        Assert.Equal((103, 120, Char.S_DEADFLY, 0), (c.x, c.y, c.statusM, c.cp1));

        (c.wdx, c.moveFast) = (50, [10, 300, 60]);
        // A teleport to (300, 60) is set during the flight, yet the character moves only 13.25
        // units left and 9 up from (103, 120).
        c.update();
        Assert.Equal((89.75f, 111, Char.S_DEADFLY), (c.x, c.y, c.statusM));
    }
}

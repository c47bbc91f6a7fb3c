/*
 * Checks who becomes the hero's target: by the search that runs with the game's ticks, on a key
 * press, through the change button and by taps on the map. A test builds its scene from a short
 * text with Set, drives the game through findFocus, retarget, changeFocus or a click, and then
 * usually compares the name that Focus reports. Two rules are also asked directly, whyNoFocus for
 * refusals and isMeCanAttackOtherPlayer for enmity. The scene lives in static game state such as
 * GameCanvas.gameTick, Char.isManualFocus and MapScr.listCharInMap, so Set comes first and the
 * order of the steps after it is part of the case.
 */
namespace Kessar.Tests;

/// <summary>
/// A situation is a list of entries parted by semicolons. An entry begins with a kind, then gives
/// the place relative to the hero as "x" or "x,y", where a negative y is higher up, then its
/// traits; "me" has no place and describes the hero. Names count within a kind in the order of the
/// text: "monster 90; monster -60; monster 60" makes monster1 to monster3, and the second and third
/// are equally near. Adding an entry before others of its kind therefore shifts the expected names.
/// </summary>
public class FocusTests : SituationTest
{
    /// <summary>
    /// Many rows come in pairs that enclose a limit, so a changed distance can empty a case of its
    /// meaning. A focused monster at 100 is kept although another stands at 10, but at 101 it is
    /// given up. An NPC at 30 is preferred to a player at 10, one at 31 is not. In a battle an
    /// enemy at 50 that was fought is kept, one at 51 loses to the nearer enemy. The traits "focus"
    /// and "chosen" differ too: a chosen monster is kept even at 250, though not at 300.
    /// </summary>
    [Theory]
    // The nearest of all kinds; of equals the earlier one, and the monster.
    [InlineData("monster 90; monster -60; monster 60", "monster2")]
    [InlineData("monster 90; npc 70", "npc1")]
    [InlineData("monster 70; npc 70", "monster1")]
    [InlineData("monster 90; npc 70; player 50; item 40", "item1")]
    [InlineData("monster 90; item 10 type=26; me stones=5", "monster1")]
    [InlineData("monster 90; item 10; me laden", "monster1")]
    [InlineData("monster 251; npc 81; player 0,31; item 49", "nobody")]
    [InlineData("npc 21 template=13", "nobody")]
    [InlineData("npc 20 template=13; player 25", "npc1")]
    [InlineData("npc 10; me ring", "nobody")]
    [InlineData("monster 10 dead; npc 10 hidden; player 10 invisible; player 10 clone; player 10 dead", "nobody")]
    // Other floors are for flyers and for bows.
    [InlineData("monster 10,-48; monster 200", "monster2")]
    [InlineData("monster 10,-48; monster 200; me class=4", "monster1")]
    [InlineData("flyer 10,-48; monster 200", "flyer1")]
    // A target stays while it is in reach, a chosen one while it is in view.
    [InlineData("monster 100 focus; monster 10", "monster1")]
    [InlineData("monster 101 focus; monster 10", "monster2")]
    [InlineData("flyer 40,-40 focus; monster 10", "monster1")]
    [InlineData("flyer 40,-40 focus; monster 10; me running", "flyer1")]
    [InlineData("monster 250 chosen; monster 10", "monster1")]
    [InlineData("monster 300 chosen; monster 10", "monster2")]
    [InlineData("monster 50 chosen dead; monster 90", "monster2")]
    [InlineData("npc 70 focus; player 10", "npc1")]
    [InlineData("player 200 chosen; npc 10", "player1")]
    [InlineData("player 200 chosen invisible; npc 10", "npc1")]
    [InlineData("item 40 focus; monster 5", "item1")]
    [InlineData("player 90 focus; player 10", "nobody")]
    // Fights come first, in this order.
    [InlineData("player 200 pk=3 pinned; monster 10", "player1")]
    [InlineData("player 200 pinned; monster 10", "monster1")]
    [InlineData("player 140 vendetta; monster 10 focus", "player1")]
    [InlineData("player 200 vendetta; monster 10 focus", "monster1")] // too far away
    [InlineData("player 200 vendetta; monster 110", "player1")]
    [InlineData("player 40,-60 vendetta; monster 10", "monster1")] // the enemy stands on a roof
    [InlineData("player 40,-60 vendetta; monster 110", "player1")]
    [InlineData("player 600 vendetta; monster 10 focus", "monster1")]
    [InlineData("player 200 vendetta; monster 10 chosen", "monster1")]
    [InlineData("player 200 vendetta dead; monster 10 focus", "monster1")]
    [InlineData("player 40 vendetta; monster 10 focus; me auto", "player1")]
    [InlineData("player 60 vendetta; monster 10 focus; me auto", "monster1")] // auto-play does not pursue the enemy
    [InlineData("player 60 vendetta focus; monster 10; me auto", "monster1")]
    [InlineData("player 40 vendetta focus invulnerable; monster 10; me auto", "monster1")]
    [InlineData("player 40 vendetta invulnerable; monster 10 focus", "player1")]
    [InlineData("player 600 vendetta; player 100 pk=3 pinned", "player2")]
    [InlineData("player 50 pk=3 pinned; player 200 haunting; monster 10 focus; me hypnotised", "player2")]
    [InlineData("player 200 pk=3 focus; monster 10", "player1")]
    [InlineData("player 600 pk=3 focus; monster 10", "monster1")]
    [InlineData("player 600 pk=3 chosen; monster 10", "player1")]
    [InlineData("player 600 duel focus; monster 10", "player1")]
    [InlineData("player 40 duel; monster 90", "player1")]
    [InlineData("player 300 duel; player 40; monster 90", "monster1")]
    [InlineData("player 300 duel; player 70 pk=3 striking; monster 10", "player2")]
    [InlineData("player 300 duel; npc 70 focus; monster 90 fought", "monster1")]
    [InlineData("player 40 pk=3 striking; monster 10 focus", "player1")]
    [InlineData("player 170,-60 pk=3 striking; monster 10 focus", "player1")] // with a bow, from a ledge
    [InlineData("player 170,-60 vendetta striking; monster 10 focus", "player1")]
    [InlineData("player 40 vendetta striking climbed=60; monster 10 focus", "monster1")]
    [InlineData("player 40 striking; monster 10 focus", "monster1")]
    [InlineData("player 40 pk=3 striking invisible; monster 10 focus", "monster1")]
    // Bystanders come last.
    [InlineData("player 10; monster 240", "monster1")]
    [InlineData("player 10 focus; monster 240", "monster1")]
    [InlineData("player 10 pk=3; monster 240", "monster1")]
    [InlineData("player 10; monster 240; me pk=3", "player1")]
    [InlineData("player 10 party; player 70 pk=1; me pk=1", "player2")]
    [InlineData("player 10; player 70 duel", "player2")]
    [InlineData("player 10 party; player 200 pk=1; me pk=1", "nobody")]
    [InlineData("player 10; player 200 pk=3", "player1")] // a peaceful player begins no fight
    [InlineData("player 10; npc 30", "npc1")]
    [InlineData("player 10; npc 31", "player1")]
    [InlineData("player 10; me dying", "nobody")]
    // A hidden character is no target, whatever made it one.
    [InlineData("player 100 vendetta focus invisible; monster 10", "monster1")]
    [InlineData("player 100 pk=3 pinned invisible; monster 10", "monster1")]
    [InlineData("player 40 pk=3 focus invisible; monster 90", "monster1")]
    [InlineData("player 100 vendetta chosen invisible; monster 10", "monster1")]
    // Battles.
    [InlineData("me battle pk=4; player 10 pk=4; player 140 pk=5; monster 20", "player2")]
    [InlineData("me battle pk=4; player 151 pk=5; monster 10 template=97; monster 20 template=167; monster 90 template=96", "monster3")]
    [InlineData("me battle pk=4; player 10; player 20 pk=5 party; player 90 pk=5", "player3")]
    [InlineData("me battle pk=4; player 90 pk=5 chosen; player 10 pk=5", "player1")]
    [InlineData("me battle pk=4; player 90 pk=4 chosen; player 10 pk=5", "player1")]
    [InlineData("me battle pk=4; player 50 pk=5 focus fought; player 10 pk=5", "player1")]
    [InlineData("me battle pk=4; player 51 pk=5 focus fought; player 10 pk=5", "player2")] // out of the skill's reach
    [InlineData("me battle pk=4; player 151 pk=5 chosen; player 10 pk=5", "player2")]
    [InlineData("me map=111 pk=4; player 250 pk=5", "player1")]
    [InlineData("me map=111 pk=4; player 50 pk=5; npc 10 focus", "player1")]
    [InlineData("me map=130 pk=4; player 50 pk=5; item 10", "player1")]
    [InlineData("me map=111; player 10 pk=5; player 20 pk=4", "nobody")] // an onlooker
    [InlineData("me map=111 pk=4; player 250 pk=5 invisible", "nobody")]
    [InlineData("me map=130 pk=5; monster 10 template=143 chosen", "nobody")]
    [InlineData("me battle pk=4; item 40,-48 chosen; monster 60", "monster1")] // above the skill's reach
    [InlineData("me battle pk=4 auto; monster 600; monster 700", "monster1")]
    [InlineData("me battle pk=4 auto; monster 300 focus; monster 90", "monster2")]
    [InlineData("me battle pk=4 auto; monster 300 focus; monster 200", "nobody")] // until the next search
    [InlineData("me battle pk=4 auto; monster 20; npc 5", "monster1")]
    [InlineData("me battle pk=4 auto; monster 600; npc 5 chosen", "monster1")]
    [InlineData("me battle pk=4 auto; monster 20; npc 25 focus", "monster1")]
    [InlineData("me battle pk=4 auto; monster 20 fought; npc 5", "monster1")]
    [InlineData("me battle pk=4 auto; item 10 focus", "item1")]
    // Auto-play searches the whole map, and ignores bosses, items and NPCs.
    [InlineData("me auto; item 5; npc 5; monster 20 boss; monster 600,100", "monster2")]
    [InlineData("me auto; item 49 focus", "nobody")]
    [InlineData("me auto wants=7; monster 20 focus; monster 600 template=7", "monster2")]
    [InlineData("me auto; monster 300 focus; monster 100", "monster1")]
    [InlineData("me auto running; monster 300 focus; monster 100", "monster2")]
    [InlineData("me auto; monster 20 focus; player 40 pk=3 striking", "monster1")]
    [InlineData("me auto pk=3; monster 20; player 40 focus fought", "monster1")] // only the hero has attacked
    [InlineData("me auto hunts; monster 20; player 30; player 200 pk=3", "player2")]
    [InlineData("me auto hunts battle pk=4; player 200 pk=5 focus; player 20 pk=5", "player2")]
    [InlineData("me auto hunts battle pk=4; player 200 pk=5 focus; monster 20", "player1")]
    public void The_first_rule_that_applies_chooses_the_target(string situation, string expected)
    {
        Set(situation);
        // A full search does not happen on each tick, and 20 is a tick on which it does. Without
        // this line, rows that expect a newly found target could end with nobody.
        GameCanvas.gameTick = 20;
        // One call only, so a row shows what a single pass does. With "me battle pk=4 auto;
        // monster 300 focus; monster 200" this pass drops the monster at 300 and does not yet take
        // the one at 200, hence "nobody".
        Me.findFocus();
        Assert.Equal(expected, Focus);
    }

    /// <summary>
    /// A nearer target must be nearer by a good margin before the key switches to it: from a
    /// monster at 90 to one at 10 it does, from 30 to 10 it does not. Having fought the target,
    /// having chosen it, auto-play, being led or a battle each keep the monster at 90. A player
    /// with pk=3 at 200 yields to a monster at 10 while the hero is peaceful and has not fought
    /// him, but not once the hero has pk=3 himself.
    /// </summary>
    [Theory]
    [InlineData("monster 90 focus; monster 10", "monster2")]
    [InlineData("monster 30 focus; monster 10", "monster1")] // the other is hardly nearer
    [InlineData("monster 90 focus fought; monster 10", "monster1")]
    [InlineData("monster 90 chosen; monster 10", "monster1")]
    [InlineData("monster 40 focus; item 10; me laden", "monster1")]
    [InlineData("monster 90 focus; monster 10; me auto", "monster1")]
    [InlineData("monster 90 focus; monster 10; me led", "monster1")]
    [InlineData("monster 90 focus; monster 10; player 300 duel", "monster2")]
    [InlineData("npc 70 focus; npc 20", "npc2")]
    [InlineData("npc 70 focus; player 10", "npc1")]
    [InlineData("player 70 focus; player 10", "player2")]
    [InlineData("player 81 chosen; me pk=1", "player1")]
    [InlineData("player 70 focus; npc 30", "npc1")]
    [InlineData("npc 10; monster 60", "npc1")]
    [InlineData("npc 10; monster 60 fought", "monster1")]
    [InlineData("monster 60 fought dead; me moved=30; npc 10; monster 60", "monster2")] // the hero has gone on to the next one
    [InlineData("me battle pk=4; monster 90 focus; monster 10", "monster1")]
    [InlineData("player 200 pk=3 focus; monster 10", "monster1")]
    [InlineData("player 200 pk=3 focus fought; monster 10", "player1")]
    [InlineData("player 200 pk=3 focus; monster 10; me pk=3", "player1")]
    [InlineData("player 200 duel focus; monster 10", "player1")]
    // The hero pursues a sworn enemy who runs off, jumps, or gets on a roof.
    [InlineData("player 200 vendetta fought; monster 10", "player1")]
    [InlineData("player 300 vendetta focus fought; monster 10", "player1")]
    [InlineData("player 40,-60 vendetta focus fought jumping; monster 10", "player1")]
    [InlineData("player 40,-60 vendetta focus fought; monster 10", "monster1")]
    // An enemy gives way to another possible target, but not to none.
    [InlineData("player 200 pk=3 focus", "player1")]
    [InlineData("player 200 pk=3 focus; monster 10,-60", "player1")]
    [InlineData("player 200 pk=3 focus; player 10", "player1")]
    [InlineData("player 200 pk=3 focus striking; monster 10", "player1")]
    [InlineData("player 600 pk=3 focus striking; monster 10", "monster1")]
    public void A_key_press_acts_on_the_nearest_target_unless_one_is_chosen(string situation, string expected)
    {
        // No tick is set here, because retarget has to give its answer at the moment of the key
        // press and not wait for a tick on which the search runs.
        Set(situation);
        Me.retarget();
        Assert.Equal(expected, Focus);
    }

    /// <summary>
    /// The choice made with the button has to count as a deliberate one, like "chosen" in a
    /// situation, or the next key press would undo it.
    /// </summary>
    [Fact]
    public void A_monster_chosen_by_the_change_button_stays_the_target()
    {
        Set("monster 10 focus; monster 60");
        // Moves the target from the monster at 10 to the one at 60. The first is now nearer by 50,
        // a gap at which the key does switch between two NPCs at 70 and 20, so only the choice
        // speaks for monster2.
        MapScr.gI().changeFocus();
        Me.retarget();
        Assert.Equal("monster2", Focus);
    }

    // Exactly the players whom the search for a target would drop are refused with a reason.
    [Theory]
    [InlineData("player 200", true)]
    [InlineData("player 600", false)]
    [InlineData("player 600 pk=3", true)]
    [InlineData("player 10 clone", false)]
    [InlineData("player 10 invisible", false)]
    [InlineData("player 80; me pk=1", true)]
    [InlineData("player 81; me pk=1", true)]
    [InlineData("player 80; me pk=1; monster 10", true)]
    [InlineData("player 10; me auto; monster 20", false)]
    [InlineData("player 10; me auto", true)]
    [InlineData("player 10 pk=3; me auto; monster 20", true)]
    [InlineData("player 600; me auto pk=1; monster 20", true)]
    [InlineData("player 150 pk=5; me battle pk=4", true)]
    [InlineData("player 151 pk=5; me battle pk=4", false)]
    [InlineData("player 10 pk=4; me battle pk=4", true)]
    [InlineData("player 150 pk=4; me map=130 pk=4", true)]
    [InlineData("player 600 pk=4; me map=130 pk=4", false)]
    public void A_player_who_can_be_chosen_from_the_list_stays_the_target(string situation, bool stays)
    {
        // The rows enclose the limits here as well: in a battle an enemy at 150 stays and one at
        // 151 does not. In auto-play a peaceful player at 10 is refused while a monster stands at
        // 20, but accepted when there is none.
        Set(situation);
        Char player = (Char)Named("player1");
        // The reason is asked for before the player becomes the target, as when somebody picks a
        // name from the list. Asked after the loop, it would judge a state that the searches may
        // have changed. Null means that there is no objection.
        bool isRefused = Me.whyNoFocus(player) != null;
        (Me.charFocus, Char.isManualFocus) = (player, true);
        // Runs through 40 ticks in a row, which include tick 20 with its full search, so a player
        // who survives only until the next search is found out. The counter is the game's own
        // tick, which findFocus reads, so it cannot be replaced by a local variable.
        for (GameCanvas.gameTick = 1; GameCanvas.gameTick <= 40; GameCanvas.gameTick++) Me.findFocus();
        // One expected value is compared with both results, so a row fails when the list and the
        // search disagree. If a rule for dropping players changes in findFocus, whyNoFocus has to
        // change with it.
        Assert.Equal((stays, stays), (Me.charFocus == player, !isRefused));
    }

    /// <summary>
    /// Without guidance the item would remain: in the big table a focused item at 40 is kept even
    /// beside a monster at 5.
    /// </summary>
    [Fact]
    public void Guidance_keeps_its_npc_as_the_target_beside_an_item()
    {
        Set("npc 30; item 40 focus");
        // Written directly after Set, so that the hero holds an item and an NPC as targets at the
        // same time when the search begins.
        Me.npcFocus = (NpcGame)Named("npc1");
        GameCanvas.gameTick = 20;
        Me.findFocus();
        Assert.Equal("npc1", Focus);
    }

    /// <summary>
    /// The tick is left as Set leaves it, and that is the point of the case. A monster at 60 is
    /// well within reach of a full search, so "nobody" shows both that the dead target was dropped
    /// and that no search followed.
    /// </summary>
    [Fact]
    public void Between_two_searches_only_dead_targets_are_dropped()
    {
        Set("monster 50 focus dead; monster 60");
        Me.findFocus();
        Assert.Equal("nobody", Focus);
    }

    /// <summary>
    /// A dead monster of the wanted kind still counts as living here, so 7 is kept. A boss of that
    /// kind does not count, since auto-play ignores bosses, and the wish is reset to -1 just as
    /// when the kind is missing.
    /// </summary>
    [Theory]
    [InlineData("monster 20 template=7 dead", 7)]
    [InlineData("monster 20", -1)]
    [InlineData("monster 20 template=7 boss; monster 600", -1)]
    public void Auto_play_forgets_a_kind_only_when_none_lives_here(string situation, int wanted)
    {
        // The common beginning switches auto-play on and sets the wanted kind anew for each row,
        // which matters because it is kept in a static field that the search itself may overwrite.
        Set("me auto wants=7; " + situation);
        GameCanvas.gameTick = 20;
        Me.findFocus();
        Assert.Equal(wanted, AutomaticPopupQor.idTemplateMobAutoFire);
    }

    /// <summary>
    /// A pk=3 on either side makes enemies. Equal modes do not settle it: two players with pk=1 are
    /// enemies, two with pk=4 are not, while 4 and 5 oppose each other. On map 1 neither pk=3 nor a
    /// vendetta permits an attack, but a duel or a haunting does. A clone is exempt even when
    /// haunting.
    /// </summary>
    [Theory]
    [InlineData("player 0", false)]
    [InlineData("player 0 pk=3", true)]
    [InlineData("player 0; me pk=3", true)]
    [InlineData("player 0 pk=1; me pk=1", true)]
    [InlineData("player 0 pk=5; me pk=4", true)]
    [InlineData("player 0 pk=4; me pk=4", false)]
    [InlineData("player 0 pk=3 dead", false)]
    [InlineData("player 0 pk=3; me type=2", false)]
    [InlineData("player 0 pk=3; me type=2 skill=141", true)]
    [InlineData("player 0 pk=3; me type=4", false)]
    [InlineData("player 0 vendetta", true)]
    [InlineData("player 0 pk=3 vendetta; me map=1", false)]
    [InlineData("player 0 duel; me map=1", true)]
    [InlineData("player 0 haunting; me map=1", true)]
    [InlineData("player 0 haunting clone", false)]
    public void Only_enemies_may_be_attacked(string situation, bool expected)
    {
        Set(situation);
        // Asks the rule itself, without a search or a tick. The player stands at the hero's place,
        // so distance cannot be the cause of a false.
        Assert.Equal(expected, Me.isMeCanAttackOtherPlayer((Char)Named("player1")));
    }

    /// <summary>
    /// The expected text lists the target after each of four presses. In the first row the monster
    /// at 101 is skipped, which leaves three to go round: monster2, monster4, monster1, and the
    /// fourth press starts over with monster2. An NPC at 120 is still reached from another NPC.
    /// From an item the button leads to nobody, even with a monster at 20.
    /// </summary>
    [Theory]
    [InlineData("monster 10 focus; monster 20; monster 101; monster 30", "monster2 monster4 monster1 monster2")]
    [InlineData("monster 10 focus; monster 20; player 30; npc 40", "monster2 player1 monster1 monster2")]
    [InlineData("monster 10 focus; player 30 invisible; monster 20", "monster2 monster1 monster2 monster1")]
    [InlineData("npc 10 focus; npc 120; monster 20", "npc2 monster1 npc1 npc2")]
    [InlineData("item 10 focus; monster 20", "nobody nobody nobody nobody")]
    // In a match the hero's side is skipped, elsewhere nobody is.
    [InlineData("me map=111 pk=4; player 10 pk=5 focus; player 20 pk=4; player 30 pk=5", "player3 player1 player3 player1")]
    [InlineData("me pk=1; player 10 pk=1 focus; player 20 pk=1 party", "player2 player1 player2 player1")]
    public void The_change_button_goes_through_all_targets(string situation, string expected)
    {
        Set(situation);
        // Select is lazy, and the presses happen while Join reads the sequence. It must be read
        // exactly once, since a second pass would press the button four more times.
        Assert.Equal(expected, string.Join(' ', Enumerable.Range(0, 4).Select(_ =>
        {
            MapScr.gI().changeFocus();
            return Focus;
        })));
    }

    /// <summary>
    /// Killing the old target takes it out of the round while the button is in use. A place
    /// remembered as a number in a list would then be off by one and skip or repeat somebody.
    /// </summary>
    [Theory]
    [InlineData("monster 10 focus; monster 20; monster 30; player 40", "monster2 monster3 player1")]
    [InlineData("player 10 focus; player 20; player 30; monster 40", "player2 player3 monster1")]
    public void The_change_button_continues_after_the_first_target_dies(string situation, string expected)
    {
        Set(situation);
        // Derives the starting target from the first expected name: "monster2" loses its 2 and
        // becomes "monster1". This works only as long as a row begins with number 1 as the focus
        // and expects number 2 next.
        mObj first = Named(expected.Split(' ')[0].TrimEnd('2') + "1");
        List<string> seen = [];
        // Four presses for three expected names, so the round has to close without bringing back
        // the dead one.
        while (seen.Count < 4)
        {
            MapScr.gI().changeFocus();
            seen.Add(Focus);
            // Comes after the press, so the first target is still alive when the button leaves it
            // and dead from the second press on. Repeating it in later rounds changes nothing.
            Give(first, "dead", 0);
        }
        // Distinct keeps the order of first appearance and removes the repeat from the fourth
        // press. Had the dead target come up again, its name would be a fourth one and the
        // comparison would fail.
        Assert.Equal(expected.Split(' '), seen.Distinct());
    }

    /// <summary>
    /// The number after the situation is how far to the side of the hero the tap lands. Where
    /// several things lie under it, an enemy in a fight comes before an NPC or friends, an NPC
    /// before a peaceful player or an item, and a thrown item before a player unless the tap lands
    /// well above the feet.
    /// </summary>
    [Theory]
    [InlineData("item 0; player 0; npc 0; monster 90 focus", 0, "npc1", false)]
    [InlineData("item 0; player 0 clone", 0, "item1", false)]
    [InlineData("item 0; player 0 invisible", 0, "item1", false)]
    [InlineData("player 0; player 5; player 300", 0, "player2", false)] // the last is drawn in front
    [InlineData("player 0 focus; me auto", 0, "player1", true)]
    [InlineData("player 0 pk=5; player 5 pk=4; player -5 pk=4; me battle pk=4", 0, "player1", false)] // the enemy behind two friends
    [InlineData("npc 0; player 0 pk=5; me battle pk=4", 0, "player1", false)] // in a camp
    [InlineData("npc 0; player 0; me pk=3", 0, "npc1", false)] // a PK mode alone is no fight
    [InlineData("player 0 pk=5 dead; player 5 pk=4; me battle pk=4", 0, "player2", false)]
    [InlineData("player 0 pk=3; player 5", 0, "player2", false)] // the hero is peaceful
    [InlineData("player 0 pk=3 striking; player 5", 0, "player1", false)]
    [InlineData("player 0; player 5 party; me pk=3", 0, "player2", false)]
    [InlineData("player 0 pk=1; player 5 party; me pk=1", 0, "player2", false)]
    [InlineData("player 0 fought; player 5 party; me pk=3", 0, "player1", false)]
    [InlineData("player 0; npc 0; item 0 thrown", 0, "item1", false)] // a gift at the giver's feet
    [InlineData("player 0 duel; item 0 thrown; item 0 thrown", 0, "item2", false)] // the last item lies on top
    [InlineData("player 0,12; item 0,12 thrown", 0, "player1", false)] // above the feet
    [InlineData("monster 0 template=97; player 0; me pk=4", 0, "player1", false)] // past a guard of the hero's side
    [InlineData("player 170; monster 90 focus", 170, "monster1", false)] // under the fight button
    public void A_tap_selects_a_target_and_a_second_tap_attacks_it(string situation, int across, string expected, bool isFired)
    {
        Set(situation);
        // Taps 5 above the ground line. For things placed at "0,12", which lie lower, the same tap
        // is 17 above the feet, and there the player wins over the thrown item.
        ClickAt(X + across, Y - 5);
        // The attack key is expected only in the row where the tapped player already was the
        // target; a first tap merely selects. The last value is false for all rows, so a tap also
        // ends auto-play, as the row with "me auto" shows.
        Assert.Equal((expected, isFired, false), (Focus, GameCanvas.kPress[GameCanvas.FIRE], AutomaticPopupQor.isAuto));
    }

    // The enemy dies by the first attack or after several, and the next one stands there already.
    [Theory]
    [InlineData("me pk=1; player 0 pk=1", "player 0 pk=1", "player2")]
    [InlineData("me pk=1; player 0 pk=1 fought", "player 0 pk=1", "player2")]
    [InlineData("me pk=3; player 0", "player 0", "player2")]
    [InlineData("me pk=1; player 0 pk=1", "player 0", "nobody")]
    public void Clicks_where_an_enemy_died_reach_only_the_next_enemy(string fight, string next, string expected)
    {
        Set(fight);
        ClickAt(X, Y - 5);
        Char enemy = (Char)Named("player1");
        // Marks the enemy as attacked before he dies, so that his death counts as the end of a
        // fight with the hero.
        Give(enemy, "fought", 0);
        Give(enemy, "dead", 0);
        // Neither findFocus nor a tick runs in this test, so the dead target has to be cleared by
        // hand. Otherwise the assertion below would see the old target and not the effect of the
        // click.
        Me.charFocus = null;
        // A player who keeps on clicking after the kill must not pick anything up at that place.
        ClickAt(X, Y - 5);
        Assert.Equal("nobody", Focus);

        // Adds to the scene and does not replace it: the dead enemy remains player1, which is why
        // the newcomer is called player2, and the hero keeps his pk mode. With pk=1 he reaches a
        // newcomer who has pk=1, but not a peaceful one.
        Set(next);
        ClickAt(X, Y - 5);
        Assert.Equal(expected, Focus);
    }

    // Of two characters in one place the second is drawn in front.
    [Theory]
    [InlineData("me pk=1; player 0 pk=1; player 0 pk=1")]
    [InlineData("me pk=3; player 0; player 0")]
    public void A_click_reaches_the_next_enemy_behind_a_dead_one(string fight)
    {
        Set(fight);
        ClickAt(X, Y - 5);
        Assert.Equal("player2", Focus);
        // Looks up the character that the click really selected, so the one who dies is the one in
        // front.
        Char enemy = (Char)Named(Focus);
        Give(enemy, "fought", 0);
        Give(enemy, "dead", 0);
        Me.charFocus = null;
        // The same click as before now has to pass through the dead player2. Unlike in the test
        // above, a living enemy already stood there, and he must be reached at once.
        ClickAt(X, Y - 5);
        Assert.Equal("player1", Focus);
    }

    // The character runs on, stood elsewhere when the button went down, or is gone when it goes up.
    [Theory]
    [InlineData(0, 100, "player1")]
    [InlineData(100, -100, "nobody")]
    [InlineData(0, 0, "nobody")]
    public void A_click_selects_the_character_under_the_press(int place, int way, string expected)
    {
        // With 0 and 100 the player is under the press but 100 away at the release, and is
        // selected. With 100 and -100 he arrives only for the release, and is not. With 0 and 0 he
        // does not move but is removed from the map.
        Set($"player {place}");
        Char runner = MapScr.listCharInMap[0];
        PressAt(X, Y - 5);
        // Has to happen between PressAt and LetGo, because the test is about which of the two
        // moments decides.
        runner.x += way;
        if (way == 0) MapScr.listCharInMap.Clear();
        LetGo();
        Assert.Equal(expected, Focus);
    }

    [Fact]
    public void A_press_on_a_vanished_button_selects_nobody_beneath_it()
    {
        Set("player 0");
        PressAt(X, Y - 5);
        // Clears the input while the button is still down, as when the control under the finger
        // disappears. The release must then not count as a click on the map, although the player
        // stands exactly beneath it.
        GameCanvas.clearKey();
        LetGo();
        Assert.Equal("nobody", Focus);
    }

    /// <summary>
    /// An item that cannot be picked up must not cost the hero his present target; the player is
    /// told the reason instead.
    /// </summary>
    [Fact]
    public void A_tap_on_loot_with_a_full_bag_keeps_the_target()
    {
        Set("item 0; monster 90 focus; me laden");
        ClickAt(X, Y - 5);
        // Single fails on an empty queue as well as on two messages, so the notice must appear
        // exactly once and the queue must hold nothing from earlier.
        Assert.Equal(("monster1", mText.BAG_FULL), (Focus, Assert.Single(InfoMeObj.infoWaitToShow).s));
    }
}

using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// Somebody who helps his friends in a fight, on the practice server.
public sealed class HealerTests : FightingGame
{
    const int FAN = 6, TAVRIX = 10, CALL_BACK = 49, PASS_THE_FLAME = 141, MENDING = 47;
    const int TOO_FAR = 220, WALK = 5;

    int helps, calls;

    protected override void login(string name)
    {
        base.login(name);
        line.OnSend += m => helps += m.command == CmdMsg.USE_SKILL_MY_BUFF ? 1 : 0;
        line.OnSend += m => calls += m.kind == (CmdMsg.SUB_COMMAND, CmdMsg.BUFF_LIVE) ? 1 : 0;
    }

    Player Player => server.Game.Players.Single();

    Actor Lan => Find("Lan");

    Actor Find(string name) => Player.Room.Locals.Single(other => other.Name == name);

    /// <summary>He has the skill on the second key, and his friend beside him.</summary>
    (Skill skill, Char friend) Enter(int id)
    {
        enterMeadow(id == PASS_THE_FLAME ? TAVRIX : FAN, $"/skills {id} {MENDING}", "/mana", "/freeze 600");
        return (Me.listSkill.Single(skill => skill.template.id == id), meet("Lan"));
    }

    void Fell(Char friend)
    {
        line.Push(() => Find(friend.name).Die());
        until(() => friend.statusM == Char.S_DEAD, "his fall");
    }

    void GoAway(Char friend, int distance = TOO_FAR)
    {
        int side = friend.x > LoadMapgame.wMapFull / 2 ? -1 : 1;
        Me.placeAt(friend.x + (side * distance), Me.y);
        Me.sendMove(true);
        frames(30);
    }

    static int NoticesOf(string text) => InfoMeObj.infoWaitToShow.Count(line => line.s == text);

    [Theory]
    [InlineData(CALL_BACK, false)]
    [InlineData(CALL_BACK, true)]
    [InlineData(PASS_THE_FLAME, false)]
    [InlineData(PASS_THE_FLAME, true)]
    public void From_farther_away_one_tap_brings_him_near_enough_to_help(int id, bool isAuto)
    {
        (Skill skill, Char friend) = Enter(id);
        if (skill.isRevive()) Fell(friend);
        GoAway(friend);
        if (isAuto) pressAutoPlay();
        pressSlot(1);
        within(WALK, () => skill.isRevive() ? !friend.isFallen : helps == 1, "his help");
        Assert.InRange(Math.Abs(Me.x - friend.x), skill.dx / 2, skill.dx);
        Assert.False(Me.isOnWayTo(friend));
    }

    // Auto-play by itself would give the way up at the first wrong step.
    [Fact]
    public void Under_auto_play_too_he_gets_up_to_a_friend_on_a_ledge()
    {
        const int X = 489, LEDGE = 336, GROUND = 384;
        (_, Char friend) = Enter(CALL_BACK);
        line.Push(() =>
        {
            (Lan.Self.X, Lan.Self.Y) = (X, LEDGE);
            Lan.Die();
        });
        until(() => friend is { statusM: Char.S_DEAD, y: LEDGE }, "his fall");
        Me.placeAt(X + 178, GROUND);
        Me.sendMove(true);
        frames(30);
        pressAutoPlay();
        frames(10);
        pressSlot(1);
        within(2 * WALK, () => !friend.isFallen, "the call");
    }

    [Fact]
    public void Whoever_heals_himself_on_the_way_to_a_friend_calls_him_all_the_same()
    {
        (_, Char friend) = Enter(CALL_BACK);
        Fell(friend);
        GoAway(friend);
        pressSlot(1);
        frames(5);
        pressSlot(2);
        within(WALK, () => !friend.isFallen, "the call");
        Assert.Equal(1, helps);
    }

    [Fact]
    public void A_friend_who_runs_on_is_followed()
    {
        (Skill skill, Char friend) = Enter(PASS_THE_FLAME);
        GoAway(friend);
        pressSlot(1);
        frames(5);
        int ahead = Math.Sign(friend.x - Me.x) * 2 * skill.dx;
        line.Push(() =>
        {
            Lan.Self.X += ahead;
            Player.Room.Tell(MainCommand.Move, w => w.Int(Lan.Id).Short(Lan.Self.X).Short(Lan.Self.Y));
        });
        within(2 * WALK, () => helps == 1, "the flame");
        Assert.False(skill.isReady());
    }

    [Fact]
    public void One_of_his_party_who_falls_while_he_goes_to_a_stranger_is_called_first()
    {
        (_, Char stranger) = Enter(CALL_BACK);
        Char friend = meet("Bo");
        TeamListPopupQor.listParty.Add(new(friend.charID, 1, "Bo", 0, 0, 0, false));
        Fell(stranger);
        GoAway(stranger);
        pressSlot(1);
        frames(5);
        Find("Bo").Self.X = (int)Me.x + (Math.Sign(Me.x - stranger.x) * TOO_FAR / 2);
        Fell(friend);
        within(2 * WALK, () => !friend.isFallen, "the call");
        Assert.True(stranger.isFallen);
    }

    [Fact]
    public void A_key_that_stays_down_calls_once_on_a_slow_line_too()
    {
        (_, Char friend) = Enter(CALL_BACK);
        Fell(friend);
        GoAway(friend);
        line.Lag = 20;
        Input.Press(Key.Alpha2, true);
        within(2 * WALK, () => !friend.isFallen, "the call");
        Assert.Equal(1, calls);
    }

    // He goes no further than he has to.
    [Theory]
    [InlineData("he is called by somebody else")]
    [InlineData("he leaves")]
    [InlineData("the player strikes")]
    public void Whoever_is_on_his_way_to_a_friend_gives_it_up(string when)
    {
        (Skill skill, Char friend) = Enter(CALL_BACK);
        Fell(friend);
        GoAway(friend);
        pressSlot(1);
        frames(5);
        Assert.True(Me.isOnWayTo(friend));
        if (when == "the player strikes") strike(Key.Return);
        else line.Push(() =>
        {
            if (when == "he leaves") Player.Room.Leave(Lan);
            else Lan.Revive();
        });
        frames(5);
        Assert.False(Me.isOnWayTo(friend));
        frames(WALK * FRAMES_A_SECOND);
        Assert.True(skill.isReady());
    }

    [Fact]
    public void Without_mana_nobody_is_called_and_the_skill_stays_ready()
    {
        (Skill skill, Char friend) = Enter(CALL_BACK);
        Fell(friend);
        Me.MP = 0;
        line.Push(() => Player.Self.Mp = 0);
        pressSlot(1);
        frames(50);
        Assert.Equal((true, true, 1), (friend.isFallen, skill.isReady(), NoticesOf(mText.NOT_ENOUGH_MP)));

        command("/mana");
        pressSlot(1);
        within(1, () => !friend.isFallen, "the call");
        Assert.False(skill.isReady());
    }

    [Fact]
    public void Whoever_looks_after_a_friend_reads_once_a_death_that_he_is_too_far_away()
    {
        const int KEEP_ALIVE = 10, NOTICE = 15;
        (_, Char friend) = Enter(CALL_BACK);
        Map.doMenuAttack(KEEP_ALIVE, friend);
        GoAway(friend, 2 * TOO_FAR);
        for (int death = 0; death < 2; death++)
        {
            Fell(friend);
            frames(10);
            Assert.Equal(1, NoticesOf(mText.LIVE_TEXT));
            frames(NOTICE * FRAMES_A_SECOND);
            Assert.Equal(0, NoticesOf(mText.LIVE_TEXT));
            line.Push(() => Lan.Revive());
            frames();
        }
    }

    [Theory]
    [InlineData(Char.T_PHE_1, Char.T_PHE_1, false)]
    [InlineData(Char.T_PHE_1, Char.T_PHE_2, true)]
    [InlineData(Char.T_PK_DOSAT, Char.T_PK_NORMAL, false)]
    [InlineData(Char.T_PK_NHOM, Char.T_PK_NHOM, false)]
    public void Whoever_looks_after_a_friend_does_not_call_him_back_to_fight_for_the_other_side(sbyte own, sbyte friends, bool isFoe)
    {
        const int KEEP_ALIVE = 10;
        (_, Char friend) = Enter(CALL_BACK);
        Map.doMenuAttack(KEEP_ALIVE, friend);
        (Me.tPk, friend.tPk) = (own, friends);
        Fell(friend);
        frames(2 * FRAMES_A_SECOND);
        Assert.Equal((isFoe, isFoe ? 0 : 1), (friend.isFallen, calls));
    }
}

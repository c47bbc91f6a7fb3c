/*
 * Plays skills that help a friend on the client against the practice server and checks what the
 * hero does. Enter sets up the meadow, the skill and the friend Lan; Kill and GoAway bring about
 * death and distance; a key press or auto-play then starts the help, and within or until waits for
 * its effect. The client's Char and the server's Actor are two objects for the same friend,
 * matched by name, so a change to one has to be waited for on the other.
 */
using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// Skills that revive, heal or strengthen friends, on the practice server.
public sealed class HealerTests : FightingGame
{
    const int FAN = 6, TAVRIX = 10, CALL_BACK = 49, PASS_THE_FLAME = 141, MENDING = 47;
    /// <summary>
    /// WALK is in seconds. TOO_FAR has to exceed the reach of the skills, or the hero could help
    /// without walking.
    /// </summary>
    const int TOO_FAR = 220, WALK = 5;

    /// <summary>
    /// Requests sent since login. Revivals are counted apart in calls, so a heal during a revival
    /// still leaves helps at 1.
    /// </summary>
    int helps, calls;

    protected override void login(string name)
    {
        base.login(name);
        line.OnSend += m => helps += m.command == CmdMsg.USE_SKILL_MY_BUFF ? 1 : 0;
        line.OnSend += m => calls += m.kind == (CmdMsg.SUB_COMMAND, CmdMsg.BUFF_LIVE) ? 1 : 0;
    }

    Player Player => server.Game.Players.Single();

    Actor Lan => OnServer("Lan");

    /// <summary>
    /// Looks the friend up anew at each use. Single throws if nobody in the room has the name or if
    /// two share it.
    /// </summary>
    Actor OnServer(string name) => Player.Room.Locals.Single(other => other.Name == name);

    /// <summary>Enters the meadow with the skill on the second key and a friend beside the hero.</summary>
    (Skill skill, Char friend) Enter(int id)
    {
        // Slots count from zero: the tested skill is slot 1, on key Alpha2, and MENDING is slot 2.
        enterMeadow(id == PASS_THE_FLAME ? TAVRIX : FAN, $"/skills {id} {MENDING}", "/mana", "/freeze 600");
        return (Me.listSkill.Single(skill => skill.template.id == id), meet("Lan"));
    }

    void Kill(Char friend)
    {
        // The death happens on the server. The wait lets the client learn of it before the test
        // presses a key.
        line.Push(() => OnServer(friend.name).Die());
        until(() => friend.statusM == Char.S_DEAD, "the death");
    }

    void GoAway(Char friend, int distance = TOO_FAR)
    {
        // Goes to the side with more room. With the friend at 700 on a map 1000 wide, side is -1
        // and the hero lands at 480.
        int side = friend.x > LoadMapgame.wMapFull / 2 ? -1 : 1;
        Me.placeAt(friend.x + (side * distance), Me.y);
        Me.sendMove(true);
        frames(30);
    }

    /// <summary>
    /// Counts what is queued at this moment, so 0 can mean that a notice was never given or that it
    /// has gone again.
    /// </summary>
    static int NoticesOf(string text) => InfoMeObj.infoWaitToShow.Count(line => line.s == text);

    [Theory]
    [InlineData(CALL_BACK, false)]
    [InlineData(CALL_BACK, true)]
    [InlineData(PASS_THE_FLAME, false)]
    [InlineData(PASS_THE_FLAME, true)]
    public void One_tap_brings_the_hero_into_reach_of_a_friend(int id, bool isAuto)
    {
        (Skill skill, Char friend) = Enter(id);
        if (skill.isRevive())
        {
            Kill(friend);
            // An operator's skills may reach less far than the practice server's.
            skill.dx = 30;
        }
        GoAway(friend);
        if (isAuto) pressAutoPlay();
        pressSlot(1);
        // A revival shows on the friend himself; the other skill counts as done once its request
        // is sent.
        within(WALK, () => skill.isRevive() ? !friend.isFallen : helps == 1, "the help");
        // The hero must neither stop short nor run right up to the friend: with a reach of 30 he
        // ends 15 to 30 away.
        Assert.InRange(Math.Abs(Me.x - friend.x), skill.dx / 2, skill.dx);
        Assert.False(Me.isOnWayTo(friend));
    }

    // Auto-play alone would give up the path at the first wrong step.
    [Fact]
    public void Auto_play_reaches_a_friend_on_a_ledge()
    {
        const int X = 489, LEDGE = 336, GROUND = 384;
        (_, Char friend) = Enter(CALL_BACK);
        line.Push(() =>
        {
            (Lan.Self.X, Lan.Self.Y) = (X, LEDGE);
            Lan.Die();
        });
        // Waiting for y too makes sure that the client shows the body on the ledge, 48 above the
        // ground.
        until(() => friend is { statusM: Char.S_DEAD, y: LEDGE }, "the death");
        Me.placeAt(X + 178, GROUND);
        Me.sendMove(true);
        frames(30);
        pressAutoPlay();
        frames(10);
        pressSlot(1);
        within(2 * WALK, () => !friend.isFallen, "the revival");
    }

    [Fact]
    public void A_heal_on_the_way_does_not_cancel_a_revival()
    {
        (_, Char friend) = Enter(CALL_BACK);
        Kill(friend);
        GoAway(friend);
        pressSlot(1);
        frames(5);
        // Pressed while the hero is still on the way. One counted help shows that the heal went
        // out, and the risen friend that the walk went on.
        pressSlot(2);
        within(WALK, () => !friend.isFallen, "the revival");
        Assert.Equal(1, helps);
    }

    [Fact]
    public void The_hero_follows_a_friend_who_runs_on()
    {
        (Skill skill, Char friend) = Enter(PASS_THE_FLAME);
        GoAway(friend);
        pressSlot(1);
        frames(5);
        // Twice the reach, away from the hero, so that the place he was heading for no longer
        // suffices. With a reach of 60, a friend at 500 and the hero at 280, the friend moves to
        // 620.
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
    public void A_dead_party_member_is_revived_before_a_stranger()
    {
        (_, Char stranger) = Enter(CALL_BACK);
        Char friend = meet("Bo");
        TeamListPopupQor.listParty.Add(new(friend.charID, 1, "Bo", 0, 0, 0, false));
        Kill(stranger);
        GoAway(stranger);
        pressSlot(1);
        frames(5);
        // Bo falls behind the hero, who has to turn round: with the hero at 500 and the stranger
        // at 700, Bo lies at 390.
        OnServer("Bo").Self.X = (int)Me.x + (Math.Sign(Me.x - stranger.x) * TOO_FAR / 2);
        Kill(friend);
        within(2 * WALK, () => !friend.isFallen, "the revival");
        Assert.True(stranger.isFallen);
    }

    [Fact]
    public void A_held_key_revives_once_on_a_slow_connection()
    {
        (_, Char friend) = Enter(CALL_BACK);
        Kill(friend);
        GoAway(friend);
        // With late answers the friend still looks dead after the request has gone out, while the
        // key stays down. A repeated request would raise calls to 2.
        line.Lag = 20;
        Input.Press(Key.Alpha2, true);
        within(2 * WALK, () => !friend.isFallen, "the revival");
        Assert.Equal(1, calls);
    }

    // The hero goes no further than necessary.
    [Theory]
    [InlineData("somebody else revives the friend")]
    [InlineData("the friend leaves")]
    [InlineData("the player attacks")]
    public void The_way_to_a_dead_friend_ends_early(string when)
    {
        (Skill skill, Char friend) = Enter(CALL_BACK);
        Kill(friend);
        GoAway(friend);
        pressSlot(1);
        frames(5);
        // Without this check the later one would also pass if the walk had never begun.
        Assert.True(Me.isOnWayTo(friend));
        if (when == "the player attacks") strike(Key.Return);
        else line.Push(() =>
        {
            if (when == "the friend leaves") Player.Room.Leave(Lan);
            else Lan.Revive();
        });
        frames(5);
        Assert.False(Me.isOnWayTo(friend));
        frames(WALK * FRAMES_A_SECOND);
        // A whole walk's time later the skill is still unused, so no revival was spent after the
        // way had ended.
        Assert.True(skill.isReady());
    }

    [Fact]
    public void Without_mana_a_revival_fails_and_stays_ready()
    {
        (Skill skill, Char friend) = Enter(CALL_BACK);
        Kill(friend);
        // Client and server each keep a count of mana, so both are emptied.
        Me.MP = 0;
        line.Push(() => Player.Self.Mp = 0);
        pressSlot(1);
        frames(50);
        Assert.Equal((true, true, 1), (friend.isFallen, skill.isReady(), NoticesOf(mText.NOT_ENOUGH_MP)));

        command("/mana");
        pressSlot(1);
        within(1, () => !friend.isFallen, "the revival");
        Assert.False(skill.isReady());
    }

    [Fact]
    public void A_watched_friends_death_out_of_reach_gives_one_notice()
    {
        const int KEEP_ALIVE = 10, NOTICE = 15;
        (_, Char friend) = Enter(CALL_BACK);
        Map.doMenuAttack(KEEP_ALIVE, friend);
        GoAway(friend, 2 * TOO_FAR);
        // The second round shows that a new death after a revival is announced again.
        for (int death = 0; death < 2; death++)
        {
            Kill(friend);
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
    public void Automatic_revival_skips_friends_on_the_other_side(sbyte own, sbyte friends, bool isEnemy)
    {
        const int KEEP_ALIVE = 10;
        (_, Char friend) = Enter(CALL_BACK);
        Map.doMenuAttack(KEEP_ALIVE, friend);
        (Me.tPk, friend.tPk) = (own, friends);
        Kill(friend);
        frames(2 * FRAMES_A_SECOND);
        // No key is pressed here. A friend on the same side rises after one request; one on the
        // other side stays down and no request is sent.
        Assert.Equal((isEnemy, isEnemy ? 0 : 1), (friend.isFallen, calls));
    }
}

/*
 * Checks damage, death, revival and the texts over a character's head. The hero starts with 300
 * health on flat ground; hits are applied directly, while deaths and rushes are requested first
 * and carried out by the following ticks. A death therefore passes through a flight to the grave,
 * and the tests interrupt it at several points.
 */
namespace Kessar.Tests;

public class InjuryTests : CharTest
{
    public InjuryTests()
    {
        GameCanvas.objGame = mUILib.CreatePanel(Engine.Stage.Canvas, 0, 0, 512, 288, "Game");
        Lay(floor);
        (Me.x, Me.y, Me.HP, Me.maxHP) = (100, 120, 300, 300);
    }

    /// <summary>
    /// A hit of 500 on 300 health leaves 1, since only the server may report a death. No damage
    /// shows MISS and no sign of injury.
    /// </summary>
    [Theory]
    [InlineData(500, 1, "-500", 4)]
    [InlineData(60, 240, "-60", 4)]
    [InlineData(0, 300, "MISS", 0)]
    public void A_hit_never_kills_without_the_server(int hurt, int left, string text, int ticks)
    {
        Me.doInjure(hurt, 0, false, -1, true, false);
        Assert.Equal((left, ticks, text), (Me.HP, Me.isInjure, Me.listFlyText[0].objText.text.Text));
    }

    [Fact]
    public void Others_get_the_health_sent_by_the_server()
    {
        Char other = AddOther(150, 120);
        other.hpNew = 77;
        other.doInjure(5, 0, false, -1, false, false);
        // The health is taken from hpNew; the 5 is not subtracted, which would give 95.
        Assert.Equal((77, 4), (other.HP, other.isInjure));

        // A shield may have absorbed the damage.
        other.listEff.Add(Effect(EffectGame.EFF_ARMOR, 58));
        other.doInjure(0, 0, false, -1, true, false);
        Assert.Null(other.listFlyText);
        other.listEff.Clear();
        other.doInjure(0, 0, false, -1, true, false);
        Assert.Equal("MISS", other.listFlyText[0].objText.text.Text);
    }

    // An exit at that place does not change the map.
    [Fact]
    public void The_dead_fly_to_their_grave_and_revive_in_full_health()
    {
        LoadMapgame.vLink.Add(new(190, 0, 210, 240));
        Me.waitToDie(0, 0);
        Tick();
        // A death at 0, 0 is ignored.
        Assert.Equal(Char.S_STAND, Me.statusM);

        Me.waitToDie(200, 120);
        Tick();
        Assert.Equal((Char.S_DEADFLY, 0, true), (Me.statusM, Me.HP, Char.isLockKey));
        Tick();
        // The first step of the flight covers a quarter of the 100 units across and rises by 9.
        Assert.Equal((125, 111), (Me.x, Me.y));
        Play(".40");
        Assert.Equal((Char.S_DEAD, 200, 120, false), (Me.statusM, Me.x, Me.y, Char.ischangingMap));

        Me.liveFromDead();
        Assert.Equal((Char.S_STAND, 300, 0), (Me.statusM, Me.HP, Me.cp2));

        // A revival during the flight ends it there too.
        Me.waitToDie(150, 120);
        Play(".3");
        Assert.Equal(Char.S_DEADFLY, Me.statusM);
        // The hero goes to the grave at once instead of reviving in mid-air.
        Me.liveFromDead();
        Assert.Equal((Char.S_STAND, 150, 120), (Me.statusM, Me.x, Me.y));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_first_report_after_a_revival_is_always_sent(bool isAsClone)
    {
        (Me.cxSend, Me.cySend) = (100, 120);
        Me.waitToDie(130, 120);
        Play(".40");
        if (isAsClone)
        {
            Me.HP = 300;
            Me.takeOver();
        }
        else Me.liveFromDead();

        session.Sent.Clear();
        // This equals the last place reported before the death, so a plain comparison would find
        // nothing to send, although the hero has been at 130 since.
        Me.x = 100;
        Me.sendMove(true);
        Assert.Single(session.Sent);
    }

    [Fact]
    public void A_rush_arrives_unless_death_or_another_map_comes_first()
    {
        Char other = AddOther(150, 120);
        // The entries are a counter, x and y. From 10 the rush arrives on the next update; from 0
        // it is still under way after three ticks.
        other.moveFast = [10, 300, 48];
        other.update();
        Assert.Equal((300, 48), (other.x, other.y));
        other.moveFast = [10, 300, 136];
        other.update();
        // A goal of 136 lies inside the ground, so the character is put on top of it.
        Assert.Equal(120, other.y);

        Me.moveFast = [0, 300, 48];
        Play(".3");
        // Coming down elsewhere must cancel the rush; otherwise the ten ticks would carry the hero
        // to 300.
        Me.comeDownAt(100, 120);
        Play(".10");
        Assert.Equal((100, 120), (Me.x, Me.y));

        Me.moveFast = [0, 300, 48];
        Play(".3");
        Me.waitToDie(120, 120);
        Play(".40");
        Assert.Equal((Char.S_DEAD, 120, 120), (Me.statusM, Me.x, Me.y));
    }

    // One every five ticks, the newest first; each fades for forty ticks after it has risen for thirteen.
    [Fact]
    public void Damage_texts_rise_one_after_the_other()
    {
        Me.closeFlyText();
        for (int i = 0; i < 12; i++) Me.startFlyText($"{i}", 100, 90, 0, -2, FlyTextObjMap.RED);
        Me.startFlyText("no such colour", 100, 90, 0, -2, 13);
        // The list is full at eleven, so "0" to "10" stay, while "11" and the text with an unknown
        // colour are dropped.
        Assert.Equal(11, Me.listFlyText.Count);

        string shown() => string.Join(' ', Me.listFlyText.Where(t => !t.isHide).Select(t => t.objText.text.Text));
        Play(".4");
        Assert.Equal("", shown());
        Play(".1");
        Assert.Equal("10", shown());
        Play(".10");
        Assert.Equal("8 9 10", shown());
        Play(".41");
        // "10" appeared on tick 5 and lives 13 + 40 ticks: still there on tick 56, gone by 59.
        Assert.Contains("10", shown().Split(' '));
        Play(".3");
        Assert.DoesNotContain("10", shown().Split(' '));
        Play(".60");
        Assert.Empty(Me.listFlyText);
    }
}

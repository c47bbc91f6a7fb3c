/*
 * Checks, with the game client playing against a practice server, that a hero and the clone bound
 * to it stay two characters which one player can switch between. Chat commands first prepare the
 * hero and the clone, then Play swaps who is controlled, and the asserts read the client's own
 * state through Me and MapScr. The clone's death is not fought out but sent from the server's
 * side.
 */
using Kessar.Server;

namespace Kessar.Tests;

// A clone on the practice server.
public sealed class CloneTests : SteppedGame
{
    const int SwordShadow = 67, Owner = 0, Clone = 1;

    /// <summary>
    /// SingleOrDefault throws if two clones of the hero stand on the map, so reading this also
    /// proves there is at most one.
    /// </summary>
    static Char Follower => MapScr.listCharInMap.SingleOrDefault(c => c.ownerID == Me.charID && c.isPhanThan());

    void Play(short index)
    {
        Map.performPopup(MapScr.DO_CHANGE_CHAR, index);
        frames(2 * TURN);
    }

    [Fact]
    public void A_summoned_clone_follows_the_hero_and_can_be_played()
    {
        arrive("Mai");
        // Without the level and skills given below, asking for the clone leaves the hero playing
        // himself.
        Play(Clone);
        Assert.Equal((true, 0), (Me.iHuman, Char.iOpenPhanThan));
        command("/level 70");
        command("/skills");
        GameCanvas.doResetToLoginScr();
        login("Mai");
        until(() => isOnMap(1), "the town");
        Assert.Equal(1, Char.iOpenPhanThan);

        command("/mana");
        Service.gI().selectSkill(SwordShadow);
        Service.gI().sendUseSkillMyBuff(0);
        exchange();
        Assert.NotNull(Follower);
        travel(10);
        exchange();
        Assert.NotNull(Follower);

        command("/clone 1");
        command("/pet 70");
        int items = Me.listItemBag.Count(item => item != null);
        Play(Clone);
        frames(20 * TURN);
        Assert.Equal((false, 1, items), (Me.iHuman, Me.skillSet, Me.listItemBag.Count(item => item != null)));
        Assert.NotNull(Follower);
        Assert.NotNull(Me.petMe);

        Play(Owner);
        // The played hero has no clone beside him after the switch back, but the pet stays.
        Assert.Equal((true, 0, null), (Me.iHuman, Me.skillSet, Follower));
        Assert.NotNull(Me.petMe);
    }

    /// <summary>
    /// An empty slot still adds its separator, so position counts: 5, nothing, 7 gives "5  7",
    /// which differs from "5 7".
    /// </summary>
    static string Keys => string.Join(' ', MapScr.listSkillFire.Select(skill => skill?.template.id));

    [Fact]
    public void A_clone_keeps_its_keys_after_new_skills_and_settings()
    {
        arrive("Mai");
        command("/level 70");
        command("/skills");
        command("/clone 600");
        Play(Clone);
        Map.setShortcut(1, null);
        Map.saveSkill();
        string keys = Keys;

        command("/skills");
        AutomaticPopupQor.gI().init();
        exchange();
        AutomaticPopupQor.gI().close();
        Assert.Equal(keys, Keys);
        Play(Owner);
        Assert.NotEqual(keys, Keys);
        Play(Clone);
        Assert.Equal(keys, Keys);
    }

    // Frames from the death to the return: the hero has only just died, is still thrown through the air, or lies on the ground.
    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    [InlineData(200)]
    public void The_hero_is_alive_again_after_the_clones_death(int later)
    {
        arrive("Mai");
        command("/level 70");
        command("/skills");
        command("/clone 600");
        Play(Clone);
        Player own = server.Game.Players.Single();
        line.Push(() =>
        {
            own.Send(MainCommand.Die, w => w.Byte(0).Short(own.Self.X).Short(own.Self.Y));
            // With 0 both messages leave in the same action, so no frame runs between death and
            // return.
            if (later == 0) Return();
        });
        frames(later);
        if (later > 0) line.Push(Return);
        until(() => Me.statusM == Char.S_STAND, "the hero standing");
        frames(50);
        Assert.Equal((true, Me.maxHP), (Me.isAlive, Me.HP));
        travel(10);
        frames(50);
        Assert.True(Me.isAlive);
        Assert.Null(Map.center);

        void Return() => own.Send(StateCommand.RefreshOwnCharacter, w => OwnRecord.WriteChanged(w, own));
    }
}

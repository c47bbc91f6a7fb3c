using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// Somebody throws swords at the player's feet, or has done so before he comes.
public sealed class CastOffTests : SteppedGame
{
    const int Sword = 95, Field = 2, Seconds = 20;

    Player player => server.Game.Players.Single();

    static ItemInMapObj[] Swords => [.. MapScr.listItemMap.Where(item => item.template.id == Sword && !item.isMePick)];

    GroundItem Lay() => player.Room.Place(new() { Template = Sword }, player.Self.X, player.Self.Y);

    void Throw() => line.Push(() =>
    {
        GroundItem sword = Lay();
        player.Send(MainCommand.OtherThrowsAway, w => w.Int(player.Room.Locals.First().Id).Short(sword.Id)
            .Short(Sword).Short(sword.X).Short(sword.Y));
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_others_throw_down_is_taken_by_a_click_alone_and_his_own_loot_as_ever(bool isThereBefore)
    {
        arrive("Mai");
        travel(Field);
        (AutomaticPopupQor.typeNhatVP, AutomaticPopupQor.isAuto) = (AutomaticPopupQor.T_NHAT_TAT_CA, false);
        int room = MapScr.roomInBag();
        for (int i = 0; i < 3; i++)
            if (isThereBefore) Lay();
            else Throw();
        if (isThereBefore) line.Push(() => player.GoTo(player.Room.Map, new(player.Self.X, player.Self.Y)));
        until(() => isOnMap(Field) && Swords.Length == 3, "the swords");
        MapScr.listMob.Clear();

        for (int second = 0; second < Seconds; second++)
        {
            strike(Key.Return);
            frames(FRAMES_A_SECOND);
        }
        Assert.Equal((3, room), (Swords.Length, MapScr.roomInBag()));

        line.Push(() => player.Room.Drop(new() { Template = Sword }, player.Self.X, player.Self.Y));
        within(5, () => MapScr.roomInBag() == room - 1, "his own");
        Assert.Equal(3, Swords.Length);

        for (int click = 0; click < 2; click++)
        {
            clickOn(Swords[0]);
            frames(FRAMES_A_SECOND / 2);
        }
        within(5, () => MapScr.roomInBag() == room - 2, "the one that he has clicked");
    }

    // It lies too far off, and he dies or changes the zone before he gets there.
    [Fact]
    public void Whoever_comes_back_for_his_loot_still_picks_it_up()
    {
        const int Away = 300;
        arrive("Mai");
        travel(Field);
        (AutomaticPopupQor.typeNhatVP, AutomaticPopupQor.isAuto) = (AutomaticPopupQor.T_NHAT_TAT_CA, false);
        int room = MapScr.roomInBag();
        Room field = player.Room;
        line.Push(() => field.Drop(new() { Template = Sword }, player.Self.X + Away, player.Self.Y));
        until(() => Swords.Length == 1, "the loot");
        travel(1);
        Assert.Empty(Swords);

        line.Push(() => player.GoTo(field.Map, new(field.Items[^1].X, field.Items[^1].Y)));
        until(() => isOnMap(Field), "the field");
        within(5, () => MapScr.roomInBag() == room - 1, "his loot");
    }
}

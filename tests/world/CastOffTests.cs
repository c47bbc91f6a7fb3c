using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// Another player throws swords at the hero's feet, before or after the hero's arrival.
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
    public void Items_thrown_away_by_others_are_picked_up_only_by_clicks(bool isThereBefore)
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
        within(5, () => MapScr.roomInBag() == room - 1, "the hero's own loot");
        Assert.Equal(3, Swords.Length);

        for (int click = 0; click < 2; click++)
        {
            clickOn(Swords[0]);
            frames(FRAMES_A_SECOND / 2);
        }
        within(5, () => MapScr.roomInBag() == room - 2, "the clicked sword");
    }

    // The loot lies too far off, and the hero dies or changes the zone before reaching it.
    [Fact]
    public void Loot_is_still_picked_up_after_the_hero_returns()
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
        within(5, () => MapScr.roomInBag() == room - 1, "the loot");
    }
}

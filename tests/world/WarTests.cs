/*
 * Fills a war map with twelve fighters of each side and checks that keys and clicks still do what
 * the player means. EnterWar builds the map on the practice server, moves the hero there and waits
 * until the client sees the enemies. The tests then put the hero beside one enemy after another,
 * and count the failures before they assert, so that one miss does not end the run.
 */
using Kessar.Engine;
using Kessar.Server;
using Kessar.Server.World;

namespace Kessar.Tests;

// A crowded war. The practice world has none: it is the meadow under the number of a war's map.
public sealed class WarTests : FightingGame
{
    /// <summary>
    /// AnyPlace draws from MIDDLE - HALF = 380 up to 819, since the upper bound of Next is not
    /// included. All fighters stand at the height FLOOR.
    /// </summary>
    const int OF_EACH_SIDE = 12, MIDDLE = 600, HALF = 220, FLOOR = 384, TRIES = 40, IN_FRONT = 4;

    /// <summary>
    /// The fixed seed repeats the same draws in each run, and each test starts with its own
    /// instance.
    /// </summary>
    readonly Random dice = new(7);

    /// <summary>
    /// Single throws if there is a second player. The fighters from Join are Actors and must not
    /// count as players, for Own is read again after they have joined.
    /// </summary>
    Player Own => server.Game.Players.Single();

    IEnumerable<Char> Enemies => MapScr.listCharInMap.Where(other => other.isInPlay && other.tPk == Char.T_PHE_2);

    void EnterWar(int map, int kind)
    {
        arrive("Mai");
        command("/level 40");
        // The new map shares the tiles of the current one, so the client's saved data is copied
        // under the new number before the hero is sent there.
        RmsQor.saveRMS("saveDataMap" + map, RmsQor.loadRMS("saveDataMap" + LoadMapgame.mapID));
        line.Push(() =>
        {
            GameMap like = server.Game.World.Maps[MEADOW];
            Own.GoTo(new GameMap
            {
                Id = map, Kind = kind, Name = like.Name, Width = like.Width, Height = like.Height, TileIds = like.TileIds, Top = like.Top,
                Start = new(MIDDLE, FLOOR), StandCells = like.StandCells, Facts = like.Facts, Paths = like.Paths, Monsters = [],
            });
            Own.PkMode = Person.FirstSide;
            Own.Room.Tell(StateCommand.PkModeChanged, w => w.Int(Own.Id).Byte(Own.PkMode));
            for (int i = 0; i < OF_EACH_SIDE; i++)
            {
                Join("Foe" + i, Person.SecondSide, AnyPlace());
                Join("Friend" + i, Person.FirstSide, AnyPlace());
            }
        });
        // The friends are not counted here, just the enemies that the tests pick from.
        until(() => isOnMap(map) && Me.statusM == Char.S_STAND && Enemies.Count() == OF_EACH_SIDE, "the war");
    }

    int AnyPlace() => MIDDLE + dice.Next(-HALF, HALF);

    void Join(string name, int side, int x)
    {
        const int TOUGH = 1_000_000_000;
        Actor other = new(server.Game, new(new(x, FLOOR), dice.Next(1, 9), 1, 40, side, name));
        Own.Room.Join(other);
        // The huge Hp lets an enemy outlast forty attacks. The number of enemies thus stays at
        // OF_EACH_SIDE, on which the random ElementAt relies.
        other.Self.Hp = TOUGH;
    }

    void StandAt(float x)
    {
        Me.placeAt(x, FLOOR);
        Me.sendMove(true);
        frames(30);
    }

    [Theory]
    [InlineData(MapScr.MAP_SUN_MOON, LoadMapgame.M_NORMAL)]
    [InlineData(MapScr.MAP_SUN_MOON, LoadMapgame.M_BATTLE)]
    [InlineData(99, LoadMapgame.M_BATTLE)]
    public void An_attack_key_beside_an_enemy_causes_no_walk(int map, int kind)
    {
        EnterWar(map, kind);
        int ledAway = 0;
        for (int i = 0; i < TRIES; i++)
        {
            Char enemy = Enemies.ElementAt(dice.Next(OF_EACH_SIDE));
            StandAt(enemy.x + dice.Next(-20, 20));
            float x = Me.x;
            // The counter starts from zero for each try, so an earlier hit cannot hide a missing
            // one.
            attacks = 0;
            strike(Key.Return);
            frames(dice.Next(30, 60));
            // A try fails if no attack was made or if the hero moved at all; x is compared
            // exactly.
            if (attacks == 0 || Me.x != x) ledAway++;
        }
        Assert.Equal(0, ledAway);
    }

    [Fact]
    public void A_click_in_a_crowd_selects_the_enemy_and_opens_no_menu()
    {
        EnterWar(99, LoadMapgame.M_BATTLE);
        line.Push(() =>
        {
            // Join adds to the room while the loop runs, hence the copy by ToArray. Each enemy
            // gets a friend four pixels to its right, close enough to be in the way of a click.
            foreach (Actor enemy in Own.Room.Locals.Where(other => other.PkMode == Person.SecondSide).ToArray())
                Join("Before " + enemy.Name, Person.FirstSide, enemy.Self.X + IN_FRONT);
        });
        exchange();
        int missed = 0;
        foreach (Char enemy in Enemies.ToArray())
        {
            StandAt(enemy.x - 30);
            clickOn(enemy);
            // Any enemy in focus will do, not just the one clicked, because in the crowd they may
            // overlap.
            if (!Enemies.Contains(Me.charFocus)) missed++;
            strike(Key.Return);
            frames(50);
            Assert.Null(GameCanvas.menu);
        }
        Assert.Equal(0, missed);
    }
}

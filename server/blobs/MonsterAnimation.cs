namespace Kessar.Server.World;

/// <summary>How a monster moves: five actions, each a row of pictures that show all of it.</summary>
static class MonsterAnimation
{
    const int Margin = 4, Far = 3;

    // The pictures stand that much lower than their box, so that feet in mid-step still touch the ground.
    const int Footing = 1;

    // Standing, moving, a near attack, a far attack, and being hurt until death. Clients take a step every tick or every few, so each picture stays for
    // several steps.
    static readonly (int Pictures, int Hold)[] actions = [(2, 12), (4, 3), (3, 6), (3, 6), (2, 4)];

    public static ByteWriter Write(WorldData world, MonsterTemplate monster)
    {
        var w = new ByteWriter().Short(monster.Id).Int(0);
        byte[][] pictures = world.Pictures.Monster(monster, Array.ConvertAll(actions, action => action.Pictures), Margin);
        int first = 0;
        for (int action = 0; action < actions.Length; action++)
        {
            (int count, int hold) = actions[action];
            w.Byte(count * hold);
            for (int step = 0; step < count * hold; step++)
            {
                bool shoots = action == Far && step == hold; // the second picture
                w.Short(shoots ? monster.Shot + 1 : 0).Short(monster.Width / 2).Short(-monster.Height / 2);
                w.Byte(0).Byte(1).Byte(first + step / hold).Short(-monster.Width / 2 - Margin).Short(Footing - monster.Height - Margin);
            }
            first += count;
        }
        return w.Short(monster.Near + 1).Short(monster.Far + 1)
            .Byte(pictures.Length).Byte(monster.Width).Byte(monster.Height)
            .Each(pictures, (_, picture) => w.Block(picture));
    }
}

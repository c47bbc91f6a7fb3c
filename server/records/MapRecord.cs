/*
 * Writes a map for a player who enters it: fixed things such as exits, NPCs and dummies from
 * GameMap, changing ones such as monsters and dropped items from Room. Names are read in the
 * player's language, and the player's position must be set before Write runs, because it is taken
 * from the character. Monsters are put together from three shared pieces, ordered one way for the
 * whole map and another way for a single later arrival.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>A map as one player enters it.</summary>
static class MapRecord
{
    const int Walks = 5, Stands = 1;

    public static void Write(ByteWriter w, Room room, Player player)
    {
        GameMap map = room.Map;
        string name = player.Read(map.Name);
        w.Byte(map.Id);
        w.Byte(0).Byte(0);
        w.Byte(map.Kind);
        w.Text(name);
        w.Byte(room.Zone);
        w.Short(player.Self.X).Short(player.Self.Y);
        w.List(map.Exits, (_, exit) => MapRecordData.WriteExit(w, map, exit));
        w.List(room.Monsters, WriteMonster);
        w.List(map.Dummies, (_, dummy) => w.Text(player.Read(dummy.Name)).Short(dummy.At.X).Short(dummy.At.Y));
        w.List(map.Npcs, (_, npc) => w.Byte(Stands).Short(npc.At.X).Short(npc.At.Y).Byte(npc.Template));
        w.List(room.Items, (_, item) => w.Short(item.Id).Short(item.Item.Template).Short(item.X).Short(item.Y));
        w.Text(name);
        w.Byte(map.StandCells.Count).Each(map.StandCells, (_, cell) => w.Byte(cell.Column).Byte(cell.Row));
    }

    /// <summary>
    /// The order is ailments, posture, strength, while WriteSummoned puts posture last. A field
    /// added to one of the pieces reaches both messages.
    /// </summary>
    static void WriteMonster(ByteWriter w, Monster monster)
    {
        WriteAilments(w, monster);
        WritePosture(w);
        WriteStrength(w, monster);
    }

    /// <summary>A monster that appears later has its number first and its posture last.</summary>
    public static void WriteSummoned(ByteWriter w, Monster monster)
    {
        WriteAilments(w.Byte(monster.Index), monster);
        WriteStrength(w, monster);
        WritePosture(w);
    }

    static void WriteAilments(ByteWriter w, Monster monster)
    {
        // The order of the array is the order on the wire, one Bool each: a monster that only
        // burns gives false, false, true and then false four times.
        Ailment[] order = [Ailment.Bound, Ailment.Sealed, Ailment.Burning, Ailment.Frozen, Ailment.Stunned, Ailment.Darkened, Ailment.UndyingFire];
        foreach (Ailment ailment in order) w.Bool(monster.Has(ailment));
    }

    static void WritePosture(ByteWriter w) => w.Bool(false).Bool(false); // not attacking, knocked down

    static void WriteStrength(ByteWriter w, Monster monster)
    {
        w.Byte(monster.Template.Id);
        w.Byte(monster.Spawn.Element);
        w.Int(monster.Hp);
        w.Byte(monster.Spawn.Level);
        w.Int(monster.MaxHp);
        // Like level and element, the place comes from the spawn, so the client draws the monster
        // at its spawn point.
        w.Short(monster.Spawn.At.X).Short(monster.Spawn.At.Y);
        // A monster without HP is still written, with 0 here; one with a single HP left gets 5.
        w.Byte(monster.Hp > 0 ? Walks : 0);
        w.Byte(monster.Rank);
        w.Bool(monster.IsBoss);
    }
}

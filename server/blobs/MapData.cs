/*
 * Writes map names, NPCs and monsters in one language, without numbers, so their order identifies
 * them. Each NPC menu entry becomes a list that begins with the entry's own caption, followed by
 * its sub-entries if it has some.
 */
namespace Kessar.Server.World;

/// <summary>Map names, NPCs and monsters.</summary>
static class MapData
{
    public static ByteWriter Write(WorldData world, int language) => new ByteWriter()
        .Byte(world.MapNames.Length).Each(world.MapNames, (w, name) => w.Text(name.In(language)))
        .List(world.Npcs, (w, npc) => w
            .Text(npc.Name.In(language)).Short(0).Short(0).Short(0)
            .List(npc.Menu, (_, entry) => w.List([entry, .. entry.Sub ?? []], (_, line) => w.Text(line.Caption(language)).Byte(line.Icon)))
            .Short(-1).Short(-1).Short(0).Short(0)) // drawn from the client's own pictures
        .Byte(world.Monsters.Length).Each(world.Monsters, (w, monster) => w
            .Byte(monster.Type).Text(monster.Name.In(language)).Int(monster.Hp).Byte(monster.Range).Byte(monster.Speed));
}

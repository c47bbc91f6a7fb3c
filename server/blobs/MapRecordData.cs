namespace Kessar.Server.World;

/// <summary>The maps themselves: tiles, paths, decorations, and the exits between them.</summary>
static class MapRecordData
{
    public static ByteWriter Write(WorldData world) => WriteMaps(new(), [.. world.Maps.Values.Where(map => !map.OnDemand)]);

    /// <summary>Writes the maps that clients fetch one by one.</summary>
    public static ByteWriter WriteFetched(WorldData world) => WriteMaps(new(), [.. world.Maps.Values.Where(map => map.OnDemand)]);

    public static ByteWriter WriteMaps(ByteWriter w, GameMap[] maps) => w.LongList(maps, (_, map) => w
        .Short(map.Id).Byte(map.Width).Byte(map.Height).Raw(map.TileIds)
        .Bool(true).Raw(map.Top)
        .Block(map.Paths.Encode())
        .List(map.Decorations, (_, thing) => w.Short(thing.Template).Short(thing.Column).Short(thing.Row)));

    /// <summary>Writes a single map, which always has its top layer, and no decorations.</summary>
    public static ByteWriter WriteSingle(GameMap map) => new ByteWriter()
        .Byte(map.Width).Byte(map.Height).Raw(map.TileIds).Raw(map.Top)
        .Block(map.Paths.Encode());

    public static ByteWriter WriteExits(WorldData world) => new ByteWriter().LongList([.. world.Maps.Values], (w, map) => w
        .Short(map.Id)
        .LongList(map.Exits, (_, exit) => WriteExit(w, map, exit)));

    public static void WriteExit(ByteWriter w, GameMap map, MapExit exit) =>
        w.Short(exit.MinX).Short(exit.MinY).Short(exit.MaxX).Short(exit.MaxY).Short(map.Id).Short(exit.To);
}

namespace Kessar.Server.World;

/// <summary>Things that stand on maps: one picture each, on the lower edge of its cell.</summary>
static class DecorationData
{
    public static ByteWriter Write(WorldData world) => new ByteWriter().LongList(world.Pictures.Decorations, (w, thing, id) => w
        .Short(id).Byte(0)
        .Block(new ByteWriter().Int(0)
            .Byte(1).Byte(0).Byte(1).Short(0).Short(-thing.Width / 2).Short(-thing.Height)
            .Short(thing.Width).Short(thing.Height)
            .Short(1).Block(thing.Png).Written));
}

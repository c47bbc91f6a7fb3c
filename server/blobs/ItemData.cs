/*
 * Writes the item options and then the items in one language; neither carries a number, so their
 * order in the world's tables identifies them.
 */
namespace Kessar.Server.World;

static class ItemData
{
    public static ByteWriter Write(WorldData world, int language) => new ByteWriter()
        .Byte(world.ItemOptions.Length).Each(world.ItemOptions, (w, option) => w.Text(option.Name.In(language)).Byte(option.Type))
        .LongList(world.Items, (w, item) => w
            .Byte(item.Type).Byte(item.Gender).Text(item.Name.In(language)).Text(item.Description.In(language))
            .Byte(item.Level).Short(item.Icon).Short(0).Bool(item.Stacks).Byte(0).Bool(item.UseMany));
}

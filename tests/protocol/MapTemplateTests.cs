/*
 * Checks how the client gets the tiles of a map it has not stored: Entry announces map 200, the
 * client asks for the tiles, and Template lets the waiting entry finish. The tests cover a
 * template that fits, one that comes without a waiting entry, and ones that cannot be read. They
 * start in the world of PlayingTest, where map 1 is stored and loaded.
 */
namespace Kessar.Tests;

// A map that is not stored comes from the server while its entry waits.
public class MapTemplateTests : PlayingTest
{
    const string Entry = "EE C8 00 00 00 'Cave' 00 0018 0018 00 00 00 00 00 'Cave' 00";
    /// <summary>
    /// Width 3, height 2, then six tiles row by row. The third is FF, read unsigned, so maps[2]
    /// must be 255.
    /// </summary>
    const string Template = "E4 95 03 02 0000FF 010101 FE0000 000000 00000006 000000000000";

    [Fact]
    public void A_new_map_has_its_own_tiles_and_no_old_decorations()
    {
        // Map 1 is stored anew with one decoration, so that the list has something to lose.
        RmsQor.saveRMS("saveDataMap1", Wire.Bytes(Blobs.Map12));
        receive(MapArrival);
        Assert.Single(LoadMapgame.listItemInMap);

        session.Sent.Clear();
        receive(Entry);
        Assert.Equal(("9500C8", true), (session.Payloads, GameCanvas.isLoading));
        receive(Template);

        Assert.Equal((3, 2, 255), (LoadMapgame.wMap, LoadMapgame.hMap, LoadMapgame.maps[2]));
        Assert.Equal((200, 24, null), (LoadMapgame.mapID, Me.x, GlobalMessage.messWait));
        Assert.Empty(LoadMapgame.listItemInMap);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_template_that_no_entry_waits_for_changes_nothing(bool wasOvertaken)
    {
        if (wasOvertaken)
        {
            receive(Entry);
            receive(MapArrival);
        }
        (ushort[] tiles, bool isLoading) = (LoadMapgame.maps, GameCanvas.isLoading);

        receive(Template);

        Assert.Equal((30, tiles, isLoading), (LoadMapgame.wMap, LoadMapgame.maps, GameCanvas.isLoading));
    }

    [Theory]
    [InlineData("E4 95 03 02 0000FF 010101 FE0000")]
    [InlineData("E4 95 80 80 00000000")]
    [InlineData("E4 95 01 01 00 00 7FFFFFFF")]
    public void A_broken_template_keeps_the_tiles_and_ends_the_connection(string template)
    {
        // Without a waiting entry the template would change nothing, and the connection would
        // stay.
        receive(Entry);
        (int width, ushort[] tiles) = (LoadMapgame.wMap, LoadMapgame.maps);

        receive(template);

        Assert.Equal((width, tiles, true), (LoadMapgame.wMap, LoadMapgame.maps, GameCanvas.isDisconnect));
    }
}

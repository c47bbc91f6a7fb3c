using Kessar.Engine;

namespace Kessar.Tests;

/// Leaves pictures of the maps in artifacts/screens: as a player sees them on arrival, and from end to end.
public sealed class MapPictures : PracticeGame
{
    static readonly int[] maps = [1, 2, 3, 7, 10, 27, 72, 91, 111, 160];

    [Theory]
    [InlineData(640, 480, 1.5f)]
    [InlineData(1280, 720, 2.5f)]
    [InlineData(1920, 1080, 4)]
    public void Every_map_opens(int width, int height, float zoomLevel)
    {
        zoom(width, height, zoomLevel);
        visitAll(map => Picture.Save($"map-{map}-{width}"));
    }

    [Fact]
    public void Every_map_from_end_to_end() => visitAll(map =>
    {
        Stage.Canvas.Active = Char.itMe().cmtoChar = false;
        for (int view = 0; view * GameCanvas.w < LoadMapgame.wMapFull; view++)
        {
            LoadMapgame.cm = LoadMapgame.cmTo = new(view * GameCanvas.w, LoadMapgame.cmLim.Y);
            frames(10);
            Picture.Save($"map-{map}-view-{view}");
        }
        Stage.Canvas.Active = Char.itMe().cmtoChar = true;
    });

    void visitAll(Action<int> look)
    {
        using Complaints complaints = new();
        arrive("Mai");
        foreach (int map in maps)
        {
            if (LoadMapgame.mapID != map) travel(map);
            until(() => MapScr.listMob.TrueForAll(monster => monster.getTemplate().spr is { Length: > 0 }), "the monsters' pictures");
            frames(40);
            look(map);
        }
        complaints.AssertNone();
    }
}

using Kessar.Engine;

namespace Kessar.Tests;

/// Leaves pictures of the maps in artifacts/screens, as a player sees them on arrival.
public sealed class MapPictures : PracticeGame
{
    [Theory]
    [InlineData(640, 480, 1.5f)]
    [InlineData(1280, 720, 2.5f)]
    [InlineData(1920, 1080, 4)]
    public void Every_map_opens(int width, int height, float zoomLevel)
    {
        zoom(width, height, zoomLevel);
        arrive("Mai");
        foreach (int map in new[] { 1, 2, 3, 7, 10, 27, 72, 91, 111 })
        {
            if (LoadMapgame.mapID != map) travel(map);
            frames(40);
            Picture.Save($"map-{map}-{width}");
        }
    }
}

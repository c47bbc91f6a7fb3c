/*
 * Visits a fixed choice of maps with one hero and saves what the screen shows. Two tests share
 * visitAll, which travels, waits until the map is ready and then calls back: one takes a single
 * picture at each size, the other moves the camera along the whole map. The third stays on one map
 * and checks notices and the death screen against the layout rules.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// Saves pictures of the maps in artifacts/screens: on arrival, and from end to end.
public sealed class MapPictures : SteppedGame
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
    public void Every_map_can_be_drawn_from_end_to_end() => visitAll(map =>
    {
        // Hides the controls and stops the camera from following the hero, so that it stays where
        // the loop puts it.
        Stage.Canvas.Active = Char.itMe().cmtoChar = false;
        // One view for each screen's width: a map 1000 wide on a canvas of 480 is seen from 0, 480
        // and 960.
        for (int view = 0; view * GameCanvas.w < LoadMapgame.wMapFull; view++)
        {
            // Sets the camera and its goal alike, so that it doesn't glide during the frames.
            LoadMapgame.cm = LoadMapgame.cmTo = new(view * GameCanvas.w, LoadMapgame.cmLim.Y);
            frames(10);
            Picture.Save($"map-{map}-view-{view}");
        }
        // The same game goes on to the next map, so both must be put back.
        Stage.Canvas.Active = Char.itMe().cmtoChar = true;
    });

    [Theory]
    [InlineData(640, 480, 1.5f)]
    [InlineData(1280, 720, 2.5f)]
    [InlineData(1920, 1080, 4)]
    public void Notices_and_death_fit_the_screen_with_each_control_pad(int width, int height, float zoomLevel)
    {
        zoom(width, height, zoomLevel);
        arrive("Mai");
        foreach (string command in new[] { "/quest 3", "/effect 24 90" }) Service.gI().chat(command);
        until(() => Char.itMe().listEff.Count > 0, "the effect");
        frames(100);
        string[] notices = ["Nhận được 5 yên", "The village elder thanks you for the seven lanterns that you brought back from the lake", "ได้รับทอง"];
        foreach (string notice in notices)
        {
            InfoMeObj.addInfo(notice);
            frames(2);
            look($"pad-{SettingPopupQor.typeControl}");
            // Changes the pad only after the picture; typeControl in the name keeps the pictures
            // apart.
            tap(MapScr.gI().objChangeMove);
        }
        InfoMeObj.clear();
        Service.gI().chat("/die");
        until(() => Char.itMe().statusM == Char.S_DEAD, "death");
        MapScr.gI().doDead();
        frames(2);
        look("dead");

        void look(string view)
        {
            Picture.Save($"map-{view}-{width}");
            Assert.Empty(Faults.Find(new("map", null) { Outside = ["MsgMiniPopup"] }));
        }
    }

    void visitAll(Action<int> look)
    {
        arrive("Mai");
        foreach (int map in maps)
        {
            // The hero may already stand on the map where he arrived.
            if (LoadMapgame.mapID != map) travel(map);
            // A map without monsters passes at once, as TrueForAll holds for an empty list.
            until(() => MapScr.listMob.TrueForAll(monster => monster.getTemplate().spr is { Length: > 0 }), "the monsters' pictures");
            frames(40);
            look(map);
        }
    }
}

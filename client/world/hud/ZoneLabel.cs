/*
 * Builds the corner button once and refreshes its three texts through update, which also lays them
 * out again, since the zone's place depends on how wide the channel's text is.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The top right corner: the map's name, channel and zone. A click opens the list of zones.</summary>
class ZoneLabel
{
    const float WIDTH = 70, LEFT = 4 - WIDTH / 2, NAME_ROOM = 52, BLANK = 2;

    public readonly UIImage root;

    readonly HudText map, channel, zone;

    public ZoneLabel(MapScr screen)
    {
        // Half the free width brings the right edge to the screen's: on a width of 400 the middle
        // is at 165, and 165 + 35 = 200.
        float x = (GameCanvas.w - WIDTH) / 2 - (GameMidlet.isTaiTho ? 12 : 0);
        root = screen.createIconButton(screen.objBg, x, 8 - GameCanvas.h / 2f, LoadData.sprBgZone, MapScr.BUT_ZONES, "objBgZone");
        root.Active = screen.isShowUI;
        mUILib.CreateImage(root, 26, 0, LoadData.sprChangeZone);
        map = HudText.create(root, mUILib.ROBOTO_CON_24, NAME_ROOM);
        channel = HudText.create(root, mUILib.ROBOTO_CON_24, 0xDF8B53, 0);
        zone = HudText.create(root, mUILib.ROBOTO_CON_24, 0xF3C461, 0);
    }

    public void update()
    {
        map.set(LoadMapgame.mapName);
        // The check on the label and number spares building the string when neither has changed.
        if (channel.isStale(mText.CHANNEL_SHORT, LoadMapgame.KenhID)) channel.set($"{mText.CHANNEL_SHORT} {LoadMapgame.KenhID}");
        if (zone.isStale(mText.ZONE_SHORT, LoadMapgame.zoneID)) zone.set($"| {mText.ZONE_SHORT} {LoadMapgame.zoneID}");
        map.setLeft(LEFT, -3.5f);
        channel.setLeft(LEFT, 3.5f);
        zone.setLeft(LEFT + channel.width + BLANK, 3.5f);
    }
}

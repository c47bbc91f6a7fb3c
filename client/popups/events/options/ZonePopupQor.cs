/*
 * Lets the player move to another zone or channel. openZonePopup reads the message into listKenh,
 * listZone and pts, then has init build the window from them through GlobalMessage.openWindow. A
 * click on a zone marks it, and goToZone requests it. A click on a channel passes through
 * performPopup twice, first to ask the player and then to send the request. The server's answer
 * comes to onChangeKenh, which looks the channel up in the same listKenh.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>The channels of the world and the zones of this map, as the server has just listed them.</summary>
public class ZonePopupQor : MapViewPopup
{
    const short ASK_CHANNEL = 1000, CHANGE_CHANNEL = 1001, STAY = 1002;
    const int ZONES_A_ROW = 6, LEAST_ROWS = 5, CHANNEL_GAP = 4, LINE = 11;
    const int MAP_NAME = 0xC7894E;

    // Colours by the load of a zone or channel.
    static readonly int[] loadColors = [0xFFFFFF, 0xEFCD7F, 0xFF6E6E];

    public static ZonePopupQor me;

    public static ZonePopupQor gI() => me ??= new();

    /// <summary>Always false: the window does not count as a view over the map.</summary>
    public static bool isShowZone => false;

    public int w = 200, h = 220, wRect, hCell;
    public int kenhID, kenhIDClick, maxPlayer, indexZone;
    public readonly List<ChannelServerInfo> listKenh = [];

    /// <summary>The number of players and of parties, by zone.</summary>
    public readonly List<int> listZone = [], pts = [];

    public UIObject rectFocusListItem;
    public mTextLib textNhom;

    ScrollList zones;

    /// <summary>
    /// False if the list is empty or was cut off before indexZone; chooseZone then marks nothing
    /// and goToZone requests nothing.
    /// </summary>
    bool isZoneChosen => indexZone >= 0 && indexZone < listZone.Count;

    /// <summary>Opens the window. A truncated list is shown as far as it goes.</summary>
    public void openZonePopup(Message message)
    {
        try
        {
            read(message.reader());
        }
        catch (EndOfStreamException cut)
        {
            Out.printError(cut);
        }
        GlobalMessage.openWindow(() =>
        {
            InfoDialog.hide();
            indexZone = LoadMapgame.zoneID;
            init();
        });
    }

    void read(ReaderQor r)
    {
        // The instance is reused, so the old lists must go before the new ones are read.
        listKenh.Clear();
        listZone.Clear();
        pts.Clear();
        kenhID = r.readByte();
        // The initializer runs in written order, which is the order of the values in the message.
        // Reordering it would misread all that follows.
        for (int n = r.readByte(); n > 0; n--)
            listKenh.Add(new() { ID = r.readByte(), name = r.readUTF(), IP = r.readUTF(), port = r.readInt(), status = r.readByte() });
        int count = r.readByte();
        maxPlayer = r.readUnsignedByte();
        // A zone takes two bytes, its players and its parties. Asking for both in advance keeps
        // listZone and pts the same length even if the message ends early.
        while (listZone.Count < count && r.available() >= 2)
        {
            listZone.Add(r.readUnsignedByte());
            pts.Add(r.readUnsignedByte());
        }
    }

    public void init()
    {
        if (objBg != null) return;
        WindowFrame frame = openWindow("ZonePopup", w, h, mText.ZONE, closePopup, y: 8, isCovered: false);
        wRect = w - 30;
        // Whole division: 170 / 6 = 28, so a row fills 168 of the 170 units.
        hCell = wRect / ZONES_A_ROW;
        int hChannel = (int)mUILib.getHeight(LoadData.sprButChonChar[0]), hRect = LEAST_ROWS * hCell - hChannel + 2;
        createChannels(new ScrollList(frame.body, 0, hChannel / 2 - h / 2 + 12, w - 24, hChannel, "scrollKenh", isVertical: false));
        zones = new(frame.body, 0, hChannel - h / 2 + hRect / 2 + 14, wRect, hRect, "scroll");
        createZones();

        float yCounts = h / 2 - 42;
        Label.middle(frame.body, LoadMapgame.mapName, 0, yCounts - LINE, mUILib.TAHOMA_WHITE, MAP_NAME, wRect);
        textNhom = Label.middle(frame.body, "", 0, yCounts, mUILib.TAHOMA_WHITE, Colors.ink);
        TextButton.ok(frame.body, 0, h / 2 - 23, mText.select, goToZone);
        // Comes last, since it uses zones and textNhom.
        chooseZone(indexZone);
    }

    void createChannels(ScrollList strip)
    {
        Sprite sprButton = Resources.Sprite("UI/imgGame/sprButKenh0"), sprCurrent = Resources.Sprite("UI/imgGame/sprButKenh1");
        float wButton = mUILib.getWidth(sprButton), pitch = (int)wButton + CHANNEL_GAP;
        // Centres channels that fit and starts at 0 if they do not: in a strip 176 wide, a length
        // of 120 starts at 28 and one of 300 at 0.
        float length = pitch * listKenh.Count, start = Math.Max(0, (strip.w - length) / 2);
        strip.show(length, [.. listKenh.Select((channel, i) => new Piece(channel.ID, "channel " + channel.ID, new(start + pitch * (i + 0.5f), 0), () => createChannel(channel)))]);
        int current = listKenh.FindIndex(channel => channel.ID == kenhID);
        if (current >= 0) strip.view.Centre((UIObject)strip.content.Children[current]);
        kenhIDClick = kenhID;

        UIObject createChannel(ChannelServerInfo channel)
        {
            ImageClickButton button = mUILib.createButton(strip.content, 0, 0, sprButton, new Call(() => performPopup(ASK_CHANNEL, channel.ID)));
            button.image = null;
            Label.middle(button.rect, channel.name, 0, 0, mUILib.TAHOMA_WHITE, colorOf(channel.status), wButton - 8);
            if (channel.ID == kenhID) mUILib.CreateImage(button.rect, 0, 0, sprCurrent);
            return button.rect;
        }
    }

    void createZones()
    {
        // Rows are rounded up: 13 zones give (13 + 5) / 6 = 3. Load counts in halves of maxPlayer,
        // so with 20 allowed, 9 players give 0, 10 give 1 and 20 give 2. The minimum of 1 prevents
        // a division by zero when maxPlayer is 0 or 1.
        int rows = (listZone.Count + ZONES_A_ROW - 1) / ZONES_A_ROW, half = Math.Max(maxPlayer / 2, 1);
        zones.show(rows * hCell, [.. listZone.Select((players, zone) => new Piece(zone, "zone " + zone, placeOf(zone), () => createZone(zone, players / half)))]);
    }

    UIImage createZone(int zone, int load)
    {
        UIImage cell = mUILib.createButton(zones.content, 0, 0, hCell, hCell, LoadData.sprBgCellIcon[3], new Call(() => chooseZone(zone)));
        Label.middle(cell, $"{zone}", 0, 0, mUILib.TAHOMA_BORDER, colorOf(load));
        return cell;
    }

    /// <summary>
    /// The centre of a cell, with x counted from the middle of the row. With hCell = 28, zone 7 is
    /// in column 1 of row 1, at x = 28 * -1.5 = -42 and y = 28 * 1.5 = 42.
    /// </summary>
    Vector2 placeOf(int zone) => new(hCell * (zone % ZONES_A_ROW + 0.5f - ZONES_A_ROW / 2f), hCell * (zone / ZONES_A_ROW + 0.5f));

    /// <summary>
    /// The clamp keeps a load beyond the table in its last colour: 35 players where 20 are allowed
    /// give 3, which is shown as 2.
    /// </summary>
    static int colorOf(int load) => loadColors[Math.Clamp(load, 0, loadColors.Length - 1)];

    void chooseZone(int zone)
    {
        indexZone = zone;
        if (!isZoneChosen) return;
        Vector2 place = placeOf(zone);
        // The old mark goes first, so that one remains. placeOf does not include the list's own
        // offset, which is why zones.start is added below.
        rectFocusListItem?.Destroy();
        rectFocusListItem = mUILib.CreateImage(zones.content, place.X, zones.start + place.Y, hCell, hCell, LoadData.sprBgCellIcon[1]);
        zones.view.Reveal(rectFocusListItem);
        textNhom.setText($"{mText.POPULATION}: {listZone[zone]}, {mText.PARTY}: {pts[zone]}");
    }

    void goToZone()
    {
        if (!isZoneChosen) return;
        // Choosing the zone the player is already in sends no request, but the window closes all
        // the same.
        if (indexZone == LoadMapgame.zoneID) InfoMeObj.addInfo(mText.ZONE_HERE);
        else Service.gI().requestChangeZone(indexZone, -1);
        closePopup();
    }

    public override void performPopup(short idAction, short indexAction)
    {
        switch (idAction)
        {
            // Ignores the current channel and an ID that is not listed. The choice is kept in
            // kenhIDClick, because CHANGE_CHANNEL does not look at indexAction.
            case ASK_CHANNEL when indexAction != kenhID && channel(indexAction) is { } other:
                kenhIDClick = other.ID;
                string loss = TeamListPopupQor.listParty.Count > 0 ? mText.chuyenKenhRoiNhom : "";
                Prompt.confirm(mText.banMuonChuyenKenh + other.name + mText.dauHoi + loss, this, CHANGE_CHANNEL);
                break;
            case CHANGE_CHANNEL: Service.gI().doChangeKenh(kenhIDClick); break;
            case STAY: GameCanvas.endDlg(); break;
        }
    }

    ChannelServerInfo channel(int id) => listKenh.Find(listed => listed.ID == id);

    /// <summary>Changes to another channel, by way of the login screen.</summary>
    public void onChangeKenh(Message msg)
    {
        // The flag comes first: after false follows a text to show, after true the ID of the
        // channel.
        if (!msg.reader().readBool())
        {
            GameCanvas.showNotice(msg.reader().readUTF());
            return;
        }
        // A channel that is not listed has no known address, so the player stays in the game.
        if (channel(msg.reader().readByte()) is not { } next) return;
        GameCanvas.selectsvScr.onChangeIP(next.IP, next.port);
        MapScr.gI().doOutGame();
    }
}

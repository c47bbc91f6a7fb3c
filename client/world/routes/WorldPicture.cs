using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>The picture of the world in a scrolling window, with its roads, flags, names and markers.</summary>
public class WorldPicture
{
    const int W = 350, H = 335;
    const int FONT = mUILib.TAHOMA_WHITE_BORDER, QUEST_COLOR = 0xFFD84A, CHOSEN_COLOR = 0xA7F200;

    // How high above its place a flag or marker is, and the least distance of a name from the picture's edge.
    const int FLAG_LIFT = 5, MARKER_LIFT = 6, NAME_LIFT = 16, MARGIN = 2;

    // How far below its place a name stands that has no room above.
    const int NAME_DROP = 11;

    // Half of what is seen of a flag.
    const int HALF_FLAG = 4;

    const int BOB_TICKS = 20, TICKS_A_UNIT = 3;

    // The house of a town is painted beside its flag: from the town's place to the middle of the house, and its size.
    const int X_HOUSE = 11, Y_HOUSE = -8, W_HOUSE = 14, H_HOUSE = 11;

    // The alpha of a place that cannot be reached.
    const float PALE = 0.4f;

    static (int x, int y)[] listPosCorver;

    readonly ScrollRectClick view;
    readonly Func<int, bool> isFlagged;
    readonly UIImage sheet, pointer;
    readonly ImageClickButton touch;
    readonly Dictionary<int, mTextLib> textNameTruong = [];

    // Every name on the picture, with its map.
    readonly List<(int map, mTextLib name)> written = [];

    // Names lie above all that is set on the picture later.
    readonly UIObject marks, names;

    mTextLib nameMapTask, namePointed;
    UIImage player;
    (int x, int y) placeOfPlayer;

    public WorldPicture(DisplayObject parent, float w, float h, Func<int, bool> isFlagged, Func<int, bool> isWithinReach, Action onTap)
    {
        this.isFlagged = isFlagged;
        view = mUILib.createPannelScroll1(parent, 0, 0, w, h, "rect", true);
        view.Horizontal = true;
        view.Content = sheet = mUILib.CreateImage(view.Object, 0, 0, W, H, LoadData.sprMap);
        (sheet.Name, sheet.Touchable) = ("world", true);
        touch = sheet.Add(new ImageClickButton { action = new Call(onTap) });
        marks = mUILib.CreatePanel(sheet, 0, 0, W, H, "marks");
        names = mUILib.CreatePanel(sheet, 0, 0, W, H, "names");

        if (listPosCorver is null or []) listPosCorver = readDots();
        for (int i = 0; i < listPosCorver.Length; i++) put("UI/imgDot", listPosCorver[i], "Corver" + i);
        foreach ((int map, var place) in WorldPlaces.POS_MAP.Where(entry => isFlagged(entry.Key)))
        {
            UIImage flag = put("UI/imgXArr" + flagOf(map), place, "flag" + map, FLAG_LIFT);
            if (MapPopupQor.isTown(map)) textNameTruong[map] = writeName(map, Label.OWN);
            if (isWithinReach(map)) continue;
            flag.Color = Color.White.WithAlpha(PALE);
            textNameTruong.GetValueOrDefault(map)?.setColor(Color.White.WithAlpha(PALE));
        }
        pointer = mUILib.CreateImage(names, 0, 0, Resources.Sprite("UI/sprPoint"));
        pointer.Active = false;
    }

    /// <summary>The point of the picture that was touched last.</summary>
    public (int x, int y) tapped
    {
        get
        {
            Vector2 middle = new Vector2(Engine.Screen.Width, Engine.Screen.Height) / 2 + sheet.WorldPosition;
            Vector2 off = (touch.pos - middle) / GameMidlet.zoomLevel;
            return ((int)(W / 2f + off.X), (int)(H / 2f - off.Y));
        }
    }

    // The file counts in half units.
    static (int x, int y)[] readDots()
    {
        if (Resources.Bytes("UI/pathCorverMap") is not { } bytes) return [];
        DataInputStreamQor file = new(Util.cast(bytes));
        var dots = new (int x, int y)[file.readShort()];
        for (int i = 0; i < dots.Length; i++) dots[i] = (file.readShort() / 2, file.readShort() / 2);
        return dots;
    }

    // By the map's background: snow and thunder, darkness and towns, all others.
    static int flagOf(int map) => LoadMapgame.TYPEBGNEW[map] switch { 2 or 3 => 2, -1 or 1 => 1, _ => 0 };

    public void markOrder(int map)
    {
        if (WorldPlaces.POS_MAP.TryGetValue(map, out var place)) put("UI/imgX", place, "objOrder");
    }

    public void markQuest(int map)
    {
        if (!WorldPlaces.POS_MAP.TryGetValue(map, out var place)) return;
        put("UI/imgX", place, "objTask");
        if (textNameTruong.ContainsKey(map)) return;
        nameMapTask = writeName(map, QUEST_COLOR);
        if (textNameTruong.Values.Any(town => overlap(town, nameMapTask))) nameMapTask.setPosition(nameMapTask.x, place.y + NAME_DROP - H / 2f);
    }

    static bool overlap(mTextLib a, mTextLib b) => Math.Abs(a.x - b.x) < (a.width + b.width) / 2 && Math.Abs(a.y - b.y) < (a.height + b.height) / 2;

    public void markPlayer(int map)
    {
        if (WorldPlaces.POS_MAP.TryGetValue(map, out placeOfPlayer)) player = put("UI/sprCur", placeOfPlayer, "objCur", MARKER_LIFT);
    }

    public void centreOn(int map)
    {
        (int x, int y) = WorldPlaces.POS_MAP.GetValueOrDefault(map, (W / 2, H / 2));
        view.Offset = new Vector2(x, y) * GameMidlet.zoomLevel - ((UIObject)view.Object).Size / 2;
    }

    public void update()
    {
        if (player != null) move(player, placeOfPlayer, MARKER_LIFT + GameCanvas.gameTick % BOB_TICKS / TICKS_A_UNIT);
    }

    /// <summary>The pointer stands on the map and names it; without a map it stands where the tap was.</summary>
    public void pointAt(int map, (int x, int y) tap)
    {
        bool isFound = map != MapPopupQor.NOWHERE;
        pointer.Active = true;
        move(pointer, isFound ? WorldPlaces.POS_MAP[map] : tap, MARKER_LIFT);
        foreach ((int town, mTextLib name) in textNameTruong) name.setActive(town != map);
        nameMapTask?.setActive(!isFound);
        written.RemoveAll(each => each.name == namePointed);
        namePointed?.close();
        if (isFound) namePointed = writeName(map, CHOSEN_COLOR);
    }

    /// <summary>The map that a tap selects: the one whose name or house is there, or else the one near it.</summary>
    public int mapAt(int x, int y)
    {
        // Some names reach over a flag, which could not be chosen otherwise.
        int flag = WorldPlaces.near(x, y + FLAG_LIFT / 2, HALF_FLAG);
        if (flag != MapPopupQor.NOWHERE && isFlagged(flag)) return flag;

        foreach ((int map, mTextLib name) in written)
            if (name.trans.Active && isWithin(name.x + W / 2f, name.y + H / 2f, name.width, name.height)) return map;
        foreach (int town in textNameTruong.Keys)
        {
            var place = WorldPlaces.POS_MAP[town];
            if (isWithin(place.x + X_HOUSE, place.y + Y_HOUSE, W_HOUSE, H_HOUSE)) return town;
        }
        return WorldPlaces.near(x, y);

        bool isWithin(float xMiddle, float yMiddle, float w, float h) => Math.Abs(x - xMiddle) <= w / 2 && Math.Abs(y - yMiddle) <= h / 2;
    }

    UIImage put(string path, (int x, int y) place, string name, int lift = 0)
    {
        UIImage image = mUILib.CreateImage(marks, 0, 0, Resources.Sprite(path));
        image.Name = name;
        move(image, place, lift);
        return image;
    }

    static void move(UIImage image, (int x, int y) place, int lift) => mUILib.setPosition(image, place.x - W / 2f, place.y - lift - H / 2f);

    mTextLib writeName(int map, int color)
    {
        (int x, int y) = WorldPlaces.POS_MAP[map];
        mTextLib name = Label.middle(names, LoadMapgame.nameOfMap(map), 0, 0, FONT, color);
        float half = name.width / 2 + MARGIN;
        name.setPosition(Math.Clamp(x, half, Math.Max(half, W - half)) - W / 2f, Math.Max(y - NAME_LIFT, name.height / 2) - H / 2f);
        written.Add((map, name));
        return name;
    }
}

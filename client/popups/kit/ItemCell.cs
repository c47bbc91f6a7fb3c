using Kessar.Engine;

namespace Kessar;

/// <summary>A square that shows an item: the tier of its level, its glow, its icon and its marks.</summary>
public class ItemCell
{
    public const float GLOW_MARGIN = 6;

    const int TOP_TIER = 4, LEVELS_A_TIER = 4, GEM_LEVELS_A_TIER = 2;

    // From the cell's edge to a mark, and to a number.
    const float MARK_IN = 2.5f, NUMBER_IN = 3;

    public readonly UIImage obj;
    public readonly float side;

    /// <summary>The item at the last <c>show</c>.</summary>
    public ItemGame item { get; private set; }

    readonly CellLook look;
    readonly Sprite sprEmpty;
    UIObject paint, caption;
    UIImage tick;
    (int, int, int, bool) painted;

    /// <summary>A drag that begins on the cell is no click.</summary>
    public ItemCell(DisplayObject parent, float x, float y, float side, Action onClick = null, Sprite spr = null, CellLook look = null)
    {
        (this.side, this.look, sprEmpty) = (side, look ?? CellLook.usual, spr ?? LoadData.sprBgCellIcon[3]);
        obj = mUILib.CreateImage(parent, x, y, side, side, sprEmpty);
        obj.Name = "cell";
        if (onClick == null) return;
        obj.Touchable = true;
        obj.Add<ImageClickButton>().action = new Call(onClick);
    }

    /// <summary>Sets the name of what belongs here, in one or two lines; visible while the cell is empty.</summary>
    public void setCaption(string[] lines)
    {
        const int INK = 0x4C3651, PITCH = 8;
        caption = mUILib.CreatePanel(obj, 0, 0, side, side, "caption");
        caption.Active = item == null;
        for (int i = 0; i < lines.Length; i++)
            Label.middle(caption, lines[i], 0, PITCH * (i - (lines.Length - 1) / 2f), mUILib.TAHOMA_WHITE_SMALL, INK, side - 2 * NUMBER_IN);
    }

    /// <summary>Paints the cell anew, without a tick; null empties it. <c>level</c> replaces the item's own.</summary>
    public void show(ItemGame item, int? level = null)
    {
        this.item = item = item?.template == null ? null : item;
        if (paint != null) paint.Destroy();
        if (caption != null) caption.Active = item == null;
        obj.Sprite = sprEmpty;
        painted = marksOf(item);
        if (item == null) return;

        paint = mUILib.CreatePanel(obj, 0, 0, side, side, "item");
        int shown = level ?? levelOf(item);
        glow(obj, paint, item, shown, look.glowsAtZero);
        // A look with a scale of its own needs no other fit.
        IconWatch.createIcon(paint, 0, 0, item.template.iconID, look.iconScale, look.iconScale == 1 ? side : float.MaxValue);
        if (isLockTold) createMark(LoadData.sprLockItem, "lock", -1, 1);
        if (look.showsNumbers) paintNumbers(shown);
    }

    /// <summary>Paints the cell only if it shows another item or the item has changed; true if it did.</summary>
    public bool follow(ItemGame now)
    {
        if (now?.template == null) now = null;
        if (now == item && marksOf(now) == painted) return false;
        show(now);
        return true;
    }

    // The lock is shown in bag and chest only: on worn items and goods it means nothing.
    bool isLockTold => item.isLock && item.typeUI is (ItemGame.U_BAG or ItemGame.U_RUONG);

    static (int, int, int, bool) marksOf(ItemGame item) => item == null ? default : (item.quantity, item.numberTrade, levelOf(item), item.isLock);

    /// <summary>The mark of a chosen item, in the corner that lock and numbers leave free.</summary>
    public bool isTicked
    {
        get => tick != null;
        set
        {
            if (value == isTicked || item == null) return;
            if (value) tick = createMark(LoadData.sprTick, "tick", 1, -1);
            else tick.Destroy();
        }
    }

    /// <summary>The upgrade, or the level that a gem has by its experience.</summary>
    public static int levelOf(ItemGame item) => item.isTypeGem() ? ItemGame.getLevelGem(item.exp) : item.upgrade;

    // Scrolls have grades instead, and mounts stars.
    static bool hasPlus(ItemGame item) => !item.isQuyenTruc() && !item.isTypeMounts();

    /// <summary>The level written after a "+"; 0 for none.</summary>
    public static int plusOf(ItemGame item) => hasPlus(item) ? levelOf(item) : 0;

    /// <summary>Gives a square the tier of an item's level, and puts the glow on <c>holder</c>. Mounts have stars instead.</summary>
    public static void glow(UIImage square, UIObject holder, ItemGame item, int level, bool glowsAtZero = false)
    {
        if (item.isTypeMounts() || (level <= 0 && !glowsAtZero)) return;
        // Each grade of a scroll is a whole tier.
        if (item.isQuyenTruc()) level *= LEVELS_A_TIER;
        int levelsATier = item.isTypeGem() ? GEM_LEVELS_A_TIER : LEVELS_A_TIER;
        square.Sprite = LoadData.sprCellColor[Math.Clamp((level - 1) / levelsATier, 0, TOP_TIER)];
        float side = mUILib.getWidth(square.Width) + GLOW_MARGIN;
        UIImage light = mUILib.createImageColor(holder, 0, 0, side, side, Color.White);
        light.Name = "glow";
        new ImageEffCellItem().setObj(light, item, level);
    }

    // If both are shown, the count moves up.
    void paintNumbers(int level)
    {
        int count = look.countsOffered ? item.numberTrade : item.rest;
        float bottom = side / 2 - NUMBER_IN / 2;
        if (hasPlus(item) && (level > 0 || look.plusAtZero)) bottom -= createNumber($"+{level}", mUILib.NUMBER_YELLOW_SMALL_BORDER, bottom);
        if (count > 1) createNumber($"{count}", mUILib.NUMBER_YELLOW_SMALL, bottom);
    }

    // Returns the number's height. All numbers have an outline, since they may lie on any icon.
    float createNumber(string number, int font, float bottom)
    {
        mTextLib text = Label.middle(paint, number, 0, 0, font, room: side - 2 * NUMBER_IN);
        text.text.OutlineDistance = mUILib.EFFECT_DISTANCE[mUILib.NUMBER_YELLOW_SMALL_BORDER][mUILib.getIndexArr()];
        text.text.OutlineColor = mUILib.getColor(Colors.numberOutline);
        text.setRight(side / 2 - NUMBER_IN, bottom - text.height / 2);
        return text.height;
    }

    // Puts the mark in the corner given by the signs of dx and dy.
    UIImage createMark(Sprite spr, string name, int dx, int dy)
    {
        float x = (side - mUILib.getWidth(spr)) / 2 - MARK_IN, y = (side - mUILib.getHeight(spr)) / 2 - MARK_IN;
        UIImage mark = mUILib.CreateImage(paint, dx * x, dy * y, spr);
        mark.Name = name;
        return mark;
    }
}

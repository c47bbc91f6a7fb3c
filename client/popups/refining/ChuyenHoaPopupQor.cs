/*
 * Runs the conversion window around three places, whose items are held in taken while the cells
 * only draw them. init builds the window; choosing an item for a cell leads through pick to take,
 * which passes it on to MapScr, and the start button gets there by way of askToStrip. paint reads
 * taken afresh each time. The single instance keeps taken for good, but init makes the widgets
 * anew, so it has to run before anything paints.
 */
using Kessar.Engine;
using static Kessar.MapScr;

namespace Kessar;

/// <summary>Conversion: moves the upgrade of one piece of equipment to another. The server checks whether the two match.</summary>
public class ChuyenHoaPopupQor : RefiningPopup
{
    const int PLACES = 3, ARROWS = 3, ARROW_TICKS = 20;
    const string ART = "UI/imgChuyenHoa/";

    public static ChuyenHoaPopupQor me;

    public static ChuyenHoaPopupQor gI() => me ??= new();

    /// <summary>Source, target and stone.</summary>
    public readonly TakenItems taken;

    readonly ItemCell[] cells = new ItemCell[PLACES];
    mTextLib textLevelTarget;
    Sprite[] sprArrow;
    UIImage imgArrow;

    public ChuyenHoaPopupQor() => taken = makePlaces(PLACES);

    public bool isCanUp() => lack == null;

    /// <summary>
    /// Names the first gap in the order source, target, stone; null means that all three places are
    /// filled, which is all that isCanUp asks.
    /// </summary>
    protected override string lack =>
        taken[CONVERT_SOURCE] == null ? mText.chuaChonDoCuongHoa
        : taken[CONVERT_TARGET] == null ? mText.chuaChonNoiChuyen
        : taken[CONVERT_STONE] == null ? mText.chuaChonDaChuyen
        : null;

    /// <summary>The upgrade of the target afterwards.</summary>
    public static int upgradeAfter(ItemGame source, ItemGame target)
    {
        // The source's upgrade replaces the target's and is not added to it: with equal types, a
        // level 40 source at +8 makes a level 50 target +8, while a level 60 source leaves it
        // unchanged. The source may be null, the target may not.
        bool suits = source != null && source.template.type == target.template.type && source.template.level <= target.template.level;
        return suits ? source.upgrade : target.upgrade;
    }

    public void init()
    {
        int hCell = wCellArt + 1, wRect = 6 * hCell;
        open("ChuyenHoaPopup", wRect + 26, 210, mText.TITLECONVERT[0], y: 10);
        placeInfo = (w / 2f + 10, -15);

        Sprite sprCell = Resources.Sprite(ART + "sprCell0");
        // Positions count from the middle: with side 30 and h 210, y is -72, so the upper cells
        // begin at -87, 18 below the top edge at -105.
        float side = mUILib.getWidth(sprCell), x = 20 + side / 2, y = (side - h) / 2 + 18, yStone = y + 25 + side / 2;
        sprArrow = [.. Enumerable.Range(0, ARROWS).Select(i => Resources.Sprite(ART + "sprArrow" + i))];
        imgArrow = mUILib.CreateImage(frame.body, 0, y, sprArrow[0]);
        addPlace(CONVERT_SOURCE, "source", -x, y, sprCell);
        addPlace(CONVERT_TARGET, "target", x, y, sprCell);
        addPlace(CONVERT_STONE, "stone", 0, yStone, Resources.Sprite(ART + "sprCellBoTro"));
        textLevelTarget = Label.middle(frame.body, "", x + side / 2 - 10, y + side / 2 - 7, mUILib.NUMBER_YELLOW_SMALL_BORDER);
        textLevelTarget.text.OutlineColor = mUILib.getColor(Colors.numberOutline);

        notes = new(frame.body, yStone + side / 2 + 11, wRect - 16);
        addStart(convert);
        addPicker(wRect, hCell);
        refresh();
    }

    public void resetConvert() => taken.giveBack();

    public void onConverted()
    {
        refresh();
        Outcome.show(cells[CONVERT_TARGET], isSuccess: true);
    }

    public override void update()
    {
        // The arrow exists only while the window is built. Each picture stays for 20 ticks, so
        // tick 60 shows the first one again.
        if (objBg != null) imgArrow.Sprite = sprArrow[GameCanvas.gameTick / ARROW_TICKS % ARROWS];
        base.update();
    }

    protected override void forget() => resetConvert();

    protected override void paint()
    {
        for (int place = 0; place < PLACES; place++) cells[place].show(taken[place]);
        textLevelTarget.setText(taken[CONVERT_TARGET] is { } target ? $"+{upgradeAfter(taken[CONVERT_SOURCE], target)}" : "");
        start.setReady(isCanUp());
        notes.add(mText.UPGRADE_CONDITION.Select((line, i) => (i == 0 ? "- " : "  ") + line));
    }

    void addPlace(int place, string name, float x, float y, Sprite spr)
    {
        // The target's cell goes without its own numbers because textLevelTarget lies on its
        // corner, with the upgrade it would have afterwards.
        CellLook look = CellLook.usual with { showsNumbers = place == CONVERT_SOURCE };
        cells[place] = new(frame.body, x, y, mUILib.getWidth(spr), () => pick(item => convertPlaceOf(item) == place, take), spr, look);
        cells[place].obj.Name = name;
        cells[place].setCaption([mText.convertPlaces[place]]);

        void take(ItemGame item)
        {
            // convert is given only the place, so the chosen bag slot is stored here before the
            // call.
            indexSelect = item.indexUI;
            MapScr.gI().convert(place);
        }
    }

    void convert() => askToStrip(taken[CONVERT_SOURCE], mText.coTheVeCapKhong, mText.CONFIRMCONVERT, MapScr.gI().Convert);
}

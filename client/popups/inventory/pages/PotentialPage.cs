/*
 * Lets the hero spend free points on one of four stats. The constructor builds the diamond, the
 * texts and the buttons, picks a first stat and calls refresh, which reads values and points from
 * Char.itMe() and ends in select. Clicks on stats and buttons only pass commands to
 * window.performPopup, while addTyped checks a typed amount and sends it for the chosen stat. The
 * page does not watch the hero, so refresh must be called when the points or the level change.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>The four stats in a diamond, the free points, and the buttons that spend them on the chosen stat.</summary>
public class PotentialPage : Behaviour
{
    /// <summary>
    /// STRENGTH and CHAKRA are indexes into places: the top and the right cell of the diamond.
    /// </summary>
    const int STRENGTH = 0, CHAKRA = 3, FIRST_LEVEL = 10, LAST_ACADEMY_CLASS = 8;
    const int LABEL = 0x94422A, POINTS = 0xFF9302, HELP = 0x49AE08;
    const float W_HELP = 60, H_HELP = 30, Y_DIAMOND = -13;

    // The places of the stats, from the middle of the diamond.
    static readonly Vector2[] places = [new(0, -50), new(-50, 0), new(0, 50), new(50, 0)];

    public readonly TextButton addOne, addMany;

    /// <summary>
    /// A stat's index is the same in places, cells, values, NAMEPOTENTIAL, the hero's potential and
    /// the request to the server, so these must keep one order.
    /// </summary>
    readonly UIImage[] cells = new UIImage[places.Length];
    readonly mTextLib[] values = new mTextLib[places.Length];
    readonly UIImage focus;
    readonly mTextLib label, points, help, neededLevel;

    public int stat { get; private set; }

    static Char me => Char.itMe();

    /// <summary>The hero's level is high enough to spend points.</summary>
    public static bool isOpen => me.level >= FIRST_LEVEL;

    public PotentialPage(BagPopupQor window, UIObject page)
    {
        const float W_BUTTON = 52, H_BUTTON = 20;
        float right = window.wRect / 2, bottom = window.hRect / 2, x = right - W_HELP / 2;
        // Faint, for names and help are written across it.
        mUILib.CreateImage(page, 0, Y_DIAMOND, Resources.Sprite("UI/bag/sprHoaTiet")).Color = Color.White.WithAlpha(0.5f);
        for (int i = 0; i < places.Length; i++) createStat(window, page, i);
        focus = mUILib.CreateImage(page, 0, 0, Resources.Sprite("UI/bag/sprCellTiemNang1"));
        focus.Name = "objFocus";

        label = Label.left(page, mText.POTENTIAL_POINT + ": ", 2 - right, bottom - 12, mUILib.TAHOMA_WHITE, LABEL);
        points = Label.after(label, "", mUILib.TAHOMA_BORDER_Red, POINTS);
        help = mUILib.createFont(page, "", x, bottom - 62, mUILib.tahoma_7_green, HELP, 0);
        help.text.LineSpacing = 0.8f;
        addOne = TextButton.ok(page, x + 2, bottom - 34, mText.cong, () => window.performPopup(BagPopupQor.ADD_POINT, 0), W_BUTTON, H_BUTTON);
        addMany = TextButton.ok(page, x + 2, bottom - 12, mText.congNhieu, () => window.performPopup(BagPopupQor.ASK_POINTS, 0), W_BUTTON, H_BUTTON);
        // Shares the corner with the two buttons; refresh shows either them or this text.
        neededLevel = mUILib.createFont(page, $"{mText.LEVELNEED} {FIRST_LEVEL}</color>", x, bottom - 20, mUILib.tahoma_7_red, 0);
        neededLevel.text.LineSpacing = 0.8f;
        neededLevel.setRect(W_HELP, H_HELP);

        // The stat that the class attacks with.
        stat = me.isUseLongRangeWeapon() ? CHAKRA : STRENGTH;
        // Needs the cells, the texts and the first stat, since it ends by selecting that stat.
        refresh();
    }

    // The name stands above the top cell and below the others: beside them there is no room for a long word.
    void createStat(BagPopupQor window, UIObject page, int index)
    {
        const int VALUE = 0xFF9D9D, VALUE_OUTLINE = 0x750F36, NAME = 0x8B2F16, NAME_OUTLINE = 0xFDF5E0;
        const float TO_NAME = 22, PITCH = 9, W_NAME = 56;
        Vector2 at = places[index] + new Vector2(0, Y_DIAMOND);
        Call choose = new(() => window.performPopup(BagPopupQor.CLICK_STAT, (short)index));
        cells[index] = mUILib.createButton(page, at.X, at.Y, Resources.Sprite("UI/bag/sprCellTiemNang0"), choose).image;
        cells[index].Name = "stat " + index;
        values[index] = mUILib.createFont(cells[index], "", 0, 0, mUILib.TAHOMA_BORDER_WHITE, VALUE, VALUE_OUTLINE, 1);

        // With the diamond moved up by 13, the top cell is at -63 and its name starts at -85; the
        // bottom cell is at 37 and its name starts at 59.
        float y = at.Y + (index == STRENGTH ? -TO_NAME : TO_NAME);
        // Empty lines are skipped before y advances, so they leave no gap.
        foreach (string line in mText.NAMEPOTENTIAL[index].Where(line => !string.IsNullOrEmpty(line)))
        {
            mUILib.createFont(page, line, at.X, y, mUILib.TAHOMA_BORDER_WHITE, NAME, NAME_OUTLINE, 1).fit(W_NAME);
            y += PITCH;
        }
    }

    public void refresh()
    {
        const float W_VALUE = 22;
        for (int i = 0; i < values.Length; i++) Label.rewrite(values[i], $"{me.potential[i]}", mUILib.TAHOMA_BORDER_WHITE, W_VALUE);
        points.setText($"{me.pPoint}");
        // The label's x is its middle, so half its width more is its right edge, where the number
        // begins.
        points.setLeft(label.x + label.width / 2, label.y);
        addOne.obj.Active = addMany.obj.Active = isOpen;
        neededLevel.setActive(!isOpen);
        select(stat);
    }

    public void select(int chosen)
    {
        // Set first, because helpText reads it. The index must be 0 to 3, as it goes straight into
        // cells.
        stat = chosen;
        focus.Position = cells[stat].Position;
        help.setText(helpText());
        help.setRect(W_HELP, H_HELP);
    }

    /// <summary>
    /// Class 0 has one text for all stats. Classes 1 to 8 get a text by weapon range and then by
    /// stat; higher ones get none.
    /// </summary>
    string helpText() => me.classId switch
    {
        0 => mText.HELPPOTENTIAL1[0],
        > LAST_ACADEMY_CLASS => "",
        _ => (me.isUseLongRangeWeapon() ? mText.HELPPOTENTIAL3 : mText.HELPPOTENTIAL2)[stat],
    };

    public void addTyped(string typed)
    {
        // The checks run from blank to no valid number to too many. With 5 free points, "0" is
        // invalid, "6" is too many and "5" is sent. The points are not lowered here.
        if (string.IsNullOrWhiteSpace(typed)) GameCanvas.startOKDlg(mText.NOT_INPUT_POINT);
        else if (GameCanvas.getAmount(typed) is not { } count || count < 1) GameCanvas.startOKDlg(mText.INVALID_NUMSPLIT);
        else if (count > me.pPoint) GameCanvas.startOKDlg(mText.NOT_ENOUGH_POINT);
        else Service.gI().upPotential(stat, (int)count);
    }
}

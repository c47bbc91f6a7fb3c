/*
 * Stacks rows of boxes, icons and sliders on a sheet and hands finished pages to a scrolling list.
 * Each add method takes its room through nextRow, which moves top down, so the order of calls is
 * the order on the screen. When the rows are complete, show reads each page's length and places
 * the pages one below the other, and lay then hangs the sheet into a panel of that length.
 * Controls get their state through functions and keep no copy of the settings.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>Lays controls of the auto-play window out, from the top down.</summary>
class SettingsPage
{
    /// <summary>
    /// IsOn is a function, so a box can follow a setting that changes elsewhere. Without TimeLeft,
    /// the box has no second line.
    /// </summary>
    public record Box(string Caption, Func<bool> IsOn, Action OnClick, Func<string> TimeLeft = null);

    public record Icon(int Id, Func<bool> IsOn, Action OnClick);

    /// <summary><c>Move</c> takes the new percentage and returns the text to show.</summary>
    public record Scale(string Caption, int Percent, string Figure, Func<int, string> Move);

    /// <summary>
    /// Three columns of 105 and the indent take 335, which fits the 346 of the auto-play window's
    /// list. Widening a column soon breaks this.
    /// </summary>
    const int ROW = 24, ICON_ROW = 46, ICON = 30, ICON_PITCH = 60, COLUMNS = 3, COLUMN = 105, INDENT = 20, NOTE_SHIFT = 4;
    const int HEADER = 0x864B5F, HINT = 0xB8702E, CAPTION = 0x57606F, NOTE = 0xA4501A, FIGURE = 0x907874;

    readonly ScrollList list;

    // Placed at the top of this part, whose length is known only at the end.
    readonly UIObject sheet;

    // Where the next row begins.
    float top;

    public SettingsPage(ScrollList list)
    {
        this.list = list;
        // The sheet has no size and counts y from its top, so rows can be added before the length
        // is known.
        sheet = mUILib.CreatePanel(list.obj, 0, 0, 0, 0, "sheet");
    }

    /// <summary>
    /// x = 0 is the middle of the list, so a width of 346 puts the left edge at -173.
    /// </summary>
    float left => -list.w / 2;

    // The middle of a new row.
    float nextRow(float height = ROW)
    {
        // Moves top to the row's lower edge, then goes back half a row. A first row of 24 gives
        // 12; an icon row of 46 after it gives 47 and leaves top at 70.
        top += height;
        return top - height / 2;
    }

    /// <summary>Shows the parts one below the other. Parts that are already visible stay as they are.</summary>
    public static void show(ScrollList list, params SettingsPage[] parts)
    {
        const float RIM = 4;
        float y = RIM;
        List<Piece> pieces = [];
        foreach (SettingsPage part in parts)
        {
            // A piece is placed by its middle. After a rim of 4, pages of 240 and 120 get 124 and
            // 304, and the whole list is 368 long. Rows added after this are not counted.
            pieces.Add(new(part, "part", new(0, y + part.top / 2), part.lay));
            y += part.top;
        }
        list.show(y + RIM, pieces, name: "listAuto");
    }

    UIObject lay()
    {
        UIObject part = mUILib.CreatePanel(list.content, 0, 0, list.w, top, "part");
        sheet.SetParent(part);
        // The panel's origin is its middle but the sheet's is its top, so the sheet moves up by
        // half the length.
        mUILib.setPosition(sheet, 0, -top / 2);
        return part;
    }

    /// <summary>Adds a header, on a ribbon of the caption's length.</summary>
    public void addHeader(string caption, string hint = null)
    {
        const float MARGIN = 14;
        Sprite sprRibbon = Resources.Sprite("UI/tuDong/sprBgText");
        float y = nextRow() + 2;
        // Starts without a size, because its width follows from the title, which is measured
        // below.
        UIImage ribbon = mUILib.CreateImageSliced(sheet, 0, 0, 0, 0, sprRibbon);
        mTextLib title = Label.left(sheet, caption, left + MARGIN, y, mUILib.TAHOMA_WHITE_MEDIUM, HEADER);
        // One margin before the text and two after it: a title 80 wide gets a ribbon of 122, and
        // the hint has the remaining 220 of 346.
        float wRibbon = title.width + 3 * MARGIN;
        mUILib.setSizeRect(ribbon, wRibbon, mUILib.getHeight(sprRibbon));
        mUILib.setPosition(ribbon, left + wRibbon / 2, y);
        if (hint != null) Label.left(sheet, hint, left + wRibbon + 2, y, mUILib.TAHOMA_ITALIC, HINT, list.w - wRibbon - 4);
    }

    public void addBoxes(IReadOnlyList<Box> boxes)
    {
        // Five boxes make rows of three and two; an empty list adds no row.
        foreach (Box[] row in boxes.Chunk(COLUMNS))
        {
            float y = nextRow();
            foreach ((int column, Box box) in row.Index()) createBox(box, left + INDENT + CheckBox.side / 2 + COLUMN * column, y);
        }
    }

    void createBox(Box box, float x, float y)
    {
        // Limits the caption to its column, so that it does not run into the next box.
        float room = COLUMN - CheckBox.side - 8;
        mTextLib caption = CheckBox.create(sheet, x, y, box.Caption, CAPTION, box.IsOn, box.OnClick, room).caption;
        if (box.TimeLeft == null) return;
        // The caption moves up and the note down by the same amount, so both lines share one row
        // of normal height.
        caption.setPosition(caption.x, -NOTE_SHIFT);
        mTextLib note = Label.left(sheet, box.TimeLeft(), x + CheckBox.side / 2 + 3, y + NOTE_SHIFT, mUILib.TAHOMA_WHITE_SMALL, NOTE, room);
        Label.tick(note, box.TimeLeft, mUILib.TAHOMA_WHITE_SMALL, room);
    }

    /// <summary>Adds boxes of which one is chosen, by its index.</summary>
    public void addChoice(string[] captions, Func<int> chosen, Action<int> choose) =>
        addBoxes([.. captions.Select((caption, index) => new Box(caption, () => chosen() == index, () => choose(index)))]);

    /// <summary>
    /// Yes is index 0 and no is index 1, both when reading and when choosing.
    /// </summary>
    public void addYesNo(Func<bool> isYes, Action<bool> choose) => addChoice([mText.YES, mText.khong], () => isYes() ? 0 : 1, index => choose(index == 0));

    public void addIcons(List<Icon> icons, int perRow)
    {
        foreach (Icon[] row in icons.Chunk(perRow))
        {
            float y = nextRow(ICON_ROW) - 3;
            // Centres each row by its own length: five icons lie from -120 to 120, and two at -30
            // and 30.
            foreach ((int column, Icon icon) in row.Index()) createIcon(icon, ICON_PITCH * (column + 0.5f - row.Length / 2f), y);
        }
    }

    void createIcon(Icon icon, float x, float y)
    {
        UIImage button = mUILib.createButton(sheet, x, y, ICON, ICON, null, new Call(icon.OnClick));
        button.Name = "skill " + icon.Id;
        IconWatch.createIcon(button, 0, 0, icon.Id);
        // The tick box runs the same action as the icon's button, so a click on either switches
        // the skill.
        CheckBox.create(sheet, x + 18, y + 13, "", CAPTION, icon.IsOn, icon.OnClick);
    }

    /// <summary>Adds sliders side by side, each with its caption and value.</summary>
    public void addSliders(params Scale[] scales)
    {
        Sprite sprFigure = Resources.Sprite("UI/tuDong/sprBgNum");
        // The sliders share the width equally: two of them in a list of 346 get 163 each.
        float y = nextRow(), wFigure = mUILib.getWidth(sprFigure), wScale = (list.w - INDENT) / scales.Length;
        foreach ((int i, Scale scale) in scales.Index())
        {
            float x = left + INDENT + wScale * i;
            // The figure follows the caption's real width. The limit keeps room for the figure,
            // the slider and the gaps, so a long caption cannot push them into the next share.
            x += Label.left(sheet, scale.Caption, x, y, mUILib.TAHOMA_WHITE, CAPTION, wScale - wFigure - Slider.width - 22).width + 4;
            UIImage box = mUILib.CreateImage(sheet, x + wFigure / 2, y, sprFigure);
            mTextLib figure = Label.middle(box, scale.Figure, 0, 0, mUILib.TAHOMA_WHITE, FIGURE);
            // Move both stores the value and returns its text, so the figure shows what was
            // stored, such as a stone level instead of a percentage.
            Slider.create(sheet, x + wFigure + 8 + Slider.width / 2, y, scale.Percent, percent => figure.setText(scale.Move(percent)));
        }
    }
}

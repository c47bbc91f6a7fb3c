using Kessar.Engine;

namespace Kessar;

/// <summary>The social window's left column: somebody in what they wear, above their figures.</summary>
public class CharacterSheet
{
    const int NAME = 0xFFFCFE;
    const float TOP = 13, RIM = 10, GAP = 2, FEET = 35, SCALE = 1.6f, SCALE_HERO = 0.75f;

    readonly UIObject stage;
    readonly mTextLib name;
    readonly ScrollList area;
    Char shown;

    public CharacterSheet(WindowFrame column)
    {
        float hPicture = mUILib.getHeight(LoadData.sprBgCharInven);
        float yStrip = TOP + hPicture - column.h / 2;
        UIImage picture = mUILib.CreateImage(column.body, 0, yStrip - hPicture / 2, LoadData.sprBgCharInven);
        stage = mUILib.CreatePanel(picture, 0, 0, 0, 0, "objChar");
        name = Label.middle(mUILib.CreateImage(column.body, 0, yStrip, LoadData.sprInfoTeam), "", 0, -1, mUILib.TAHOMA_WHITE, NAME);

        float top = yStrip + mUILib.getHeight(LoadData.sprInfoTeam) / 2 + GAP, bottom = column.h / 2 - RIM;
        area = new(column.body, 0, (top + bottom) / 2, column.w - 2 * (RIM + GAP), bottom - top, "scrollInfo", background: LoadData.sprBgTextKynang);
        mUILib.createFont(area.fill(0), mText.chonNguoiDeXem, 0, 0, mUILib.TAHOMA_WHITE, Colors.ink, 0).setRect(area.w - 2 * RIM, area.h);
        dress(Char.itMe());
    }

    public void show(Char c)
    {
        shown = c;
        dress(c);
        refreshFigures();
    }

    void dress(Char c)
    {
        stage.DestroyChildren();
        CharModel.create(stage, 0, FEET, c, SCALE, SCALE_HERO);
        Label.rewrite(name, PlainText.Of(c.name), mUILib.TAHOMA_WHITE, mUILib.getWidth(LoadData.sprInfoTeam) - 2 * RIM);
    }

    public void refreshFigures()
    {
        if (shown == null) return;
        PageRows rows = Figures.rowsFor(area);
        Figures.add(rows, shown, isOwn: false);
        rows.show("list");
    }
}

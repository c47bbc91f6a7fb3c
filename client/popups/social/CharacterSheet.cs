/*
 * Builds a column with a character's picture, a name strip and a scrolling area for the figures.
 * The constructor lays these out and shows the hero, with a hint in place of figures; `show` then
 * replaces picture, name and figures with another character's. The drawn model sits on `stage`,
 * which is made anew for each character and redrawn when the character's look changes.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The left column of the social window: a character in its clothes, above the figures.</summary>
public class CharacterSheet
{
    const int NAME = 0xFFFCFE;
    const float TOP = 13, RIM = 10, GAP = 2, FEET = 35, SCALE = 1.6f, SCALE_HERO = 0.75f;

    readonly UIImage picture;
    readonly mTextLib name;
    readonly ScrollList area;
    UIObject stage;

    public CharacterSheet(WindowFrame column)
    {
        float hPicture = mUILib.getHeight(LoadData.sprBgCharInven);
        // Heights count from the column's middle. The strip is centred on the picture's lower
        // edge, and the picture's own centre lies half its height above that.
        float yStrip = TOP + hPicture - column.h / 2;
        picture = mUILib.CreateImage(column.body, 0, yStrip - hPicture / 2, LoadData.sprBgCharInven);
        name = Label.middle(mUILib.CreateImage(column.body, 0, yStrip, LoadData.sprInfoTeam), "", 0, -1, mUILib.TAHOMA_WHITE, NAME);

        float top = yStrip + mUILib.getHeight(LoadData.sprInfoTeam) / 2 + GAP, bottom = column.h / 2 - RIM;
        area = new(column.body, 0, (top + bottom) / 2, column.w - 2 * (RIM + GAP), bottom - top, "scrollInfo", background: LoadData.sprBgTextKynang);
        mUILib.createFont(area.fill(0), mText.chonNguoiDeXem, 0, 0, mUILib.TAHOMA_WHITE, Colors.ink, 0).setRect(area.w - 2 * RIM, area.h);
        showFigure(Char.itMe());
    }

    public void show(Char c)
    {
        showFigure(c);
        Figures.show(area, c, isOwn: false);
    }

    void showFigure(Char c)
    {
        Label.rewrite(name, PlainText.Of(c.name), mUILib.TAHOMA_WHITE, mUILib.getWidth(LoadData.sprInfoTeam) - 2 * RIM);
        // Removes the former character's model before the new one is drawn in its place.
        if (stage != null) stage.Destroy();
        stage = mUILib.CreatePanel(picture, 0, 0, 0, 0, "objChar");
        StateWatch.on(stage, () => c.look, () =>
        {
            // Without this each change of look would put another model on top of the last.
            stage.DestroyChildren();
            CharModel.create(stage, 0, FEET, c, SCALE, SCALE_HERO);
        });
    }
}

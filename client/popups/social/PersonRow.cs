using Kessar.Engine;

namespace Kessar;

/// <summary>Paints somebody into a row of the social window: a face, three lines of text in two columns, and buttons from the right end.</summary>
public class PersonRow(UIImage obj)
{
    public const float UPPER = -10, MIDDLE = 0, LOWER = 10;

    /// <summary>Places in <c>mText.inforMe</c>.</summary>
    public const int HP = 5, MP = 6;

    const float RIM = 3, GAP = 2, INDENT = 10, X_COLUMN = 8;
    const int HAIRS = 3, MALE = 1;

    public static float hFace => mUILib.getHeight(LoadData.sprAvtTeam[0]);

    // The room that face and buttons have left for texts.
    float left = INDENT - mUILib.getWidth(obj.Width) / 2, right = mUILib.getWidth(obj.Width) / 2 - RIM;

    /// <summary>None for a hair that has no picture.</summary>
    public static Sprite faceOf(int gender, int hair) =>
        hair is >= 1 and <= HAIRS ? LoadData.sprAvtTeam[(gender == MALE ? HAIRS : 0) + hair - 1] : null;

    public static string inColor(object value, int color) => FormattableString.Invariant($"<color=#{color:X6}>{value}</color>");

    /// <summary>Without a picture its place stays free, so that all names begin alike.</summary>
    public void addFace(Sprite face)
    {
        float start = RIM - mUILib.getWidth(obj.Width) / 2;
        if (face != null) mUILib.CreateImage(obj, start + hFace / 2, 0, face).Name = "face";
        left = start + hFace + 2 * GAP;
    }

    public void addIcon(Sprite icon, string name, Action onClick) =>
        mUILib.createButton(obj, takeFromRight(mUILib.getWidth(icon)), 0, icon, new Call(onClick)).image.Name = name;

    public void addButton(string caption, float w, Action onClick) => TextButton.ok(obj, takeFromRight(w), 0, caption, onClick, w).obj.Name = "accept";

    public void addDelete(Action onClick)
    {
        const int CAPTION = 0xFFEEB1;
        float w = mUILib.getWidth(LoadData.sprBtXoa);
        UIImage button = mUILib.createButton(obj, takeFromRight(w), 0, LoadData.sprBtXoa, new Call(onClick)).image;
        button.Name = "delete";
        Label.middle(button, mText.delete, 0, -2, mUILib.TAHOMA_NO_BORDER, CAPTION, w - 4 * GAP);
    }

    float takeFromRight(float w)
    {
        right -= w + GAP;
        return right + w / 2;
    }

    // The left column ends where the right one begins, or before the buttons.
    float roomLeft => Math.Min(X_COLUMN, right) - GAP - left;

    public void addName(string name, float y = UPPER) =>
        Label.left(obj, PlainText.Of(name), left, y, mUILib.tahoma_7_yellow, Colors.textNameParty, roomLeft);

    public void addLeft(string text, float y, int color) => Label.left(obj, text, left, y, mUILib.TAHOMA_WHITE, color, right - GAP - left);

    public void addRight(string text, float y, int color) =>
        Label.left(obj, text, X_COLUMN, y, mUILib.TAHOMA_NO_BORDER, color, right - GAP - X_COLUMN);

    public void addPairLeft(string label, object value, float y, int color) => addPair(label, value, left, y, color, roomLeft);

    public void addPairRight(string label, object value, float y, int color) => addPair(label, value, X_COLUMN, y, color, right - GAP - X_COLUMN);

    // Label and value are one text, so that they shrink together.
    void addPair(string label, object value, float x, float y, int color, float room) =>
        Label.left(obj, label + inColor(value, color), x, y, mUILib.tahoma_7_yellow, Colors.textParty, room);

    public void addVitals(int level, long hp, long maxHP, long mp, long maxMP)
    {
        addPairRight(mText.capDo, level, UPPER, Colors.textLv);
        addPairLeft(mText.inforMe[HP], $"{hp}/{maxHP}", MIDDLE, Colors.textHP);
        addPairLeft(mText.inforMe[MP], $"{mp}/{maxMP}", LOWER, Colors.textMP);
    }

    public void addVitals(Char c) => addVitals(c.level, c.getHP(), c.maxHP, c.MP, c.maxMP);
}

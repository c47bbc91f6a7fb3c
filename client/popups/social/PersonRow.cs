using Kessar.Engine;

namespace Kessar;

/// <summary>Paints a player into a row of the social window: a face, three lines of text in two columns, and buttons from the right end.</summary>
public class PersonRow(UIImage obj)
{
    public const float UPPER = -10, MIDDLE = 0, LOWER = 10;

    /// <summary>Indices in <c>mText.inforMe</c>.</summary>
    public const int HP = 5, MP = 6;

    const float RIM = 3, GAP = 2, INDENT = 10, X_COLUMN = 8;
    const int HAIRS = 3, MALE = 1;

    public static float hFace => mUILib.getHeight(LoadData.sprAvtTeam[0]);

    // The space between face and buttons, for texts.
    float left = INDENT - mUILib.getWidth(obj.Width) / 2, right = mUILib.getWidth(obj.Width) / 2 - RIM;

    /// <summary>Null for a hair without a picture.</summary>
    public static Sprite faceOf(int gender, int hair) =>
        hair is >= 1 and <= HAIRS ? LoadData.sprAvtTeam[(gender == MALE ? HAIRS : 0) + hair - 1] : null;

    public static string inColor(object value, int color) => FormattableString.Invariant($"<color=#{color:X6}>{value}</color>");

    /// <summary>Adds a face. Without a picture its place stays free, so that all names begin alike.</summary>
    public void addFace(Sprite face)
    {
        float start = RIM - mUILib.getWidth(obj.Width) / 2;
        if (face != null) mUILib.CreateImage(obj, start + hFace / 2, 0, face).Name = "face";
        left = start + hFace + 2 * GAP;
    }

    public void addIcon(Sprite icon, string name, Action onClick) =>
        mUILib.createButton(obj, takeFromRight(mUILib.getWidth(icon)), 0, icon, new Call(onClick)).image.Name = name;

    public void addButton(string caption, float w, Action onClick) =>
        TextButton.ok(obj, takeFromRight(w), 0, caption, onClick, w).obj.Name = "accept";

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

    public Action<object> addPairLeft(string label, object value, float y, int color) =>
        addPair(obj, label, value, left, y, color, mUILib.tahoma_7_yellow, roomLeft);

    public Action<object> addPairRight(string label, object value, float y, int color) =>
        addPair(obj, label, value, X_COLUMN, y, color, mUILib.tahoma_7_yellow, right - GAP - X_COLUMN);

    /// <summary>Writes label and value as one text, so that they shrink together. Returns an action that writes another value.</summary>
    public static Action<object> addPair(UIObject row, string label, object value, float x, float y, int color, int font, float room)
    {
        mTextLib text = Label.left(row, textOf(value), x, y, font, Colors.textParty, room);
        return now =>
        {
            if (textOf(now) != text.strText) Label.rewrite(text, textOf(now), font, room);
        };

        string textOf(object value) => label + inColor(value, color);
    }

    public void addVitals(FriendObj friend)
    {
        addPairRight(mText.capDo, friend.level, UPPER, Colors.textLv);
        addPairLeft(mText.inforMe[HP], $"{friend.hp}/{friend.hpMax}", MIDDLE, Colors.textHP);
        addPairLeft(mText.inforMe[MP], $"{friend.mp}/{friend.mpMax}", LOWER, Colors.textMP);
    }

    public void addVitals(Char c) => follow(obj, c,
        addPairRight(mText.capDo, "", UPPER, Colors.textLv),
        addPairLeft(mText.inforMe[HP], "", MIDDLE, Colors.textHP),
        addPairLeft(mText.inforMe[MP], "", LOWER, Colors.textMP));

    /// <summary>Keeps level, HP and MP in a row up to date, for a character on the map.</summary>
    public static void follow(UIObject row, Char c, Action<object> writeLevel, Action<object> writeHP, Action<object> writeMP)
    {
        StateWatch.on(row, () => StateWatch.sum(c.level, c.getHP(), c.maxHP, c.MP, c.maxMP), () =>
        {
            writeLevel(c.level);
            writeHP($"{c.getHP()}/{c.maxHP}");
            writeMP($"{c.MP}/{c.maxMP}");
        });
    }

    /// <summary>A checksum of the characters in a list.</summary>
    public static int stateOf(List<Char> people)
    {
        int state = 0;
        foreach (Char c in people) state = StateWatch.sum(state, stateOf(c));
        return state;
    }

    /// <summary>A checksum of what a row shows of a character, besides the figures that it follows.</summary>
    public static int stateOf(Char c) => StateWatch.sum(c.GetHashCode(), c.classId, c.cgender, c.hair);
}

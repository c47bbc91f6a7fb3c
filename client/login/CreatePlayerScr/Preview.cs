using Kessar.Engine;

namespace Kessar;

// The character as it will look, and what its class is good at.
public partial class CreatePlayerScr
{
    /// <summary>After the description of a class: three labels with their values, and the rest of the last value.</summary>
    const int FACTS = 7;

    const int LABEL = 0x95421D, VALUE = 0xB55712, RULE = 0xD2B184;

    /// <summary>Descriptions by class.</summary>
    public string[][] datDiem;
    public UIObject objRectText, objRectTextInfo;

    /// <summary>Called after every change of gender, hair or class.</summary>
    void createChar()
    {
        objChar?.Destroy();
        Sprite background = Resources.Sprite("UI/createChar/sprBgChar");
        objChar = mUILib.CreateImage(objPopup, mUILib.getWidth(background) / 2 - w0 / 2f + 23.5f, 59 - h0 / 2, background);

        UIObject avatar = (UIObject)LoadData.getCharUI(1, objChar);
        avatar.Name = "objAvatar";
        float scale = GameMidlet.zoomLevel / GameMidlet.ZoomMax * 1.5f;
        (avatar.ScaleX, avatar.ScaleY) = (avatar.ScaleX * scale, avatar.ScaleY * scale);
        mUILib.setPosition(avatar, 0, 25);

        Skeleton skeleton = ((ISkeletonObject)avatar).Skeleton;
        string gender = indexGender == 1 ? "M" : "F";
        Skin skin = new("my new skin");
        skin.Add(skeleton.Data.FindSkin(gender + Char.inspectedName[0] + (indexHair + 1)));
        skin.Add(skeleton.Data.FindSkin(gender + Char.inspectedName[1] + 1));
        skin.Add(skeleton.Data.FindSkin(gender + Char.inspectedName[2] + 1));
        skin.Add(skeleton.Data.FindSkin(Char.NAME_WP[indexWP] + 1));
        skeleton.Skin = skin;
        skeleton.ResetSlots();
        skeleton.SetAnimation("stand", true);
        // Otherwise new hair or a weapon would be missing in the next frame.
        Resources.FinishShown();
    }

    void createRectText()
    {
        int dx = GameMidlet.zoomLevel < 2 ? 3 : 0;
        int x = w0 / 2 - wRectText / 2 - 35 - dx, y = hRectText / 2 - h0 / 2 + 27 + dx;
        objRectText = mUILib.CreateImageSliced(objPopup, x, y, wRectText + 35, hRectText + 20, LoadData.sprCell[0]);
        datDiem = mText.datDiemChar();
        createTextInfo();
    }

    /// <summary>The description begins at the top of the frame and the facts end at its bottom, in smaller letters if necessary.</summary>
    void createTextInfo()
    {
        const int margin = 7, gap = 8;
        int w = wRectText + 35, h = hRectText + 20;
        objRectTextInfo?.Destroy();
        objRectTextInfo = mUILib.CreatePanel(objRectText, 0, 0, w, h, "info");
        string[] lines = datDiem[indexWP], rest = lines[^FACTS..];
        // Thai has no blanks between its words: its lines end where the table ends them.
        UIText about = write(mText.lang == mText.L_TH ? string.Join('\n', lines[..^FACTS]) : flow(lines[..^FACTS]));
        UIText facts = write(string.Join('\n', fact(rest[0], rest[1]), fact(rest[2], rest[3]), fact(rest[4] + "\n", flow(rest[5..]))));
        while (height(about) + gap + height(facts) > h - 2 * margin || facts.PreferredWidth > facts.Width)
            facts.FontSize = --about.FontSize;

        float yFacts = h / 2 - margin - height(facts);
        mUILib.setPosition(about, 0, margin - h / 2 + height(about) / 2);
        mUILib.createImageColor(objRectTextInfo, 0, yFacts - gap / 2, w - 2 * margin, 0.75f, mUILib.getColor(RULE));
        mUILib.setPosition(facts, 0, yFacts + height(facts) / 2);

        UIText write(string words)
        {
            mTextLib text = mUILib.createFont(objRectTextInfo, words, 0, 0, mUILib.TAHOMA_WHITE_MEDIUM, LABEL, 0);
            text.setRect(w - 2 * margin, h);
            text.text.Align = TextAlign.Left;
            return text.text;
        }
    }

    static float height(UIText text) => text.PreferredHeight / GameMidlet.zoomLevel;

    static string flow(string[] pieces) => string.Join(' ', pieces.Select(piece => piece.Trim()));

    static string fact(string label, string value) => $"{label}<color=#{VALUE:x6}>{value}</color>";
}

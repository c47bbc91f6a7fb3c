using Kessar.Engine;

namespace Kessar;

/// The character as it will look, and what its class is good at.
public partial class CreatePlayerScr
{
    /// After the description of a class: three labels with their values, and the rest of the last value.
    const int FACTS = 7;

    const int LABEL = 0x95421D, VALUE = 0xB55712;

    /// By class.
    public string[][] datDiem;
    public UIObject objRectText, objRectTextInfo;

    /// Built anew with every change of gender, hair or class.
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
    }

    void createRectText()
    {
        int dx = GameMidlet.zoomLevel < 2 ? 3 : 0;
        objRectText = mUILib.CreateImageSliced(objPopup, w0 / 2 - wRectText / 2 - 35 - dx, hRectText / 2 - h0 / 2 + 27 + dx, wRectText + 35, hRectText + 20, LoadData.sprCell[0]);
        datDiem = mText.datDiemChar();
        createTextInfo();
    }

    void createTextInfo()
    {
        objRectTextInfo?.Destroy();
        objRectTextInfo = mUILib.CreatePanel(objRectText, 0, 0, wRectText + 35, hRectText + 20, "info");
        string[] lines = datDiem[indexWP];
        int count = lines.Length - FACTS;
        float left = -wRectText / 2 - 5, y = -hRectText / 2;
        for (int i = 0; i < count; i++) y += write(lines[i], left, y, LABEL).height;
        for (int i = count; i < lines.Length - 1; i += 2)
        {
            y += 2;
            mTextLib label = write(lines[i], left, y, LABEL);
            write(lines[i + 1], left + label.width, y, VALUE);
            y += label.height;
        }
        write(lines[^1], left, y, VALUE);
    }

    mTextLib write(string line, float x, float y, int color)
    {
        mTextLib text = mUILib.createFont(objRectTextInfo, line, 0, 0, mUILib.TAHOMA_WHITE_SMALL, color, 1);
        text.setLeft(x, y + text.height / 2);
        return text;
    }
}

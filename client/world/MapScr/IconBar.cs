using Kessar.Engine;

namespace Kessar;

/// The rows of icons at the top right, and when the displays are shown at all.
public partial class MapScr
{
    public UIImage imgSprAuto => edgeButtons?.auto;
    public UIObject objMenu => edgeButtons?.menu;
    public UIObject objMiniMap => miniMap?.area;
    public UIObject objNewsGift => iconRows?.rewardsMark;

    // Where the strips of smaller icons open.
    public float xSubNews => iconRows?.xNews ?? 0;
    public float xPK2 => iconRows?.xPk ?? 0;
    public float xSubPassB => iconRows?.xRewards ?? 0;
    public float xSubIcon => iconRows?.xActivities ?? 0;

    /// From the top of the screen; 0 while the rows are away.
    public float bottomOfIcons => iconRows?.bottom ?? 0;

    /// Hides everything while something else has the screen, and keeps it up to date otherwise.
    public void fixupdateTouchControl()
    {
        closeWindowsAtDeath();
        if (GameCanvas.isLoading || isDead(Char.itMe())) show(true, edgeButtons?.chat);
        else if (GameCanvas.currentDlg == null && GameCanvas.currentPop == null && !isNotPaintTouchControl())
        {
            updateIcons();
            setShowMenuChat(true);
            setShowUI(true);
            createUI();
            return;
        }
        setShowUI(false);
        setAbleSelectSkill(false);
        setShowMenuChat(false);
    }

    void updateIcons()
    {
        if (!GameCanvas.isShowUI) return;
        if (iconRows == null)
        {
            iconRows = new(this);
            edgeButtons = new(this);
            miniMap = new(this);
            createLogo18();
            refreshNewGift();
        }
        iconRows.update();
        edgeButtons.update();
    }

    /// The age mark starts at the lower left, and stays where the player drags it.
    void createLogo18()
    {
        if (GameCanvas.isSubmit || GameCanvas.isThamDinh) return;
        Sprite face = LoadData.sprLogo18[indexLogo18];
        (wLogo18, hLogo18) = (mUILib.getWidth(face), mUILib.getHeight(face));
        clickLogo18 = mUILib.createButton(GameCanvas.objMenu, 0, 0, face, null);
        clickLogo18.actionUp = new IActionButIcon(this, BUT_AGE_MARK);
        rectLogo18 = imgLogo18 = clickLogo18.image;
        rectLogo18.Name = "objLogo18";
        moveLogo18(xLogo18, xLogo18 == 0 ? GameCanvas.h : yLogo18);
    }

    /// It stays on the screen.
    static void moveLogo18(float x, float y)
    {
        xLogo18 = Math.Clamp(x, wLogo18 / 2, GameCanvas.w - wLogo18 / 2);
        yLogo18 = Math.Clamp(y, hLogo18 / 2, GameCanvas.h - hLogo18 / 2);
        mUILib.setPosition(rectLogo18, xLogo18 - GameCanvas.w / 2f, yLogo18 - GameCanvas.h / 2f);
    }

    public void refreshNewGift() =>
        show(PassBattlePopupQor.gI().checkGiveGift() || DiemDanhRewardPopupQor.gI().checkGiveGift(), objNewsGift);

    /// A picture whose click runs one of the numbered buttons.
    public UIImage createIconButton(DisplayObject parent, float x, float y, Sprite sprite, int button, string name)
    {
        UIImage image = mUILib.createButton(parent, x, y, sprite, new IActionButIcon(this, button)).image;
        image.Name = name;
        return image;
    }

    /// Of two looks the one whose turn it is.
    public static Sprite blinking(Sprite[] looks) => looks[GameCanvas.gameTick % 10 < 5 ? 1 : 0];

    public void setShowMenuChat(bool isA)
    {
        if (isA == isShowMenuChat) return;
        isShowMenuChat = isA;
        iconRows?.show(isA);
        edgeButtons?.show(isA);
        show(isA, objMiniMap, buffRows?.root);
        if (isA) return;
        show(false, rectFocusSkill);
        countdowns?.hideMapTime();
        potionButton?.hide();
    }

    /// The rows slide out of sight, or back.
    public void setShowMenuTop() => isShowMenuIconTop = !isShowMenuIconTop;

    /// A hypnotised player is told why his buttons do nothing.
    public bool isBiThoiMien()
    {
        if (Char.itMe().isBiThoiMien) InfoMeObj.addInfo(mText.HYPNOTISED);
        return Char.itMe().isBiThoiMien;
    }
}

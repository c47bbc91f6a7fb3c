using Kessar.Engine;

namespace Kessar;

// The rows of icons at the top right, and when the displays are shown at all.
public partial class MapScr
{
    const int BADGE_TAP_RANGE = 20, BLINK_TICKS = 10;

    public UIImage imgSprAuto => edgeButtons?.auto;
    public UIObject objMenu => edgeButtons?.menu;
    public UIObject objMiniMap => miniMap?.area;
    public UIObject objNewsGift => iconRows?.rewardsMark;

    // Where the strips of smaller icons open.
    public float xSubNews => iconRows?.xNews ?? 0;
    public float xPK2 => iconRows?.xPk ?? 0;
    public float xSubPassB => iconRows?.xRewards ?? 0;
    public float xSubIcon => iconRows?.xActivities ?? 0;

    /// <summary>Distance from the top of the screen; 0 while the rows are hidden.</summary>
    public float bottomOfIcons => iconRows?.bottom ?? 0;

    float leftOfIcons => iconRows?.left ?? GameCanvas.w;

    /// <summary>Updates the displays, or hides them while something else uses the screen.</summary>
    public void fixupdateTouchControl()
    {
        closeWindowsAtDeath();
        if (GameCanvas.isLoading || !Char.itMe().isAlive) show(true, edgeButtons?.chat);
        else if (GameCanvas.currentDlg == null && GameCanvas.currentPop == null && !isNotPaintTouchControl() && mayShow(isShowUI))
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

    /// <summary>Whether a display may be shown. A hidden one stays hidden if a window may open any moment.</summary>
    public static bool mayShow(bool isShown) => isShown || !LastChoice.isWindowNear;

    /// <summary>Called before a press for the game itself is handled: the player expects no window any more, and all buttons must be in their places.</summary>
    public static void playOn()
    {
        if (!LastChoice.isOpen || locksKeys) return;
        LastChoice.forget();
        gI().fixupdateSelectedSkill();
        gI().fixupdateTouchControl();
    }

    void updateIcons()
    {
        if (!GameCanvas.isShowUI) return;
        if (iconRows == null)
        {
            iconRows = new(this);
            edgeButtons = new(this);
            miniMap = new(this);
            if (!GameCanvas.isSubmit && !GameCanvas.isThamDinh) ageBadge.create(GameCanvas.objMenu, 0, BADGE_TAP_RANGE * GameMidlet.zoomLevel);
            refreshNewGift();
        }
        iconRows.update();
        edgeButtons.update();
    }

    public void refreshNewGift() =>
        show(PassBattlePopupQor.gI().checkGiveGift() || DiemDanhRewardPopupQor.gI().checkGiveGift(), objNewsGift);

    /// <summary>A picture whose click runs one of the numbered buttons.</summary>
    public UIImage createIconButton(DisplayObject parent, float x, float y, Sprite sprite, int button, string name)
    {
        UIImage image = mUILib.createButton(parent, x, y, sprite, new IActionButIcon(this, button)).image;
        image.Name = name;
        return image;
    }

    /// <summary>Alternates between two sprites.</summary>
    public static Sprite blinking(Sprite[] looks) => looks[isEarlyInBlink ? 1 : 0];

    static bool isEarlyInBlink => GameCanvas.gameTick % BLINK_TICKS < BLINK_TICKS / 2;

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

    /// <summary>Slides the icon rows out of sight, or back.</summary>
    public void setShowMenuTop() => isShowMenuIconTop = !isShowMenuIconTop;

    /// <summary>Tells the player if the hero is hypnotised, which disables buttons.</summary>
    public bool isBiThoiMien()
    {
        if (Char.itMe().isBiThoiMien) InfoMeObj.addInfo(mText.HYPNOTISED);
        return Char.itMe().isBiThoiMien;
    }
}

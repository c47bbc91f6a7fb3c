namespace Kessar;

/// The ring of skill buttons and the wheel of scrolls.
public partial class MapScr
{
    public void fixupdateSelectedSkill()
    {
        bool isFree = GameCanvas.currentDlg == null && GameCanvas.menu == null && !isPaintPopup()
            && center != cmdDead && !ChatTextFieldQor.gI().isShow;
        setAbleSelectSkill(isFree && !isShowSelectQuyenTruc);
        if (isFree && isShowSelectSkill && GameCanvas.isShowUI) paintBgSkill();
    }

    /// The first place of the ring holds the jump button, for the pad that has no way up.
    public void paintBgSkill()
    {
        if (objSelectSkill == null)
        {
            objSelectSkill = new Engine.UIObject[listSkillFire.Length];
            rectFocusSkill = mUILib.CreateImage(objBg, 0, 0, LoadData.sprBgSkill[1]);
            rectFocusSkill.Active = false;
            isAbleSelectSkill = true;
        }
        if (typePad != PAD_BUTTONS || objSelectSkill[0] != null) return;
        ImageClickButton jump = mUILib.createButton(objBg, xSkill[0] - GameCanvas.w / 2f + 12, ySkill[0] - GameCanvas.h / 2f + 12,
            LoadData.sprIconJump, null);
        jump.actionDown = new IActionClickButSkill(this, 1, 0);

        // On the release, not on the click: a finger that slips off the button must not leave the player jumping for good.
        jump.actionUp = new IActionClickButSkill(this, 0, 0);
        objSelectSkill[0] = jump.image;
        jump.image.Name = "Skill 0";
    }

    public void clearIconSkill() { }

    public void setListQuyenTrucCur() { }

    public void refreshQuyenTruc() { }

    public void createSelectQuyenTruc() { }

    public void useQuyenTruc(ItemGame item) { }

    public void closeListQuyenTruc() { }

    public void doFireQuyenTruc() { }
}

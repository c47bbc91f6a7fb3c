namespace Kessar;

// The page of skills, and the overlay that puts them on keys.
public partial class BagPopupQor
{
    /// <summary>The page shows the button that adds a point.</summary>
    public static bool isCongDiemYes;

    KeyOverlay keyOverlay;

    public SkillPage skills => shown<SkillPage>();

    bool isChoosingKey => keyOverlay != null && keyOverlay.modal != null;

    void createKyNang()
    {
        newPage("objKyNang", page => new SkillPage(this, page));
        clickSkill(0);
    }

    /// <summary>Selects a skill by its template's index in the class.</summary>
    public void clickSkill(int index)
    {
        startSelection(TAB_SKILLS);
        skills.select(index);
        (MapScr.indexTitle, MapScr.indexSelect) = (1, index);
        setLCR(TAB_SKILLS);
    }

    /// <summary>Selects a skill for the lesson: the first one of a class is its plain attack, which takes no points.</summary>
    public void chooseRaisableSkill()
    {
        if (skills != null && skills.firstRaisable >= 0) clickSkill(skills.firstRaisable);
    }

    public void updatePointSkill() => skills?.refresh();

    /// <summary>0 puts the chosen skill on a key, 1 adds a point to it.</summary>
    public void clickGanSkill(int type)
    {
        if (type == 0) ganSkill();
        else if (skills == null || !skills.canRaise) return;
        else if (hero.sPoint < 1) GameCanvas.startOKDlg(mText.NOT_ENOUGH_POINT);
        else Service.gI().upSkill(skills.template.id, 1);
    }

    public void ganSkill()
    {
        if (skills == null || !skills.canAssign || isChoosingKey) return;
        dropItemInfo();
        frame.obj.Active = equipment.obj.Active = false;
        keyOverlay = new KeyOverlay(this, skills.template);
    }

    void pickKey(int slot)
    {
        if (!isChoosingKey) return;
        if (skills.canAssign) setKey(slot, skills.learnt);
        closeKeyOverlay();
    }

    void clearKey(int slot)
    {
        if (!isChoosingKey) return;
        setKey(slot, null);
        keyOverlay.refresh();
    }

    void setKey(int slot, Skill skill)
    {
        MapScr.gI().setShortcut(slot, skill);
        resetSkill = true;
    }

    void closeKeyOverlay()
    {
        if (!isChoosingKey) return;
        keyOverlay.modal.root.Destroy();
        frame.obj.Active = equipment.obj.Active = true;
    }
}

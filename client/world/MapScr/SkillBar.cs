using Kessar.Engine;

namespace Kessar;

// Access to the ring of skill buttons and the wheel of scrolls.
public partial class MapScr
{
    /// <summary>The commands of a scroll's button: released and pressed.</summary>
    internal const short DO_SCROLL_UP = 1000, DO_SCROLL_DOWN = 1001;

    readonly SkillBar skillBar = new();
    readonly ScrollWheel scrollWheel = new();
    bool hasSkillBarFailed;

    public UIObject[] objSelectSkill => skillBar.buttons;
    public UIObject rectFocusSkill => skillBar.ring;
    public UIObject objChangeFocus => skillBar.changeFocus;
    public List<ItemGame> listQuyenTrucCur => scrollWheel.scrolls;
    public UIObject objBgQuyenTruc => scrollWheel.root;
    public bool isShowSelectQuyenTruc => scrollWheel.isOpen;

    public void fixupdateSelectedSkill()
    {
        setAbleShowPopup(!isPaintPopup());
        bool isCovered = GameCanvas.currentDlg != null || GameCanvas.menu != null || isPaintPopup() || ChatTextFieldQor.gI().isShow;
        bool isFree = !isCovered && center != cmdDead && mayShow(isAbleSelectSkill);
        if (!isFree) scrollWheel.fold();
        setAbleSelectSkill(isFree && !isShowSelectQuyenTruc);
        if (isFree && isShowSelectSkill && GameCanvas.isShowUI) paintBgSkill();
    }

    /// <summary>A failure here must not stop the rest of the screen, nor fill the log fifty times a second.</summary>
    public void paintBgSkill()
    {
        if (!GameCanvas.isShowUI) return;
        try
        {
            if (objSelectSkill == null) isAbleSelectSkill = true;
            skillBar.paint(this);
            scrollWheel.paint(this);
        }
        catch (Exception e)
        {
            if (!hasSkillBarFailed) Out.printError(e);
            hasSkillBarFailed = true;
        }
    }

    public void clearIconSkill() => skillBar.clear();

    public void createSelectQuyenTruc() => scrollWheel.createFan(this);

    public void setShowListQuyenTruc() => scrollWheel.open();

    public void useQuyenTruc(ItemGame item) => scrollWheel.select(item);

    public void closeListQuyenTruc() => scrollWheel.close();

    public void doFireQuyenTruc() => scrollWheel.fire();
}

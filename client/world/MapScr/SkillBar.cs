namespace Kessar;

/// The ring of skill buttons and the wheel of scrolls.
public partial class MapScr
{
    public void fixupdateSelectedSkill() { }

    public void paintBgSkill() { }

    public void clearIconSkill() { }

    public void setListQuyenTrucCur() { }

    public void refreshQuyenTruc() { }

    public void createSelectQuyenTruc() { }

    public void useQuyenTruc(ItemGame item) { }

    public void closeListQuyenTruc() { }

    public void doFireQuyenTruc() { }
}

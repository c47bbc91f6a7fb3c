namespace Kessar;

// The page of potential.
public partial class BagPopupQor
{
    /// <summary>The server distributes the points itself.</summary>
    public static bool isAutoTiemNang;

    public PotentialPage potential => shown<PotentialPage>();

    void createTiemNang()
    {
        newPage("objTiemNang", page => new PotentialPage(this, page));
        MapScr.indexTitle = potential.stat + 1;
    }

    public void upPotential() => potential?.refresh();

    /// <summary>Type 0 chooses that stat. Type 1 adds a point to the chosen one, or with index 1 asks how many.</summary>
    public void clickCellTiemNang(int type, int index)
    {
        if (potential == null) return;
        if (type == 0)
        {
            startSelection(TAB_POTENTIAL);
            potential.select(index);
            MapScr.indexTitle = index + 1;
        }
        else if (index == 0) Service.gI().upPotential(potential.stat, 1);
        else GameCanvas.inputDlg.show(mText.INPUT_POINT, this, ADD_TYPED_POINTS, mText.ADD, TFieldQor.INPUT_TYPE_NUMERIC, true);
    }

    void doAddPotential() => potential?.addTyped(GameCanvas.inputDlg.tfInput.text);
}

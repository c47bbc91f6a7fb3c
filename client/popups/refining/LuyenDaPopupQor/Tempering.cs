namespace Kessar;

// The choice of items for tempering, a mode of the map screen without a window.
public partial class LuyenDaPopupQor
{
    const int STONE_PLACE = 12;

    public bool isCanLuyenThach() => new TemperMix(listItemLuyenDa).canStart;

    /// <summary>Starts tempering. With a stone three amethysts are enough, but it is worth far more than the result: asks first.</summary>
    public void temper()
    {
        ItemGame stone = Array.Find(chosen, item => !TemperMix.isAmethyst(item));
        if (new TemperMix(listItemLuyenDa).refusal is { } refusal) GameCanvas.startOKDlg(refusal);
        else if (stone == null) sendMix();
        else ask(Prompt.about(stone.template.name, mText.LUYENTHACH_MAT_DA), sendMix);

        static void sendMix() => Service.gI().luyenthach(listItemLuyenDa);
    }

    /// <summary>Chooses the selected item of the bag.</summary>
    public void actgetLuyenThachItems()
    {
        if (listItemLuyenDa == null || MapScr.gI().getItemFocus(ItemGame.U_BAG) is not { } item || chosen.Contains(item)) return;
        if (refusalOf(item) is { } reason) GameCanvas.startOKDlg(reason);
        else putIn(item, TemperMix.isAmethyst(item) ? freePlace : STONE_PLACE);
        MapScr.gI().updateCommandForUI();
    }

    /// <summary>Why an item cannot be added; null if it can.</summary>
    static string refusalOf(ItemGame item)
    {
        int id = item.template.id;
        bool isStone = !TemperMix.isAmethyst(item);
        if (id == TemperMix.HIGH_AMETHYST) return mText.ONLY_LUYENTHACH1;
        if (isStone && item.template.type != ItemGame.T_CRYSTAL) return mText.ONLY_LUYENTHACH2;
        if (isStone && id < TemperMix.STONE_FOR_LOW) return mText.ONLY_LUYENTHACH5;
        if (freePlace < 0) return mText.DA_FULL;
        if (isStone) return null;

        ItemGame[] amethysts = Array.FindAll(chosen, TemperMix.isAmethyst);
        if (amethysts.Any(other => other.template.id != id)) return mText.ONLY_LUYENTHACH6;
        int most = listItemLuyenDa[STONE_PLACE] == null ? TemperMix.ALONE : TemperMix.WITH_STONE;
        return amethysts.Length >= most ? mText.MAX_LUYENTHACH1 : null;
    }
}

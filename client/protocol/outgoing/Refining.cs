/*
 * Sends the requests that refine, upgrade, split and combine items. Materials are named by their
 * bag slots, so nearly all of these requests go through ask and wait for the answer. Some add an
 * about value, which keeps on the client what the request was for. The helpers slotsOf and
 * ofTemplates pick the filled slots and the suitable materials from the arrays.
 */
using static Kessar.CmdMsg;

namespace Kessar;

public partial class Service
{
    /// <summary>
    /// Template id and least number of the stones that dichchuyen requires.
    /// </summary>
    const int TRANSFER_STONE = 454, TRANSFER_STONES_NEEDED = 20;

    /// <summary>
    /// The slots are noted as about now, since the items may have changed when the answer arrives.
    /// </summary>
    public void crystalCollect(ItemGame[] items) => ask(new Message(LUYEN_DA).writeSlots(items), about: slotsOf(items));

    public void crystalCollectLock(ItemGame[] items) => ask(new Message(LUYEN_DA_LOCK).writeSlots(items), about: slotsOf(items));

    /// <summary>Sends all material slots, an empty one as -1.</summary>
    public void upgradeItem(ItemGame item, ItemGame[] items, bool isGold)
    {
        Message m = new Message(CUONG_HOA).writeBoolean(isGold).writeByte(item.indexUI);
        // Empty slots are kept, so the position of each material is preserved: slots 4, empty, 9
        // are written as 4, -1, 9.
        foreach (ItemGame material in items) m.writeByte(material?.indexUI ?? -1);
        // The request keeps copies of the materials, without the empty slots, so that later
        // changes to the items do not alter it.
        ask(m, about: new UpgradePopupQor.Request(item.indexUI, [.. items.OfType<ItemGame>().Select(material => material.clone())]));
    }

    public void splitItem(ItemGame item) => ask(new Message(TACH_DA).writeByte(item.indexUI), about: item.indexUI);

    public void doConvertUpgrade(int index1, int index2, int index3) =>
        ask(messageInGame(CONVERT_UPGRADE).writeByte(index1).writeByte(index2).writeByte(index3));

    /// <summary>
    /// Writes two groups: the first item of template 10 or 11, then those of 455 and 456. Others in
    /// the array are left out.
    /// </summary>
    public void luyenthach(ItemGame[] items) =>
        ask(new Message(LUYEN_THACH).writeSlots(ofTemplates(items, 10, 11).Take(1)).writeSlots(ofTemplates(items, 455, 456)));

    public void tinhluyen(ItemGame it, ItemGame[] items) =>
        ask(new Message(TINH_LUYEN).writeByte(it.indexUI).writeSlots(ofTemplates(items, 455, 456, 457)));

    /// <summary>
    /// Same command as tinhluyen, but the caller has chosen the stones, so no template is checked
    /// here.
    /// </summary>
    public void trucTinhLuyen(ItemGame itUpdate, IEnumerable<ItemGame> itemDa) =>
        ask(new Message(TINH_LUYEN).writeByte(itUpdate.indexUI).writeSelected(itemDa));

    /// <summary>All material slots must be filled.</summary>
    public void tinhLuyenUpdate(ItemGame itUpdate, IEnumerable<ItemGame> itemDa)
    {
        Message m = new Message(TINH_LUYEN_UPDATE).writeByte(itUpdate.indexUI);
        foreach (ItemGame material in itemDa) m.writeByte(material.indexUI);
        ask(m);
    }

    public void dichchuyen(ItemGame it, ItemGame[] items)
    {
        ItemGame[] stones = [.. ofTemplates(items, TRANSFER_STONE)];
        // Counts filled slots, not quantities. With 19 stones the player gets a dialog and nothing
        // is sent; with 20 or more, all of them go along.
        if (stones.Length < TRANSFER_STONES_NEEDED) GameCanvas.startOKDlg(mText.NOT_ENOUGH_DICHCHUYEN);
        else ask(new Message(DOI_OPTION).writeByte(it.indexUI).writeSlots(stones));
    }

    public void luyenVkFushion(int indexVk, int indexManhGhep, sbyte[] listDa)
    {
        Message m = messageCmdNew(CMD_NEW_LUYEN_VK_FUSHION).writeByte(indexVk).writeByte(indexManhGhep);
        m.writer().write(listDa);
        ask(m);
    }

    public void doLuyenTruc(int index, bool isGold) => ask(messageCmdNew(CMD_NEW_LUYEN_TRUC).writeByte(index).writeBoolean(isGold));

    public void requestItemGem(int indexUI) => send(messageCmdNew(CMD_NEW_ITEM_GEM).writeByte(indexUI));

    public void doThaoNgoc(int indexUI) => ask(messageCmdNew(CMD_NEW_THAO_NGOC).writeByte(indexUI));

    public void doGotNgoc(int indexUI) => ask(messageCmdNew(CMD_NEW_GOT_NGOC).writeByte(indexUI));

    public void khamNgoc(int indexTrangBi, int indexNgoc, IEnumerable<ItemGame> listDa, bool isGold) =>
        ask(new Message(KHAM_NGOC).writeByte(indexTrangBi).writeByte(indexNgoc).writeBoolean(isGold).writeSelected(listDa),
            about: new KhamNgocPopupQor.Request(indexTrangBi, indexNgoc));

    /// <summary>
    /// willBind is not written to the message; it is only kept as about, for handling the answer.
    /// </summary>
    public void doLuyenNgoc(int indexNgoc, IEnumerable<ItemGame> listNgoc, int type, bool willBind = false) =>
        ask(new Message(LUYEN_NGOC).writeByte(indexNgoc).writeByte(type).writeSelected(listNgoc), about: willBind);

    public void doRequestPerLuckyUpgrade() => send(messageCmdNew(CMD_NEW_LUCKY_UPGRADE));

    public void doSelectCollectFashion(int index) => choose(messageCmdNew(CMD_NEW_SELECT_COLLECT_FUSHION).writeByte(index));

    public void doUpgradeCollectFashion(int index) => ask(messageCmdNew(CMD_NEW_UPGRADE_COLLECT_FUSHION).writeByte(index));

    /// <summary>
    /// OfType drops null, so empty, 3, 8 becomes 3, 8: the result tells which slots were used, not
    /// their place in the array.
    /// </summary>
    static int[] slotsOf(ItemGame[] items) => [.. items.OfType<ItemGame>().Select(item => item.indexUI)];

    /// <summary>
    /// Skips empty slots and keeps the order of the array. The filter runs when the result is read,
    /// so changes to the array before that still count.
    /// </summary>
    static IEnumerable<ItemGame> ofTemplates(ItemGame[] items, params int[] ids) =>
        items.Where(item => item != null && ids.Contains(item.template.id));
}

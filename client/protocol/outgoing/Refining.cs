using static Kessar.CmdMsg;

namespace Kessar;

public partial class Service
{
    const int TRANSFER_STONE = 454, TRANSFER_STONES_NEEDED = 20;

    public void crystalCollect(ItemGame[] items) => sendAndWait(new Message(LUYEN_DA).writeSlots(items));

    public void crystalCollectLock(ItemGame[] items)
    {
        GameCanvas.startWaitDlg();
        send(new Message(LUYEN_DA_LOCK).writeSlots(items));
    }

    /// Every material place is sent, an empty one as -1.
    public void upgradeItem(ItemGame item, ItemGame[] items, bool isGold)
    {
        Message m = new Message(CUONG_HOA).writeBoolean(isGold).writeByte(item.indexUI);
        foreach (ItemGame material in items) m.writeByte(material?.indexUI ?? -1);
        sendAndWait(m);
    }

    public void splitItem(ItemGame item) => sendAndWait(new Message(TACH_DA).writeByte(item.indexUI));

    public void doConvertUpgrade(int index1, int index2, int index3) =>
        send(messageInGame(CONVERT_UPGRADE).writeByte(index1).writeByte(index2).writeByte(index3));

    public void luyenthach(ItemGame[] items) =>
        sendAndWait(new Message(LUYEN_THACH).writeSlots(ofTemplates(items, 10, 11).Take(1)).writeSlots(ofTemplates(items, 455, 456)));

    public void tinhluyen(ItemGame it, ItemGame[] items) =>
        sendAndWait(new Message(TINH_LUYEN).writeByte(it.indexUI).writeSlots(ofTemplates(items, 455, 456, 457)));

    public void trucTinhLuyen(ItemGame itUpdate, IEnumerable<ItemGame> itemDa) =>
        sendAndWait(new Message(TINH_LUYEN).writeByte(itUpdate.indexUI).writeSelected(itemDa));

    /// Every material place must be filled.
    public void tinhLuyenUpdate(ItemGame itUpdate, IEnumerable<ItemGame> itemDa)
    {
        Message m = new Message(TINH_LUYEN_UPDATE).writeByte(itUpdate.indexUI);
        foreach (ItemGame material in itemDa) m.writeByte(material.indexUI);
        sendAndWait(m);
    }

    public void dichchuyen(ItemGame it, ItemGame[] items)
    {
        ItemGame[] stones = [.. ofTemplates(items, TRANSFER_STONE)];
        if (stones.Length < TRANSFER_STONES_NEEDED) GameCanvas.startOKDlg(mText.NOT_ENOUGH_DICHCHUYEN);
        else sendAndWait(new Message(DOI_OPTION).writeByte(it.indexUI).writeSlots(stones));
    }

    public void luyenVkFushion(int indexVk, int indexManhGhep, sbyte[] listDa)
    {
        Message m = messageCmdNew(CMD_NEW_LUYEN_VK_FUSHION).writeByte(indexVk).writeByte(indexManhGhep);
        m.writer().write(listDa);
        send(m);
    }

    public void doLuyenTruc(int index, bool isGold) => send(messageCmdNew(CMD_NEW_LUYEN_TRUC).writeByte(index).writeBoolean(isGold));

    public void requestItemGem(int indexUI) => send(messageCmdNew(CMD_NEW_ITEM_GEM).writeByte(indexUI));

    public void doThaoNgoc(int indexUI) => send(messageCmdNew(CMD_NEW_THAO_NGOC).writeByte(indexUI));

    public void doGotNgoc(int indexUI) => send(messageCmdNew(CMD_NEW_GOT_NGOC).writeByte(indexUI));

    public void khamNgoc(int indexTrangBi, int indexNgoc, IEnumerable<ItemGame> listDa, bool isGold) =>
        send(new Message(KHAM_NGOC).writeByte(indexTrangBi).writeByte(indexNgoc).writeBoolean(isGold).writeSelected(listDa));

    public void doLuyenNgoc(int indexNgoc, IEnumerable<ItemGame> listNgoc, int type) =>
        send(new Message(LUYEN_NGOC).writeByte(indexNgoc).writeByte(type).writeSelected(listNgoc));

    public void doRequestPerLuckyUpgrade() => send(messageCmdNew(CMD_NEW_LUCKY_UPGRADE));

    public void doSelectCollectFashion(int index) => send(messageCmdNew(CMD_NEW_SELECT_COLLECT_FUSHION).writeByte(index));

    public void doUpgradeCollectFashion(int index) => send(messageCmdNew(CMD_NEW_UPGRADE_COLLECT_FUSHION).writeByte(index));

    static IEnumerable<ItemGame> ofTemplates(ItemGame[] items, params int[] ids) =>
        items.Where(item => item != null && ids.Contains(item.template.id));
}

/*
 * Sends what the player does with items: picking up, using, moving, sorting, splitting and looking
 * at them. Changes to the bag mostly go through ask, because a slot number is only right as long
 * as earlier changes are settled. Messages needed in two ways are built once, by useOf and
 * detailsOf, and the caller chooses how they go out.
 */
using static Kessar.CmdMsg;

namespace Kessar;

public partial class Service
{
    public void pickItem(int itemMapId) => send(new Message(MY_PICK_ITEM_MAP).writeShort(itemMapId));

    /// <summary>
    /// The number is a short here, whereas inputNumSplit writes its number as an int.
    /// </summary>
    public void throwItem(int index, int number) => ask(new Message(REMOVE_ITEM_BAG).writeByte(index).writeShort(number));

    public void useItem(int indexUI) => ask(useOf(indexUI), isChoice: true);

    /// <summary>Uses potions and food in a fight: other requests need not wait for the answer.</summary>
    public void useItemAtOnce(int indexUI) => send(useOf(indexUI));

    /// <summary>
    /// Only builds the message. useItemAtOnce sends it without waiting, and the overload with a
    /// number appends a short to it.
    /// </summary>
    static Message useOf(int indexUI) => new Message(ITEM_USE).writeByte(indexUI);

    public void useItem(int indexUI, int number) => ask(useOf(indexUI).writeShort(number), isChoice: true);

    public void itemBodyToBag(int indexUI) => ask(new Message(ITEM_BODY_TO_BAG).writeByte(indexUI));

    public void itemFushionToBag(int indexUI) => ask(new Message(ITEM_FUSHION_TO_BAG).writeByte(indexUI));

    public void itemMonToBag(int indexUI) => ask(new Message(ITEM_MON_TO_BAG).writeByte(indexUI));

    public void itemBoxToBag(int indexUI) => ask(new Message(ITEM_BOX_TO_BAG).writeByte(indexUI));

    public void itemBagToBox(int indexUI) => ask(new Message(ITEM_BAG_TO_BOX).writeByte(indexUI));

    /// <summary>
    /// Sorting gives items new slots, so indices taken before the answer may no longer fit;
    /// movesThings marks such requests.
    /// </summary>
    public void bagSort() => ask(messageSubCommand(BAG_SORT), movesThings: true);

    public void boxSort() => ask(messageSubCommand(BOX_SORT), movesThings: true);

    public void catXuVaoBox(int coinIn) => ask(messageSubCommand(BOX_COIN_IN).writeInt(coinIn));

    public void boxCoinOut(int coinOut) => ask(messageSubCommand(BOX_COIN_OUT).writeInt(coinOut));

    public void inputNumSplit(int indexItem, int numSplit) => ask(messageInGame(ITEM_SPLIT).writeByte(indexItem).writeInt(numSplit));

    public void requestItemInfo(int typeUI, int indexUI, bool isShown = false) => view(detailsOf(typeUI, indexUI), isShown);

    /// <summary>Requests details on which the next step depends. The player's further clicks wait for them.</summary>
    public void awaitItemInfo(int typeUI, int indexUI) => ask(detailsOf(typeUI, indexUI));

    /// <summary>
    /// Shared by requestItemInfo and awaitItemInfo, so both put the same question and differ only
    /// in how the answer is awaited.
    /// </summary>
    static Message detailsOf(int typeUI, int indexUI) => new Message(REQUEST_ITEM_INFO).writeByte(typeUI).writeByte(indexUI);

    /// <summary>
    /// The boolean tells the two requests for another player's item apart: false here, true in
    /// requestItemPlayerFunshion.
    /// </summary>
    public void requestItemPlayer(int charId, int indexUI) =>
        view(new Message(REQUEST_ITEM_PLAYER).writeInt(charId).writeBoolean(false).writeByte(indexUI));

    public void requestItemPlayerFunshion(int charId, int indexUI) =>
        view(new Message(REQUEST_ITEM_PLAYER).writeInt(charId).writeBoolean(true).writeByte(indexUI));
}

/*
 * Builds the clan requests, from founding and joining to coins, items and battles. Lists and
 * details to show go through send, decisions about members and settings through choose, and
 * changes of coins, level and items through ask. Joining is wrapped as a sub-command and the rest
 * as in-game commands, so keep each command with its wrapper when adding a similar one.
 */
using static Kessar.CmdMsg;

namespace Kessar;

public partial class Service
{
    public void createClan() => choose(messageInGame(CREATE_CLAN));

    public void requestClanInfo() => send(messageInGame(REQUEST_CLAN_INFO));

    public void requestClanMember() => send(messageInGame(REQUEST_CLAN_MEMBER));

    public void requestClanItem() => send(messageInGame(REQUEST_CLAN_ITEM));

    public void requestClanLog() => send(messageInGame(REQUEST_CLAN_LOG));

    /// <summary>
    /// Joining works with the id of a character, while moveOutClan identifies the member by name.
    /// </summary>
    public void clanInvite(int charId) => choose(messageSubCommand(CLAN_INVITE).writeInt(charId));

    public void clanPlease(int charId) => choose(messageSubCommand(CLAN_PLEASE).writeInt(charId));

    public void acceptInviteClan(int playerMapId) => choose(messageSubCommand(CLAN_ACCEPT_INVITE).writeInt(playerMapId));

    public void acceptPleaseClan(int playerMapId) => choose(messageSubCommand(CLAN_ACCEPT_PLEASE).writeInt(playerMapId));

    public void changeClanAlert(string str) => choose(messageInGame(CLAN_CHANGE_ALERT).writeUTF(str));

    public void changeClanType(string name, int type) => choose(messageInGame(CLAN_CHANGE_TYPE).writeUTF(name).writeByte(type));

    public void moveOutClan(string name) => choose(messageInGame(CLAN_MOVEOUT_MEM).writeUTF(name));

    public void outClan() => choose(messageInGame(CLAN_OUT));

    public void inputCoinClan(int coin) => ask(messageInGame(INPUT_COIN_CLAN).writeInt(coin));

    public void outputCoinClan(int coin) => ask(messageInGame(OUTPUT_COIN_CLAN).writeInt(coin));

    public void clanUpLevel() => ask(messageInGame(CLAN_UP_LEVEL));

    public void inviteClanDun(string name) => choose(messageInGame(INVITE_CLANDUN).writeUTF(name));

    public void inviteClanBattlefield(string name) => choose(messageInGame(MOI_GTC).writeUTF(name));

    public void inviteClanBattlefieldAll() => choose(messageInGame(MOI_TATCA_GTC));

    /// <summary>
    /// Goes through goToMatch, so MapScr.chooseMatch runs before the request is sent.
    /// </summary>
    public void acceptClanBattlefield() => goToMatch(messageInGame(GO_GTCHIEN));

    public void unlockClanItem(int type) => ask(messageInGame(OPEN_CLAN_ITEM).writeByte(type));

    /// <summary>
    /// The slot is no parameter: it is read from ClanPopupQor.indexCellKho during the call, so the
    /// selection must still be the intended one.
    /// </summary>
    public void sendClanItem(string name) => ask(messageInGame(CLAN_SEND_ITEM).writeByte(ClanPopupQor.indexCellKho).writeUTF(name), movesThings: true);

    /// <summary>
    /// Uses the slot selected in the same field as sendClanItem, but needs no receiver.
    /// </summary>
    public void useClanItem() => ask(messageInGame(CLAN_USE_ITEM).writeByte(ClanPopupQor.indexCellKho), movesThings: true);
}

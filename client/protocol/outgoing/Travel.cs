/*
 * Builds the player's requests to move, change map or zone, and come back after death, each as one
 * message whose fields are written in a fixed order. Some go out with send, others through choose
 * or ask. No method returns a result or sets a field here.
 */
using static Kessar.CmdMsg;

namespace Kessar;

public partial class Service
{
    public void charMove(int xSend, int ySend, bool isUpdate) =>
        send(new Message(PLAYER_MOVE).writeShort(xSend).writeShort(ySend).writeBoolean(isUpdate));

    /// <summary>
    /// Shares its command with the overload above, so only what follows x and y differs: two values
    /// in tenths here, a boolean there.
    /// </summary>
    public void charMove(int xSend, int ySend, float dx, float dy, int status) =>
        send(new Message(PLAYER_MOVE).writeShort(xSend).writeShort(ySend).writeTenths(dx).writeTenths(dy));

    public void sumonQuyenTrucMove(int xSend, int ySend, bool isUpdate) =>
        send(messageCmdNew(CMD_NEW_SUMON_QUEYN_TRUC_MOVE).writeShort(xSend).writeShort(ySend).writeBoolean(isUpdate));

    public void sumonQuyenTrucMove(int xSend, int ySend, float dx, float dy, int status) =>
        send(messageCmdNew(CMD_NEW_SUMON_QUEYN_TRUC_MOVE).writeShort(xSend).writeShort(ySend).writeTenths(dx).writeTenths(dy));

    public void requestChangeMap() => send(new Message(MAP_CHANGE));

    public void requestChangeZone(int zoneId, int indexUI) =>
        ask(new Message(ZONE_CHANGE).writeByte(zoneId).writeByte(indexUI), movesThings: true, isChoice: true);

    /// <summary>Sends nothing: zones are changed by requestChangeZone.</summary>
    public void selectZone(int sub, int value) { }

    public void openUIZone() => choose(new Message(OPEN_UI_ZONE));

    public void doChangeKenh(int kenhID) => choose(messageCmdNew(CMD_NEW_CHANGE_KENH).writeByte(kenhID));

    /// <summary>
    /// The first index goes out as a byte and the second as a short; another width would shift what
    /// the receiver reads.
    /// </summary>
    public void useItemChangeMap(int indexUI, int indexMenu) =>
        ask(new Message(ITEM_CHANGEMAP).writeByte(indexUI).writeShort(indexMenu), movesThings: true, isChoice: true);

    public void returnTownFromDead() => send(new Message(ME_BACK));

    public void wakeUpFromDead() => choose(new Message(ME_LIVE));

    public void adminMove(int mapId) => send(messageSubCommand(ADMIN_MOVE).writeByte(mapId));
}

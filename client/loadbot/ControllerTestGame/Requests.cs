/*
 * Builds each request as a Message, with its fields in a fixed order and width, and passes it to
 * the session through send. Client type and login are wrapped by messageNotLogin, character
 * creation and clientOk by messageInGame; the others carry their command directly. No method waits
 * for a reply.
 */
using static Kessar.CmdMsg;

namespace Kessar;

// All requests of a bot. Greeting and login are shorter than the game's; the rest is the same.
public partial class ControllerTestGame
{
    public const sbyte CLIENT_TYPE = Service.ANDROID;

    /// <summary>Which targets come first in an attack on both monsters and characters.</summary>
    const int NO_ATTACK = 0, MONSTERS_FIRST = 1;

    void send(Message m) => session.sendMessage(m);

    public void setClientType() =>
        send(Service.messageNotLogin(CMD_CLIENT_INFO).writeByte(CLIENT_TYPE).writeByte((int)GameMidlet.ZoomMax).writeUTF("").writeByte(mText.lang));

    public void login(string username, string pass, string version) =>
        send(Service.messageNotLogin(LOGIN).writeUTF(username).writeUTF(pass).writeUTF(version).writeByte(GameMidlet.indexServer));

    public void createChar(string name, int gender, int hair, int nClass) =>
        send(Service.messageInGame(CREATE_CHAR).writeUTF(name).writeByte(gender).writeByte(hair).writeByte(nClass));

    public void clientOk() => send(Service.messageInGame(CLIENT_OK));

    /// <summary>
    /// Call this through sendMove, which also records the position as reported; otherwise
    /// isUnreported stays true and the same place is sent again.
    /// </summary>
    public void charMove(int xSend, int ySend, bool isUpdate) => send(new Message(PLAYER_MOVE).writeShort(xSend).writeShort(ySend).writeBoolean(isUpdate));

    public void charMove(int xSend, int ySend, float dx, float dy) =>
        send(new Message(PLAYER_MOVE).writeShort(xSend).writeShort(ySend).writeTenths(dx).writeTenths(dy));

    public void requestChangeMap() => send(new(MAP_CHANGE));

    public void returnTownFromDead() => send(new(ME_BACK));

    /// <summary>
    /// The index travels as one byte, which is why checkFind stops after sbyte.MaxValue items.
    /// </summary>
    public void useItem(int indexUI) => send(new Message(ITEM_USE).writeByte(indexUI));

    public void chat(string text) => send(new Message(CHAT_MAP).writeUTF(text));

    public void openMenu(int npcId) => send(new Message(OPEN_UI_MENU).writeShort(npcId));

    public void menu(int npcId, int menuId, int optionId) => send(new Message(MENU).writeByte(npcId).writeByte(menuId).writeByte(optionId));

    public void getTask(int npcTemplateId, int menuId, int optionId)
    {
        Message m = new Message(TASK_GET).writeByte(npcTemplateId).writeByte(menuId);
        send(optionId >= 0 ? m.writeByte(optionId) : m);
    }

    public void selectSkill(int skillTemplateId) => send(new Message(SELECT_SKILL).writeShort(skillTemplateId));

    public void sendAttackMobFast(int idMonter) => send(new Message(AUTO_ATTACK_MOVE).writeByte(idMonter));

    public void sendPlayerAttack(List<MonsterGame> vMob, List<Char> vChar, int type)
    {
        if (type == NO_ATTACK || vMob.Count + vChar.Count == 0) return;

        // Any type other than NO_ATTACK and MONSTERS_FIRST puts characters first. This changes
        // only the command; the monsters are still written before the characters.
        sbyte onBoth = type == MONSTERS_FIRST ? PLAYER_ATTACK_N_P : PLAYER_ATTACK_P_N;
        Message m = new(vChar.Count == 0 ? PLAYER_ATTACK_NPC : vMob.Count == 0 ? PLAYER_ATTACK_PLAYER : onBoth);
        // Only monsters are counted; the characters' ids fill the rest. Two monsters and one
        // character give the byte 2, two id bytes and one int. A null character is sent as -1.
        if (vMob.Count > 0) m.writeByte(vMob.Count);
        foreach (MonsterGame monster in vMob) m.writeByte(monster.id);
        foreach (Char c in vChar) m.writeInt(c?.charID ?? -1);
        send(m);
    }
}

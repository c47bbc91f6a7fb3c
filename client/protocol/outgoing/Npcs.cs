/*
 * Sends the player's answers to menus, text boxes and confirmations, and takes or drops tasks. All
 * of it goes through choose, as each is a decision of the player.
 */
using static Kessar.CmdMsg;

namespace Kessar;

public partial class Service
{
    public void openMenu(int npcId) => choose(new Message(OPEN_UI_MENU).writeShort(npcId));

    public void menu(int npcId, int menuId, int optionId) => choose(new Message(MENU).writeByte(npcId).writeByte(menuId).writeByte(optionId));

    public void menuId(int menuId) => choose(new Message(OPEN_MENU_ID).writeShort(menuId));

    public void textBoxId(int menuId, string str) => choose(new Message(OPEN_TEXT_BOX_ID).writeShort(menuId).writeUTF(str));

    public void textBoxId(int menuId, string str, int money) =>
        choose(new Message(OPEN_TEXT_BOX_ID).writeShort(menuId).writeUTF(str).writeInt(money));

    /// <summary>
    /// Shares its command with textBoxId and sends the amount as the text of the box; a byte
    /// follows it, not the int of the overload with money.
    /// </summary>
    public void luckyDraw(int type, string money, int typeLucky) =>
        choose(new Message(OPEN_TEXT_BOX_ID).writeShort(type).writeUTF(money).writeByte(typeLucky));

    public void sendUIConfirmID(int Id) => choose(new Message(OPEN_UI_CONFIRM_ID).writeByte(Id));

    public void getTask(int npcTemplateId, int menuId, int optionId)
    {
        Message m = new Message(TASK_GET).writeByte(npcTemplateId).writeByte(menuId);
        // A negative optionId means no option: (5, 1, -1) writes only 5 and 1, while option 0 is
        // written.
        if (optionId >= 0) m.writeByte(optionId);
        choose(m);
    }

    public void clearTask() => choose(messageInGame(CLEAR_TASK));
}

/*
 * Sends the player's words with a separate command for map, party, server, private and clan chat.
 */
using static Kessar.CmdMsg;

namespace Kessar;

public partial class Service
{
    public void chat(string text) => send(new Message(CHAT_MAP).writeUTF(text));

    public void chatParty(string text) => send(new Message(CHAT_PARTY).writeUTF(text));

    public void chatGlobal(string text) => send(new Message(CHAT_SERVER).writeUTF(text));

    public void chatPrivate(string to, string text) => send(new Message(CHAT_PRIVATE).writeUTF(to).writeUTF(text));

    public void chatClan(string text) => send(new Message(CHAT_CLAN).writeUTF(text));

    /// <summary>
    /// Name and wish travel as one string under the command of global chat; the type byte after
    /// them is what chatGlobal does not write.
    /// </summary>
    public void ChucTet(string to, string loichuc, int type) => send(new Message(CHAT_SERVER).writeUTF(to + " " + loichuc).writeByte(type));
}

using static Kessar.CmdMsg;

namespace Kessar;

public partial class Service
{
    public void chat(string text) => choose(new Message(CHAT_MAP).writeUTF(text));

    public void chatParty(string text) => choose(new Message(CHAT_PARTY).writeUTF(text));

    public void chatGlobal(string text) => choose(new Message(CHAT_SERVER).writeUTF(text));

    public void chatPrivate(string to, string text) => choose(new Message(CHAT_PRIVATE).writeUTF(to).writeUTF(text));

    public void chatClan(string text) => choose(new Message(CHAT_CLAN).writeUTF(text));

    public void ChucTet(string to, string loichuc, int type) => choose(new Message(CHAT_SERVER).writeUTF(to + " " + loichuc).writeByte(type));
}

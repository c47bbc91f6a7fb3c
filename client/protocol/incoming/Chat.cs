using Kessar.Engine;

namespace Kessar;

/// What people and the server say.
public partial class GlobalMessage
{
    static void chatOnMap(Message m)
    {
        int charId = m.reader().readInt();
        string text = PlainText.Of(m.reader().readUTF());

        if (person(charId) is not { } speaker) return;
        ChatPopupEff.addChatPopup(text, BUBBLE_TICKS, speaker);
        ChatManagerQor.gI().addChat(mText.PUBLICCHAT[0], speaker.name, text, null);
    }

    static void chatInPrivate(Message m)
    {
        string sender = m.reader().readUTF();
        string addressee = m.reader().readUTF();
        string text = PlainText.Of(m.reader().readUTF());

        ChatManagerQor chat = ChatManagerQor.gI();
        chat.addChat(sender, sender, text, addressee);
        bool isRead = MapScr.isShowMessage && chat.getCurrentChatTab()?.ownerName == sender;
        if (!isRead && !ChatManagerQor.blockPrivateChat) chat.addWaitList(sender);
    }

    static void chatToAll(Message m)
    {
        string sender = m.reader().readUTF();
        string text = PlainText.Of(m.reader().readUTF());

        if (text.Length < 2) return;
        ChatManagerQor.gI().addChat(mText.GLOBALCHAT[0], sender, text, null);
        if (!ChatManagerQor.blockGlobalChat) PopupTopInfo.addInfo($"{PlainText.Of(sender)}: {text}", 80, -1);
    }

    static void chatInParty(Message m)
    {
        if (chatInGroup(m, mText.PARTYCHAT[0], ChatTabObj.PARTY)) ChatManagerQor.isMessagePt = true;
    }

    static void chatInClan(Message m)
    {
        if (chatInGroup(m, mText.CLANCHAT[0], ChatTabObj.CLAN)) ChatManagerQor.isMessageClan = true;
    }

    /// True when the player does not see it at once.
    static bool chatInGroup(Message m, string channel, int tab)
    {
        string sender = m.reader().readUTF();
        string text = PlainText.Of(m.reader().readUTF());

        ChatManagerQor.gI().addChat(channel, sender, text, null);
        return !MapScr.isShowMessage || ChatManagerQor.gI().getCurrentChatTab()?.type != tab;
    }

    static void serverLine(Message m)
    {
        string text = m.reader().readUTF();

        SmithRequests.onRefusal();
        InfoMeObj.addInfo(text, 50);
    }

    static void serverAlert(Message m)
    {
        string text = m.reader().readUTF();
        int repeats = m.reader().available() > 0 ? m.reader().readShort() : -1;

        PopupTopInfo.addInfo(text, 150, repeats);
        ChatManagerQor.gI().addChat(mText.GLOBALCHAT[0], mText.SERVER_ALERT, text, null);
    }

    /// The window that waits for an answer hears it first.
    static void serverDialog(Message m)
    {
        string text = m.reader().readUTF();

        SmithRequests.onRefusal();
        DownloadPopupQor.gI().close();
        if (GameCanvas.currentPop == SDKPopup.gI())
        {
            SDKPopup.gI().setLoadding(false);
            YesNoSDKDlg.startOKDlg(text);
            return;
        }
        if (GameCanvas.currentPop == InappSDKPopup.gI())
        {
            InappSDKPopup.gI().setLoadding(false);
            InappSDKPopup.gI().close();
        }
        UnreadNotice.show(text);
    }
}

using Kessar.Engine;

namespace Kessar;

// Chat lines, and texts of the server.
public partial class GlobalMessage
{
    static void chatOnMap(Message m)
    {
        int charId = m.reader().readInt();
        string text = PlainText.Of(m.reader().readUTF());

        if (person(charId) is not { } speaker) return;
        ChatPopupEff.addChatPopup(text, BUBBLE_TICKS, speaker);
        ChatManagerQor.gI().addChat(ChatManagerQor.TAB_PUBLIC, speaker.name, text);
    }

    static void chatInPrivate(Message m)
    {
        string sender = m.reader().readUTF();
        string addressee = m.reader().readUTF();
        string text = PlainText.Of(m.reader().readUTF());

        ChatManagerQor chat = ChatManagerQor.gI();
        chat.addPrivateChat(sender, addressee, text);
        if (!ChatManagerQor.blockPrivateChat) chat.addWaitList(sender);
    }

    static void chatToAll(Message m)
    {
        string sender = m.reader().readUTF();
        string text = PlainText.Of(m.reader().readUTF());

        if (text.Length < 2) return;
        ChatManagerQor.gI().addChat(ChatManagerQor.TAB_WORLD, sender, text);
        if (!ChatManagerQor.blockGlobalChat) PopupTopInfo.addChat(PlainText.Of(sender), text);
    }

    static void chatInParty(Message m)
    {
        string sender = m.reader().readUTF();
        string text = PlainText.Of(m.reader().readUTF());

        ChatManagerQor.isMessagePt = true;
        ChatManagerQor.gI().addChat(ChatManagerQor.TAB_PARTY, sender, text);
    }

    static void chatInClan(Message m)
    {
        string sender = m.reader().readUTF();
        string text = PlainText.Of(m.reader().readUTF());

        ChatManagerQor.isMessageClan = true;
        ChatManagerQor.gI().addChat(ChatManagerQor.TAB_CLAN, sender, text);
    }

    static void serverLine(Message m)
    {
        string text = m.reader().readUTF();

        if (isOutcomeUntold && Answers.areDue) InfoMeObj.addOutcome(text, 50);
        else InfoMeObj.addInfo(text, 50);
        isOutcomeUntold = false;
    }

    static void serverAlert(Message m)
    {
        string text = m.reader().readUTF();
        int repeats = m.reader().available() > 0 ? m.reader().readShort() : -1;

        announce(text, repeats);
    }

    /// <summary>Shows a notice at the top edge, and adds it to the chat.</summary>
    public static void announce(string text, int repeats = -1)
    {
        PopupTopInfo.addInfo(text, 150, repeats);
        ChatManagerQor.gI().addServerNotice(text);
    }

    static void serverDialog(Message m)
    {
        string text = m.reader().readUTF();

        // The text may arrive instead of the map, but not instead of data.
        if (!DownloadPopupQor.isFetching) DownloadPopupQor.gI().close();
        tellWhoWaits(text);
    }

    /// <summary>Ends the wait of an account or purchase window before it shows the text.</summary>
    static void tellWhoWaits(string text)
    {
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
        GameCanvas.showNotice(text);
    }
}

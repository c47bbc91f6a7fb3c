using System.Globalization;

namespace Kessar;

// Sends typed lines to the chosen channel or player.
public partial class MapScr
{
    /// <summary>A public line with this word raises the number of test players instead.</summary>
    const string TEST_PLAYERS = "checkccu";

    /// <summary>Begins a chat line for everybody on the map.</summary>
    public void beginLine() => ChatTextFieldQor.gI().startChat(this, ChatManagerQor.gI().chatTabs[ChatManagerQor.TAB_PUBLIC]);

    public bool chatFromMe(string text, ChatTabObj to)
    {
        if (text == "" || !Service.gI().session.isConnected()) return false;
        if (obstacleTo(to) is { } obstacle)
        {
            to.addInfo(obstacle);
            // The chat window lies behind the line box.
            if (ChatTextFieldQor.gI().isShow) InfoMeObj.addInfo(obstacle);
            return false;
        }
        if (GameCanvas.isTestShowUI && text is ("offui" or "onui")) setShowUITest(text == "onui");
        else send(text, to);
        return true;
    }

    static string obstacleTo(ChatTabObj reader) => reader.type switch
    {
        ChatTabObj.PARTY when TeamListPopupQor.listParty.Count == 0 => mText.NOT_IN_PARTY,
        ChatTabObj.CLAN when string.IsNullOrEmpty(Char.itMe().cClanName) => mText.NOT_IN_CLAN,
        _ => null,
    };

    static void send(string text, ChatTabObj to)
    {
        switch (to.type)
        {
            case ChatTabObj.PUBLIC:
                chatPublic(text);
                break;
            case ChatTabObj.PARTY:
                Service.gI().chatParty(text);
                break;
            case ChatTabObj.WORLD:
                Service.gI().chatGlobal(text);
                break;
            case ChatTabObj.CLAN:
                Service.gI().chatClan(text);
                break;
            case ChatTabObj.PRIVATE:
                Service.gI().chatPrivate(to.ownerName, text);
                break;
        }
    }

    static void chatPublic(string text)
    {
        if (Service.CLIENT_TYPE != Service.PC || !text.Contains(TEST_PLAYERS)) Service.gI().chat(text);
        else if (int.TryParse(text.AsSpan(TEST_PLAYERS.Length), NumberStyles.Integer, CultureInfo.InvariantCulture, out int more))
            MainTest.ask(more);
    }

    /// <summary>Does nothing: the chat window under the line box has its own close button.</summary>
    public void cancelChat() { }

    /// <summary>The map screen's soft keys and texts are about the current chat tab.</summary>
    public void openChatTab()
    {
        ChatManagerQor chat = ChatManagerQor.gI();
        ChatTabObj tab = chat.getCurrentChatTab();
        (left, center, right) = (null, null, new CommandGame(mText.CLOSE, CLOSE_MESSAGES));
        (texts, textsTitle) = (tab.contents, tab.ownerName);
        chat.markRead(tab);
    }

    /// <summary>Opens the chat window at the next unread tab, else at the last one used.</summary>
    public void doShowListChatTab()
    {
        ChatManagerQor chat = ChatManagerQor.gI();
        chat.switchToTab(chat.nextToRead);
        MsgPopupQor.gI().init(chat);
    }
}

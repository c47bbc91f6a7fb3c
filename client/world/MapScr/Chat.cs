using System.Globalization;

namespace Kessar;

/// Sends what the player types to the channel or person it is meant for.
public partial class MapScr
{
    /// A public line with this word raises the number of test players instead.
    const string TEST_PLAYERS = "checkccu";

    public void chatFromMe(string text, string to)
    {
        ChatTextFieldQor.gI().isShow = false;
        if (text == "") return;
        if (GameCanvas.isTestShowUI && text is ("offui" or "onui")) setShowUITest(text == "onui");
        else if (to == mText.PUBLICCHAT[0]) chatPublic(text);
        else if (to == mText.PARTYCHAT[0])
        {
            if (TeamListPopupQor.listParty.Count > 0) Service.gI().chatParty(text);
            else ChatManagerQor.gI().getCurrentChatTab().addInfo(mText.NOT_IN_PARTY);
        }
        else if (to == mText.GLOBALCHAT[0]) Service.gI().chatGlobal(text);
        else if (to == mText.CLANCHAT[0])
        {
            if (!string.IsNullOrEmpty(Char.itMe().cClanName)) Service.gI().chatClan(text);
            else ChatManagerQor.gI().getCurrentChatTab().addInfo(mText.NOT_IN_CLAN);
        }
        else Service.gI().chatPrivate(to, text);
    }

    static void chatPublic(string text)
    {
        if (Service.CLIENT_TYPE != Service.PC || !text.Contains(TEST_PLAYERS)) Service.gI().chat(text);
        else if (int.TryParse(text.AsSpan(TEST_PLAYERS.Length), NumberStyles.Integer, CultureInfo.InvariantCulture, out int more))
            MainTest.maxPlayer += more;
    }

    public void cancelChat()
    {
        if (!isShowMessage) return;
        AlertPopupQor.gI().doCloseAlert();
        isShowMessage = false;
    }

    /// The current chat tab becomes the view that is open.
    public void openChatTab()
    {
        ChatManagerQor chat = ChatManagerQor.gI();
        ChatTabObj tab = chat.getCurrentChatTab();
        AlertPopupQor.isPaintAlert = isShowMessage = isLockKey = true;
        (left, center, right) = (null, null, new CommandGame(mText.CLOSE, CLOSE_MESSAGES));
        (texts, textsTitle) = (tab.contents, tab.ownerName);
        chat.removeFromWaitList(tab.ownerName);
        if (tab.type == ChatTabObj.CLAN) ChatManagerQor.isMessageClan = false;
        if (tab.type == ChatTabObj.PARTY) ChatManagerQor.isMessagePt = false;
    }

    public void doShowListChatTab()
    {
        MsgPopupQor.gI().makeRoom();
        ChatManagerQor.gI().currentTabIndex = ChatManagerQor.TAB_PARTY;
        openChatTab();
        MsgPopupQor.gI().init(ChatManagerQor.gI());
    }
}

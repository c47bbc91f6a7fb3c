using Kessar.Engine;

namespace Kessar;

/// <summary>All chat lines of this run, in tabs: the four channels first, then one tab for each partner.</summary>
public class ChatManagerQor
{
    public const int TAB_PUBLIC = 0, TAB_PARTY = 1, TAB_WORLD = 2, TAB_CLAN = 3;

    /// <summary>Private tabs follow the channels.</summary>
    public const int CHANNELS = 4;

    public static ChatManagerQor instance;

    public static ChatManagerQor gI() => instance ??= new();

    /// <summary>Set by the player: no notices of world chat, and a mail icon only for letters of friends.</summary>
    public static bool blockGlobalChat, blockPrivateChat;

    /// <summary>Unread lines of the party and the clan.</summary>
    public static bool isMessagePt, isMessageClan;

    public readonly List<ChatTabObj> chatTabs =
        [new(ChatTabObj.PUBLIC, ""), new(ChatTabObj.PARTY, ""), new(ChatTabObj.WORLD, ""), new(ChatTabObj.CLAN, "")];
    public int currentTabIndex;

    /// <summary>The last channel that the player has chosen or spoken in. He is back there after the chat window, whatever that has shown.</summary>
    public int channel { get; private set; }

    /// <summary>The tab that he was in last, in the chat window or the small box.</summary>
    public ChatTabObj lastTab { private get; set; }

    /// <summary>Who wrote privately and was not read yet, oldest first.</summary>
    public readonly List<string> waitList = [];

    /// <summary>The clan's notice as it was last told here. The server may send it at every login.</summary>
    public string clanNotice;

    /// <summary>Lines that he has ended sooner than the next one may go out.</summary>
    public readonly Queue<(string text, ChatTabObj reader)> due = [];

    /// <summary>In whose tab the end of the game has cut off a line.</summary>
    public ChatTabObj cutOff;

    // The field that shows a line, and the tab that the line is for.
    (TFieldQor field, ChatTabObj tab) writing;

    public ChatManagerQor() => introduceChannels();

    /// <summary>In the present language. The lines outlast a game, and the next may be in another.</summary>
    public void introduceChannels()
    {
        chatTabs[TAB_PUBLIC].introduce(mText.PUBLICCHAT);
        chatTabs[TAB_PARTY].introduce(mText.PARTYCHAT);
        chatTabs[TAB_WORLD].introduce(mText.GLOBALCHAT);
        chatTabs[TAB_CLAN].introduce(mText.CLANCHAT);
    }

    /// <summary>The private tab of that partner. A player may be called like a channel.</summary>
    public ChatTabObj findTab(string partner) => chatTabs.Find(tab => tab.isPrivateWith(partner));

    /// <summary>A line in one of the four channels.</summary>
    public void addChat(int channel, string whoChat, string text) => chatTabs[channel].addChat(whoChat, text);

    /// <summary>What the server says to everybody.</summary>
    public void addServerNotice(string text) => chatTabs[TAB_WORLD].addNotice(mText.SERVER_ALERT, text, isFromServer: true);

    /// <summary>What an officer of the clan has written for its members.</summary>
    public void addClanNotice(string text) => chatTabs[TAB_CLAN].addNotice(mText.CLAN_ALERT, text, isFromServer: false);

    /// <summary>The server sends the player's own private lines back: they belong to the partner's tab.</summary>
    public void addPrivateChat(string sender, string addressee, string text)
    {
        string partner = sender == Char.itMe().name ? addressee : sender;
        ChatTabObj tab = findTab(partner) ?? addNewTab(partner);
        tab.addChat(sender, text);
    }

    public ChatTabObj addNewTab(string friendName)
    {
        ChatTabObj tab = new(ChatTabObj.PRIVATE, friendName);
        chatTabs.Add(tab);
        return tab;
    }

    public void addPublicInfo(string text) => chatTabs[TAB_PUBLIC].addInfo(text);

    public ChatTabObj getCurrentChatTab() => chatTabs[currentTabIndex];

    public void switchToTab(int index) => currentTabIndex = index;

    /// <summary>The player himself turns to that tab.</summary>
    public void enter(int index)
    {
        currentTabIndex = index;
        lastTab = getCurrentChatTab();
        if (index < CHANNELS) channel = index;
    }

    public void switchToTab(ChatTabObj tab)
    {
        int index = chatTabs.IndexOf(tab);
        if (index >= 0) currentTabIndex = index;
    }

    public void switchToLastTab() => currentTabIndex = chatTabs.Count - 1;
    public void switchToNextTab() => currentTabIndex = (currentTabIndex + 1) % chatTabs.Count;
    public void switchToPreviousTab() => currentTabIndex = (currentTabIndex + chatTabs.Count - 1) % chatTabs.Count;

    public void addWaitList(string nick)
    {
        if (nick != Char.itMe().name && !waitList.Contains(nick)) waitList.Add(nick);
    }

    public bool findWaitPerson(string nick) => waitList.Contains(nick);

    /// <summary>The first tab with somebody who waits, friends before others; -1 for none.</summary>
    public int postWaitPerson()
    {
        int friend = chatTabs.FindIndex(CHANNELS, tab => isUnread(tab) && FriendListPopupQor.gI().isFriend(tab.ownerName));
        return friend >= 0 ? friend : chatTabs.FindIndex(CHANNELS, isUnread);
    }

    /// <summary>
    /// The tab of whoever waits for the player, else that in which he was last. What the party or the clan says takes him out of no talk:
    /// his next line is for his friend.
    /// </summary>
    public int nextToRead
    {
        get
        {
            int letter = postWaitPerson();
            if (letter >= 0) return letter;
            int last = chatTabs.IndexOf(lastTab), unread = chatTabs.FindIndex(isUnread);
            if (last < 0) last = channel;
            return last >= CHANNELS || unread < 0 ? last : unread;
        }
    }

    public void removeFromWaitList(ChatTabObj tab) => waitList.RemoveAll(tab.isPrivateWith);

    /// <summary>Somebody has said something there that the player has not seen. What is said to everybody does not count.</summary>
    public bool isUnread(ChatTabObj tab) => tab.type switch
    {
        ChatTabObj.PARTY => isMessagePt,
        ChatTabObj.CLAN => isMessageClan,
        ChatTabObj.PRIVATE => waitList.Contains(tab.ownerName),
        _ => false,
    };

    /// <summary>The newest lines of that tab have come on the screen. A line counts as unread until then.</summary>
    public void markRead(ChatTabObj tab)
    {
        removeFromWaitList(tab);
        if (tab.type == ChatTabObj.PARTY) isMessagePt = false;
        if (tab.type == ChatTabObj.CLAN) isMessageClan = false;
    }

    /// <summary>Hands a typed line to the map screen, for the channel or person of the current tab. False if there is none, or it can't be sent and stays.</summary>
    public bool send(TFieldQor field)
    {
        field.update();
        if (field.text == "") return false;
        enter(currentTabIndex);
        if (!MapScr.gI().chatFromMe(field.text, getCurrentChatTab())) return false;
        field.setText("");
        cutOff = null;
        return true;
    }

    /// <summary>The field goes on with what was begun for that reader, in whichever field. What a field showed until now waits in its own tab: it is for nobody else.</summary>
    public void showLine(TFieldQor field, ChatTabObj reader)
    {
        if (writing == (field, reader)) return;
        if (writing.tab == reader) field.takeOver(writing.field);
        else
        {
            putLineAway();
            field.setText(reader.line);
            reader.line = "";
        }
        writing = (field, reader);
    }

    /// <summary>The field begins a new line for that reader. What he has left in another one waits on.</summary>
    public void beginLine(TFieldQor field, ChatTabObj reader)
    {
        putLineAway();
        writing = (field, reader);
    }

    /// <summary>What that field shows, or else any, waits in its tab.</summary>
    public void putLineAway(TFieldQor field = null)
    {
        if (field != null && field != writing.field) return;
        string line = writing.field?.takeText() ?? "";
        if (line != "") writing.tab.line = line;
        writing = default;
    }

    /// <summary>The game ends. Whoever comes back goes on with the line that he was writing.</summary>
    public void cutLineOff()
    {
        bool isWriting = writing.field != null && InputField.HasBegun(begun => begun == writing.field.objBg);
        if (isWriting) cutOff = writing.tab;
        putLineAway();
    }

    /// <summary>Another player has no part in these lines.</summary>
    public void clear()
    {
        instance = null;
        isMessagePt = isMessageClan = false;
    }
}

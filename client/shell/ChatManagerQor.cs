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

    /// <summary>Settings of the player: no notices of world chat, and no mail icon for private lines.</summary>
    public static bool blockGlobalChat, blockPrivateChat;

    /// <summary>Unread lines of the party and the clan.</summary>
    public static bool isMessagePt, isMessageClan;

    public readonly List<ChatTabObj> chatTabs =
        [new(ChatTabObj.PUBLIC, ""), new(ChatTabObj.PARTY, ""), new(ChatTabObj.WORLD, ""), new(ChatTabObj.CLAN, "")];
    public int currentTabIndex;

    /// <summary>The last channel that the player has chosen or written in. The small box returns to it when the chat window closes.</summary>
    public int channel { get; private set; }

    /// <summary>The player's last tab, in the chat window or the small box.</summary>
    public ChatTabObj lastTab { private get; set; }

    /// <summary>The partners with unread private lines, oldest first.</summary>
    public readonly List<string> waitList = [];

    /// <summary>The clan's notice that was last shown here. The server may send it again at every login.</summary>
    public string clanNotice;

    /// <summary>Sent lines that wait for the pause between two messages.</summary>
    public readonly Queue<(string text, ChatTabObj reader)> due = [];

    /// <summary>The tab in which the player was typing when the game ended.</summary>
    public ChatTabObj cutOff;

    // The field that shows a line, and the tab that the line is for.
    (TFieldQor field, ChatTabObj tab) writing;

    public ChatManagerQor() => introduceChannels();

    /// <summary>Writes the channels' captions in the current language. The tabs outlast a game, and the next one may be in another language.</summary>
    public void introduceChannels()
    {
        chatTabs[TAB_PUBLIC].introduce(mText.PUBLICCHAT);
        chatTabs[TAB_PARTY].introduce(mText.PARTYCHAT);
        chatTabs[TAB_WORLD].introduce(mText.GLOBALCHAT);
        chatTabs[TAB_CLAN].introduce(mText.CLANCHAT);
    }

    /// <summary>The private tab of that partner, never a channel: a player may have the name of one.</summary>
    public ChatTabObj findTab(string partner) => chatTabs.Find(tab => tab.isPrivateWith(partner));

    /// <summary>Adds a line to one of the four channels.</summary>
    public void addChat(int channel, string whoChat, string text) => chatTabs[channel].addChat(whoChat, text);

    /// <summary>Adds a text of the server to all players.</summary>
    public void addServerNotice(string text) => chatTabs[TAB_WORLD].addNotice(mText.SERVER_ALERT, text, isFromServer: true);

    /// <summary>Adds an officer's notice to the clan's members.</summary>
    public void addClanNotice(string text) => chatTabs[TAB_CLAN].addNotice(mText.CLAN_ALERT, text, isFromServer: false);

    /// <summary>Adds a private line. The server also sends the hero's own back, which belong to the partner's tab.</summary>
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

    /// <summary>Called when the player chooses a tab.</summary>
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

    /// <summary>The first private tab with unread lines, those of friends before others; -1 for none.</summary>
    public int postWaitPerson()
    {
        int friend = chatTabs.FindIndex(CHANNELS, tab => isUnread(tab) && FriendListPopupQor.gI().isFriend(tab.ownerName));
        return friend >= 0 ? friend : chatTabs.FindIndex(CHANNELS, isUnread);
    }

    /// <summary>
    /// The tab to open: one with an unread private line, else the last private tab, else a channel with unread lines, else the last tab.
    /// Lines of the party or the clan do not interrupt a private chat, since the player's next line is for that partner.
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

    /// <summary>Whether a tab has unread lines. Lines on the map and in world chat do not count.</summary>
    public bool isUnread(ChatTabObj tab) => tab.type switch
    {
        ChatTabObj.PARTY => isMessagePt,
        ChatTabObj.CLAN => isMessageClan,
        ChatTabObj.PRIVATE => waitList.Contains(tab.ownerName),
        _ => false,
    };

    /// <summary>Called when the newest lines of a tab are on the screen. A line counts as unread until then.</summary>
    public void markRead(ChatTabObj tab)
    {
        removeFromWaitList(tab);
        if (tab.type == ChatTabObj.PARTY) isMessagePt = false;
        if (tab.type == ChatTabObj.CLAN) isMessageClan = false;
    }

    /// <summary>Passes the typed line to the map screen, for the channel or partner of the current tab. Returns false if it is empty, or can't be sent and stays.</summary>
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

    /// <summary>Shows the unfinished line for that reader in a field, even if it was begun in another one. The line shown before is kept in its own tab.</summary>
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

    /// <summary>Begins a new line for that reader in a field. An unfinished line in another field is kept in its tab.</summary>
    public void beginLine(TFieldQor field, ChatTabObj reader)
    {
        putLineAway();
        writing = (field, reader);
    }

    /// <summary>Keeps the unfinished line of that field, or of any, in its tab.</summary>
    public void putLineAway(TFieldQor field = null)
    {
        if (field != null && field != writing.field) return;
        string line = writing.field?.takeText() ?? "";
        if (line != "") writing.tab.line = line;
        writing = default;
    }

    /// <summary>Called when the game ends. If the same player returns, the unfinished line is shown again.</summary>
    public void cutLineOff()
    {
        bool isWriting = writing.field != null && InputField.HasBegun(begun => begun == writing.field.objBg);
        if (isWriting) cutOff = writing.tab;
        putLineAway();
    }

    /// <summary>Forgets all lines, because another hero enters the game.</summary>
    public void clear()
    {
        instance = null;
        isMessagePt = isMessageClan = false;
    }
}

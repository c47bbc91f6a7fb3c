using Kessar.Engine;

namespace Kessar;

/// <summary>One tab of the chat. A line may begin with "c" and a digit for its colour; with "@" after them, the line names the speaker of the next ones.</summary>
public class ChatTabObj
{
    public const int PUBLIC = 0, PARTY = 1, PRIVATE = 2, WORLD = 3, CLAN = 4;

    /// <summary>Prefixes of lines: a player's name and text, the caption of a notice, and the server's text.</summary>
    public const string SENDER = "c3@", MESSAGE = "c0", NOTICE = "c1@", SERVER = "c2", INTRO = "c8";

    const int MOST_LINES = 50;

    public int type;

    /// <summary>A channel's caption, or the partner's name.</summary>
    public string ownerName;

    /// <summary>Oldest first.</summary>
    public readonly List<string> contents = [];

    /// <summary>The player's unfinished line in this tab, while no field shows it.</summary>
    public string line = "";

    // The number of lines at the top that explain the channel.
    int introLines;

    public ChatTabObj() { }

    public ChatTabObj(int type, string ownerName) => (this.type, this.ownerName) = (type, ownerName);

    /// <summary>Adds what another player or the hero says.</summary>
    public void addChat(string whoChat, string text) => add(SENDER + PlainText.Of(whoChat), MESSAGE, text);

    /// <summary>Adds a notice, under a caption that no player's name can imitate.</summary>
    public void addNotice(string caption, string text, bool isFromServer) => add(NOTICE + caption, isFromServer ? SERVER : MESSAGE, text);

    void add(string head, string prefix, string text)
    {
        contents.Add(head);
        foreach (string line in MyFontLib.splitFontListTahoma(text, MsgPopupQor.w - 50)) contents.Add(prefix + line);
        refresh();
    }

    public void addInfo(string text)
    {
        contents.AddRange(split(text));
        refresh();
    }

    static List<string> split(string text) => MyFontLib.splitFontListTahoma(text, MsgPopupQor.w - 30);

    /// <summary>Sets a channel's caption and, if there is one, the text that explains it.</summary>
    public void introduce(string[] texts)
    {
        ownerName = texts[0];
        contents.RemoveRange(0, introLines);
        List<string> intro = texts.Length > 1 ? split(INTRO + texts[1]) : [];
        contents.InsertRange(0, intro);
        introLines = intro.Count;
    }

    // Drops the oldest lines, but never the explanation of the channel.
    void refresh()
    {
        contents.RemoveRange(introLines, Math.Max(contents.Count - MOST_LINES, 0));
        MsgMiniPoppupQor.gI().addText(ChatManagerQor.gI().currentTabIndex);
    }

    /// <summary>Whether the line names the speaker of the next ones.</summary>
    public static bool isHead(string line) => line.StartsWith(SENDER, StringComparison.Ordinal) || line.StartsWith(NOTICE, StringComparison.Ordinal);

    /// <summary>Whether the line belongs to the head before it.</summary>
    public static bool isSpoken(string line) => line.StartsWith(MESSAGE, StringComparison.Ordinal) || line.StartsWith(SERVER, StringComparison.Ordinal);

    public bool isPrivateWith(string partner) => type == PRIVATE && ownerName == partner;

    /// <summary>The channel's caption in the current language, or the partner's name, marked so that it does not look like a channel.</summary>
    public string caption => type switch
    {
        PUBLIC => mText.PUBLICCHAT[0],
        PARTY => mText.PARTYCHAT[0],
        WORLD => mText.GLOBALCHAT[0],
        CLAN => mText.CLANCHAT[0],
        _ => "@" + ownerName,
    };
}

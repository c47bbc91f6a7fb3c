using Kessar.Engine;

namespace Kessar;

/// <summary>One tab of the chat. A line may begin with "c" and a digit, which tell its colour; "c3@" heads a message with its sender.</summary>
public class ChatTabObj
{
    public const int PUBLIC = 0, PARTY = 1, PRIVATE = 2, WORLD = 3, CLAN = 4;

    /// <summary>Prefixes of lines.</summary>
    public const string SENDER = "c3@", MESSAGE = "c0", INTRO = "c8";

    const int MOST_LINES = 50;

    public int type;

    /// <summary>A channel's caption, or the partner's name.</summary>
    public string ownerName;

    /// <summary>Oldest first.</summary>
    public readonly List<string> contents = [];

    /// <summary>What the player has begun to write in this tab, while no field shows it.</summary>
    public string line = "";

    // Lines at their head that tell what a channel is for.
    int introLines;

    public ChatTabObj() { }

    public ChatTabObj(int type, string ownerName) => (this.type, this.ownerName) = (type, ownerName);

    public void addChat(string whoChat, string text)
    {
        contents.Add(SENDER + PlainText.Of(whoChat));
        foreach (string line in MyFontLib.splitFontListTahoma(text, MsgPopupQor.w - 50)) contents.Add(MESSAGE + line);
        refresh();
    }

    public void addInfo(string text)
    {
        contents.AddRange(split(text));
        refresh();
    }

    static List<string> split(string text) => MyFontLib.splitFontListTahoma(text, MsgPopupQor.w - 30);

    /// <summary>A channel's caption and, if it has one, the sentence about it.</summary>
    public void introduce(string[] texts)
    {
        ownerName = texts[0];
        contents.RemoveRange(0, introLines);
        List<string> intro = texts.Length > 1 ? split(INTRO + texts[1]) : [];
        contents.InsertRange(0, intro);
        introLines = intro.Count;
    }

    // What a channel is for stays for good.
    void refresh()
    {
        while (contents.Count > MOST_LINES) dropOldest();
        MsgMiniPoppupQor.gI().addText(ChatManagerQor.gI().currentTabIndex);
    }

    // A sender stays until the last of his words has gone, and goes with it.
    void dropOldest()
    {
        int words = introLines + 1;
        bool isSaid = isWith(SENDER, introLines);
        contents.RemoveAt(isSaid ? words : introLines);
        if (isSaid && !isWith(MESSAGE, words)) contents.RemoveAt(introLines);

        bool isWith(string prefix, int line) => contents[line].StartsWith(prefix, StringComparison.Ordinal);
    }

    public bool isPrivateWith(string partner) => type == PRIVATE && ownerName == partner;

    /// <summary>The partner, or the channel's caption in the present language.</summary>
    public string caption => type switch
    {
        PUBLIC => mText.PUBLICCHAT[0],
        PARTY => mText.PARTYCHAT[0],
        WORLD => mText.GLOBALCHAT[0],
        CLAN => mText.CLANCHAT[0],
        _ => ownerName,
    };
}

using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>The strip at the top edge in which notices slide in, one after the other.</summary>
public static class PopupTopInfo
{
    const int MOST_WAITING = 11, CHAT_SPEED = 80;
    const sbyte HEIGHT = 12;

    // Ticks for which a notice stays.
    const int HOLD = 70, HOLD_PER_WORD = 10;

    // Thai has no blanks between its words.
    const int LETTERS_IN_THAI_WORD = 4;

    // From either edge to the text.
    const int INDENT = 15;

    // Units by which a notice that is wider than the strip moves in each tick.
    const float GLIDE = 1.5f;

    // The most characters of a chat line; the chat shows all of it.
    const int LONGEST_CHAT = 120;

    // Chat lines have a colour of their own, since a player may be called "Server".
    const int CHAT = 0xFFD27A;

    /// <summary>The waiting notices, oldest first.</summary>
    public static readonly List<ItemTextInfo> infoWaitToShow = [];
    public static ItemTextInfo info;

    /// <summary>The current height of the strip, by which displays at the top edge move down.</summary>
    public static sbyte hTop;
    public static Vector2 pos, posTo;
    public static UIObject objBg;
    public static mTextLib text;

    /// <summary>A notice slides in or is being shown; the next one waits.</summary>
    public static bool isMove;

    /// <summary>The remaining ticks of the notice.</summary>
    public static int count0;

    // The width of the strip, and of the part of the notice that is still beyond its right edge.
    static float width, unseen;

    /// <summary>Adds a notice, with its lines joined into one.</summary>
    public static void addInfo(string s, int speed, int countShow) => add(new(s.ReplaceLineEndings(" "), speed) { count = countShow });

    /// <summary>Adds a line of world chat, without superfluous blanks.</summary>
    public static void addChat(string sender, string text)
    {
        string[] words = text.Split(default(char[]), StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 0) return;

        string line = $"{sender}: {string.Join(' ', words)}";
        if (line.Length > LONGEST_CHAT) line = line[..MyFontLib.letterStart(line, LONGEST_CHAT)] + "…";
        add(new(line, CHAT_SPEED) { isChat = true });
    }

    static void add(ItemTextInfo notice)
    {
        infoWaitToShow.Add(notice);
        if (infoWaitToShow.Count > MOST_WAITING) infoWaitToShow.RemoveAt(0);
    }

    public static void update()
    {
        // The portrait comes with the map. A notice shown before it would cover it.
        if (GameCanvas.isLoading) return;
        if (infoWaitToShow.Count > 0 && !isMove)
        {
            bool isNew = takeNext();
            if (!isNew) return;
        }
        hTop = 0;
        if (info == null) return;

        hTop = HEIGHT;
        pos += (posTo - pos) * Math.Clamp(4 * Clock.Delta, 0, 1);
        text.setPosition(pos.X, 0);
        if (Vector2.Distance(pos, posTo) >= 10) return;
        if (count0 > 0) count0--;
        if (count0 > 0) return;
        if (unseen > 0)
        {
            glide();
            return;
        }
        // Neither chat nor the same notice ends its repeats.
        bool hasNews = infoWaitToShow.Exists(static waiting => !waiting.isChat && waiting.s != info.s);
        if (info.count >= 1 && !hasNews)
        {
            info.count--;
            showStart();
            pos = posTo;
            return;
        }
        pos = posTo;
        isMove = false;
        if (infoWaitToShow.Count > 0) return;
        info = null;
        objBg.Active = false;
    }

    // Shows the next notice; a chat line only if nothing else waits. Returns false if it equals the current one.
    static bool takeNext()
    {
        ItemTextInfo next = infoWaitToShow.Find(static waiting => !waiting.isChat) ?? infoWaitToShow[0];
        infoWaitToShow.Remove(next);
        if (objBg == null) createUI();
        objBg.Active = true;
        if (info?.s == next.s) return false;
        spread();

        info = next;
        isMove = true;
        text.setText(next.s);
        text.setColor(next.isChat ? mUILib.getColor(CHAT) : mUILib.COLOR[mUILib.TAHOMA_WHITE]);
        pos = new((text.width + width) / 2, 0);
        showStart();
        return true;
    }

    // A notice that fits stays for a time by its number of words. A longer one stops at its beginning and at its end.
    static void showStart()
    {
        posTo = new((text.width - width) / 2 + INDENT, 0);
        unseen = Math.Max(0, text.width + 2 * INDENT - width);
        int words = unseen > 0 ? 0 : info.s.Count(c => c == ' ') + info.s.Count(MyFontLib.isThaiLetter) / LETTERS_IN_THAI_WORD;
        count0 = HOLD + HOLD_PER_WORD * words;
    }

    static void glide()
    {
        float step = Math.Min(GLIDE, unseen);
        unseen -= step;
        pos.X -= step;
        posTo.X -= step;
        if (unseen == 0) count0 = HOLD;
    }

    // On the map the strip begins beside the portrait, which shows the hero's HP.
    static void spread()
    {
        bool hasPortrait = GameCanvas.currentScr is MapScr map && map.objBgAva != null;
        float left = hasPortrait ? Portrait.right : 0;
        width = GameCanvas.w - left;
        mUILib.setSizeRect(objBg, width, HEIGHT);
        mUILib.setPosition(objBg, left / 2, 5 - GameCanvas.h / 2);
    }

    public static void createUI()
    {
        objBg = mUILib.createImageColor(GameCanvas.objMenu, 0, 5 - GameCanvas.h / 2, GameCanvas.w, HEIGHT, Color.Black.WithAlpha(0.5f));
        objBg.Name = "PopupTopInfo";
        objBg.Clips = true;
        text = mUILib.createFont(objBg, "", 0, 0, mUILib.TAHOMA_WHITE, 1);
    }

    public static void close()
    {
        infoWaitToShow.Clear();
        objBg?.Destroy();
        isMove = false;
        info = null;
        width = 0;
    }
}

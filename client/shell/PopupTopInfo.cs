using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>The strip at the top edge in which notices slide in, one after the other: the server's first, then world chat.</summary>
public static class PopupTopInfo
{
    const int MOST_WAITING = 11, CHAT_SPEED = 80;
    const sbyte HEIGHT = 12;

    // Ticks for which a notice stays.
    const int HOLD = 70, HOLD_PER_WORD = 10;

    // Ticks after which another notice may replace one.
    const int READ = 50;

    // The order in which notices are shown.
    const int PRESSING = 0, IN_TURN = 1, AFTER_ANOTHER = 2, LATER = 3;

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

    /// <summary>The server's new notices, then chat lines and repeated notices; oldest first.</summary>
    public static readonly List<ItemTextInfo> infoWaitToShow = [];
    public static ItemTextInfo info;

    /// <summary>The current height of the strip, by which displays at the top edge move down.</summary>
    public static sbyte hTop;
    public static Vector2 pos, posTo;
    public static UIObject objBg;
    public static mTextLib text;

    /// <summary>A notice slides in or is being shown; the next one waits.</summary>
    public static bool isMove;

    /// <summary>The remaining ticks of the notice, and all its ticks.</summary>
    public static int count0, countOld;

    // The width of the strip, and of the part of the notice that is still beyond its right edge.
    static float width, unseen;

    /// <summary>Adds a notice, with its lines joined into one.</summary>
    public static void addInfo(string s, int speed, int countShow)
    {
        s = s.ReplaceLineEndings(" ");
        endOutdated(s);
        ItemTextInfo news = new(s, speed) { count = countShow };
        news.markSeries(info == null ? infoWaitToShow : [info, .. infoWaitToShow]);
        makeRoom();
        int firstLater = infoWaitToShow.FindIndex(notice => notice.isChat || notice.isRepeat || (notice.isSerial && news.matters));
        infoWaitToShow.Insert(firstLater >= 0 ? firstLater : infoWaitToShow.Count, news);
    }

    // Removes notices that the new one replaces: "in 5 minutes" is wrong once "in 4 minutes" has arrived.
    static void endOutdated(string s)
    {
        if (info?.isOutdatedBy(s) == true) info.count = 0;
        infoWaitToShow.RemoveAll(notice => !notice.isChat && notice.isOutdatedBy(s));
    }

    /// <summary>Adds a line of world chat, without superfluous blanks.</summary>
    public static void addChat(string sender, string text)
    {
        string[] words = text.Split(default(char[]), StringSplitOptions.RemoveEmptyEntries);
        bool hasRoom = infoWaitToShow.Count < MOST_WAITING || infoWaitToShow.Exists(notice => notice.isChat);
        if (words.Length == 0 || !hasRoom) return;

        makeRoom();
        string line = $"{sender}: {string.Join(' ', words)}";
        if (line.Length > LONGEST_CHAT) line = line[..MyFontLib.letterStart(line, LONGEST_CHAT)] + "…";
        infoWaitToShow.Add(new(line, CHAT_SPEED) { isChat = true });
    }

    // Removes the oldest chat line, else the oldest repeated notice, else the oldest serial one, else the oldest of all.
    static void makeRoom()
    {
        if (infoWaitToShow.Count < MOST_WAITING) return;
        int place = infoWaitToShow.FindIndex(notice => notice.isChat);
        if (place < 0) place = infoWaitToShow.FindIndex(notice => notice.isRepeat);
        if (place < 0) place = infoWaitToShow.FindIndex(notice => notice.isSerial);
        infoWaitToShow.RemoveAt(Math.Max(0, place));
    }

    public static void update()
    {
        if (GameCanvas.isLoading)
        {
            // Otherwise the notice is shown on the next map.
            if (info is { isPast: true }) end();
            return;
        }
        infoWaitToShow.RemoveAll(static notice => notice.isPast);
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
        bool isRead = countOld - count0 >= READ;
        if (isRead && isInTheWay) cutShort();
        if (count0 > 0) return;
        if (unseen > 0)
        {
            glide();
            return;
        }
        // New notices come before a repeat.
        bool isNewsDue = infoWaitToShow.Exists(notice => notice.s != info.s);
        if (info.count >= 1 && !isNewsDue)
        {
            info.count--;
            info.isRepeat = true;
            showStart();
            pos = posTo;
            return;
        }
        pos = posTo;
        isMove = false;
        if (infoWaitToShow.Count == 0) end();
    }

    static void end()
    {
        (info, isMove) = (null, false);
        objBg.Active = false;
    }

    static bool isInTheWay => info.isSerial
        ? infoWaitToShow.Exists(static notice => notice.matters)
        : unseen > 0 && infoWaitToShow.Exists(static notice => notice.s != info.s && turnOf(notice) == PRESSING);

    // Ends the current notice early. It is shown again later, unless it is serial or a chat line, or a waiting notice replaces it.
    static void cutShort()
    {
        bool isOver = info.isSerial || info.isChat || infoWaitToShow.Exists(static notice => info.isOutdatedBy(notice.s));
        info.count = isOver ? 0 : Math.Max(0, info.count) + 1;
        (count0, unseen) = (0, 0);
    }

    // After an urgent notice, normal ones come before the next urgent one: a countdown would otherwise keep them waiting.
    static int turnOf(ItemTextInfo notice)
    {
        if (!notice.matters) return LATER;
        if (!notice.isPressing) return IN_TURN;
        return info is { isPressing: true } ? AFTER_ANOTHER : PRESSING;
    }

    /// <summary>Removes serial notices, such as deaths in battle, which mean nothing on the next map.</summary>
    public static void leaveMap()
    {
        infoWaitToShow.RemoveAll(static notice => notice.isSerial);
        if (info is { isSerial: true }) end();
    }

    // Shows the next notice. Returns false if it equals the current one.
    static bool takeNext()
    {
        ItemTextInfo next = infoWaitToShow.MinBy(turnOf);
        infoWaitToShow.Remove(next);
        if (objBg == null) createUI();
        objBg.Active = true;
        if (info?.s == next.s) return false;
        spread();

        if (info is { count: >= 1 })
        {
            info.isRepeat = true;
            infoWaitToShow.Add(info);
        }
        if (next.isRepeat) next.count--;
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
        count0 = countOld = HOLD + HOLD_PER_WORD * words;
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

using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>The strip at the top edge on which notices slide in, one after the other: the server's first, then what players say to all.</summary>
public static class PopupTopInfo
{
    const int MOST_WAITING = 11, CHAT_SPEED = 80;
    const sbyte HEIGHT = 12;

    // Ticks that a notice stays.
    const int HOLD = 70, HOLD_PER_WORD = 10;

    // Ticks after which a notice can give way to another.
    const int READ = 50;

    // The order of turns.
    const int PRESSING = 0, IN_TURN = 1, AFTER_ANOTHER = 2, LATER = 3;

    // Thai has no blanks between its words.
    const int LETTERS_IN_THAI_WORD = 4;

    // From either edge to the text.
    const int INDENT = 15;

    // What is wider than the strip glides on by so much a tick.
    const float GLIDE = 1.5f;

    // Signs of a chat line; the chat has it whole.
    const int LONGEST_CHAT = 120;

    // A player may be called "Server": what players say has another colour than what the server says.
    const int CHAT = 0xFFD27A;

    /// <summary>The server's new ones, then the chat's and what is repeated; oldest first.</summary>
    public static readonly List<ItemTextInfo> infoWaitToShow = [];
    public static ItemTextInfo info;

    /// <summary>Height that the strip takes now; what stands at the top edge moves down by it.</summary>
    public static sbyte hTop;
    public static Vector2 pos, posTo;
    public static UIObject objBg;
    public static mTextLib text;

    /// <summary>A notice slides in or stands still; the next one waits.</summary>
    public static bool isMove;

    /// <summary>Ticks that the notice still stands, and how many in all.</summary>
    public static int count0, countOld;

    // Of the strip, and the part of the notice that is still beyond its right edge.
    static float width, unseen;

    /// <summary>Adds a notice. The strip has one line, whatever the text has.</summary>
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

    // "In 5 minutes" is no longer so once "in 4 minutes" is told.
    static void endOutdated(string s)
    {
        if (info?.isOutdatedBy(s) == true) info.count = 0;
        infoWaitToShow.RemoveAll(notice => !notice.isChat && notice.isOutdatedBy(s));
    }

    /// <summary>What a player says to all, without the blanks that would only keep the strip.</summary>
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

    // The oldest line of chat gives way, then what was read before, then who has fallen, and only without any of them the oldest notice.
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
            // He reads it on the next map, if it is still so.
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
        // What is new goes before a repeat.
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

    // It comes again later, unless the chat has it or what waits tells it anew.
    static void cutShort()
    {
        bool isOver = info.isSerial || info.isChat || infoWaitToShow.Exists(static notice => info.isOutdatedBy(notice.s));
        info.count = isOver ? 0 : Math.Max(0, info.count) + 1;
        (count0, unseen) = (0, 0);
    }

    // Of two that press, the second lets the others go first, or a countdown would leave them no turn.
    static int turnOf(ItemTextInfo notice)
    {
        if (!notice.matters) return LATER;
        if (!notice.isPressing) return IN_TURN;
        return info is { isPressing: true } ? AFTER_ANOTHER : PRESSING;
    }

    /// <summary>Elsewhere nobody cares who has fallen there.</summary>
    public static void leaveMap()
    {
        infoWaitToShow.RemoveAll(static notice => notice.isSerial);
        if (info is { isSerial: true }) end();
    }

    // False when it repeats the notice before it.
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

    // A notice that fits stands still for its words, a longer one at its beginning and at its end.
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

    // On the map it begins beside the portrait, where the player reads his health.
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

using System.Text.RegularExpressions;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// Short notices near the bottom of the screen. Gains are added up in one line, and a countdown rewrites its line;
/// the line is then shown from its beginning.
/// A notice without room waits until a line above it has gone.
/// In the smith's windows, whose buttons leave only the lowest line, that shows the result of each try, and <c>PopupTopInfo</c> the rest.
/// </summary>
public static partial class InfoMeObj
{
    const int MOST_LINES = 10, LINES_ON_SCREEN = 3, PITCH = 20, LEFT = 132;

    // This many further notices are merged into a line.
    const int MOST_JOINED = 2;

    // A banner is no wider than its text needs, so that the pads beside it stay in sight.
    const int LEAST_WIDTH = 100, HEIGHT = 18, MARGIN = 8;

    const float SMALLEST = 0.8f;

    // Ticks after which a line counts as read. Only then may the same text with other numbers replace it: it may be about something else.
    const int READ = 50;

    // The states of a line, in their order.
    const int S_NEW = 5, S_SLIDE = 0, S_HOLD = 2, S_SCROLL = 3, S_PAUSE = 4;

    public static readonly List<ItemTextInfo> infoWaitToShow = [];
    public static int limL = 2, p1 = S_NEW, p2, p3, x, strW, count;

    public static void addInfo(string s) => addInfo(s, 20);

    public static void addInfo(string s, int speed)
    {
        if (findLine(s) is { } line)
        {
            line.sp = Math.Max(line.sp, speed);
            if (line.isClose && line.p1 != S_SLIDE) hold(line);
            if (line.rect != null) write(line);
            return;
        }
        int read = infoWaitToShow.FindIndex(line => isRead(line) && line.isCountedOnBy(s));
        if (read >= 0) remove(read);
        ItemTextInfo news = new(s, speed);
        news.markSeries(infoWaitToShow);
        int firstOfMany = infoWaitToShow.FindIndex(static line => line.rect == null && line.isSerial);
        // A line on the screen stays.
        if (infoWaitToShow.Count > MOST_LINES) remove(firstOfMany >= 0 ? firstOfMany : infoWaitToShow.FindIndex(static line => line.rect == null));
        infoWaitToShow.Insert(firstOfMany >= 0 && news.matters ? firstOfMany : infoWaitToShow.Count, news);
    }

    /// <summary>Shows the result of a try at the smith's, or why it was refused, in place of the last result; outside the smith's windows, an ordinary notice.</summary>
    public static void addOutcome(string s, int speed = 20)
    {
        if (!isAtSmith)
        {
            addInfo(s, speed);
            return;
        }
        if (infoWaitToShow.FindIndex(line => line.isOutcome) is >= 0 and var last) remove(last);
        infoWaitToShow.Insert(0, new(s, speed) { isOutcome = true });
    }

    static bool isRead(ItemTextInfo line) => line.p1 is S_SCROLL or S_PAUSE || (line.p1 == S_HOLD && line.p2 >= READ);

    // The line into which the notice was merged; null if it needs its own.
    static ItemTextInfo findLine(string s)
    {
        ItemTextInfo last = infoWaitToShow.LastOrDefault(static line => !line.isOutcome);
        if (last?.s == s) return last;
        int thing = received().Match(s).Length;
        if (thing > 0) return last != null && add(last, s, thing) ? last : null;

        ItemTextInfo outdated = infoWaitToShow.Find(line => line.isOutdatedBy(s));
        outdated?.s = s;
        return outdated;
    }

    // "You receive 5 gold" and "You receive a sword" become "You receive 5 gold, a sword".
    static bool add(ItemTextInfo last, string s, int thing)
    {
        if (!last.s.StartsWith(s[..thing], StringComparison.Ordinal)) return false;
        string news = ", " + s[thing..];
        if (last.s.EndsWith(news, StringComparison.Ordinal)) return true;
        if (last.count0 == MOST_JOINED) return false;
        last.count0++;
        last.s += news;
        return true;
    }

    /// <summary>The notice says what the player receives.</summary>
    public static bool isGain(string s) => received().IsMatch(s);

    // In whatever language the server speaks, and also after "Refining successful".
    [GeneratedRegex("^(?:.*?(?:\\byou (?:get|got|receive|(?:have )?received)|bạn (?:đã )?nhận được|คุณได้รับ)|received|nhận được|ได้รับ) ?", RegexOptions.IgnoreCase)]
    private static partial Regex received();

    public static void update()
    {
        if (GameCanvas.isLoading)
        {
            // They are shown on the next map, unless they are outdated by then.
            removeAll(static line => line.isPast);
            return;
        }
        int w = GameCanvas.w;
        for (int i = 0; i < infoWaitToShow.Count; i++)
        {
            ItemTextInfo line = infoWaitToShow[i];
            if (line.rect == null) continue;
            switch (line.p1)
            {
                case S_NEW when line.isClose:
                    remove(i);
                    return;
                case S_NEW:
                    line.x = w;
                    line.isClose = true;
                    enter(line, S_SLIDE);
                    break;
                case S_SLIDE:
                    line.x += (line.limL - line.x) / 3;
                    if (line.x - line.limL > 2) break;
                    hold(line);
                    break;
                case S_HOLD:
                    if (++line.p2 > 4 * line.sp) enter(line, S_SCROLL);
                    break;
                case S_SCROLL:
                    line.x -= line.x + line.strW < line.limL + w - 20 ? 6 : 2;
                    if (line.x + line.strW < line.limL) enter(line, S_PAUSE);
                    break;
                case S_PAUSE:
                    if (++line.p2 == 11) enter(line, S_NEW);
                    break;
            }
        }
    }

    static void enter(ItemTextInfo line, int state) => (line.p1, line.p2) = (state, 0);

    static void hold(ItemTextInfo line)
    {
        line.strW = MyFontLib.getWidthTahoma(line.s);
        line.x = line.limL + 2;
        enter(line, S_HOLD);
    }

    public static void fixUpdate()
    {
        limL = LEFT;
        if (GameCanvas.currentDlg is { center: not null }) return;
        if (isAtSmith) tellNewsAbove();
        infoWaitToShow.RemoveAll(static line => line.rect == null && line.isPast);
        giveWay();
        float top = GameCanvas.h / 2f + 10 - PITCH * (isAtSmith ? 1 : LINES_ON_SCREEN);
        for (int i = 0; i < Math.Min(infoWaitToShow.Count, LINES_ON_SCREEN); i++) place(infoWaitToShow[i], top + PITCH * i);
    }

    // A notice that matters takes the place of one that has been read.
    static void giveWay()
    {
        if (infoWaitToShow.ElementAtOrDefault(LINES_ON_SCREEN) is not { matters: true }) return;
        int read = infoWaitToShow.FindIndex(static line => line.isSerial && isRead(line));
        if (read >= 0) remove(read);
    }

    /// <summary>Removes serial battle notices, which mean nothing on another map.</summary>
    public static void leaveMap() => removeAll(static line => line.isSerial);

    static void tellNewsAbove()
    {
        foreach (ItemTextInfo line in infoWaitToShow)
            if (!line.isOutcome && !isRead(line)) PopupTopInfo.addInfo(line.s, line.sp, -1);
        removeAll(static line => !line.isOutcome);
    }

    static void place(ItemTextInfo line, float y)
    {
        if (line.rect == null) create(line);
        line.limL = LEFT;
        mUILib.setPosition(line.rect, (GameCanvas.w - 250) / 2 + 130 - GameCanvas.w / 2f, y);
        if (line.text.width > mostWidth) glide(line);
    }

    static bool isAtSmith => GameCanvas.currentPop is RefiningPopup || ModeTray.isNeeded;

    static void create(ItemTextInfo line)
    {
        line.image = mUILib.CreateImageSliced(GameCanvas.objMenu, 0, 0, LEAST_WIDTH, HEIGHT, LoadData.sprThongBao);
        line.image.Name = "InfoMeObj";
        line.rect = line.objBg = line.image;
        line.text = mUILib.createFont(line.image, "", 0, 0, mUILib.TAHOMA_WHITE, 1);
        write(line);
    }

    static float mostWidth => GameCanvas.w - 4 * MARGIN;

    // A text too long for the screen is written a little smaller, and then glides through its banner.
    static void write(ItemTextInfo line)
    {
        line.text.setText(line.s);
        line.text.fit(Math.Max(mostWidth, line.text.width * SMALLEST));
        float width = Math.Min(line.text.width, mostWidth);
        mUILib.setSizeRect(line.rect, Math.Max(LEAST_WIDTH, width + 2 * MARGIN), HEIGHT);
        line.rect.Clips = line.text.width > mostWidth;
    }

    // Moves a gliding text. Its end stays until the line goes.
    static void glide(ItemTextInfo line)
    {
        float hidden = line.text.width - mostWidth, gone = Math.Clamp(line.limL - line.x, 0, hidden);
        line.text.setPosition(hidden / 2 - gone, 0);
    }

    public static void clear() => removeAll(static _ => true);

    static void removeAll(Predicate<ItemTextInfo> isOver)
    {
        while (infoWaitToShow.FindIndex(isOver) is >= 0 and var place) remove(place);
    }

    static void remove(int i)
    {
        infoWaitToShow[i].close();
        infoWaitToShow.RemoveAt(i);
    }
}

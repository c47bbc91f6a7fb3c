namespace Kessar;

/// <summary>
/// Short notices near the bottom of the screen, one below the other. Those that begin alike share a line, which is then shown from its beginning.
/// The fourth line and later ones are below the edge until a line above them has gone.
/// In the smith's windows, whose buttons leave only the lowest line, that shows the result of each try.
/// </summary>
public static class InfoMeObj
{
    const int MOST_LINES = 11, LINES_ON_SCREEN = 3, PITCH = 20, LEFT = 132;

    // Notices that begin with this many equal letters share a line.
    const int SAME_START = 8;

    // This many further notices are merged into a line.
    const int MOST_JOINED = 2;

    // A banner is no wider than its text needs, so that the pads beside it stay in sight.
    const int LEAST_WIDTH = 100, HEIGHT = 18, MARGIN = 8;

    const float SMALLEST = 0.8f;

    // The states of a line, in their order.
    const int S_NEW = 5, S_SLIDE = 0, S_HOLD = 2, S_SCROLL = 3, S_PAUSE = 4;

    // Texts of the server that have a line of their own: the result of a refinement, and the seconds until a thing can be used again.
    static readonly string[] single = ["Trục luyện thành công", "Trục luyện thất bại.", "Chỉ có thể sữ dụng sau"];

    public static readonly List<ItemTextInfo> infoWaitToShow = [];
    public static int limL = 2, p1 = S_NEW, p2, p3, x, strW, count;

    public static void addInfo(string s) => addInfo(s, 20);

    public static void addInfo(string s, int speed)
    {
        ItemTextInfo last = infoWaitToShow.LastOrDefault(static line => !line.isOutcome);
        if (last != null && merge(last, s))
        {
            if (last.isClose && last.p1 != S_SLIDE) hold(last);
            if (last.rect != null) write(last);
            return;
        }
        if (infoWaitToShow.Count >= MOST_LINES) remove(0);
        infoWaitToShow.Add(new(s, speed));
    }

    /// <summary>Shows the result of a try at the smith's, or why it was refused, in place of the last result; outside the smith's windows, an ordinary notice.</summary>
    public static void addOutcome(string s, int speed = 20)
    {
        if (!isAtSmith)
        {
            addInfo(s, speed);
            return;
        }
        if (infoWaitToShow.FindIndex(static line => line.isOutcome) is >= 0 and var last) remove(last);
        infoWaitToShow.Insert(0, new(s, speed) { isOutcome = true });
    }

    // "Received 5 gold" and "Received 7 gold" become "Received 5 gold, 7 gold".
    static bool merge(ItemTextInfo last, string s)
    {
        if (last.s == s) return true;
        bool startsAlike = s.Length >= SAME_START && last.s.StartsWith(s[..SAME_START], StringComparison.Ordinal);
        if (!startsAlike || Array.Exists(single, s.Contains)) return false;

        string news = ", " + s[startOfNews(last.s, s)..];
        if (last.s.EndsWith(news, StringComparison.Ordinal)) return true;
        if (last.count0 == MOST_JOINED) return false;
        last.count0++;
        last.s += news;
        return true;
    }

    // The first word that differs or has a digit. Names of things received stay whole.
    static int startOfNews(string last, string s)
    {
        string received = mText.RECEIVE + " ";
        if (s.StartsWith(received, StringComparison.Ordinal)) return received.Length;
        int cut = SAME_START - 1, end = Math.Min(s.Length, last.Length);
        while (cut < end && !char.IsDigit(s[cut]) && s[cut] == last[cut]) cut++;
        return s[..cut].LastIndexOf(' ') + 1;
    }

    public static void update()
    {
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
        float top = GameCanvas.h / 2f + 10 - PITCH * (isAtSmith ? 1 : LINES_ON_SCREEN);
        for (int i = 0; i < infoWaitToShow.Count; i++) place(infoWaitToShow[i], top + PITCH * i);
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

    public static void clear()
    {
        while (infoWaitToShow.Count > 0) remove(0);
    }

    static void remove(int i)
    {
        infoWaitToShow[i].close();
        infoWaitToShow.RemoveAt(i);
    }
}

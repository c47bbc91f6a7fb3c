namespace Kessar;

/// Short notices near the bottom of the screen. Those alike share a line.
public static class InfoMeObj
{
    const int MOST_LINES = 10, LEFT = 132;

    /// A banner is no wider than its text needs, so that the pads beside it stay in sight.
    const int LEAST_WIDTH = 100, HEIGHT = 18, MARGIN = 8;

    /// The states of a line, in their order.
    const int S_NEW = 5, S_SLIDE = 0, S_HOLD = 2, S_SCROLL = 3, S_PAUSE = 4;

    /// As many letters must be the same for two notices to merge.
    const int SAME_START = 8;

    /// A notice that repeats the line's last part from this letter on adds nothing.
    const int TAIL_START = 13;

    public static readonly List<ItemTextInfo> infoWaitToShow = [];
    public static int limL = 2, p1 = S_NEW, p2, p3, x, strW, count;

    public static void addInfo(string s) => addInfo(s, 20);

    public static void addInfo(string s, int speed)
    {
        if (infoWaitToShow.Count > 0)
        {
            ItemTextInfo last = infoWaitToShow[^1];
            if (last.s == s) return;
            if (last.count0 <= 1 && merge(last, s))
            {
                last.count0++;
                return;
            }
        }
        if (infoWaitToShow.Count > MOST_LINES) remove(0);
        infoWaitToShow.Add(new(s, speed));
    }

    /// "Received 5 gold" and "Received 7 gold" become "Received 5 gold, 7 gold".
    static bool merge(ItemTextInfo last, string s)
    {
        if (s.Contains("Trục luyện thành công") || s.Contains("Trục luyện thất bại.")) return false;
        ReadOnlySpan<char> lastPart = last.s.AsSpan(last.s.LastIndexOf(',') + 1);
        if (s.Length > TAIL_START && lastPart.SequenceEqual(s.AsSpan(TAIL_START))) return true;
        bool startsAlike = s.Length >= SAME_START && last.s.AsSpan().StartsWith(s.AsSpan(0, SAME_START));
        if (!startsAlike || s.Contains("Chỉ có thể sữ dụng sau")) return false;

        int cut = SAME_START - 1, end = Math.Min(s.Length, last.s.Length);
        while (cut < end && !char.IsDigit(s[cut]) && s[cut] == last.s[cut]) cut++;

        // Two names that begin alike both stay whole.
        if (cut < s.Length && !char.IsDigit(s[cut])) cut = s.LastIndexOf(' ', cut) + 1;
        last.s += ", " + s[cut..];
        return true;
    }

    public static void update()
    {
        int w = GameCanvas.w;
        for (int i = 0; i < infoWaitToShow.Count; i++)
        {
            ItemTextInfo line = infoWaitToShow[i];
            switch (line.p1)
            {
                case S_NEW when line.isClose:
                    remove(i);
                    return;
                case S_NEW:
                    line.strW = MyFontLib.getWidthTahoma(line.s);
                    line.x = w;
                    line.isClose = true;
                    enter(line, S_SLIDE);
                    break;
                case S_SLIDE:
                    line.x += (line.limL - line.x) / 3;
                    if (line.x - line.limL > 2) break;
                    line.x = line.limL + 2;
                    enter(line, S_HOLD);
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

        static void enter(ItemTextInfo line, int state) => (line.p1, line.p2) = (state, 0);
    }

    /// Lines that do not fit on the screen stand below it.
    public static void fixUpdate()
    {
        limL = LEFT;
        if (GameCanvas.currentDlg is { center: not null }) return;
        for (int i = 0; i < infoWaitToShow.Count; i++)
        {
            ItemTextInfo line = infoWaitToShow[i];
            if (line.rect == null) create(line);
            line.limL = LEFT;
            mUILib.setPosition(line.rect, (GameCanvas.w - 250) / 2 + 130 - GameCanvas.w / 2f, GameCanvas.h / 2f - 50 + 20 * i);
            if (line.text.strText != line.s) write(line);
        }
    }

    static void create(ItemTextInfo line)
    {
        line.image = mUILib.CreateImageSliced(GameCanvas.objMenu, 0, 0, LEAST_WIDTH, HEIGHT, LoadData.sprThongBao);
        line.image.Name = "InfoMeObj";
        line.rect = line.objBg = line.image;
        line.text = mUILib.createFont(line.image, "", 0, 0, mUILib.TAHOMA_WHITE, 1);
    }

    /// What is too long even for the screen is written smaller.
    static void write(ItemTextInfo line)
    {
        line.text.setText(line.s);
        line.text.fit(GameCanvas.w - 4 * MARGIN);
        mUILib.setSizeRect(line.rect, Math.Max(LEAST_WIDTH, line.text.width + 2 * MARGIN), HEIGHT);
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

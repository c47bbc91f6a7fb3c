using Kessar.Engine;

namespace Kessar;

/// <summary>
/// Short notices near the bottom of the screen. Those alike share a line, which is then shown from its beginning.
/// What finds no room waits until a line above it has gone.
/// </summary>
public static class InfoMeObj
{
    const int MOST_LINES = 10, LINES_ON_SCREEN = 3, LEFT = 132;

    // A line takes up so many more notices.
    const int MOST_JOINED = 2;

    // A banner is no wider than its text needs, so that the pads beside it stay in sight.
    const int LEAST_WIDTH = 100, HEIGHT = 18, MARGIN = 8;

    const float SMALLEST = 0.8f;

    // The states of a line, in their order.
    const int S_NEW = 5, S_SLIDE = 0, S_HOLD = 2, S_SCROLL = 3, S_PAUSE = 4;

    // As many letters must be the same for two notices that differ in a number to merge.
    const int SAME_START = 8;

    public static readonly List<ItemTextInfo> infoWaitToShow = [];
    public static int limL = 2, p1 = S_NEW, p2, p3, x, strW, count;

    public static void addInfo(string s) => addInfo(s, 20);

    public static void addInfo(string s, int speed)
    {
        if (infoWaitToShow is [.., var last] && joins(last, s))
        {
            last.sp = Math.Max(last.sp, speed);
            if (last.isClose && last.p1 != S_SLIDE) hold(last);
            if (last.rect != null) write(last);
            return;
        }
        // What is being read stays.
        if (infoWaitToShow.Count > MOST_LINES) remove(infoWaitToShow.FindIndex(line => line.rect == null));
        infoWaitToShow.Add(new(s, speed));
    }

    // "You receive 5 gold" and "You receive a sword" become "You receive 5 gold, a sword".
    static bool joins(ItemTextInfo last, string s)
    {
        if (last.s == s) return true;
        int start = startOfNews(last.s, s);
        if (start < 0) return false;

        string news = ", " + s[start..];
        if (last.s.EndsWith(news, StringComparison.Ordinal)) return true;
        if (last.count0 == MOST_JOINED) return false;
        last.count0++;
        last.s += news;
        return true;
    }

    // Where a notice that begins like the last one goes on with something else; -1 when it is another matter.
    // Only a thing received and a number are sure to be whole from there.
    static int startOfNews(string last, string s)
    {
        string received = mText.RECEIVE + " ";
        if (last.StartsWith(received, StringComparison.Ordinal) && s.StartsWith(received, StringComparison.Ordinal)) return received.Length;
        if (s.Contains("Trục luyện thành công") || s.Contains("Trục luyện thất bại.") || s.Contains("Chỉ có thể sữ dụng sau")) return -1;

        int number = s.AsSpan().IndexOfAnyInRange('0', '9');
        bool differsInNumber = number >= SAME_START - 1 && number < last.Length && char.IsDigit(last[number]);
        return differsInNumber && last.AsSpan().StartsWith(s.AsSpan(0, number)) ? number : -1;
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
        for (int i = 0; i < Math.Min(infoWaitToShow.Count, LINES_ON_SCREEN); i++)
        {
            ItemTextInfo line = infoWaitToShow[i];
            if (line.rect == null) create(line);
            line.limL = LEFT;
            mUILib.setPosition(line.rect, (GameCanvas.w - 250) / 2 + 130 - GameCanvas.w / 2f, GameCanvas.h / 2f - 50 + 20 * i);
            if (line.text.width > mostWidth) glide(line);
        }
    }

    static void create(ItemTextInfo line)
    {
        line.image = mUILib.CreateImageSliced(GameCanvas.objMenu, 0, 0, LEAST_WIDTH, HEIGHT, LoadData.sprThongBao);
        line.image.Name = "InfoMeObj";
        line.rect = line.objBg = line.image;
        line.text = mUILib.createFont(line.image, "", 0, 0, mUILib.TAHOMA_WHITE, 1);
        write(line);
    }

    static float mostWidth => GameCanvas.w - 4 * MARGIN;

    // What is too long even for the screen is written a little smaller, and then glides through its banner.
    static void write(ItemTextInfo line)
    {
        line.text.setText(line.s);
        line.text.fit(Math.Max(mostWidth, line.text.width * SMALLEST));
        float width = Math.Min(line.text.width, mostWidth);
        mUILib.setSizeRect(line.rect, Math.Max(LEAST_WIDTH, width + 2 * MARGIN), HEIGHT);
        line.rect.Clips = line.text.width > mostWidth;
    }

    // Its end stays until the line goes.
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

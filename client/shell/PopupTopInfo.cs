using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// The strip at the top edge on which notices of the server slide in, one after the other.
public static class PopupTopInfo
{
    const int MOST_WAITING = 11;
    const sbyte HEIGHT = 12;

    /// Ticks that a notice stays.
    const int HOLD = 70, HOLD_PER_WORD = 10;

    /// Oldest first.
    public static readonly List<ItemTextInfo> infoWaitToShow = [];
    public static ItemTextInfo info;

    /// Height that the strip takes now; what stands at the top edge moves down by it.
    public static sbyte hTop;
    public static Vector2 pos, posTo;
    public static UIObject objBg;
    public static mTextLib text;

    /// A notice slides in or is held; the next one waits.
    public static bool isMove;

    /// Ticks that the notice is still held, and how long in all.
    public static int count0, countOld;

    public static void addInfo(string s, int speed, int countShow)
    {
        if (infoWaitToShow.Count >= MOST_WAITING) infoWaitToShow.RemoveAt(0);
        infoWaitToShow.Add(new ItemTextInfo(s, speed) { count = countShow });
    }

    public static void update()
    {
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
        if (info.count >= 1)
        {
            info.count--;
            count0 = countOld;
            return;
        }
        pos = posTo;
        isMove = false;
        if (infoWaitToShow.Count > 0) return;
        info = null;
        objBg.Active = false;
    }

    /// False when it repeats the notice before it.
    static bool takeNext()
    {
        ItemTextInfo next = infoWaitToShow[0];
        infoWaitToShow.RemoveAt(0);
        if (objBg == null) createUI();
        objBg.Active = true;
        if (info?.s == next.s) return false;

        info = next;
        isMove = true;
        text.setText(next.s);
        pos = new((text.width + GameCanvas.w) / 2, 0);
        posTo = new((text.width - GameCanvas.w) / 2 + 15, 0);
        count0 = countOld = HOLD + HOLD_PER_WORD * next.s.Count(c => c == ' ');
        return true;
    }

    public static void createUI()
    {
        objBg = mUILib.createImageColor(GameCanvas.objMenu, 0, 5 - GameCanvas.h / 2, GameCanvas.w, HEIGHT, Color.Black.WithAlpha(0.5f));
        objBg.Name = "PopupTopInfo";
        text = mUILib.createFont(objBg, "", 0, 0, mUILib.TAHOMA_WHITE, 1);
    }

    public static void close()
    {
        infoWaitToShow.Clear();
        objBg?.Destroy();
        isMove = false;
        info = null;
    }
}

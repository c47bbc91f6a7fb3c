using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>A speech bubble over the head of a character or monster.</summary>
public class ChatPopupEff : Effect02
{
    const int WIDE = 100, NARROW = 64, SHORT_TEXT = 10, MARGIN = 10, LINE = 12, TEXT_COLOR = 0x3E3E3E;

    // How far the tail stands out, and the gap between two bubbles.
    const int TAIL = 6, GAP = 1;

    // The top of a player's name, above the head.
    const int NAME = 14;

    // The largest bubble: its number of lines, and of characters that may fit into them.
    const int MOST_LINES = 10, MOST_SIGNS = 500;

    // The part of the way to a free place that a bubble glides in a tick.
    const float PACE = 0.2f;

    public int sayWidth, sayRun = 7;

    /// <summary>Counted down on every second tick.</summary>
    public int delay;
    public string textChat;
    public sbyte countL;

    /// <summary>How far above the speaker's feet the bubble's tail ends.</summary>
    public float ch;

    // The speaker; one of the two is null.
    public Char c;
    public MonsterGame mon;
    public UIImage objBg;

    // The bubble's place on the map (its middle), and the distance from the speaker's feet at which it is painted, which glides there.
    Vector2 place, aside;
    UIImage tail;

    ChatPopupEff(string chat, int howLong) =>
        (textChat, delay, sayWidth) = (chat, howLong, chat.Length < SHORT_TEXT ? NARROW : WIDE);

    public static ChatPopupEff addChatPopup(string chat, int howLong, Char c)
    {
        c.chatPopup = new(chat, howLong) { c = c };
        return c.chatPopup.show();
    }

    public static ChatPopupEff addChatPopup(string chat, int howLong, MonsterGame mon)
    {
        mon.chatPopup = new(chat, howLong) { mon = mon };
        return mon.chatPopup.show();
    }

    /// <summary>Shows only the first line of a text.</summary>
    public static void addChatPopupMultiLine(string chat, int howLong, Char c, NpcGame npc) => addChatPopup(chat.Split('\n')[0], howLong, c);

    ChatPopupEff show()
    {
        follow();
        vEffect2.Add(this);
        return this;
    }

    // Leaves room for the highest name. Hidden ones count too: they may appear at any moment.
    void follow()
    {
        ch = (c?.hSeen ?? mon.H()) + NAME;
        DisplayObject speaker = c != null ? c.obj : mon.obj;
        if (speaker == null) return;
        foreach (DisplayObject sign in speaker.Children)
            if (sign is WorldText name) ch = Math.Max(ch, name.Y / Char.unit);
    }

    public override void update()
    {
        follow();
        if (GameCanvas.gameTick % 2 == 0)
        {
            if (delay > 0) delay--;
            if (sayRun > 1) sayRun--;
        }
        if (delay == 0 || (c != null ? c.chatPopup : mon.chatPopup) != this) remove();
    }

    public override void fixUpdate()
    {
        // An empty text only ends the previous one.
        if (textChat == "") return;
        if (objBg == null) create();
        objBg.Active = c?.isConcealed != true;
        Vector2 feet = c?.painted ?? mon.painted;
        Vector2 home = feet - new Vector2(0, ch + TAIL + height / 2);
        // Outside the view, no free place is searched: in a crowd that takes long.
        place = GameCanvas.isPaint((int)feet.X, (int)feet.Y) ? clear(home) : home;
        bool isOpening = sayRun > 1;
        aside = Vector2.Lerp(aside, place - feet, isOpening ? 1 : PACE);
        Vector2 onScreen = feet + aside - LoadMapgame.cm - new Vector2(GameCanvas.w / 2, GameCanvas.h / 2);
        mUILib.setPosition(objBg, onScreen.X, onScreen.Y);
        float end = sayWidth / 2 - MARGIN;
        mUILib.setPosition(tail, Math.Clamp(-aside.X, -end, end), yTail);
    }

    /// <summary>The place where the bubble covers no later one: above those, or beside them if it would not be readable above.</summary>
    Vector2 clear(Vector2 home)
    {
        Vector2 above = rise(home);
        if (above == home || isReadable(above)) return above;

        Vector2 nearest = above;
        float least = GameCanvas.w;
        for (int i = vEffect2.IndexOf(this) + 1; i < vEffect2.Count; i++)
        {
            if (vEffect2[i] is not ChatPopupEff { isSeen: true } later) continue;
            float apart = (sayWidth + later.sayWidth) / 2 + GAP;
            consider(later.place.X - apart);
            consider(later.place.X + apart);
        }
        return nearest;

        void consider(float x)
        {
            float way = Math.Abs(x - home.X);
            if (way >= least) return;
            Vector2 beside = rise(new(x, home.Y));
            if (isReadable(beside)) (nearest, least) = (beside, way);
        }
    }

    // On the screen, and not under the displays.
    bool isReadable(Vector2 middle)
    {
        Vector2 corner = (middle - LoadMapgame.cm - new Vector2(sayWidth, height) / 2) * GameMidlet.zoomLevel;
        Engine.Clip area = new((int)corner.X, (int)corner.Y, (int)(sayWidth * GameMidlet.zoomLevel), (int)(height * GameMidlet.zoomLevel));
        return area.Cut(new(0, 0, Engine.Screen.Width, Engine.Screen.Height)) == area && !MapScr.gI().isUnderDisplays(area);
    }

    // Moves the place up until the bubble covers no later one.
    Vector2 rise(Vector2 from)
    {
        for (int i = vEffect2.IndexOf(this) + 1; i < vEffect2.Count; i++)
        {
            if (vEffect2[i] is not ChatPopupEff { isSeen: true } later) continue;
            float apart = (height + later.height) / 2 + TAIL;
            bool isCovered = Math.Abs(from.X - later.place.X) < (sayWidth + later.sayWidth) / 2 && Math.Abs(from.Y - later.place.Y) < apart;
            if (isCovered) return rise(new(from.X, later.place.Y - apart - GAP));
        }
        return from;
    }

    bool isSeen => objBg != null && objBg.Active;

    int height => Math.Max((int)countL, 2) * LINE;

    void create()
    {
        objBg = mUILib.CreateImageSliced(GameCanvas.objGame, 0, 0, sayWidth, height, LoadData.sprPopupChat[0]);
        objBg.Name = "ChatPopupEff";
        mTextLib text = mUILib.createFont(objBg, "", 0, 0, mUILib.TAHOMA_WHITE, TEXT_COLOR, 0);
        text.setRect(sayWidth - MARGIN, height);
        write(text);
        countL = (sbyte)text.text.LineCount;
        text.setRect(sayWidth - MARGIN, height);
        mUILib.setSizeRect(objBg, sayWidth, height);
        tail = mUILib.CreateImage(objBg, 0, yTail, LoadData.sprPopupChat[1]);
    }

    float yTail => mUILib.getHeight(LoadData.sprPopupChat[1]) * 0.5f + height / 2 - 1;

    // Writes as much as the largest bubble holds. The chat has the rest.
    void write(mTextLib text)
    {
        if (textChat.Length <= MOST_SIGNS && fits(textChat)) return;
        int fitting = 0, tooLong = Math.Min(textChat.Length, MOST_SIGNS);
        while (tooLong - fitting > 1)
        {
            int middle = (fitting + tooLong) / 2;
            if (fits(beginning(middle))) fitting = middle;
            else tooLong = middle;
        }
        text.setTextFix(beginning(fitting));

        bool fits(string part)
        {
            text.setTextFix(part);
            return text.text.LineCount <= MOST_LINES;
        }
    }

    string beginning(int length)
    {
        int end = length < textChat.Length ? MyFontLib.letterStart(textChat, length) : length;
        return textChat[..end].TrimEnd() + "…";
    }

    public override void close() => objBg?.Destroy();
}

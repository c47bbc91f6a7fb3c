using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// What somebody says, in a bubble over the head.
public class ChatPopupEff : Effect02
{
    const int WIDE = 100, NARROW = 64, SHORT_TEXT = 10, MARGIN = 10, LINE = 12, RIDER = 25, TEXT_COLOR = 0x3E3E3E;

    public int sayWidth, sayRun = 7;

    /// Counted down on every second tick.
    public int delay;
    public string textChat;
    public sbyte countL;

    /// How far above the speaker's feet the bubble's tail ends.
    public float ch;

    /// The speaker is one of these.
    public Char c;
    public MonsterGame mon;
    public UIImage objBg;

    ChatPopupEff(string chat, int howLong)
    {
        (textChat, delay, sayWidth) = (chat, howLong, chat.Length < SHORT_TEXT ? NARROW : WIDE);
        countL = (sbyte)MyFontLib.splitFontArrayTahoma(chat, sayWidth - MARGIN).Length;
    }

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

    /// The first line only.
    public static void addChatPopupMultiLine(string chat, int howLong, Char c, NpcGame npc) => addChatPopup(chat.Split('\n')[0], howLong, c);

    ChatPopupEff show()
    {
        follow();
        vEffect2.Add(this);
        return this;
    }

    void follow() => ch = (c?.h ?? mon.H()) + MARGIN;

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
        // An empty text only ends the one before.
        if (textChat == "") return;
        int height = countL <= 1 ? 2 * LINE : countL * LINE;
        if (objBg == null) create(height);
        Vector2 feet = (c?.painted ?? mon.painted) - LoadMapgame.cm;
        float lift = ch + height / 2 + MARGIN + (c?.isThuCuoi == true ? RIDER : 0);
        mUILib.setPosition(objBg, feet.X - GameCanvas.w / 2, feet.Y - GameCanvas.h / 2 - lift);
    }

    void create(int height)
    {
        objBg = mUILib.CreateImageSliced(GameCanvas.objGame, 0, 0, sayWidth, height, LoadData.sprPopupChat[0]);
        objBg.Name = "ChatPopupEff";
        Sprite tail = LoadData.sprPopupChat[1];
        mUILib.CreateImage(objBg, 0, mUILib.getHeight(tail) * 0.5f + height / 2 - 1, tail);
        mUILib.createFont(objBg, textChat, 0, 0, mUILib.TAHOMA_WHITE, TEXT_COLOR, 0).setRect(sayWidth - MARGIN, height);
    }

    public override void close() => objBg?.Destroy();
}

using System.Runtime.CompilerServices;

namespace Kessar;

// What the handlers of several subjects share.
public partial class GlobalMessage
{
    /// <summary>In place of a template: there is nothing.</summary>
    const int EMPTY = -1;

    /// <summary>Effects.</summary>
    const int APPEARS = 60, ICE_BREAKS = 77, CLONE_APPEARS = 141;

    /// <summary>Money rises a little above other texts.</summary>
    const int ABOVE = 10;

    /// <summary>How long a notice and a speech bubble stay.</summary>
    const int NOTICE_SPEED = 20, BUBBLE_TICKS = 100;

    /// <summary>
    /// The way in which a message opens a window or an NPC's menu. A trade would end with that, for both players: it goes on, and nothing opens.
    /// Of two that have to wait, the later one of the same handler takes the place of the other.
    /// <c>mayComeByItself</c>: then it waits until the player's hands are free, and he is told ahead what it asks.
    /// </summary>
    internal static void openWindow(Action open, [CallerMemberName] string subject = null, bool mayComeByItself = false, string question = null)
    {
        followChoice();
        UnderWay.onReply();
        if (!MapScr.isShowTrade) News.showWindow(subject, open, mayComeByItself && !occasion.isAwaited, question);
    }

    /// <summary>Nothing can be asked for in the game itself just now. What comes from there late leaves the window alone.</summary>
    internal static bool isInWindow => GameCanvas.currentPop is { } window && window.modal != null && window.modal.covers;

    static void openFromGame(Action open, [CallerMemberName] string subject = null)
    {
        if (!isInWindow) openWindow(open, subject);
    }

    /// <summary>For a quest's route, only what the player is looking at has to be left alone.</summary>
    static void openNpcMenu(Action open, [CallerMemberName] string subject = null)
    {
        bool isInTheWay = isInWindow && !(MapScr.isTaskRoute && !Modal.isLookedAt);
        if (!isInTheWay)
        {
            openWindow(open, subject);
            return;
        }
        MapScr.CloseWait();
        MapScr.gI().goOnFromHere(MapScr.PASSING_TICKS);
    }

    /// <summary>The player himself, or somebody on the map.</summary>
    static Char person(int id) => id == Char.itMe().charID ? Char.itMe() : MapScr.getCharInMap(id);

    /// <summary>The client has a template for it. What it has none for is left out, with a word in the log.</summary>
    static bool isKnown(object template, string kind, int id)
    {
        if (template == null) Out.printLine3($"{kind} {id} is not known");
        return template != null;
    }

    static bool isKnownItem(int templateId) => isKnown(ManagerDataGame.getItemTemplate(templateId), "item", templateId);

    static bool isKnownMonster(int templateId) =>
        isKnown(ManagerDataGame.listMonsterTemplate?.ElementAtOrDefault(templateId), "monster", templateId);

    /// <summary>With another level an item can do something else.</summary>
    static void noteUpgrade(ItemGame item, sbyte upgrade)
    {
        if (item == null) return;
        item.upgrade = upgrade;
        item.forgetDetails();
    }

    /// <summary>A text that rises over somebody, unless the game is out of sight.</summary>
    static void rise(Message m, mObj over, string text, int colour, int above = 0)
    {
        if (m.isInGame) over.startFlyText(text, over.X(), over.Y() - over.H() - above, 0, -2, colour);
    }

    static string signed(long change) => change > 0 ? $"+{change}" : $"{change}";

    /// <summary>Fields that have lost their use.</summary>
    static void skipShorts(ReaderQor r, int count)
    {
        for (; count > 0; count--) r.readShort();
    }

    internal static string[] readTexts(ReaderQor r)
    {
        string[] texts = new string[r.checkCount(r.readByte(), 2)];
        for (int i = 0; i < texts.Length; i++) texts[i] = r.readUTF();
        return texts;
    }
}

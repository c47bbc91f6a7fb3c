using System.Runtime.CompilerServices;

namespace Kessar;

// Helpers for the handlers of several subjects.
public partial class GlobalMessage
{
    /// <summary>The template id that stands for none.</summary>
    const int EMPTY = -1;

    /// <summary>Effects.</summary>
    const int APPEARS = 60, ICE_BREAKS = 77, CLONE_APPEARS = 141;

    /// <summary>How much higher than other texts a gain of money starts to rise.</summary>
    const int ABOVE = 10;

    /// <summary>How long a notice and a speech bubble stay.</summary>
    const int NOTICE_SPEED = 20, BUBBLE_TICKS = 100;

    /// <summary>Opens a window or a menu that the player has requested. A later call by the same handler replaces a waiting one.</summary>
    internal static void openWindow(Action open, [CallerMemberName] string subject = null) => News.showRequestedWindow(subject, open);

    /// <summary>The hero, or another character on the map.</summary>
    static Char person(int id) => id == Char.itMe().charID ? Char.itMe() : MapScr.getCharInMap(id);

    /// <summary>Whether the client has a template for an id. If not, this is logged, and the caller leaves the id out.</summary>
    static bool isKnown(object template, string kind, int id)
    {
        if (template == null) Out.printLine3($"{kind} {id} is not known");
        return template != null;
    }

    static bool isKnownItem(int templateId) => isKnown(ManagerDataGame.getItemTemplate(templateId), "item", templateId);

    static bool isKnownMonster(int templateId) =>
        isKnown(ManagerDataGame.listMonsterTemplate?.ElementAtOrDefault(templateId), "monster", templateId);

    /// <summary>Sets an item's upgrade, and forgets its details, which depend on it.</summary>
    static void noteUpgrade(ItemGame item, sbyte upgrade)
    {
        if (item == null) return;
        item.upgrade = upgrade;
        item.forgetDetails();
    }

    /// <summary>Shows a text that rises above a character or monster, unless the game is out of sight.</summary>
    static void rise(Message m, mObj over, string text, int colour, int above = 0)
    {
        if (m.isInGame) over.startFlyText(text, over.X(), over.Y() - over.H() - above, 0, -2, colour);
    }

    static string signed(long change) => change > 0 ? $"+{change}" : $"{change}";

    /// <summary>Skips fields that are no longer used.</summary>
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

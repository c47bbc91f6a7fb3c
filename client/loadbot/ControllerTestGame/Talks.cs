namespace Kessar;

// How often a bot talks to its quest's NPC, or requests the next map on the way there, and when it gives up for a while.
public partial class ControllerTestGame
{
    /// <summary>Tries without progress after which the bot ignores the quest.</summary>
    const int TRIES_IN_VAIN = 3;

    /// <summary>Milliseconds for which a bot waits for an NPC, and ignores its quest.</summary>
    const int THINKING_TIME = 10_000, SHORTEST_BREAK = 180_000, LONGEST_BREAK = 300_000;

    /// <summary>The quest's state at the last try, and the tries in that state on this map.</summary>
    (int quest, int? step, int? count) questAtTry;
    int tries;

    long timeTalk, timeBackToQuest;

    (int quest, int? step, int? count) questNow => (p.ctaskId, p.taskMaint?.index, p.taskMaint?.count);

    /// <summary>Trying did not help: the bot hunts and roams as if it had no quest.</summary>
    bool isOnBreak => now < timeBackToQuest && questNow == questAtTry;

    void talkTo(NpcGame npc)
    {
        bool isThinking = questNow == questAtTry && now - timeTalk < THINKING_TIME;
        if (isThinking || !isWorthTrying()) return;
        timeTalk = now;
        openMenu(npc.template.npcTemplateId);
        startWait();
    }

    /// <summary>False after too many tries: the bot begins to ignore its quest.</summary>
    bool isWorthTrying()
    {
        if (isOnBreak) return true;
        if (questNow != questAtTry) (questAtTry, tries) = (questNow, 0);
        if (tries++ < TRIES_IN_VAIN) return true;

        (tries, timeBackToQuest) = (0, now + Util.random(SHORTEST_BREAK, LONGEST_BREAK));
        p.npcFocus = null;
        return false;
    }
}

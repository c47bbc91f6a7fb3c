namespace Kessar;

// How often a bot talks to the NPC of its quest, or asks for the way there, and when it has had enough of that.
public partial class ControllerTestGame
{
    /// <summary>Tries in a row that leave the quest and the bot where they are, before it leaves the quest alone.</summary>
    const int TRIES_IN_VAIN = 3;

    /// <summary>Milliseconds: for which an NPC may think, and for which a bot lives without its quest.</summary>
    const int THINKING_TIME = 10_000, SHORTEST_BREAK = 180_000, LONGEST_BREAK = 300_000;

    /// <summary>Where the quest stood at the last try, and how many tries have found it there on this map.</summary>
    (int quest, int? step, int? count) questAtTry;
    int tries;

    long timeTalk, timeBackToQuest;

    (int quest, int? step, int? count) questNow => (p.ctaskId, p.taskMaint?.index, p.taskMaint?.count);

    /// <summary>Trying does not move the quest on: the bot hunts and roams as if it had none.</summary>
    bool isOnBreak => now < timeBackToQuest && questNow == questAtTry;

    void talkTo(NpcGame npc)
    {
        bool isThinking = questNow == questAtTry && now - timeTalk < THINKING_TIME;
        if (isThinking || !isWorthTrying()) return;
        timeTalk = now;
        openMenu(npc.template.npcTemplateId);
        startWait();
    }

    /// <summary>Counts the tries. After too many the bot takes a break.</summary>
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

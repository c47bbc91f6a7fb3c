namespace Kessar;

// How often a bot talks to the NPC of its quest, and when it has had enough of that.
public partial class ControllerTestGame
{
    /// <summary>Talks in a row that leave the quest where it is, before the bot leaves it alone.</summary>
    const int TALKS_IN_VAIN = 3;

    /// <summary>Milliseconds: for which an NPC may think, and for which a bot lives without its quest.</summary>
    const int THINKING_TIME = 10_000, SHORTEST_BREAK = 180_000, LONGEST_BREAK = 300_000;

    /// <summary>Where the quest stood at the last talk, and how many talks have found it there.</summary>
    (int quest, int? step, int? count) questAtTalk;
    int talks;

    long timeTalk, timeBackToQuest;

    (int quest, int? step, int? count) questNow => (p.ctaskId, p.taskMaint?.index, p.taskMaint?.count);

    /// <summary>Talking does not move the quest on: the bot hunts and roams as if it had none.</summary>
    bool isOnBreak => now < timeBackToQuest && questNow == questAtTalk;

    void talkTo(NpcGame npc)
    {
        if (questNow != questAtTalk) (questAtTalk, talks) = (questNow, 0);
        else if (now - timeTalk < THINKING_TIME) return;

        if (talks == TALKS_IN_VAIN)
        {
            takeBreak();
            return;
        }
        (timeTalk, talks) = (now, talks + 1);
        openMenu(npc.template.npcTemplateId);
        startWait();
    }

    void takeBreak()
    {
        (talks, timeBackToQuest) = (0, now + Util.random(SHORTEST_BREAK, LONGEST_BREAK));
        p.npcFocus = null;
    }
}

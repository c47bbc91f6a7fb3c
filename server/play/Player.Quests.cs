/*
 * Moves a player through the main quests and the side quests. Self holds the number of the current
 * quest, the step and the count; step -1 means that the quest has not been taken. The Take methods
 * set step 0 and send the quest, Progress counts what happens, and a full count calls NextMainStep
 * or NextSideStep. These go on to the next step or, after the last, move to the next quest and pay
 * for the finished one.
 */
using Kessar.Server.World;

namespace Kessar.Server;

partial class Player
{
    public Quest? MainQuest => Self.Quest < Game.World.Quests.Length ? Game.World.Quests[Self.Quest] : null;
    public SideQuest? SideQuest => Self.SideQuest < Game.World.SideQuests.Length ? Game.World.SideQuests[Self.SideQuest] : null;

    public QuestStep? MainStep => StepOf(MainQuest?.Steps, Self.QuestStep);
    public bool IsLastStep => Self.QuestStep == MainQuest!.Steps.Length - 1;
    /// The first entry of a side quest is where it is taken.
    public QuestStep? SideStep => StepOf(SideQuest?.Steps, Self.SideStep + 1);

    static QuestStep? StepOf(IReadOnlyList<QuestStep>? steps, int step) => steps is not null && step >= 0 && step < steps.Count ? steps[step] : null;

    public void TakeMainQuest()
    {
        (Self.QuestStep, Self.QuestCount) = (0, 0);
        SendMainQuest();
    }

    public void SendMainQuest()
    {
        if (MainQuest is not { } quest || Self.QuestStep < 0) return;
        // The counts at the end have no length of their own, since the list of step names has
        // already given it.
        Send(MainCommand.TakeQuest, w => WriteQuest(w.Short(Self.Quest), Self.QuestStep, quest.Name, quest.Detail, quest.Steps, Self.QuestCount)
            .Each(quest.Steps, (_, step) => w.Short(step.Count)));
    }

    public void TakeSideQuest()
    {
        (Self.SideStep, Self.SideCount) = (0, 0);
        SendSideQuest();
    }

    public void SendSideQuest()
    {
        if (SideQuest is not { } quest || Self.SideStep < 0) return;
        // Without its first entry the array can be indexed by Self.SideStep directly.
        QuestStep[] steps = [.. quest.Steps.Skip(1)];
        Send(FeatureCommand.SideQuest, w => WriteQuest(w.Short(Self.SideQuest), Self.SideStep, quest.Name, quest.Note, steps, Self.SideCount)
            .List(steps, (_, step) => w.Short(step.Count)));
    }

    ByteWriter WriteQuest(ByteWriter w, int step, Text name, Text detail, IReadOnlyList<QuestStep> steps, int count) => w
        .Byte(step).Text(name.In(Client.Language)).Text(detail.In(Client.Language))
        .List(steps, (_, each) => w.Text(each.Name.In(Client.Language)))
        .Short(count);

    /// Something happened that a quest may be waiting for.
    public void Progress(string kind, int subject, int amount = 1)
    {
        if (MainStep is { } step && Wants(step, kind, subject))
        {
            // What exceeds the step's count is not carried over, as the next step starts from 0.
            Self.QuestCount += amount;
            Send(MainCommand.QuestCount, w => w.Short(Self.QuestCount));
            if (Self.QuestCount >= step.Count) NextMainStep();
        }
        // The test for -1 is needed because SideStep adds 1: a quest not yet taken would give
        // entry 0, not null.
        if (Self.SideStep >= 0 && SideStep is { } side && Wants(side, kind, subject))
        {
            Self.SideCount += amount;
            Send(FeatureCommand.SideQuestCount, w => w.Short(Self.SideCount));
            if (Self.SideCount >= side.Count) NextSideStep();
        }
    }

    static bool Wants(QuestStep step, string kind, int subject) => step.Kind == kind && kind switch
    {
        "kill" => step.Monster == subject,
        "take" or "use" or "wear" => step.Item == -1 || step.Item == subject,
        "talk" => step.Npc == subject,
        _ => true,
    };

    public void NextMainStep()
    {
        if (++Self.QuestStep >= MainQuest!.Steps.Length) FinishMainQuest(MainQuest);
        else
        {
            Self.QuestCount = 0;
            Send(MainCommand.QuestStep);
        }
    }

    void FinishMainQuest(Quest quest)
    {
        // Moves on before paying, so whatever the rewards set off meets a quest not yet taken.
        // From here on MainQuest is the next one, and the finished one is only in the parameter.
        Self.Quest++;
        (Self.QuestStep, Self.QuestCount) = (-1, 0);
        Send(MainCommand.QuestDone);
        // Comes before the rewards, or a reward of a quest type would be dropped as well.
        DropQuestItems();
        if (quest.Yen > 0) EarnYen(quest.Yen);
        foreach (ItemStack reward in quest.Rewards) Take(Game.Create(reward));
        if (quest.Exp > 0) Gain(quest.Exp);
    }

    /// Clients do the same unasked when a main quest is done.
    void DropQuestItems()
    {
        for (int slot = 0; slot < Self.Bag.Length; slot++)
            if (InBag(slot) is { } item && Template(item).IsForQuest()) Self.Bag[slot] = null;
    }

    public void NextSideStep()
    {
        SideQuest quest = SideQuest!;
        // With 4 entries, step 1 becomes 2 and goes on; step 2 becomes 3, and 3 + 1 is not below
        // 4, so the quest ends.
        if (++Self.SideStep + 1 < quest.Steps.Length)
        {
            Self.SideCount = 0;
            Send(FeatureCommand.SideQuestStep, w => w.Short(Self.SideQuest).Byte(Self.SideStep));
            return;
        }
        Self.SideQuest++;
        (Self.SideStep, Self.SideCount) = (-1, 0);
        // SideQuest is already the next one here; -1 says that none is left.
        Send(FeatureCommand.SideQuestDone, w => w.Byte(SideQuest is null ? -1 : Self.SideQuest));
        if (quest.Yen > 0) EarnYen(quest.Yen);
        if (quest.Exp > 0) Gain(quest.Exp);
    }
}

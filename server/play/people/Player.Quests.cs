using Kessar.Server.World;

namespace Kessar.Server;

partial class Player
{
    public Quest? MainQuest => Game.World.Quests.ElementAtOrDefault(Self.Quest);
    public SideQuest? SideQuest => Game.World.SideQuests.ElementAtOrDefault(Self.SideQuest);

    NpcTemplate QuestGiver => Game.World.Npcs[MainQuest!.Npc == Quest.OwnSchool ? Game.MasterOf(Self.Class) : MainQuest.Npc];

    /// <summary>Null until the quest is taken.</summary>
    public QuestStep? MainStep => MainQuest?.Steps.ElementAtOrDefault(MainStepNow);
    public QuestStep? SideStep => SideQuest?.Steps.ElementAtOrDefault(Self.SideStep);

    /// <summary>The current step, or, if its map cannot be reached on foot and the player has left it, the step that leads there.</summary>
    int MainStepNow => MainQuest?.Steps.ElementAtOrDefault(Self.QuestStep) is { ReachedBy: { } wayThere } step && step.Map != Self.Map
        ? wayThere : Self.QuestStep;

    public void TakeMainQuest()
    {
        (Self.QuestStep, Self.QuestCount) = (0, 0);
        SendMainQuest();
        PassStepIfMet();
    }

    public void SendMainQuest()
    {
        if (MainQuest is not { } quest || MainStep is null) return;
        Send(MainCommand.TakeQuest, w => WriteQuest(w.Short(Self.Quest), MainStepNow, quest.Name, quest.Detail, quest.Steps, Self.QuestCount)
            .Each(quest.Steps, (_, step) => w.Short(step.Count)));
    }

    /// <summary>The quest can be taken again from its beginning.</summary>
    public void DropMainQuest()
    {
        (Self.QuestStep, Self.QuestCount) = (-1, 0);
        DropQuestItems();
        Send(ServiceCommand.DropQuest);
    }

    public void TakeSideQuest()
    {
        (Self.SideStep, Self.SideCount) = (0, 0);
        SendSideQuest();
        // Clients set out at once when they receive a step.
        if (!Game.Refusals.OnlyPromised) SendSideStep();
    }

    public void SendSideQuest()
    {
        if (SideQuest is not { } quest || SideStep is null) return;
        Send(FeatureCommand.SideQuest, w => WriteQuest(w.Short(Self.SideQuest), Self.SideStep, quest.Name, quest.Note, quest.Steps, Self.SideCount)
            .List(quest.Steps, (_, step) => w.Short(step.Count)));
    }

    ByteWriter WriteQuest(ByteWriter w, int step, Text name, Text detail, QuestStep[] steps, int count) => w
        .Byte(step).Text(Read(name)).Text(Read(detail))
        .List(steps, (_, each) => w.Text(Read(each.Name)))
        .Short(count);

    /// <summary>Counts an event for the quests. The subject is the monster or item, if any.</summary>
    public void Progress(StepKind kind, int subject = -1, int amount = 1)
    {
        if (MainStep is { } step && step.Counts(kind, subject))
        {
            Self.QuestCount += amount;
            Send(MainCommand.QuestCount, w => w.Short(Self.QuestCount));
            if (Self.QuestCount >= step.Count)
            {
                NextMainStep();
                if (step.Say is { } words && !Game.Refusals.OnlyPromised) Npcs.Say(this, Conversation?.Npc ?? QuestGiver, words);
            }
        }
        if (SideStep is { } side && side.Counts(kind, subject))
        {
            Self.SideCount += amount;
            Send(FeatureCommand.SideQuestCount, w => w.Short(Self.SideCount));
            if (Self.SideCount >= side.Count) NextSideStep();
        }
    }

    public void CountForQuests(Monster fallen)
    {
        Daily.Count(this, fallen);
        Progress(StepKind.Kill, fallen.Template.Id);
    }

    /// <summary>Completes the current step if its condition already holds, e.g. the level is reached, or there are no points left to spend.</summary>
    public void PassStepIfMet()
    {
        bool isMet = MainStep is { } step && step.Kind switch
        {
            _ when Client.IsBot && Bots.HaveNoRuleFor(step) => true,
            StepKind.Level => Level >= step.Level,
            StepKind.Arrive => Self.Map == step.Map,
            StepKind.Arm => Self.Body[ItemTypes.Weapon] is not null,
            StepKind.Skill => Self.SkillPoints == 0 || HasRaisedSkill,
            StepKind.Point => Self.PotentialPoints == 0 || HasRaisedPotential,
            StepKind.Friend => Self.Friends.Count > 0,
            _ => false,
        };
        if (isMet) NextMainStep();
    }

    public void NextMainStep()
    {
        // Repeating an earlier step does not undo later progress.
        (Self.QuestStep, Self.QuestCount) = (Math.Max(Self.QuestStep, MainStepNow + 1), 0);
        Send(MainCommand.QuestStep);
        PassStepIfMet();
    }

    public void FinishMainQuest()
    {
        Quest quest = MainQuest!;
        Self.Quest++;
        (Self.QuestStep, Self.QuestCount) = (-1, 0);
        Send(MainCommand.QuestDone);
        DropQuestItems();
        EarnYen(quest.Yen);
        Gain(quest.Exp);
    }

    /// <summary>Clients do the same by themselves when a main quest is done.</summary>
    void DropQuestItems()
    {
        for (int slot = 0; slot < Self.Bag.Length; slot++)
            if (InBag(slot) is { } item && Template(item).IsForQuest()) Self.Bag[slot] = null;
    }

    void NextSideStep()
    {
        (Self.SideStep, Self.SideCount) = (Self.SideStep + 1, 0);
        SendSideStep();
    }

    void SendSideStep() => Send(FeatureCommand.SideQuestStep, w => w.Short(Self.SideQuest).Byte(Self.SideStep));

    public void FinishSideQuest()
    {
        SideQuest quest = SideQuest!;
        Self.SideQuest++;
        (Self.SideStep, Self.SideCount) = (-1, 0);
        Send(FeatureCommand.SideQuestDone, w => w.Byte(SideQuest is null ? -1 : Self.SideQuest));
        EarnYen(quest.Yen);
        Gain(quest.Exp);
    }
}

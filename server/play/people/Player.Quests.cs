using Kessar.Server.World;

namespace Kessar.Server;

partial class Player
{
    public Quest? MainQuest => Game.World.Quests.ElementAtOrDefault(Self.Quest);
    public SideQuest? SideQuest => Game.World.SideQuests.ElementAtOrDefault(Self.SideQuest);

    NpcTemplate QuestGiver => Game.World.Npcs[MainQuest!.Npc == Quest.OwnSchool ? Game.MasterOf(Self.Class) : MainQuest.Npc];

    /// <summary>None until the quest is taken.</summary>
    public QuestStep? MainStep => MainQuest?.Steps.ElementAtOrDefault(MainStepNow);
    public QuestStep? SideStep => SideQuest?.Steps.ElementAtOrDefault(Self.SideStep);

    /// <summary>Whoever has left a map that no road leads to is back at the step that takes him there.</summary>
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

    /// <summary>It can be taken again from its beginning.</summary>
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
        // Clients set out only when they hear of a step.
        SendSideStep();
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

    /// <summary>Something happened that a quest may be waiting for. The subject is the monster or the item, where there is one.</summary>
    public void Progress(StepKind kind, int subject = -1, int amount = 1)
    {
        if (MainStep is { } step && step.Counts(kind, subject))
        {
            Self.QuestCount += amount;
            Send(MainCommand.QuestCount, w => w.Short(Self.QuestCount));
            if (Self.QuestCount >= step.Count)
            {
                NextMainStep();
                if (step.Say is { } words) Npcs.Say(this, Conversation?.Npc ?? QuestGiver, words);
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

    /// <summary>Some steps ask for a state and not for a deed, or for a deed that is done once. Who has no points left cannot be asked to spend one.</summary>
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
        // What he has reached already stays when he does an earlier step again.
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

    /// <summary>Clients do the same unasked when a main quest is done.</summary>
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

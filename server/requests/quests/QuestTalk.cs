/*
 * Decides what one NPC says and offers for the player's main quest and side quest, and moves those
 * quests on. SpeakAtOnce covers the steps that need no choice; when it returns false, MainEntries
 * and SideEntry supply the menu. Menu entries and boxes hold callbacks that run later, so those of
 * the main quest are tied to the quest and step at which they were made. Gifts and rewards of the
 * main quest pass through Give before the quest advances, so a full bag leaves the quest where it
 * was.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Runs a player's quests with one NPC. Each exchange ends with a dialogue box, because a client that follows a quest continues when a box closes.</summary>
sealed class QuestTalk(Player player, Conversation talk)
{
    const int BubbleIcon = 0, ScrollIcon = 1, LetterIcon = 38, Accepted = 0;

    // Clients recognise these captions.
    static readonly Text
        hear = new("Nói chuyện", "Talk", "พูดคุย"),
        finish = new("Hoàn thành nhiệm vụ", "Complete quest", "ส่งเควส"),
        accept = new("Nhận", "Receive", "รับ");

    static readonly Text
        later = new("Để sau", "Later", "ไว้ก่อน"),
        wrong = new("Hừm. Nghĩ lại xem nào.", "Hm. Think again.", "อืม ลองคิดใหม่สิ"),
        noRoom = new("Túi con chật quá, ta có quà mà không biết nhét vào đâu.", "I have something for you, but your inventory is full.", "มีของจะให้ แต่กระเป๋าเจ้าเต็มแล้ว");

    readonly NpcTemplate npc = talk.Npc;

    /// <summary>
    /// Quest.OwnSchool is a marker, not an id: it is replaced by the master of the player's class,
    /// so one step can lead different players to different NPCs.
    /// </summary>
    bool IsThisNpc(int wanted) => npc.Id == (wanted == Quest.OwnSchool ? Game.MasterOf(player.Self.Class) : wanted);

    /// <summary>Speaks at steps for which clients choose no entry by themselves. Returns false if the menu is needed.</summary>
    public bool SpeakAtOnce()
    {
        if (player.MainStep is not { } step || !IsThisNpc(step.Npc)) return false;
        // A Deliver step advances here, while a reminder changes nothing. The Ask of an Answer
        // step is its question and needs buttons, so such a step is left to the menu.
        if (step.Kind == StepKind.Deliver) Hear(step);
        else if (step is { Kind: not StepKind.Answer, Ask: { } reminder }) Say(reminder);
        else return false;
        return true;
    }

    public IEnumerable<Conversation.Choice> MainEntries()
    {
        if (player.MainQuest is not { } quest) yield break;
        // A main quest without a step has not been accepted yet, so the NPC of the quest counts;
        // later the NPC of the step does.
        if (player.MainStep is not { } step)
        {
            if (IsThisNpc(quest.Npc)) yield return Entry(quest.Entry, ScrollIcon, () => Offer(quest));
            yield break;
        }
        if (!IsThisNpc(step.Npc)) yield break;

        // An entry of the step's own replaces the usual one. The finishing entry is separate, so a
        // step with MayEnd can show two.
        if (step.Entry is { } own) yield return Entry(own.Name, own.Icon, () => DoOwnEntry(step, own));
        else if (step.Kind == StepKind.Talk) yield return Entry(hear, BubbleIcon, () => Hear(step));
        else if (step.Kind == StepKind.Answer) yield return Entry(quest.Entry, BubbleIcon, () => Question(step, preface: null));
        if (step.Kind == StepKind.Report || step.MayEnd) yield return Entry(finish, ScrollIcon, () => Finish(quest));
    }

    Conversation.Choice Entry(Text name, int icon, Action act) => new(name, icon, WhileAtThisStep(act));

    // A menu or a box may be answered after the quest has moved on.
    Action WhileAtThisStep(Action act)
    {
        (int, int) offeredAt = (player.Self.Quest, player.Self.QuestStep);
        // The pair is copied when the entry is made and compared on the click. If it was made at
        // (5, 2) and is clicked at (5, 3), act is dropped and the NPC only chats.
        return () =>
        {
            if (offeredAt == (player.Self.Quest, player.Self.QuestStep)) act();
            else Npcs.Chatter(player, npc);
        };
    }

    void Offer(Quest quest)
    {
        if (quest.Level > player.Level) Npcs.SayUntilClosed(player, npc, Notices.ComeBackAt(quest.Level));
        else Offer(quest.Offer, WhileAtThisStep(() => Begin(quest)), isSideQuest: false);
    }

    void Offer(Text words, Action take, bool isSideQuest) => Npcs.Ask(player, npc, words, [accept, later], button =>
    {
        // The buttons follow the order of the captions, so 0 is accept; any other leaves things as
        // they are.
        if (button == Accepted) take();
    }, isSideQuest);

    void Begin(Quest quest)
    {
        // A bot skips a quest it cannot play: it goes straight to the rewards without taking the
        // quest.
        if (player.Client.IsBot && Bots.CannotPlay(quest, player.Game.World))
        {
            Finish(quest);
            return;
        }

        // Gifts come before the quest is taken, so a player without room can accept again later.
        if (!Give(quest.GivesBook ? [.. UnreadBook(), .. quest.Gifts] : quest.Gifts)) return;
        player.TakeMainQuest();
        Comment(player.MainStep is { Kind: not StepKind.Answer, Ask: { } reminder } ? reminder : quest.Brief);
    }

    /// <summary>
    /// Yields nothing if the class has no book (a negative id) or the player already has the skill,
    /// whose key is the Strength of the book.
    /// </summary>
    IEnumerable<ItemStack> UnreadBook()
    {
        WorldData world = player.Game.World;
        int book = world.Classes[player.Self.Class].Book;
        if (book >= 0 && !player.Self.Skills.ContainsKey(world.Items[book].Strength)) yield return new(book);
    }

    void DoOwnEntry(QuestStep step, NpcMenuEntry entry)
    {
        // The step advances before the action runs, so the action sees the new step. Steps of
        // other kinds stay as they are.
        if (step.Kind == StepKind.Talk) player.NextMainStep();
        NpcActions.Run(player, npc, entry.Do);
    }

    void Hear(QuestStep step)
    {
        if (!Give(step.Gifts)) return;
        // The parameter still holds the finished step after this call, while MainStep is already
        // the next one. If that is a question of the same NPC, the words go above it in a single
        // box.
        player.NextMainStep();
        if (player.MainStep is { Kind: StepKind.Answer } next && IsThisNpc(next.Npc)) Question(next, step.Say);
        else Comment(step.Say!.Value);
    }

    void Question(QuestStep step, Text? preface)
    {
        // A copy, because Shuffle works in place and the quest data must keep the right answer
        // first. If A, B, C become C, A, B, the right button is 1.
        Text[] answers = [.. step.Answers];
        player.Game.Random.Shuffle(answers);
        Text question = step.Ask!.Value;
        // A wrong answer asks again in a new order; the right one goes through Hear, which gives
        // the gifts and advances.
        Action onRight = WhileAtThisStep(() => Hear(step)), onWrong = WhileAtThisStep(() => Question(step, wrong));
        Npcs.Ask(player, npc, preface?.Above(question) ?? question, answers, button =>
        {
            if (button == Array.IndexOf(answers, step.Answers[0])) onRight();
            else onWrong();
        });
    }

    void Finish(Quest quest)
    {
        if (!Give(quest.Rewards)) return;
        player.FinishMainQuest();
        // Read only after FinishMainQuest, which decides whether another quest follows.
        bool isStoryOver = player.MainQuest is null;
        if (isStoryOver) Npcs.SayUntilClosed(player, npc, quest.Thanks);
        else Comment(quest.Thanks);
    }

    public Conversation.Choice? SideEntry()
    {
        // A side quest without a step is still an offer. Of the steps, only Report adds an entry.
        if (player.SideQuest is not { } quest || player.Client.IsBot) return null;
        return player.SideStep switch
        {
            null when IsThisNpc(quest.Npc) => new(quest.Name, LetterIcon, () => Offer(quest.Note, player.TakeSideQuest, isSideQuest: true)),
            { Kind: StepKind.Report } step when IsThisNpc(step.Npc) => new(quest.Name, LetterIcon, () => Finish(quest)),
            _ => null,
        };
    }

    void Finish(SideQuest quest)
    {
        player.FinishSideQuest();
        Comment(quest.Thanks);
    }

    // All items that fit the character, or nothing if the bag has no room. Bots can't make room, so they go on without.
    bool Give(ItemStack[] gifts)
    {
        // Items that do not suit the character are dropped before the room is checked, so they
        // cannot block the others.
        Item[] fitting = [.. gifts.Where(gift => player.Game.World.Items[gift.Item].Suits(player.Self.Gender, player.Game.World.Classes[player.Self.Class])).Select(gift => Game.Create(gift))];
        if (!player.HasRoomFor(fitting))
        {
            if (player.Client.IsBot) return true;
            Npcs.SayUntilClosed(player, npc, noRoom);
            return false;
        }
        foreach (Item gift in fitting) player.Take(gift);
        return true;
    }

    void Say(Text words) => Npcs.Say(player, npc, words);

    // Follows a message of the quest, which is the answer itself.
    void Comment(Text words)
    {
        if (!player.Game.Refusals.OnlyPromised) Say(words);
    }
}

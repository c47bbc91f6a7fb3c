using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Talking to NPCs. Entries of the server come before those of the NPC's template.</summary>
static class Npcs
{
    const int Near = 120, Box = 0, Bubble = 1;

    public static void Talk(Player player, ByteReader fields)
    {
        short template = fields.Short();

        if (Reach(player, template) is not { } npc) return;
        Conversation talk = player.Conversation = new(npc);
        QuestTalk quests = new(player, talk);
        if (quests.SpeakAtOnce()) return;

        talk.Entries.AddRange(quests.MainEntries());
        if (quests.SideEntry() is { } side)
        {
            talk.Entries.Add(side);
            SendSideQuestMenu(player, talk);
        }
        else player.Send(MainCommand.TalkToNpc, w => w.Each(talk.Entries, (_, entry) => w.Text(player.Read(entry.Name)).Byte(entry.Icon)));
    }

    // Clients add no entries of their own to this form of a menu.
    static void SendSideQuestMenu(Player player, Conversation talk)
    {
        NpcMenuEntry[] entries = [.. talk.Entries.Select(entry => new NpcMenuEntry(entry.Name, entry.Icon)), .. talk.Npc.Menu];
        player.Send(MainCommand.IconMenu, w => w
            .List(entries, (_, entry) => w.List([entry, .. entry.Sub ?? []], (_, line) => w.Text(line.Caption(player.Client.Language)).Byte(line.Icon)))
            .Bool(true) // as a ring round the NPC
            .Bool(true)); // clients choose the side quest at once
    }

    // Refuses a player who is not near the NPC.
    static NpcTemplate? Reach(Player player, int template)
    {
        if (player.Room!.Map.Npcs.Any(npc => npc.Template == template && player.IsNear(npc.At.X, npc.At.Y, Near, Near)))
            return player.Game.World.Npcs[template];
        player.Refuse(Notices.TooFar);
        return null;
    }

    /// <summary>Clients may choose an NPC's own entries without having addressed the NPC.</summary>
    public static void Choose(Player player, ByteReader fields)
    {
        byte template = fields.Byte();
        byte entry = fields.Byte();
        byte inner = fields.Byte();

        if (Reach(player, template) is not { } npc) return;
        if (player.Conversation?.Npc != npc) player.Conversation = new(npc);
        Conversation.Choice[] offered = [.. player.Conversation.Entries];
        player.Conversation.Entries.Clear();

        if (entry < offered.Length) offered[entry].Do();
        else if (Find(npc, entry - offered.Length, inner) is { } own) NpcActions.Run(player, npc, own.Do);
        else player.Refuse(Notices.NothingHere);
    }

    static NpcMenuEntry? Find(NpcTemplate npc, int outer, int inner)
    {
        NpcMenuEntry? entry = npc.Menu.ElementAtOrDefault(outer);
        return entry?.Sub is { } ring ? ring.ElementAtOrDefault(inner) : entry;
    }

    /// <summary>Takes the pressed button. Each question takes one answer.</summary>
    public static void AnswerQuest(Player player, ByteReader fields)
    {
        byte npc = fields.Byte();
        byte button = fields.Byte();

        if (player.Conversation is { OnAnswer: { } onAnswer } talk && talk.Npc.Id == npc)
        {
            talk.OnAnswer = null;
            onAnswer(button);
        }
        else player.Refuse(Notices.NothingHere);
    }

    public static void Chatter(Player player, NpcTemplate npc) => Say(player, npc, npc.Talk[player.Game.Random.Next(npc.Talk.Length)], Bubble);

    /// <summary>The number is the NPC's index in the map's list.</summary>
    public static void Hide(Player player, int npc)
    {
        const int Stands = 1, Hidden = 15, Seconds = 5;
        player.Send(StateCommand.NpcStatus, w => w.Byte(npc).Byte(Hidden));
        player.Game.Thread.After(Seconds, () => player.Send(StateCommand.NpcStatus, w => w.Byte(npc).Byte(Stands)));
    }

    public static void Say(Player player, NpcTemplate npc, Text text, int kind = Box) =>
        player.Send(MainCommand.NpcSays, w => w.Short(npc.Id).Byte(kind).Text(player.Read(text)));

    /// <summary>A client that follows a quest closes any other box by itself, and goes on.</summary>
    public static void SayUntilClosed(Player player, NpcTemplate npc, Text text) =>
        player.Send(MainCommand.NpcSays, w => w.Short(npc.Id).Byte(Box).Text(player.Read(text)).Bool(true));

    /// <summary>onAnswer gets the index of the pressed button.</summary>
    public static void Ask(Player player, NpcTemplate npc, Text text, Text[] buttons, Action<int> onAnswer, bool isSideQuest = false)
    {
        const int NonePreferred = -1;
        if (player.Conversation?.Npc != npc) player.Conversation = new(npc);
        player.Conversation.OnAnswer = onAnswer;
        player.Send(MainCommand.NpcAsks, w => w
            .Short(npc.Id).Text(player.Read(text)).List(buttons, (_, button) => w.Text(player.Read(button)))
            .Byte(NonePreferred).Bool(isSideQuest));
    }
}

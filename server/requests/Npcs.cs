/*
 * Builds the menu that a player sees at an NPC, runs the entry picked from it, and offers and
 * advances quests by talk. Talk stores the server's entries in player.Menu, and Choose reads the
 * client's number against that same list. Each entry carries a word that Do turns into a call.
 * Offer notes in IsOfferedSideQuest which quest it asked about, and AnswerQuest relies on that
 * note.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// Talking to NPCs. The server's own entries stand before those of the NPC's template, which clients add by themselves.
/// The captions of quest entries are texts that clients look for when they follow a quest on their own.
static class Npcs
{
    const int Near = 120, Bubble = 1, Box = 0, ClassMaster = -1;

    static readonly Text talk = new("Nói chuyện", "Talk");
    static readonly Text finish = new("Hoàn thành nhiệm vụ", "Complete quest");
    static readonly Text accept = new("Nhận", "Receive");
    static readonly Text later = new("Để sau", "Later");

    public static void Talk(Player player, ByteReader fields)
    {
        short template = fields.Short();
        player.Menu = Entries(player, template);
        player.Send(MainCommand.TalkToNpc, w => w.Each(player.Menu, (_, entry) => w.Text(player.Read(entry.Name)).Byte(entry.Icon)));
    }

    /// What the player's quests have to do with this NPC.
    static List<NpcMenuEntry> Entries(Player player, int npc)
    {
        // These are icons of menu entries; the local Bubble hides the class's constant of that
        // name, which is a kind of speech.
        const int Bubble = 0, Scroll = 1, Letter = 38;
        List<NpcMenuEntry> entries = [];
        if (player.MainStep is { Kind: "talk" } step && Is(player, step.Npc, npc))
            entries.Add(player.IsLastStep ? new(finish, Scroll, "hear") : new(player.MainQuest!.Lesson ?? talk, Bubble, "hear"));
        else if (player is { MainStep: null, MainQuest: { } quest } && Is(player, quest.Npc, npc))
            entries.Add(new(quest.Entry, Scroll, "quest"));

        // While Self.SideStep is negative the quest is not accepted, so the NPC offers it whatever
        // the kind of its step. Afterwards a talk step alone brings the entry.
        if (player.SideStep is { } side && Is(player, side.Npc, npc) && (player.Self.SideStep < 0 || side.Kind == "talk"))
            entries.Add(new(player.SideQuest!.Name, Letter, "side"));
        return entries;
    }

    /// <summary>
    /// A wanted ClassMaster becomes the master of the player's own class: for class 5 that is NPC
    /// 11.
    /// </summary>
    static bool Is(Player player, int wanted, int npc) => npc == (wanted != ClassMaster ? wanted : MasterOf(player.Self.Class));

    static int MasterOf(int @class) => @class switch { 3 or 4 => 10, 5 or 6 => 11, 7 or 8 => 40, _ => 9 };

    public static void Choose(Player player, ByteReader fields)
    {
        byte npc = fields.Byte();
        byte entry = fields.Byte();
        byte inner = fields.Byte();

        NpcTemplate? template = player.Game.World.Npcs.ElementAtOrDefault(npc);
        // Server entries come first: with 2 in the menu, entry 1 is the server's and entry 3 is
        // number 1 of the template's menu. This must be worked out before the menu is emptied.
        NpcMenuEntry? chosen = entry < player.Menu.Count ? player.Menu[entry] : Find(template, entry - player.Menu.Count, inner);
        player.Menu = [];
        if (template is null || chosen is null) player.Refuse(Notices.NothingHere);
        else if (!player.Room!.Map.Npcs.Any(each => each.Template == npc && player.IsNear(each.At.X, each.At.Y, Near, Near))) player.Refuse(Notices.TooFar);
        else Do(player, template, chosen.Do);
    }

    /// <summary>
    /// The inner number counts only when the entry has a submenu. A number beyond either list gives
    /// null, which Choose refuses.
    /// </summary>
    static NpcMenuEntry? Find(NpcTemplate? template, int outer, int inner) =>
        template?.Menu.ElementAtOrDefault(outer) is { } entry ? entry.Sub is null ? entry : entry.Sub.ElementAtOrDefault(inner) : null;

    static void Do(Player player, NpcTemplate npc, string what)
    {
        switch (what)
        {
            case "hear": Hear(player, npc); break;
            case "quest": OfferMain(player, npc); break;
            case "side": OfferSide(player, npc); break;
            default: NpcActions.Run(player, npc, what); break;
        }
    }

    public static void Chatter(Player player, NpcTemplate npc) => Say(player, npc, npc.Talk[player.Game.Random.Next(npc.Talk.Length)], Bubble);

    public static void Say(Player player, NpcTemplate npc, Text text, int kind = Box) =>
        player.Send(MainCommand.NpcSays, w => w.Short(npc.Id).Byte(kind).Text(player.Read(text)));

    /// A quest step that ends with a talk. The last one ends the quest.
    static void Hear(Player player, NpcTemplate npc)
    {
        // Quest and words are read before NextMainStep moves the player on, so the words belong to
        // the step just ended.
        Quest quest = player.MainQuest!;
        Text? said = player.IsLastStep ? quest.Thanks : player.MainStep!.Say;
        player.NextMainStep();
        if (said is { } text) Say(player, npc, text);
        else Chatter(player, npc);
    }

    static void OfferMain(Player player, NpcTemplate npc)
    {
        Quest quest = player.MainQuest!;
        if (quest.Level > player.Level) Say(player, npc, Notices.ComeBackAt(quest.Level));
        else Offer(player, npc, quest.Offer, isSide: false);
    }

    static void OfferSide(Player player, NpcTemplate npc)
    {
        if (player.Self.SideStep >= 0) player.NextSideStep();
        else Offer(player, npc, player.SideQuest!.Note, isSide: true);
    }

    static void Offer(Player player, NpcTemplate npc, Text text, bool isSide)
    {
        player.IsOfferedSideQuest = isSide;
        int language = player.Client.Language;
        player.Send(MainCommand.NpcAsks, w => w.Short(npc.Id).Text(text.In(language)).List([accept, later], (_, button) => w.Text(button.In(language)))
            .Byte(-1).Bool(isSide));
    }

    public static void AnswerQuest(Player player, ByteReader fields)
    {
        fields.Byte(); // NPC
        // 0 is the place of accept in the list that Offer sent; another button leaves the quest
        // untaken.
        if (fields.Byte() != 0) return;

        // A main quest is taken only while QuestStep is negative, so a repeated answer does not
        // begin it again.
        if (player.IsOfferedSideQuest) player.TakeSideQuest();
        else if (player.Self.QuestStep < 0 && player.MainQuest is not null) player.TakeMainQuest();
    }
}

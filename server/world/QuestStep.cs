using System.Text.Json.Serialization;

namespace Kessar.Server.World;

[JsonUnmappedMemberHandling(JsonUnmappedMemberHandling.Disallow)]
sealed record QuestStep(Text Name, [property: JsonRequired] StepKind Kind)
{
    /// In place of an NPC or a map. Clients walk to a step's NPC before they look for its monsters.
    public const int None = -2;

    public int Npc { get; init; } = None;
    public int Map { get; init; } = None;
    public int Count { get; init; } = -1;
    public int Monster { get; init; } = -1;
    public int Item { get; init; } = -1;
    public int Level { get; init; }
    /// Where no road leads to Map: the place of the step that takes the player there.
    public int? ReachedBy { get; init; }

    /// The step's own entry in the NPC's menu.
    public NpcMenuEntry? Entry { get; init; }
    /// What the NPC says while the step lasts.
    public Text? Ask { get; init; }
    /// The right one first.
    public Text[] Answers { get; init; } = [];
    /// What the NPC says when it is done.
    public Text? Say { get; init; }
    public ItemStack[] Gifts { get; init; } = [];
    /// The quest may be handed in here already.
    public bool MayEnd { get; init; }

    public bool Counts(StepKind kind, int subject) => Kind == kind && kind switch
    {
        StepKind.Kill => Monster == subject,
        StepKind.Take or StepKind.Use => Item == subject,
        _ => true,
    };
}

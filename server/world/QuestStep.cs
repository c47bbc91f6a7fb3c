using System.Text.Json.Serialization;

namespace Kessar.Server.World;

[JsonUnmappedMemberHandling(JsonUnmappedMemberHandling.Disallow)]
sealed record QuestStep(Text Name, [property: JsonRequired] StepKind Kind)
{
    /// <summary>Stands for no NPC or map. Clients walk to a step's NPC before they look for its monsters.</summary>
    public const int None = -2;

    public int Npc { get; init; } = None;
    public int Map { get; init; } = None;
    public int Count { get; init; } = -1;
    public int Monster { get; init; } = -1;
    public int Item { get; init; } = -1;
    public int Level { get; init; }
    /// <summary>If no path leads to Map: the index of the step that takes the player there.</summary>
    public int? ReachedBy { get; init; }

    /// <summary>The step's own entry in the NPC's menu.</summary>
    public NpcMenuEntry? Entry { get; init; }
    /// <summary>The NPC's text while the step lasts.</summary>
    public Text? Ask { get; init; }
    /// <summary>The first answer is the right one.</summary>
    public Text[] Answers { get; init; } = [];
    /// <summary>The NPC's text when the step is done.</summary>
    public Text? Say { get; init; }
    public ItemStack[] Gifts { get; init; } = [];
    /// <summary>The quest can already be finished here.</summary>
    public bool MayEnd { get; init; }

    public bool Counts(StepKind kind, int subject) => Kind == kind && kind switch
    {
        StepKind.Kill => Monster == subject,
        StepKind.Take or StepKind.Use => Item == subject,
        _ => true,
    };
}

using System.Text.Json.Serialization;

namespace Kessar.Server.World;

/// <summary>Events that end a step of a quest.</summary>
[JsonConverter(typeof(JsonStringEnumConverter<StepKind>))]
enum StepKind
{
    /// <summary>Choosing the step's entry in the NPC's menu.</summary>
    Talk,
    /// <summary>Addressing the NPC, which shows no menu then.</summary>
    Deliver,
    /// <summary>The right answer to the NPC's question.</summary>
    Answer,
    /// <summary>Handing the quest in.</summary>
    Report,
    Level,
    Arrive,
    Kill,
    /// <summary>Killing another player.</summary>
    Win,
    Take,
    Use,
    /// <summary>Holding a weapon.</summary>
    Arm,
    Skill,
    Point,
    Friend,
    Upgrade,
}

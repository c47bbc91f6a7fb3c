using System.Text.Json.Serialization;

namespace Kessar.Server.World;

/// What ends a step of a quest.
[JsonConverter(typeof(JsonStringEnumConverter<StepKind>))]
enum StepKind
{
    /// Choosing the step's entry in the NPC's menu.
    Talk,
    /// Addressing the NPC, who shows no menu then.
    Deliver,
    /// The right answer to the NPC's question.
    Answer,
    /// Handing the quest in.
    Report,
    Level,
    Arrive,
    Kill,
    /// Felling another player.
    Win,
    Take,
    Use,
    /// Holding a weapon.
    Arm,
    Skill,
    Point,
    Friend,
    Upgrade,
}

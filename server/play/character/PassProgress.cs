using System.Text.Json.Serialization;

namespace Kessar.Server;

/// A character's way through one battle pass.
sealed class PassProgress
{
    public int Exp { get; set; }

    /// The level whose price was told last, when experience was asked for.
    [JsonIgnore]
    public int QuotedLevel { get; set; }

    /// The rows that were paid for, and by row the cells that are taken.
    public HashSet<int> Bought { get; init; } = [];
    public HashSet<int>[] Taken { get; init; } = [[], []];
}

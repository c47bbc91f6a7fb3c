using System.Text.Json.Serialization;

namespace Kessar.Server;

/// <summary>A character's way through one battle pass.</summary>
sealed class PassProgress
{
    public int Exp { get; set; }

    /// <summary>The level whose price was told last, when experience was asked for.</summary>
    [JsonIgnore]
    public int QuotedLevel { get; set; }

    /// <summary>The rows that were paid for, and by row the cells that are taken.</summary>
    public HashSet<int> Bought { get; init; } = [];
    public HashSet<int>[] Taken { get; init; } = [[], []];
}

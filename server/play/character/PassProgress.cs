using System.Text.Json.Serialization;

namespace Kessar.Server;

/// <summary>A character's progress in one battle pass.</summary>
sealed class PassProgress
{
    public int Exp { get; set; }

    /// <summary>The level whose price was sent last, when the player asked to buy experience.</summary>
    [JsonIgnore]
    public int QuotedLevel { get; set; }

    /// <summary>The rows that were paid for, and the cells taken in each row.</summary>
    public HashSet<int> Bought { get; init; } = [];
    public HashSet<int>[] Taken { get; init; } = [[], []];
}

using System.Text.Json.Serialization;

namespace Kessar.Server;

/// <summary>A character's progress in an entry of the exploration book. Levels count from 0.</summary>
sealed class BookPage
{
    public int Level { get; set; }
    public int Unlocked { get; set; } = -1;
    public int Count { get; set; }

    [JsonIgnore]
    public bool IsOpen => Unlocked >= Level;
}

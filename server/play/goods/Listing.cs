using System.Text.Json.Serialization;

namespace Kessar.Server;

/// <summary>Goods in the stall market. Their time runs only while the server does.</summary>
sealed class Listing
{
    public const int Seconds = 60 * 60;

    public required int Id { get; init; }
    public required Item Item { get; init; }
    /// <summary>Of one piece.</summary>
    public required int Price { get; init; }
    /// <summary>In older saved games it may be a day.</summary>
    public int SecondsLeft { get; set => field = Math.Min(value, Seconds); } = Seconds;

    /// <summary>Its time is over, and it waits for room in the bag of this player, who knows.</summary>
    [JsonIgnore] public Player? WaitsFor { get; set; }
}

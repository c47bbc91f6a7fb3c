using System.Text.Json.Serialization;

namespace Kessar.Server;

/// <summary>A listing in the stall market: an item on sale. Its time runs only while the server does.</summary>
sealed class Listing
{
    public const int Seconds = 60 * 60;

    public required int Id { get; init; }
    public required Item Item { get; init; }
    /// <summary>Price of one piece.</summary>
    public required int Price { get; init; }
    /// <summary>One hour at most; in older saved games it may be a day.</summary>
    public int SecondsLeft { get; set => field = Math.Min(value, Seconds); } = Seconds;

    /// <summary>The player who has been told that the unsold item waits for room in the bag.</summary>
    [JsonIgnore] public Player? WaitsFor { get; set; }
}

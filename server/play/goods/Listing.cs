namespace Kessar.Server;

/// <summary>Goods in the stall market. Their time runs only while the server does.</summary>
sealed class Listing
{
    public const int Seconds = 24 * 60 * 60;

    public required int Id { get; init; }
    public required Item Item { get; init; }
    /// <summary>Of one piece.</summary>
    public required int Price { get; init; }
    public int SecondsLeft { get; set; } = Seconds;
}

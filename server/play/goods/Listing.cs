namespace Kessar.Server;

/// Goods in the stall market. Their time runs only while the server does.
sealed class Listing
{
    public const int Seconds = 24 * 60 * 60;

    public required int Id { get; init; }
    public required Item Item { get; init; }
    /// Of one piece.
    public required int Price { get; init; }
    public int SecondsLeft { get; set; } = Seconds;
}

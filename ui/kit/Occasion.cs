namespace Kessar;

/// <summary>The cause for which a window opens.</summary>
public enum Occasion
{
    /// <summary>The player, without a message.</summary>
    Player,

    /// <summary>A message that may answer the player.</summary>
    Answer,

    /// <summary>A message that answers neither a request nor a choice of the player.</summary>
    Unrequested,
}

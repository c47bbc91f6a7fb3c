namespace Kessar;

/// <summary>Why something is shown.</summary>
public enum Occasion
{
    /// <summary>The player has opened it, without a message.</summary>
    Player,

    /// <summary>A message has brought it that may answer the player.</summary>
    Answer,

    /// <summary>A message has brought it that answers nothing.</summary>
    Unrequested,
}

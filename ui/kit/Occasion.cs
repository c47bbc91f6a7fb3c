namespace Kessar;

/// <summary>Why something is shown. By default the player himself has just brought it up.</summary>
/// <param name="isTold">A message has brought it, even if it had to wait for its turn.</param>
/// <param name="isUnasked">The player is in the game itself and has not brought it up: he may be busy with something else.</param>
/// <param name="isAwaited">It may be what the player has asked for or chosen.</param>
/// <param name="isAfterDecision">It may be about what he has just decided, though no ping tells.</param>
public readonly record struct Occasion(bool isTold, bool isUnasked, bool isAwaited, bool isAfterDecision = false)
{
    /// <summary>It answers nothing that he has done.</summary>
    public bool comesByItself => isTold && !isAwaited && !isAfterDecision;
}

namespace Kessar;

/// <summary>What the windows know of the messages. <c>GlobalMessage</c> derives from it, so the game names all of it by that.</summary>
public abstract class MessageState
{
    /// <summary>Milliseconds between two answers that the server has sent together, at most.</summary>
    public const int TOGETHER = 100;

    /// <summary>Why a window that opens now does so.</summary>
    public static Occasion occasion;

    /// <summary>When a request of the player last ended.</summary>
    public static long timeEnded;

    /// <summary>What changes now is what the player has asked for.</summary>
    public static bool hasJustAnswered => CanvasState.getTime() - timeEnded < TOGETHER;
}

namespace Kessar;

/// <summary>The part of the message handling that windows need. <c>GlobalMessage</c> derives from it, so the game uses that name.</summary>
public abstract class MessageState
{
    /// <summary>The most milliseconds between two answers that the server has sent together.</summary>
    public const int TOGETHER = 100;

    /// <summary>The occasion of a window that opens now.</summary>
    public static Occasion occasion;

    /// <summary>When a request of the player last ended.</summary>
    public static long timeEnded;

    /// <summary>A request of the player has just ended: what changes now is its result.</summary>
    public static bool hasJustAnswered => CanvasState.getTime() - timeEnded < TOGETHER;
}

namespace Kessar;

/// <summary>The player's last choice that was sent, and what may still result from it: a window, a question or a map.</summary>
public static class LastChoice
{
    // Milliseconds after a choice in which a window may result from it, and in which displays stay hidden: if one opened, they would only flash.
    const int FOLLOWING = 2000, FLASHING = 600;

    /// <summary>The request that the choice has sent; null once the player returns to the game.</summary>
    public static Message request { get; private set; }

    // When it was sent, and when it was answered.
    static long timeSent;
    static long? timeAnswered;

    // False if the next map was requested before, or results from a death.
    static bool mayChangeMap;

    /// <summary>Records a choice that was sent.</summary>
    public static void begin(Message m)
    {
        (request, timeSent, timeAnswered) = (m, GameCanvas.getTime(), null);
        mayChangeMap = !Char.ischangingMap && Char.itMe().isAlive;
    }

    /// <summary>Called when the choice was answered.</summary>
    public static void end()
    {
        if (isOpen) timeAnswered = GlobalMessage.timeEnded = GameCanvas.getTime();
    }

    /// <summary>Called when the player returns to the game or begins a trade, or the game itself has sent the request: the player expects no window.</summary>
    public static void forget() => (request, timeAnswered, mayChangeMap) = (null, null, false);

    static bool isOpenFor(int time) => request != null && timeAnswered == null && GameCanvas.getTime() - timeSent < time;

    /// <summary>The choice has no answer yet; one may still open a window.</summary>
    public static bool isOpen => isOpenFor(FOLLOWING);

    /// <summary>A window may open any moment: displays that it would hide again stay hidden.</summary>
    public static bool isWindowNear => isOpenFor(FLASHING);

    /// <summary>What arrives now may result from the choice. The server may answer with several messages together.</summary>
    public static bool isResultDue => isOpen || (request != null && GameCanvas.getTime() - timeAnswered < GlobalMessage.TOGETHER);

    /// <summary>A map that arrives now results from the choice.</summary>
    public static bool isMapWished => mayChangeMap && (isResultDue || request == UnderWay.request);
}

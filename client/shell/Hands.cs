namespace Kessar;

/// <summary>
/// What the player's hands are at. Whatever comes by itself asks here first: while they are busy it takes no click and no key from them,
/// but is told at the top edge, or waits until he pauses.
/// </summary>
public static class Hands
{
    public const int PAUSE = Surface.PAUSE;

    // None before he has touched anything, or walked.
    static long? timeUsed, timeSteered;

    /// <summary>He has just clicked in a window, chosen from a menu, typed or struck. What others do to his hero, and what auto-play does for him, is no work of theirs.</summary>
    public static bool areBusy => GameCanvas.getTime() - timeUsed < PAUSE;

    /// <summary>He runs or jumps. He can be told something all the same, but a question of another player would stop him.</summary>
    public static bool areSteering => GameCanvas.getTime() - timeSteered < PAUSE;

    /// <summary>He has turned to something else since, or paused.</summary>
    public static bool areUsedSince(long time) => timeUsed > time || GameCanvas.getTime() - time >= PAUSE;

    public static void steer() => timeSteered = GameCanvas.getTime();

    /// <summary>He does something that no question may take a click or a key from. On his way into the game he does nothing else.</summary>
    public static void use()
    {
        if (GameCanvas.currentScr is MapScr) timeUsed = GameCanvas.getTime();
    }
}

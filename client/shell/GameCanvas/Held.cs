namespace Kessar;

// Held keys, and the pad and the jump button on the screen, which work like keys.
// A press (kPress) stays until it is handled. A held slot (kHold) stays until the key is released, or the player has begun something else.
public partial class GameCanvas
{
    /// <summary>The holders of slots besides the keys, which are identified by their codes.</summary>
    public const int PAD = -101, JUMP_BUTTON = -102;

    /// <summary>The held slots that still count, and since when. Two keys may hold one slot, and the pad two slots.</summary>
    static readonly List<(int by, int slot, long since)> holds = [];

    // Keys pressed since the last step of the game, and those of them that are released already: they stay held until a step has seen them,
    // or a tap between two steps would be lost.
    static readonly HashSet<int> unseen = [], releasesDue = [];

    /// <summary>A key, the pad or the jump button holds these slots from now on, and no others.</summary>
    public static void hold(int by, params ReadOnlySpan<int> slots)
    {
        notePress(by);
        drop(by);
        foreach (int slot in slots)
        {
            holds.Add((by, slot, getTime()));
            kHold[slot] = true;
        }
    }

    public static bool isHolding => holds.Count > 0;

    public static bool isHeldBy(int by)
    {
        foreach ((int holder, _, _) in holds)
            if (holder == by) return true;
        return false;
    }

    /// <summary>Milliseconds for which a slot has been held.</summary>
    public static long timeHeld(int slot)
    {
        foreach ((_, int held, long since) in holds)
            if (held == slot) return getTime() - since;
        return 0;
    }

    static void notePress(int by)
    {
        unseen.Add(by);
        releasesDue.Remove(by);
    }

    /// <summary>Releases a key, the pad or the jump button.</summary>
    public static void letGo(int by)
    {
        if (unseen.Contains(by)) releasesDue.Add(by);
        else release(by);
    }

    /// <summary>Called after a step, which has seen the held keys.</summary>
    public static void endStep()
    {
        unseen.Clear();
        foreach (int by in releasesDue) release(by);
        releasesDue.Clear();
    }

    static void release(int by)
    {
        if (keyPress == by) keyPress = 0;
        mapKeyRelease(by);
    }

    static void drop(int by)
    {
        for (int i = holds.Count - 1; i >= 0; i--)
        {
            if (holds[i].by != by) continue;
            int slot = holds[i].slot;
            holds.RemoveAt(i);
            kHold[slot] = holds.Exists(other => other.slot == slot);
        }
    }

    /// <summary>Ignores the held keys until they are pressed again.</summary>
    public static void clearKeyHold()
    {
        holds.Clear();
        Array.Clear(kHold);
    }

    /// <summary>Ignores the held directions until they are pressed again.</summary>
    public static void clearKeyMove() => spend(moveSlots.Contains);

    /// <summary>Ignores the held keys until they are pressed again, except one direction and the item keys.</summary>
    public static void clearKeyHoldNotKeyMove()
    {
        int kept = moveSlots.FirstOrDefault(static slot => kHold[slot], -1);
        spend(slot => slot < SLOTS && slot != kept);
    }

    static void spend(Predicate<int> isSpent)
    {
        holds.RemoveAll(held => isSpent(held.slot));
        for (int slot = 0; slot < kHold.Length; slot++) kHold[slot] &= !isSpent(slot);
    }
}

using Kessar.Engine;

namespace Kessar;

// What the player holds down: keys, and the pad and the jump button on the screen, which are keys like others.
// Whoever deals with a press takes it (kPress). What is held stays so (kHold) until it is let go, or he has begun something else since.
public partial class GameCanvas
{
    /// <summary>What holds slots beside the keys, which do so by their codes.</summary>
    public const int PAD = -101, JUMP_BUTTON = -102;

    /// <summary>Whatever is down and still counts, and since when. Two keys may hold one slot, and a pad two at once.</summary>
    static readonly List<(int by, int slot, long since)> holds = [];

    // What is pressed stays so until a step of the game has seen it, or a tap between two steps would be lost.
    static readonly HashSet<int> unseen = [], releasesDue = [];

    // What was pressed during a stall, until a step is on time.
    static readonly List<((int by, int slot, long since) hold, bool isPressed)> later = [];
    static int keyPressLater;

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

    /// <summary>A key, the pad or the jump button is let go.</summary>
    public static void letGo(int by)
    {
        if (unseen.Contains(by)) releasesDue.Add(by);
        else release(by);
    }

    /// <summary>A step that makes up for a stall knows nothing of what was pressed meanwhile, or a short press would become a leap.</summary>
    public static void beginStep()
    {
        if (GameLoop.IsStepLate) putOff();
        else takeUp();
    }

    static void putOff()
    {
        if (unseen.Contains(keyPress)) (keyPressLater, keyPress) = (keyPress, 0);
        foreach (int by in unseen)
        {
            foreach ((int holder, int slot, long since) in holds)
                if (holder == by) later.Add(((by, slot, since), isKeyPressed(slot)));
            drop(by);
        }
    }

    static void takeUp()
    {
        if (keyPressLater != 0) (keyPress, keyPressLater) = (keyPressLater, 0);
        foreach ((var hold, bool isPressed) in later)
        {
            holds.Add(hold);
            kHold[hold.slot] = true;
            kPress[hold.slot] |= isPressed;
        }
        later.Clear();
    }

    /// <summary>A step of the game has seen what is held.</summary>
    public static void endStep()
    {
        if (GameLoop.IsStepLate) return;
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

    /// <summary>What is held was for what he did before: it counts again once it is pressed anew.</summary>
    public static void clearKeyHold()
    {
        holds.Clear();
        Array.Clear(kHold);
    }

    /// <summary>The directions that are held were for what he did before: they count again once they are pressed anew.</summary>
    public static void clearKeyMove() => spend(moveSlots.Contains);

    /// <summary>A direction that is held stays held, and so do the item keys.</summary>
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

using Kessar.Engine;

namespace Kessar;

/// <summary>How a window that was just shown treats input. Without a guard all input counts at once.</summary>
public enum Guard
{
    /// <summary>For a risky question that the player has opened and may answer out of habit: ignores input for the first second.</summary>
    Warning,

    /// <summary>For an unrequested window that can only be read: as Warning, and guidance resumes if the player ignores the window.</summary>
    Notice,

    /// <summary>For an unrequested window with a choice: as Notice, and only the Down key, which is no attack key, moves the key cursor onto the buttons.</summary>
    Question,
}

/// <summary>
/// A window, a panel in it or a banner: it appears above other objects and takes the clicks there.
/// Records when it was shown, and whether the player has had time to read it or has used it.
/// </summary>
public class Surface : Behaviour
{
    // Milliseconds for which a protected surface ignores input.
    const int READING_TIME = 1000;

    /// <summary>Milliseconds for which the player may not have noticed an unrequested surface.</summary>
    public const int GLANCE = 5000;

    public long timeShown { get; private set; }

    /// <summary>A menu: the player sees what it covers, and the click after the one that closes it may be meant for that.</summary>
    public bool isMenu { get; set; }

    // Null if all input counts.
    Guard? guard;

    // The player has used it since it was shown.
    bool isUsed;

    bool isUnrequested => guard is Guard.Notice or Guard.Question;

    /// <summary>An unrequested surface that is no window, such as a request banner. A click there does not end text input.</summary>
    public bool isBanner => isUnrequested && Object.Get<Modal>() == null;

    /// <summary>The player uses it, or may be about to.</summary>
    public bool isLookedAt => !isUnrequested || isUsed || CanvasState.getTime() - timeShown < GLANCE;

    /// <summary>Ignores input, because the player can't have read it.</summary>
    public bool isUnread => guard != null && CanvasState.getTime() - timeShown < READING_TIME;

    /// <summary>Records when it was shown: at the player's click if the player opened it (the click may have been delayed), else now.</summary>
    public void appear()
    {
        (guard, isUsed) = (null, false);
        timeShown = MessageState.occasion == Occasion.Player ? Input.Moment : CanvasState.getTime();
    }

    public void protect(Guard guard)
    {
        this.guard = guard;
        timeShown = CanvasState.getTime();
    }

    public void use() => isUsed = true;

    protected override void OnAttached()
    {
        appear();
        // A surface that is rebuilt in the same place counts as another one.
        Object.Key = this;
    }
}

namespace Kessar.Server;

/// <summary>Keeps a monster or a person from acting. One hindrance at a time, and a short immunity after it.</summary>
sealed class Hindrance
{
    // Seconds.
    const double FreeFor = 1;

    double freeUntil;

    public bool IsOn { get; private set; }

    /// <summary>Returns false during another hindrance and the immunity after it.</summary>
    public bool TryBegin(double now)
    {
        if (IsOn || now < freeUntil) return false;
        return IsOn = true;
    }

    public void End(double now) => (IsOn, freeUntil) = (false, now + FreeFor);
}

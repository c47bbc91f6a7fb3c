namespace Kessar.Server;

/// <summary>What keeps a monster or a person from acting: one thing at a time, and after it nothing for a moment.</summary>
sealed class Hindrance
{
    // Seconds.
    const double FreeFor = 1;

    double freeUntil;

    public bool IsOn { get; private set; }

    /// <summary>False for whoever is hindered already, or has only just come free.</summary>
    public bool TryBegin(double now)
    {
        if (IsOn || now < freeUntil) return false;
        return IsOn = true;
    }

    public void End(double now) => (IsOn, freeUntil) = (false, now + FreeFor);
}

namespace Kessar;

/// <summary>Functions that only a phone has. Tests set their own.</summary>
public static class PhoneSide
{
    static readonly NoPhone none = new();

    public static IAccountHelper accounts = none;
    public static ISocialNetwork socialNetwork = none;
    public static IStore store = none;

    /// <summary>Both receive every event.</summary>
    public static IEventReporter eventLog = none, attribution = none;
}

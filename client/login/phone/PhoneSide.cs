namespace Kessar;

/// <summary>What only a phone brings along. Tests put their own here.</summary>
public static class PhoneSide
{
    static readonly NoPhone none = new();

    public static IAccountHelper accounts = none;
    public static ISocialNetwork socialNetwork = none;
    public static IStore store = none;

    /// <summary>Both hear of every event.</summary>
    public static IEventReporter eventLog = none, attribution = none;
}

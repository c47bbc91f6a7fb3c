namespace Kessar;

/// What only a phone brings along. Tests put their own here.
public static class PhoneSide
{
    static readonly NoPhone none = new();

    public static IAccountHelper accounts = none;
    public static ISocialNetwork socialNetwork = none;
    public static IStore store = none;

    /// Both hear of every event.
    public static IEventReporter eventLog = none, attribution = none;
}

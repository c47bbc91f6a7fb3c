namespace Kessar;

/// <summary>Why the game no longer logs in by itself after a lost connection.</summary>
public enum ReturnEnd
{
    /// <summary>The hero is back on a map.</summary>
    Arrived,

    /// <summary>The player has no hero any more, or the hero's map cannot be entered.</summary>
    NoHero, NoMap,

    /// <summary>The server has ended the connection with a text, or has refused logins for too long.</summary>
    SentAway, Refused,

    /// <summary>The player has cancelled, has chosen another server or account, or has to fill in the form.</summary>
    Cancelled, OtherServer, OtherAccount, NoAccount,
}

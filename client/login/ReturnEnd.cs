namespace Kessar;

/// <summary>Why the game no longer logs in by itself after a lost line.</summary>
public enum ReturnEnd
{
    /// <summary>He is on a map.</summary>
    Arrived,

    /// <summary>He has no hero any more, or his map cannot be entered.</summary>
    NoHero, NoMap,

    /// <summary>The server has ended the connection with a text, or has refused him for too long.</summary>
    SentAway, Refused,

    /// <summary>The computer has slept.</summary>
    Slept,

    /// <summary>The player has chosen something else, or is asked who plays.</summary>
    Cancelled, OtherServer, OtherAccount, NoAccount,
}

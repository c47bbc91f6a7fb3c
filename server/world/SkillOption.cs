namespace Kessar.Server.World;

/// A line under a skill, and what it adds to for whoever has it for good or for a while.
sealed record SkillOption(Text Name, Stat Adds)
{
    /// What blows leave behind: a chance in percent, lengths in milliseconds and, of the last, in seconds.
    public const int Burns = 24, Stuns = 62, Holds = 64, Slows = 65;

    /// Seconds.
    public const int Lasts = 63;
}

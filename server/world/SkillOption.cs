namespace Kessar.Server.World;

/// <summary>A line under a skill, and what it adds to for whoever has it for good or for a while.</summary>
sealed record SkillOption(Text Name, Stat Adds)
{
    /// <summary>What blows leave behind: a chance in percent, lengths in milliseconds and, of the last, in seconds.</summary>
    public const int Burns = 24, Stuns = 62, Freezes = 64, Slows = 65;

    /// <summary>Seconds.</summary>
    public const int Lasts = 63;
}

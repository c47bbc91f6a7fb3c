namespace Kessar.Server.World;

/// <summary>A line in the description of a skill or effect, and the stat to which it adds.</summary>
sealed record SkillOption(Text Name, Stat Adds)
{
    /// <summary>Effects of attacks besides damage: a chance in percent, two lengths in milliseconds, and the last one in seconds.</summary>
    public const int Burns = 24, Stuns = 62, Freezes = 64, Slows = 65;

    /// <summary>Duration in seconds.</summary>
    public const int Lasts = 63;
}

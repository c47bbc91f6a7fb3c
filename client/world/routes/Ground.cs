namespace Kessar;

/// <summary>Where auto-play runs, or is to go on.</summary>
public sealed record Ground(short map, sbyte zone, float x, float y);

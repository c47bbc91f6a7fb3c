namespace Kessar;

/// Where auto-play runs, or is to go on.
public sealed record Ground(short map, sbyte zone, float x, float y);

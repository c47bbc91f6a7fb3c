namespace Kessar;

/// <summary>Where auto-play runs, or is to go on. In any zone, once he has asked for his own.</summary>
public sealed record Ground(short map, sbyte? zone, float x, float y);

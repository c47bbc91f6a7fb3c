namespace Kessar;

/// <summary>Where auto-play runs or will resume. The zone is null once it has been requested: then any zone will do.</summary>
public sealed record Ground(short map, sbyte? zone, float x, float y);

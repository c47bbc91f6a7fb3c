namespace Kessar;

/// <summary>A download and who takes it.</summary>
public record WWWQorInfo(string link, DownIAction h);

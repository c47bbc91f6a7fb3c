namespace Kessar;

/// <summary>A download and its receiver.</summary>
public record WWWQorInfo(string link, DownIAction h);

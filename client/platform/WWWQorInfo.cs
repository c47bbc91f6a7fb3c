namespace Kessar;

/// A download and who takes it.
public record WWWQorInfo(string link, DownIAction h);

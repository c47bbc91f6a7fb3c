namespace Kessar.Tests;

/// <summary>One entry of the gallery: the action that opens it, on an empty canvas.</summary>
record Scene(string Name, Action Open)
{
    /// <summary>The steps before the picture is taken.</summary>
    public int Steps { get; init; } = 2;

    /// <summary>Names of objects that lie beyond the screen's edge on purpose.</summary>
    public string[] Outside { get; init; } = [];

    /// <summary>Whether the scene looks the same in every language.</summary>
    public bool Wordless { get; init; }
}

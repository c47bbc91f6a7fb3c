using Kessar.Engine;

namespace Kessar.Tests;

/// One entry of the gallery: what opens it, on an empty canvas.
record Scene(string Name, Action Open)
{
    /// Steps that pass before the picture is taken.
    public int Steps { get; init; } = 2;

    /// Names of objects that stand beyond the screen's edge on purpose.
    public string[] Outside { get; init; } = [];

    /// Looks the same in every language.
    public bool Wordless { get; init; }
}

using System.Collections;

namespace Kessar.Tests;

/// <summary>Frames of the server, and the state of the game after each.</summary>
sealed class ArrivalRows : IEnumerable
{
    public Dictionary<string, (string expected, Func<string> actual)> Rows { get; } = [];

    public void Add(string frame, string expected, Func<string> actual) => Rows.Add(frame, (expected, actual));

    public IEnumerator GetEnumerator() => Rows.GetEnumerator();
}

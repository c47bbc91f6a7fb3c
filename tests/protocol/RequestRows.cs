using System.Collections;
using System.Runtime.CompilerServices;

namespace Kessar.Tests;

/// <summary>Requests and the bytes they must send, each row under the text of its call.</summary>
sealed class RequestRows : IEnumerable
{
    public Dictionary<string, (string bytes, Action<Service> request)> Rows { get; } = [];

    public void Add(string bytes, Action<Service> request, [CallerArgumentExpression(nameof(request))] string call = "") =>
        Rows.Add(call["s => s.".Length..], (bytes.Replace(" ", ""), request));

    public IEnumerator GetEnumerator() => Rows.GetEnumerator();
}

using Xunit.Abstractions;
using Xunit.Sdk;

namespace Kessar.Tests;

/// <summary>Tests run in the same order on every machine, so that a failure can be repeated. ORDER=n gives another one.</summary>
public sealed class TestOrder : ITestCollectionOrderer, ITestCaseOrderer
{
    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> testCollections) =>
        Ordered(testCollections, collection => collection.DisplayName);

    public IEnumerable<T> OrderTestCases<T>(IEnumerable<T> testCases) where T : ITestCase =>
        Ordered(testCases, test => test.DisplayName);

    static T[] Ordered<T>(IEnumerable<T> things, Func<T, string> name)
    {
        T[] ordered = [.. things.OrderBy(name, StringComparer.Ordinal)];
        if (int.TryParse(Environment.GetEnvironmentVariable("ORDER"), out int seed)) new Random(seed).Shuffle(ordered);
        return ordered;
    }
}

/*
 * Sorts collections, classes, methods and cases by name through one shared helper, and shuffles
 * each list when ORDER holds a whole number. The assembly attributes register the class for all
 * four levels and turn parallel running off, so that the sorted order is also the order of
 * execution.
 */
#nullable disable
using Xunit.Sdk;
using Xunit.v3;

[assembly: Parallelization(Mode = ParallelMode.None)]
[assembly: TestCollectionOrderer(typeof(Kessar.Tests.TestOrder)), TestClassOrderer(typeof(Kessar.Tests.TestOrder))]
[assembly: TestMethodOrderer(typeof(Kessar.Tests.TestOrder)), TestCaseOrderer(typeof(Kessar.Tests.TestOrder))]

namespace Kessar.Tests;

/// <summary>Tests run in the same order on every machine, so that a failure can be repeated. ORDER=n gives another one.</summary>
public sealed class TestOrder : ITestCollectionOrderer, ITestClassOrderer, ITestMethodOrderer, ITestCaseOrderer
{
    public IReadOnlyCollection<T> OrderTestCollections<T>(IReadOnlyCollection<T> testCollections) where T : ITestCollection =>
        Ordered(testCollections, collection => collection.TestCollectionDisplayName);

    public IReadOnlyCollection<T> OrderTestClasses<T>(IReadOnlyCollection<T> testClasses) where T : ITestClass =>
        Ordered(testClasses, type => type.TestClassName);

    public IReadOnlyCollection<T> OrderTestMethods<T>(IReadOnlyCollection<T> testMethods) where T : ITestMethod =>
        Ordered(testMethods, method => method.MethodName);

    public IReadOnlyCollection<T> OrderTestCases<T>(IReadOnlyCollection<T> testCases) where T : ITestCase =>
        Ordered(testCases, test => test.TestCaseDisplayName);

    static T[] Ordered<T>(IEnumerable<T> things, Func<T, string> name)
    {
        // Ordinal comparison does not depend on the culture, and OrderBy is stable: equal names
        // keep the order in which they came.
        T[] ordered = [.. things.OrderBy(name, StringComparer.Ordinal)];
        // Shuffling starts from the sorted list, so a seed gives the same order again. Without a
        // valid number the sorted order stands.
        if (int.TryParse(Environment.GetEnvironmentVariable("ORDER"), out int seed)) new Random(seed).Shuffle(ordered);
        return ordered;
    }
}

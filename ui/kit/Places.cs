namespace Kessar;

/// <summary>
/// Keeps positions stable while items are taken one by one: a removed item leaves a gap, to which it may return, and new items come last.
/// <c>keyOf</c> returns the key that identifies an item.
/// </summary>
public class Places<T>(Func<T, object> keyOf) where T : class
{
    readonly List<object> taken = [];

    /// <summary>The number of positions, with the gaps.</summary>
    public int count => taken.Count;

    public void clear() => taken.Clear();

    /// <summary>Items with their keys, null staying null.</summary>
    public (object key, T thing)[] withKeys(IEnumerable<T> things)
    {
        T[] all = [.. things];
        return [.. ScrollList.tellApart(all.Select(thing => thing == null ? null : keyOf(thing))).Zip(all)];
    }

    /// <summary>Items with their keys, by position. A gap has the key of the removed item.</summary>
    public (object key, T thing)[] withGaps(IEnumerable<T> things)
    {
        Dictionary<object, T> there = withKeys(things).Where(one => one.key != null).ToDictionary(one => one.key, one => one.thing);
        taken.AddRange(there.Keys.Except(taken).ToArray());
        return [.. taken.Select(key => (key, there.GetValueOrDefault(key)))];
    }
}

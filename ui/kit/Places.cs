namespace Kessar;

/// <summary>
/// Where the things lie from which a player takes one after the other. What goes leaves a gap, to which it may come back, and what is new comes last.
/// <c>keyOf</c> tells by what a thing is known again.
/// </summary>
public class Places<T>(Func<T, object> keyOf) where T : class
{
    readonly List<object> taken = [];

    /// <summary>With the gaps.</summary>
    public int count => taken.Count;

    public void clear() => taken.Clear();

    /// <summary>Things with their keys, null staying null.</summary>
    public (object key, T thing)[] withKeys(IEnumerable<T> things)
    {
        T[] all = [.. things];
        return [.. ScrollList.tellApart(all.Select(thing => thing == null ? null : keyOf(thing))).Zip(all)];
    }

    /// <summary>The same by their places. A gap has the key of what has gone.</summary>
    public (object key, T thing)[] withGaps(IEnumerable<T> things)
    {
        Dictionary<object, T> there = withKeys(things).Where(one => one.key != null).ToDictionary(one => one.key, one => one.thing);
        taken.AddRange(there.Keys.Except(taken).ToArray());
        return [.. taken.Select(key => (key, there.GetValueOrDefault(key)))];
    }
}

using Kessar.Engine;

namespace Kessar.Tests;

/// <summary>The kept lists of what scenes show: a file a scene in a folder of "kept", an object a line, from the back to the front.</summary>
sealed class Kept(string family)
{
    const string Renewal = "KEEP=1 dotnet test tests/screens -c Release --filter kept";

    // Design units by which another typeface may move objects.
    const int Slack = 7;

    static readonly bool isRenewed = Environment.GetEnvironmentVariable("KEEP") == "1";

    readonly string folder = Path.Combine(Path.GetDirectoryName(Resources.Files.Root), "tests", "screens", "kept", family);
    readonly List<string> compared = [];
    readonly List<(string Scene, string Line)> changes = [];

    /// <summary>Compares the scene on the canvas with its kept list, or keeps it.</summary>
    public void Compare(string scene)
    {
        string file = Path.Combine(folder, scene + ".txt");
        List<Sighting> seen = Sightings.All();
        List<(Sighting Old, Sighting Now)> pairs = Pair(File.Exists(file) ? File.ReadAllLines(file) : [], seen);
        compared.Add(file);
        string[] reported = [.. Changes(pairs, seen)];
        if (!isRenewed) changes.AddRange(reported.Select(line => (scene, line)));
        // A change too small to fail the test, as of the order of neighbours, is not written: it would surprise at the next renewal.
        else if (reported.Length > 0) Write(file, pairs, seen);
    }

    /// <summary>Deletes the lists of scenes that no longer exist.</summary>
    public void ForgetOthers()
    {
        if (!isRenewed) return;
        foreach (string file in Directory.GetFiles(folder).Except(compared)) File.Delete(file);
    }

    /// <summary>Reports the changes. A line that changed in several scenes is printed once, below their names.</summary>
    public void AssertUnchanged()
    {
        IEnumerable<string> report = changes.GroupBy(change => change.Line, change => change.Scene)
            .GroupBy(line => string.Join(", ", line), line => line.Key)
            .Select(same => $"{same.Key}:\n{string.Join('\n', same)}");
        Assert.True(changes.Count == 0, $"If it should look so, keep it: {Renewal}\n{string.Join('\n', report)}");
    }

    // Pairs each kept object with the present one, or with null when it is gone.
    static List<(Sighting Old, Sighting Now)> Pair(string[] lines, List<Sighting> seen)
    {
        List<(Sighting, Sighting)> pairs = [];
        List<Sighting> left = [.. seen];
        foreach (Sighting old in lines.Select(Sighting.Read))
        {
            Sighting now = left.Where(other => other.What == old.What).MinBy(old.Change);
            if (now != null && old.Change(now) > Slack) now = null;
            left.Remove(now);
            pairs.Add((old, now));
        }
        return pairs;
    }

    // An object that has hardly moved keeps its line, so that a renewal with another typeface changes nothing.
    static void Write(string file, List<(Sighting Old, Sighting Now)> pairs, List<Sighting> seen)
    {
        Dictionary<Sighting, Sighting> stayed = pairs.Where(pair => pair.Now != null).ToDictionary(pair => pair.Now, pair => pair.Old);
        Directory.CreateDirectory(Path.GetDirectoryName(file));
        File.WriteAllText(file, string.Concat(seen.Select(now => $"{stayed.GetValueOrDefault(now, now)}\n")));
    }

    // Returns a line for each object that has gone (-) or come (+). One that has moved is both.
    static IEnumerable<string> Changes(List<(Sighting Old, Sighting Now)> pairs, List<Sighting> seen)
    {
        List<Sighting> lower = [];
        foreach ((Sighting old, Sighting now) in pairs)
        {
            if (now == null)
            {
                yield return $"- {old}";
                continue;
            }
            Sighting above = lower.Find(other => other.Covers(now) && seen.IndexOf(other) > seen.IndexOf(now));
            if (above != null) yield return $"- {now}, now beneath {above.What}";
            lower.Add(now);
        }
        foreach (Sighting now in seen.Except(lower)) yield return $"+ {now}";
    }
}

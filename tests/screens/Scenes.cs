using System.Reflection;

namespace Kessar.Tests;

/// <summary>
/// All scenes of the gallery. Every field of type Scene[] is a table of its own, one file a subject in "scenes":
/// a new window needs one line there.
/// </summary>
static partial class Scenes
{
    public static IEnumerable<Scene> All => typeof(Scenes)
        .GetFields(BindingFlags.Static | BindingFlags.NonPublic)
        .Where(f => f.FieldType == typeof(Scene[]))
        .SelectMany(f => (Scene[])f.GetValue(null));
}

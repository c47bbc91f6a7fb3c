using Kessar.Engine;

namespace Kessar.Tests;

static class Picture
{
    static readonly string folder = Path.Combine(Path.GetDirectoryName(Resources.Files.Root), "artifacts", "screens");

    public static void Save(string name) => SoftwarePainter.Save(Path.Combine(folder, name + ".png"));
}

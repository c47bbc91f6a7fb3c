using System.Reflection;
using Kessar.Engine;
using SkiaSharp;
using Xunit.v3;

[assembly: Kessar.Tests.Picture.Written]

namespace Kessar.Tests;

/// <summary>Saves pictures in a folder of artifacts. Workers paint and write them while the test goes on.</summary>
static class Picture
{
    static readonly string artifacts = Path.Combine(Path.GetDirectoryName(Resources.Files.Root), "artifacts");
    static readonly Queue<Task> unwritten = [];

    public static void Save(string name, string folder = "screens")
    {
        unwritten.Enqueue(SoftwarePainter.Save(Path.Combine(artifacts, folder, name + ".png")));
        WaitFor(allBut: 2 * Environment.ProcessorCount);
    }

    public static void Save(SKBitmap picture, string name)
    {
        using SKData png = picture.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(Path.Combine(Directory.CreateDirectory(Path.Combine(artifacts, "screens")).FullName, name + ".png"), png.Span);
    }

    static void WaitFor(int allBut)
    {
        while (unwritten.Count > allBut) unwritten.Dequeue().Wait();
    }

    /// <summary>Ends a test only after its pictures are written.</summary>
    public sealed class WrittenAttribute : BeforeAfterTestAttribute
    {
        public override void After(MethodInfo methodUnderTest, IXunitTest test) => WaitFor(allBut: 0);
    }
}

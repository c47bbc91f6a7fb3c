using System.Buffers.Binary;
using System.Diagnostics;
using Kessar.Engine;
using SkiaSharp;

namespace Kessar.Tests;

/// <summary>A virtual screen of the window's size, with a mouse, a keyboard and screenshots.</summary>
sealed class Desktop : IDisposable
{
    public const int Width = 1280, Height = 720;

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kessar-screen-");
    readonly Process screen;

    public Desktop(params string[] more)
    {
        string[] options = ["-displayfd", "1", "-screen", "0", $"{Width}x{Height}x24", "-nolisten", "tcp", "-nocursor", "-noreset", "-fbdir", folder.FullName, .. more];
        screen = Process.Start(new ProcessStartInfo("Xvfb", options) { RedirectStandardOutput = true });
        Display = ":" + screen.StandardOutput.ReadLine();
    }

    public string Display { get; }

    public void Dispose()
    {
        // Unless it is killed, the screen deletes its lock and its socket.
        Run("kill", $"{screen.Id}");
        screen.WaitForExit();
        screen.Dispose();
        folder.Delete(recursive: true);
    }

    public void Click(Clip area) => Run("xdotool", "mousemove", $"{area.X + area.Width / 2}", $"{area.Y + area.Height / 2}", "click", "1");

    public void Hold(string key) => Run("xdotool", "keydown", key);

    public void Release(string key) => Run("xdotool", "keyup", key);

    public void Press(string key) => Run("xdotool", "key", "--delay", "200", key);

    /// <summary>Presses all keys within one frame, as an input method commits its last word.</summary>
    public void Burst(params string[] keys) => Run("xdotool", ["key", "--delay", "0", .. keys]);

    public void Type(string text) => Run("xdotool", "type", "--delay", "40", text);

    string Run(string tool, params string[] arguments)
    {
        using Process run = Process.Start(new ProcessStartInfo(tool, arguments) { RedirectStandardOutput = true, Environment = { ["DISPLAY"] = Display } });
        string output = run.StandardOutput.ReadToEnd();
        run.WaitForExit();
        Assert.Equal(0, run.ExitCode);
        return output.Trim();
    }

    public string FindWindow(string title) => Run("xdotool", "search", "--name", $"^{title}$");

    /// <summary>Reads the screen from its window dump: a header that begins with its own length, a colour table, then the rows.</summary>
    public SKBitmap Look()
    {
        const int ColourCount = 76, ColourLength = 12;
        byte[] dump = File.ReadAllBytes(Path.Combine(folder.FullName, "Xvfb_screen0"));
        int start = BinaryPrimitives.ReadInt32BigEndian(dump) + BinaryPrimitives.ReadInt32BigEndian(dump.AsSpan(ColourCount)) * ColourLength;
        SKBitmap picture = new(Width, Height, SKColorType.Bgra8888, SKAlphaType.Opaque);
        Span<byte> pixels = picture.GetPixelSpan();
        dump.AsSpan(start, pixels.Length).CopyTo(pixels);
        for (int alpha = 3; alpha < pixels.Length; alpha += 4) pixels[alpha] = 255;
        return picture;
    }
}

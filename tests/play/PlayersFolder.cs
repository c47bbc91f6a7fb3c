using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text.Json;

namespace Kessar.Tests;

/// <summary>The game as an operator hands it to players: made from the sources, then moved away from them.</summary>
sealed class PlayersFolder : IDisposable
{
    readonly DirectoryInfo parent = Directory.CreateTempSubdirectory("kessar-players-");

    public PlayersFolder()
    {
        string made = Path.Combine(parent.FullName, "made"), log = Path.Combine(parent.FullName, "log");
        // A .NET that a distribution has built names the system after the distribution, for which there are no packages.
        string system = $"linux-{RuntimeInformation.ProcessArchitecture}".ToLowerInvariant();
        string[] command = ["dotnet", "publish", Path.Combine(RealGame.Root, "client"), "-c", "Release", "-r", system, "--self-contained", "-o", made];
        // A process that the compiler leaves running would hold a pipe open.
        using Process publishing = Process.Start("sh", ["-c", "exec \"$@\" >\"$0\" 2>&1", log, .. command]);
        publishing.WaitForExit();
        Assert.True(publishing.ExitCode == 0, File.ReadAllText(log));
        Directory.Move(made, Root);
    }

    public string Root => Path.Combine(parent.FullName, "for players");

    public string Game => Path.Combine(Root, "game");

    public string[] Top => [.. Directory.GetFileSystemEntries(Root).Select(Path.GetFileName).Order(StringComparer.Ordinal)];

    public string Licences => File.ReadAllText(Path.Combine(Root, "LICENCES.txt"));

    /// <summary>The packages with their versions, as the program itself looks them up at its start.</summary>
    public string[] Packages
    {
        get
        {
            using JsonDocument parts = JsonDocument.Parse(File.ReadAllText(Path.Combine(Game, "kessar.deps.json")));
            return [.. from part in parts.RootElement.GetProperty("libraries").EnumerateObject()
                       where part.Value.GetProperty("type").GetString() != "project"
                       select part.Name.Replace("runtimepack.", "").Replace('/', ' ')];
        }
    }

    /// <summary>Returns what the build says to this address, before it makes anything.</summary>
    public static string Try(string address)
    {
        string[] options = ["-p:PublishDir=nowhere", $"-p:{address}", "-t:CheckAddresses", "-getItem:RuntimeHostConfigurationOption"];
        using Process build = Process.Start(new ProcessStartInfo("dotnet", ["msbuild", Path.Combine(RealGame.Root, "client"), .. options]) { RedirectStandardOutput = true, RedirectStandardError = true });
        return build.StandardOutput.ReadToEnd() + build.StandardError.ReadToEnd();
    }

    public void Dispose() => parent.Delete(recursive: true);
}

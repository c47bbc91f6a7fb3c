/*
 * Runs copies of the play and build scripts in a temporary folder, where a shell script takes the
 * place of dotnet. That script makes a "game" which prints two lines and sleeps, and it adds a
 * line to the file "built" for each build. The tests therefore learn from standard output who
 * plays, and from "built" how often something was compiled. The constructor must lay out the
 * folder before start() launches play in it, and Dispose deletes it.
 */
using System.Diagnostics;
using Kessar.Engine;

namespace Kessar.Tests;

// Two first starts of ./play at once, with a compiler that can run only once at a time and a game that runs for minutes.
public sealed class FirstStartTests : IDisposable
{
    /// <summary>
    /// Calls other than publish only print an SDK line. A publish makes the folder busy, which
    /// fails if another build has made it already, so overlapping builds show up as an error. A
    /// file named slip makes one build fail after its program is written, and is used up by that.
    /// DOTNET_ROOT stands in single quotes, so it is read when the game runs and not when it is
    /// built.
    /// </summary>
    const string Compiler = """
        #!/bin/sh
        cd "$(dirname "$0")/.."
        [ "$1" = publish ] || { echo "10.0.100 [/opt/dotnet/sdk]"; exit; }
        mkdir busy || exit 1
        echo "$2" >>built
        sleep 0.7
        mkdir -p client/bin/Release/ready
        printf '#!/bin/sh\necho playing\necho $DOTNET_ROOT\nexec sleep 300\n' >client/bin/Release/ready/kessar
        chmod +x client/bin/Release/ready/kessar
        rmdir busy
        [ ! -e slip ] || { rm slip; exit 1; }
        """;

    public enum First { Plays, IsKilled, HasSlip }

    static readonly string root = Path.GetDirectoryName(Resources.Files.Root);

    readonly string folder = Directory.CreateTempSubdirectory("kessar-start-").FullName;

    public FirstStartTests()
    {
        foreach (string part in (string[])["client", "ui", "platform", "engine", "server", "resources", "scripts", "tools"]) Directory.CreateDirectory(Path.Combine(folder, part));
        foreach (string file in (string[])["play", "scripts/build", "scripts/system.sh", "resources/fonts.txt", "Directory.Build.props"])
            File.Copy(Path.Combine(root, file), Path.Combine(folder, file));
        foreach (string project in (string[])["client/game.csproj", "server/server.csproj"]) File.WriteAllText(Path.Combine(folder, project), "");
        addTool("dotnet", Compiler);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Replaces a tool of the same name. A newly written file is not executable, hence the mode.
    /// </summary>
    void addTool(string name, string script)
    {
        string file = Path.Combine(folder, "tools", name);
        File.WriteAllText(file, script);
        File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }

    /// <summary>
    /// The tools folder leads PATH, so its dotnet is found before an installed one. DOTNET_ROOT
    /// starts out wrong, which shows whether play sets it.
    /// </summary>
    Process start() => Process.Start(new ProcessStartInfo(Path.Combine(folder, "play"), ["--help"])
    {
        RedirectStandardOutput = true,
        Environment = { ["PATH"] = $"{Path.Combine(folder, "tools")}:{Environment.GetEnvironmentVariable("PATH")}", ["DOTNET_ROOT"] = "/an/older/one" },
    });

    /// <summary>
    /// The number is how many builds begin. A killed start still counts one, because its compiler
    /// finishes and the second start uses the result; after a slip the second start builds again,
    /// which makes two.
    /// </summary>
    [Theory]
    [InlineData(First.Plays, true, 1)]
    [InlineData(First.IsKilled, true, 1)]
    [InlineData(First.Plays, false, 1)]
    [InlineData(First.IsKilled, false, 1)]
    [InlineData(First.HasSlip, true, 2)]
    public void Of_two_starts_one_builds_and_the_other_waits_only_for_that(First end, bool hasFlock, int programs)
    {
        if (end == First.HasSlip) File.WriteAllText(Path.Combine(folder, "slip"), "");
        // The shell's status for a command that is not found is 127, so this flock acts as a
        // missing one.
        if (!hasFlock) addTool("flock", "#!/bin/sh\nexit 127");
        string log = Path.Combine(folder, "built");
        using Process first = start();
        // The line in "built" is written before the compiler's pause of 0.7 seconds, so the second
        // start meets a build in progress.
        Assert.True(SpinWait.SpinUntil(() => File.Exists(log), TimeSpan.FromSeconds(30)));
        using Process second = start();
        // Ends the script alone; the compiler that it started runs on.
        if (end == First.IsKilled) first.Kill();

        Assert.Equal("playing", second.StandardOutput.ReadLine());
        Assert.Equal(end == First.Plays ? "playing" : null, first.StandardOutput.ReadLine());
        Assert.Equal(programs, File.ReadLines(log).Count());
        // Each game would sleep for 300 seconds, and it may be a child of the script, so the whole
        // tree has to end.
        foreach (Process each in new[] { first, second }) each.Kill(entireProcessTree: true);
    }

    [Fact]
    public void The_game_uses_the_runtime_of_the_SDK_that_has_built_it()
    {
        using Process game = start();
        // Skips "playing"; the next line is DOTNET_ROOT as the game sees it, expected to be the
        // parent of the "/opt/dotnet/sdk" that the compiler printed.
        game.StandardOutput.ReadLine();
        Assert.Equal("/opt/dotnet", game.StandardOutput.ReadLine());
        game.Kill(entireProcessTree: true);
    }
}

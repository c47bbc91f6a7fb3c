/*
 * Tests the steps around starting the game, partly in this process and partly by running the real
 * `kessar` and `kessar-server` programs from the test's output folder. DataFolder.root serves as
 * the scratch folder for logs, accounts and worlds, and is passed to the programs as --data.
 * PracticeProcess starts a server and Address() returns its address or throws. Server output
 * arrives on its own time, so tests collect it in Out.errorLog and wait with until(). Options are
 * tested by parsing argument lists directly.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Kessar.Tests;

// What the program decides before the game begins: window, log and practice server.
public class StartUpTests : GameTest
{
    /// <summary>
    /// Each row gives the saved size, the display, the resulting width and the number of sizes
    /// offered. A saved size too big for the display gives way to the largest that fits: 2560x1440
    /// on 1920x1080 becomes 1920. An unknown one such as 9x9 is treated like none and gets the
    /// default, here 1280. The smallest size is offered even on a 600x400 display that cannot hold
    /// it.
    /// </summary>
    [Theory]
    [InlineData("1920x1080", 1920, 1080, 1920, 3)]
    [InlineData("1920x1080", 1366, 768, 1280, 2)]
    [InlineData("1920x1080", 2560, 1024, 1280, 2)]
    [InlineData("2560x1440", 2560, 1440, 2560, 4)]
    [InlineData("2560x1440", 1920, 1080, 1920, 3)]
    [InlineData("1280x720", 3840, 2160, 1280, 4)]
    [InlineData("640x480", 1920, 1080, 640, 3)]
    [InlineData("9x9", 1920, 1080, 1280, 3)]
    [InlineData("", 3840, 2160, 2560, 4)]
    [InlineData("", 3840, 1600, 1920, 4)]
    [InlineData("", 2560, 1440, 1920, 4)]
    [InlineData("", 1920, 1200, 1280, 3)]
    [InlineData("", 1920, 1080, 1280, 3)]
    [InlineData("", 1366, 768, 1280, 2)]
    [InlineData("", 1024, 768, 640, 1)]
    [InlineData("", 600, 400, 640, 1)]
    public void Only_sizes_that_fit_are_restored_and_offered(string chosen, int displayWidth, int displayHeight, int width, int offered)
    {
        Preferences.set("window", chosen);
        // Replaces the query for the real display, so the result does not depend on the machine.
        Engine.Screen.Display = () => (displayWidth, displayHeight);
        StartScene.restoreSize();
        Assert.Equal((width, offered), (Engine.Screen.Width, StartScene.sizes.Length));
    }

    [Fact]
    public void Each_line_of_each_error_is_logged_with_its_time()
    {
        LogFile.open(DataFolder.root, GameMidlet.VERSION);
        // The same error is printed twice to show that repeats are logged in full. The check skips
        // the first line, which holds the version.
        for (int i = 0; i < 2; i++) Out.printError("one\nat a place");
        Assert.Equal(["one", "at a place", "one", "at a place"], readLines()[1..]);
    }

    [Fact]
    public void The_log_begins_with_the_version_and_the_system()
    {
        LogFile.open(DataFolder.root, GameMidlet.VERSION);
        string first = Assert.Single(readLines());
        Assert.StartsWith($"Kessar {GameMidlet.VERSION}, ", first);
        Assert.Contains(RuntimeInformation.OSDescription, first);
    }

    // Each line begins with its time.
    string[] readLines()
    {
        // `time` only supplies the length of the prefix to cut off. Only the day is compared, so
        // the time of day may differ.
        const string time = "2027-01-15 08:00:00Z ", day = "2027-01-15 ";
        using StreamReader log = readLog();
        string[] lines = log.ReadToEnd().Split(Environment.NewLine, StringSplitOptions.RemoveEmptyEntries);
        Assert.All(lines, line => Assert.StartsWith(day, line));
        return [.. lines.Select(line => line[time.Length..])];
    }

    /// <summary>
    /// The log is still open for writing, so the reader has to allow shared writing or it could not
    /// open the file.
    /// </summary>
    static StreamReader readLog() =>
        new(new FileStream(Path.Combine(DataFolder.root, LogFile.NAME), FileMode.Open, FileAccess.Read, FileShare.ReadWrite));

    [Fact]
    public void The_log_ends_at_16_MB_and_errors_still_reach_the_terminal()
    {
        const int MEGABYTE = 1 << 20;
        TextWriter before = Console.Error;
        using StringWriter terminal = new();
        // The redirection is needed only while LogFile.open runs. The late error still reaches
        // `terminal` after Console.Error is restored, so open must have kept the writer it found.
        Console.SetError(terminal);
        LogFile.open(DataFolder.root, GameMidlet.VERSION);
        Console.SetError(before);
        // Twenty lines of 1 MB exceed the limit by about four, so the last ones must be dropped.
        for (int i = 0; i < 20; i++) Out.debugLog.WriteLine(new string('x', MEGABYTE));

        using StreamReader log = readLog();
        Assert.InRange(log.BaseStream.Length, 16 * MEGABYTE, 17 * MEGABYTE);
        Assert.EndsWith(" This log is full.|", log.ReadToEnd().ReplaceLineEndings("|"));

        Out.printError("late");
        // The terminal gets the error alone, without a time and without any of the debug lines.
        Assert.Equal("late" + Environment.NewLine, terminal.ToString());
    }

    [Fact]
    public void A_missing_or_failed_practice_server_is_reported()
    {
        StringWriter errors = new();
        // Server output is written from another thread. The synchronized writer locks itself on
        // each write, so the `lock (Out.errorLog)` in the wait below keeps the text from changing
        // while it is read.
        Out.errorLog = TextWriter.Synchronized(errors);
        using PracticeProcess missing = new(Path.Combine(DataFolder.root, "nothing"));
        using PracticeProcess refusing = new(serverProgram, "--world", Path.Combine(DataFolder.root, "nowhere"));

        // One program does not exist and the other refuses to run without its world; callers see
        // an IOException for both.
        Assert.Throws<IOException>(missing.Address);
        Assert.Throws<IOException>(refusing.Address);
        until(() => { lock (Out.errorLog) return errors.ToString().Contains("nowhere"); }, "the server's complaint");
    }

    [Fact]
    public void A_practice_server_without_its_execute_bit_gets_it_back()
    {
        // Other tests start the same program file, so they too depend on Address() restoring the
        // bit.
        File.SetUnixFileMode(serverProgram, UnixFileMode.UserRead | UnixFileMode.UserWrite);
        using PracticeProcess server = new(serverProgram, "--data", DataFolder.root);
        Assert.StartsWith("http", server.Address());
    }

    [Fact]
    public void All_faults_in_an_edited_world_or_saved_game_are_shown_before_the_end()
    {
        // The world folder exists but is empty. Both missing files must be named in one run, so
        // that an editor of the world need not find them one at a time.
        string world = Directory.CreateDirectory(Path.Combine(DataFolder.root, "world")).FullName, told = faultsOf("--world", world);
        Assert.Contains("monsters.tsv: this file is missing", told);
        Assert.Contains("skills.tsv: this file is missing", told);

        // The text breaks off inside the array, so it is not valid JSON.
        File.WriteAllText(Path.Combine(DataFolder.root, "accounts.json"), "{ \"Accounts\": [");
        Assert.Contains("accounts.json", faultsOf("--data", DataFolder.root));
    }

    /// <summary>
    /// Runs a server with the options until WorldIsWrong is called and returns the errors logged by
    /// that moment. Text that arrived after the callback would be absent, so the callers also prove
    /// that the faults come first.
    /// </summary>
    string faultsOf(params string[] options)
    {
        StringWriter errors = new();
        Out.errorLog = TextWriter.Synchronized(errors);
        string told = null;
        using PracticeProcess server = new(serverProgram, options) { WorldIsWrong = () => told = errors.ToString() };
        server.Start();
        until(() => told != null, "the end");
        return told;
    }

    [Fact]
    public void The_practice_server_saves_before_the_game_ends()
    {
        // Leaving the block disposes of the server. The file is checked directly afterwards, so
        // disposal has to wait for the save.
        using (PracticeProcess server = new(serverProgram, "--data", DataFolder.root)) server.Address();
        Assert.True(File.Exists(Path.Combine(DataFolder.root, "accounts.json")));
    }

    [Fact]
    public void A_practice_server_with_a_locked_saved_game_starts_on_retry()
    {
        Out.errorLog = TextWriter.Null;
        using PracticeProcess server = new(serverProgram, "--data", DataFolder.root);
        // A server inside this process holds the account folder, so the first start fails. Once it
        // is disposed of, the same PracticeProcess must succeed, which means that a failed start
        // may not be remembered.
        using (new Server.PracticeServer(new() { AccountFolder = DataFolder.root })) Assert.Throws<IOException>(server.Address);
        Assert.StartsWith("http", server.Address());
    }

    [Fact]
    public void A_killed_practice_server_restarts_at_the_same_address()
    {
        StringWriter errors = new();
        (Out.errorLog, Out.debugLog) = (TextWriter.Synchronized(errors), TextWriter.Null);
        using PracticeProcess server = new(serverProgram, "--data", DataFolder.root);
        // The address has to be set first, because fetchList() builds its request from it.
        string address = server.Address(), before = fetchList();

        using (Process killed = Array.Find(Process.GetProcessesByName("kessar-server"), isOfThisTest))
        {
            killed.Kill();
            killed.WaitForExit();
        }

        // Waits until the death has been noticed; before that, Address() could still answer for
        // the killed process.
        until(() => { lock (Out.errorLog) return errors.ToString().Contains("has ended"); }, "the news of its end");
        Assert.Equal(address, server.Address());
        Assert.Equal(before, fetchList());

        string fetchList()
        {
            using HttpClient http = new(new HttpClientHandler { UseProxy = false });
            return http.GetStringAsync(address + "/krov/sv_pc_zorvek.txt").Result;
        }

        // Other servers may be running under the same name. The command line contains this test's
        // data folder, which singles out the right one.
        static bool isOfThisTest(Process process) => File.ReadAllText($"/proc/{process.Id}/cmdline").Contains(DataFolder.root);
    }

    [Fact]
    public void A_start_waits_for_a_closing_game_to_release_its_folder()
    {
        const int MILLISECONDS = 300;
        Assert.True(DataFolder.claim());
        // After this call a second claim waits for the folder. The timer releases it 300 ms later
        // from another thread, so the claim below succeeds only by waiting. The next test leaves
        // the call out, and there the second start gives up.
        DataFolder.onWindowOpen();
        using Timer end = new(_ => DataFolder.release(), null, MILLISECONDS, Timeout.Infinite);
        Assert.True(DataFolder.claim());
        DataFolder.release();
    }

    [Fact]
    public void A_second_start_ends_silently_while_the_first_one_loads()
    {
        const int FOLDER_IN_USE = 3;
        // This process plays the first game and must hold the folder until the second one has
        // exited.
        Assert.True(DataFolder.claim());
        using Process second = Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "kessar"), ["--data", DataFolder.root])
        {
            RedirectStandardError = true,
            // The game asks for a display first.
            Environment = { ["SDL_VIDEODRIVER"] = "dummy" },
        });
        // Reading to the end comes before waiting, since a child that filled the pipe would
        // otherwise block and never exit.
        string words = second.StandardError.ReadToEnd();
        second.WaitForExit();
        DataFolder.release();
        Assert.Equal(("", FOLDER_IN_USE), (words, second.ExitCode));
    }

    static string serverProgram => Path.Combine(AppContext.BaseDirectory, "kessar-server");

    /// <summary>
    /// The rows cover a missing value, an address without a scheme, a scheme other than the web's,
    /// an empty folder and an option that is not accepted. The message must name the option so that
    /// the player knows which one to correct.
    /// </summary>
    [Theory]
    [InlineData("--servers")]
    [InlineData("--servers", "example.org")]
    [InlineData("--account-site", "file:///etc")]
    [InlineData("--data", "")]
    [InlineData("--sound", "off")]
    public void A_wrong_option_is_named(params string[] args) =>
        Assert.Contains(args[0], Assert.Throws<FormatException>(() => new Options(args)).Message);

    [Fact]
    public void Players_get_the_operators_addresses_unless_they_name_others()
    {
        // These values apply to the whole process. They are cleared in the finally block because
        // other tests, such as the one for bots, expect no operator addresses.
        AppContext.SetData(Options.SERVERS, "https://operator.example.org");
        AppContext.SetData(Options.ACCOUNT_SITE, "https://accounts.example.org/");
        try
        {
            // The trailing slash is removed, so paths can be appended with a slash of their own.
            Assert.Equal("https://accounts.example.org", new Options([]).AccountSite);
            Assert.Equal("http://example.org", new Options(["--account-site", "http://example.org"]).AccountSite);
            Assert.Equal("operator.example.org", new Options([]).Servers.Host);
            Assert.Equal("example.org", new Options(["--servers", "http://example.org"]).Servers.Host);
            Assert.Contains("they come from https://operator.example.org", Options.Help);
            // Load tests are not for players.
            Assert.DoesNotContain("bots", Options.Help);
            Assert.Throws<FormatException>(() => new Options(["--bots"]));
        }
        finally
        {
            AppContext.SetData(Options.SERVERS, null);
            AppContext.SetData(Options.ACCOUNT_SITE, null);
        }
        // With neither an option nor an operator's value, the servers are null but the account
        // site is an empty string.
        Assert.Equal((null, ""), (new Options([]).Servers, new Options([]).AccountSite));
    }

    /// <summary>
    /// Writing to /dev/full fails, and `2&gt;&amp;-` closes the error output altogether. The option
    /// `--sound off` is refused, so the game has a message to write and must still exit with 2. The
    /// shell receives the program's path as $0, which avoids quoting it, and exec makes the exit
    /// code the game's own.
    /// </summary>
    [Theory, InlineData("/dev/full"), InlineData("&-")]
    public void An_unwritable_error_output_does_not_change_the_exit_code(string output)
    {
        using Process game = Process.Start("sh", ["-c", $"exec \"$0\" --sound off 2>{output}", Path.Combine(AppContext.BaseDirectory, "kessar")]);
        game.WaitForExit();
        Assert.Equal(2, game.ExitCode);
    }

    [Fact]
    public void Bots_are_off_unless_asked_for()
    {
        // The option is accepted here because no operator addresses are set; with them, the test
        // above expects it to be refused.
        Options asked = new(["--bots", "--terms", "https://example.org/terms"]);

        Assert.False(new Options([]).Bots);
        Assert.Equal((true, "https://example.org/terms"), (asked.Bots, asked.Terms));
        Assert.Contains(ControllerTestGame.PASSWORD_VARIABLE, Options.Help);
    }
}

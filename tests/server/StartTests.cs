/*
 * Checks how the server starts: the argument parser is called directly, while the kessar-server
 * program beside the tests runs as a child process. A test goes on only when that process is known
 * to be up, either from a first output line that begins with "ready" or from an accepted
 * connection. Servers that got that far are ended with Kill.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Kessar.Server.Tests;

// Mistakes when the server is started by hand.
public sealed class StartTests
{
    /// <summary>
    /// Parse reports a refusal by returning null. The cases are an option without a value, a value
    /// that is no number, a port above 65535 and a stray word after --owned.
    /// </summary>
    [Theory]
    [InlineData("--help")]
    [InlineData("--port")]
    [InlineData("--port many")]
    [InlineData("--list-port 70000")]
    [InlineData("--owned by --port 1")]
    public void Invalid_arguments_are_refused(string line) => Assert.Null(CommandLine.Parse(line.Split(' ')));

    [Fact]
    public void Arguments_may_have_any_order()
    {
        (ServerOptions options, bool isOwned) = CommandLine.Parse("--port 2 --owned --list-port 2 --data here".Split(' '))!;

        Assert.Equal((2, 2, "here", true), (options.Port, options.ListPort, options.AccountFolder, isOwned));
    }

    [Fact]
    public void A_saved_game_is_locked_until_its_server_ends()
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("kessar-accounts-");
        using Process first = Start();
        // Blocks until the first server is ready; without this wait the second could take the lock
        // first.
        Assert.StartsWith("ready", first.StandardOutput.ReadLine());

        using Process second = Start();
        Assert.Contains(folder.FullName, second.StandardError.ReadToEnd());
        second.WaitForExit();
        Assert.Equal(1, second.ExitCode);

        // Kill leaves the server no chance to tidy up, so the lock has to vanish with its process.
        first.Kill();
        using Process next = Start();
        Assert.StartsWith("ready", next.StandardOutput.ReadLine());
        next.Kill();
        next.WaitForExit();
        folder.Delete(recursive: true);

        Process Start() => Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "kessar-server"), ["--data", folder.FullName])
        {
            RedirectStandardOutput = true, RedirectStandardError = true,
        })!;
    }

    // The log goes to a full disk, and then the terminal closes.
    [Fact]
    public void A_server_keeps_running_when_its_log_is_unwritable()
    {
        // Reserved until the server listens there: a port that is merely free may go to another program.
        using Socket reserved = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        // Lets the server bind the port while this socket still holds it. This socket never
        // listens, so connections are refused until the server does.
        reserved.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.ReuseAddress, true);
        reserved.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        int port = ((IPEndPoint)reserved.LocalEndPoint!).Port;
        // The shell takes program as $0 and the rest as $@. Its exec turns the shell into the
        // server, so server.Id is the process that HUP must reach. Writes to /dev/full fail for
        // lack of space.
        string program = Path.Combine(AppContext.BaseDirectory, "kessar-server");
        using Process server = Process.Start("sh", ["-c", "exec \"$0\" \"$@\" >/dev/full 2>&1", program, "--port", $"{port}"]);

        try
        {
            // The second login succeeds only if the server outlived the first hang-up.
            for (int visit = 0; visit < 2; visit++)
            {
                using TestClient client = Connect();
                client.Send(TestPlayer.Login("guest", "secret"));
                client.CatchUp();
                using Process hangUp = Process.Start("kill", ["-HUP", server.Id.ToString()]);
                hangUp.WaitForExit();
            }
        }
        finally
        {
            server.Kill();
        }

        TestClient Connect()
        {
            for (Stopwatch waited = Stopwatch.StartNew(); ; Thread.Sleep(100))
            {
                try
                {
                    return new(port);
                }
                catch (SocketException) when (!server.HasExited && waited.Elapsed.TotalSeconds < 30) { }
            }
        }
    }
}

/*
 * Feeds the client cut, altered and random messages and checks that its error handling copes with
 * them. The generators draw frames, startOver rebuilds the world, and check sends one frame, then
 * looks at the error count, the memory and the effect of a plain message sent after it. Meanwhile
 * watch notes when a handler reads past the end, so that this cannot go unreported. The
 * constructor redirects the static writers of Out and subscribes watch; Dispose undoes both.
 */
using System.Runtime.ExceptionServices;
using CsCheck;

namespace Kessar.Tests;

// Every message is handled, a failure is reported once, and the next message works.
public class NoiseTests : PlayingTest
{
    // No count in a message of a few hundred bytes may make the game ask for this much memory.
    const long MUCH_MEMORY = 64 << 20;

    // Valid messages of all kinds.
    static readonly sbyte[][] samples = [.. ArrivalTests.ServerFrames.SelectMany(row => row.Data.Split('|'))
        .Concat(LoginTests.SecretFrames)
        .Concat(Blobs.Replies.Select(reply => "E4" + reply.Key + reply.Value))
        .Concat([OwnArrival, MapArrival, "E4 C6" + Blobs.Waypoints, "E4 92 0000 00000000" + Blobs.Monster])
        .Concat(["E4 8D 00007000" + Blobs.Block(Blobs.Picture), "E4 94 'Sure?' 01" + Blobs.Block(Blobs.Picture)])
        .Select(Wire.Bytes)];

    // Small numbers are frequent: they pass for counts, ids and flags, and lead deeper into a handler.
    static readonly Gen<sbyte> noise = Gen.Frequency((3, Gen.SByte[0, 3]), (1, Gen.SByte));

    static readonly Gen<sbyte[]> sample = Gen.Int[0, samples.Length - 1].Select(i => samples[i]);

    /// <summary>
    /// One to four bytes are overwritten in a copy, because the samples are shared. The place wraps
    /// round: 999 in a frame of 10 bytes hits index 9.
    /// </summary>
    static readonly Gen<sbyte[]> spoilt = Gen.Select(sample, Gen.Select(Gen.Int[0, 999], noise).Array[1, 4], (frame, spots) =>
    {
        sbyte[] copy = [.. frame];
        foreach ((int at, sbyte value) in spots) copy[at % copy.Length] = value;
        return copy;
    });

    /// <summary>
    /// The first byte is drawn from the command groups only, so the handlers behind a group are
    /// reached far more often than through plain.
    /// </summary>
    static readonly Gen<sbyte[]> grouped = Gen.Select(Gen.SByte[CmdMsg.CMD_NEW, CmdMsg.CMD_INGAME], Gen.SByte, noise.Array[0, 80],
        (group, command, payload) => (sbyte[])[group, command, .. payload]);

    static readonly Gen<sbyte[]> plain = Gen.Select(Gen.SByte, noise.Array[0, 80], (command, payload) => (sbyte[])[command, .. payload]);

    readonly StringWriter log = new();
    /// <summary>
    /// FirstChanceException is raised for the whole process; this id keeps out what other threads
    /// throw.
    /// </summary>
    readonly int thread = Environment.CurrentManagedThreadId;
    bool hasRunOut;

    public NoiseTests()
    {
        (Out.errorLog, Out.debugLog) = (log, TextWriter.Null);
        AppDomain.CurrentDomain.FirstChanceException += watch;
    }

    public override void Dispose()
    {
        AppDomain.CurrentDomain.FirstChanceException -= watch;
        (Out.errorLog, Out.debugLog) = (Console.Error, Console.Out);
        base.Dispose();
    }

    [Fact]
    public void A_message_cut_at_any_byte_is_handled()
    {
        foreach (sbyte[] frame in samples)
        {
            startOver();
            // A frame of 5 bytes gives cuts of 1 to 4 bytes, all played in the same world.
            for (int length = 1; length < frame.Length; length++) check(frame[..length]);
        }
    }

    [Fact]
    public void Twenty_thousand_random_messages_are_handled()
    {
        // Each message meets what the earlier ones left, so a failure can only be repeated as a whole run: the seed is fixed.
        PCG random = new(1, 1);
        Gen<sbyte[]> anything = Gen.Frequency((2, spoilt), (1, grouped), (1, plain));
        for (int i = 0; i < 20_000; i++)
        {
            // Up to 20 messages build on each other, then the world is made anew, 1,000 times in
            // all.
            if (i % 20 == 0) startOver();
            check(anything.Generate(random, null, out _));
        }
    }

    /// <summary>
    /// Bytes are printed as signed numbers: E5 is 229 - 256 = -27. A group prints two, so E2 94
    /// gives -30/-108.
    /// </summary>
    [Theory]
    [InlineData("E5 00 01", "-27")]
    [InlineData("80", "-128")]
    [InlineData("E3 03", "-29/3")]
    [InlineData("E4 64 00", "-28/100")]
    [InlineData("E2 94 00", "-30/-108")]
    [InlineData("E1 3C", "-31/60")]
    public void A_command_without_a_handler_is_dropped_with_a_debug_line(string frame, string numbers)
    {
        TextWriter usual = Out.debugLog;
        Out.debugLog = new StringWriter();

        receive(frame);

        string said = Out.debugLog.ToString();
        Out.debugLog = usual;
        Assert.Equal($"aaa: no handler for {numbers}", said.TrimEnd());
        Assert.Equal(("", ""), (log.ToString(), session.Bytes));
    }

    /// <summary>
    /// Runs before any catch block does, so it also sees an exception that a handler swallows.
    /// </summary>
    void watch(object sender, FirstChanceExceptionEventArgs e) =>
        hasRunOut |= e.Exception is EndOfStreamException && Environment.CurrentManagedThreadId == thread;

    void startOver()
    {
        furnish();
        arrive();
    }

    void check(sbyte[] frame)
    {
        log.GetStringBuilder().Clear();
        hasRunOut = false;
        (int errors, long memory) = (Out.errors, GC.GetAllocatedBytesForCurrentThread());

        Wire.Receive(frame);

        int reports = Out.errors - errors;
        // One report at most, and exactly one if the message ended too early or the connection was
        // dropped.
        if (reports > 1 || reports == 0 && (hasRunOut || GameCanvas.isDisconnected))
            Assert.Fail($"{Convert.ToHexString(Util.cast(frame))} was reported {reports} times:\n{log}");
        // Counts all that this thread allocated, even what has been collected since.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - memory, 0, MUCH_MEMORY);

        // Without the reset, the 7 left by the previous check would pass for a new one.
        Me.luong = 0;
        receive("E2 B8 00000007");
        Assert.Equal(7, Me.luong);
    }
}

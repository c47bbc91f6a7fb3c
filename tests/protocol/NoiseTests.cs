using CsCheck;

namespace Kessar.Tests;

/// Whatever arrives is dealt with, reported once at most, and leaves the next message working.
public class NoiseTests : PlayingTest
{
    static readonly sbyte[][] samples = [.. ArrivalTests.Frames.Cast<object[]>().SelectMany(row => ((string)row[0]).Split('|')).Select(Wire.Bytes)];

    /// Small numbers are the likely ones: they pass for counts, ids and flags, and lead deeper into a handler.
    static readonly Gen<sbyte> noise = Gen.Frequency((3, Gen.SByte[0, 3]), (1, Gen.SByte));

    static readonly Gen<sbyte[]> sample = Gen.Int[0, samples.Length - 1].Select(i => samples[i]);

    static readonly Gen<sbyte[]> cut = Gen.Select(sample, Gen.Int[1, 100], (frame, length) => frame[..Math.Min(length, frame.Length)]);

    static readonly Gen<sbyte[]> spoilt = Gen.Select(sample, Gen.Select(Gen.Int[1, 100], noise).Array[1, 4], (frame, spots) =>
    {
        sbyte[] copy = [.. frame];
        foreach ((int at, sbyte value) in spots) copy[at % copy.Length] = value;
        return copy;
    });

    static readonly Gen<sbyte[]> grouped = Gen.Select(Gen.SByte[CmdMsg.CMD_NEW, CmdMsg.CMD_INGAME], Gen.SByte, noise.Array[0, 80],
        (group, command, payload) => (sbyte[])[group, command, .. payload]);

    static readonly Gen<sbyte[]> anything = Gen.OneOf(cut, spoilt, grouped, noise.Array[1, 80]);

    int received;

    [Fact]
    public void Noise()
    {
        StringWriter log = new();
        Out.errorLog = log;
        try
        {
            anything.Sample(check, iter: 20_000, threads: 1, print: frame => Convert.ToHexString(Util.cast(frame)));
        }
        finally
        {
            Out.errorLog = Console.Error;
        }

        void check(sbyte[] frame)
        {
            if (received++ % 20 == 0) arrive();
            int errors = Out.errors;
            log.GetStringBuilder().Clear();
            GlobalMessage.gI().onMessage(new(frame[0], frame[1..]) { isInGame = true });
            Assert.True(Out.errors - errors <= 1, $"reported {Out.errors - errors} times:\n{log}");

            Me.luong = 0;
            receive("E2 B8 00000007");
            Assert.Equal(7, Me.luong);
        }
    }
}

/*
 * Pins the bytes of outgoing frames against hex written by hand, with spaces only for reading.
 * Check writes the fields with a ByteWriter and compares the whole frame, while the theory
 * compares only the header and the total length.
 */
namespace Kessar.Server.Tests;

public sealed class FrameTests
{
    [Fact]
    public void Frames_have_the_bytes_that_clients_read()
    {
        Check("7E 0000", MainCommand.Ping, _ => { });
        // A service command puts its own byte, 84, inside the payload, so the length is 2 for one
        // field byte.
        Check("E4 0002 84 00", ServiceCommand.CreateCharacter, w => w.Bool(false));
        Check("E9 0009 00000001 0003 616263", MainCommand.ChatOnMap, w => w.Int(1).Text("abc"));
        Check("FF 000B 00 00000032 0000000A 00 00", MainCommand.MonsterIsHit, w => w.Byte(0).Int(50).Int(10).Bool(false).Byte(0));
    }

    [Theory]
    [InlineData(65535, "05 FFFF")]
    [InlineData(65536, "E0 05 00010000")]
    public void Long_payloads_take_the_long_form(int length, string header)
    {
        byte[] frame = Frame.Write(MainCommand.GroundItemAppears, new byte[length]);
        byte[] expected = Convert.FromHexString(header.Replace(" ", ""));
        Assert.Equal(expected, frame[..expected.Length]);
        Assert.Equal(expected.Length + length, frame.Length);
    }

    static void Check(string frame, Command command, Action<ByteWriter> fields)
    {
        var payload = new ByteWriter();
        fields(payload);
        Assert.Equal(frame.Replace(" ", ""), Convert.ToHexString(Frame.Write(command, payload.Written)));
    }
}

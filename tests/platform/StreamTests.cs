/*
 * Pins the exact bytes that myWriter produces and the way ReaderQor takes such bytes apart,
 * including what each does at its limits. Expected bytes are written as hex text: the writer's
 * sbyte array passes through Util.cast to be compared, and hex turns text into input for the
 * readers.
 */
namespace Kessar.Tests;

public class StreamTests : GameTest
{
    /// <summary>
    /// Numbers go out with the high byte first and lose what does not fit: 70000 is 0x11170, so
    /// 1170 remains. The count before a UTF text is in bytes, not characters, and a lone surrogate
    /// becomes the three bytes of U+FFFD. writeString keeps just the low byte of a character, so
    /// U+1EC7 ends as C7.
    /// </summary>
    public static TheoryData<Action<myWriter>, string> Writes => new()
    {
        { w => w.writeShort(-2), "FFFE" },
        { w => w.writeShort(70000), "1170" },
        { w => w.writeInt(1), "00000001" },
        { w => w.writeLong(-1), "FFFFFFFFFFFFFFFF" },
        { w => w.writeUTF(""), "0000" },
        { w => w.writeUTF("\u00E9"), "0002C3A9" },
        { w => w.writeUTF("\uD800"), "0003EFBFBD" },
        { w => w.writeString("\u00E9"), "0001E9" },
        { w => w.writeString("\u1EC7"), "0001C7" },
        { w => w.writeChar('A'), "0041" },
        { w => w.writeBoolean(true), "01" },
        { w => w.write([1, 2, 3, 4], 1, 2), "0203" },
    };

    [Theory, MemberData(nameof(Writes))]
    public void Writer_keeps_the_wire_form(Action<myWriter> write, string bytes)
    {
        myWriter w = new();
        Assert.Null(w.getData());
        write(w);
        Assert.Equal(bytes, Convert.ToHexString(Util.cast(w.getData())));
    }

    [Fact]
    public void Writer_grows_without_losing_a_byte()
    {
        myWriter w = new();
        for (int i = 0; i < 2048; i++) w.writeByte(i);
        Assert.Equal(2048, w.lenght);
        w.writeByte(7);
        // lenght is the size of the buffer, not of the content: the 2049th byte takes it from 2048
        // to 3073, while getData returns the 2049 bytes written.
        Assert.Equal(3073, w.lenght);
        Assert.Equal(Enumerable.Range(0, 2048).Select(i => (sbyte)i).Append((sbyte)7), w.getData());
    }

    [Fact]
    public void A_text_too_long_for_its_count_is_refused_whole()
    {
        myWriter w = new();
        // 40000 would fit an unsigned 16-bit count, so the limit lies lower. The check must come
        // before the count is written, or getData would no longer be null.
        Assert.Throws<ArgumentException>(() => w.writeUTF(new string('a', 40000)));
        Assert.Null(w.getData());
    }

    [Fact]
    public void A_single_byte_past_the_end_is_zero_and_reported()
    {
        GameCanvas.isDisconnected = false;
        ReaderQor r = new([5]);
        Assert.Equal(5, r.readByte());
        Assert.False(GameCanvas.isDisconnected);
        // Past the end, a single byte reads as 0 and sets the static flag, whereas readInt throws.
        Assert.Equal(0, r.readByte());
        Assert.Equal(0, r.available());
        Assert.True(GameCanvas.isDisconnected);
        Assert.Throws<EndOfStreamException>(() => r.readInt());
    }

    [Theory]
    [InlineData("000541 42")]
    [InlineData("8000")]
    [InlineData("7FFF")]
    public void A_text_longer_than_what_is_left_fails(string bytes) =>
        Assert.Throws<EndOfStreamException>(() => new ReaderQor(hex(bytes)).readUTF());

    [Fact]
    public void Values_read_as_signed_or_unsigned()
    {
        Assert.Equal(-2, new ReaderQor(hex("FFFE")).readShort());
        Assert.Equal(65534, new ReaderQor(hex("FFFE")).readUnsignedShort());
        Assert.Equal([true, false, false], hex("01 00 FF").Select(b => new ReaderQor([b]).readBoolean()));
        // ReaderQor.read keeps the sign, so a byte FF and the end of the data both give -1;
        // DataInputStreamQor gives 255 for that byte.
        Assert.Equal(-1, new ReaderQor([-1]).read());
        Assert.Equal(255, new DataInputStreamQor([-1]).read());
        Assert.Equal(-1, new ReaderQor([]).read());
    }

    static sbyte[] hex(string text) => Util.cast(Convert.FromHexString(text.Replace(" ", "")));
}

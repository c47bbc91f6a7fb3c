/*
 * Pins the results of the integer mathematics, the key codes, the stored files and the counted
 * arrays. Many expected values differ from exact mathematics on purpose of the test: they hold the
 * rounding that Util really applies, so a more precise formula would fail here.
 */
namespace Kessar.Tests;

public class UtilTests : GameTest
{
    [Fact]
    public void Trigonometry_keeps_its_tables_and_rounding()
    {
        // Sines are scaled by 1024, and angles outside the circle are brought back into it: -30
        // gives the same -512 as 330 degrees would.
        Assert.Equal([512, 1024, -512, -18, -512, 0], new[] { 30, 90, 210, 359, -30, 720 }.Select(Util.sin));
        Assert.Equal([512, 0, -512, 512], new[] { 60, 90, 240, 300 }.Select(Util.cos));
        Assert.Equal([1024, -1024, 1024, -int.MaxValue], new[] { 45, 135, 225, 270 }.Select(Util.tan));
        // The argument is a tangent times 1024, and the result is rounded up to a whole degree: 18
        // still gives 1, but 19 gives 2.
        Assert.Equal([0, 1, 2, 45, 46, 90], new[] { 0, 18, 19, 1024, 1025, 100000 }.Select(a => Util.atan(a)));
        // Products are rounded down, not towards zero: 3 * 512 / 1024 is 1.5 and gives 1, while
        // -1.5 gives -2.
        Assert.Equal([-5, 1, -2], [Util.xetVX(180, 5), Util.xetVX(60, 3), Util.xetVX(120, 3)]);
        Assert.Equal(-1, Util.xetVY(270, 1));
    }

    /// <summary>
    /// A positive dy points down the screen and gives 90. A slope too small for the table still
    /// keeps its quadrant, so (2000, -1) gives 360 and not 0.
    /// </summary>
    [Theory]
    [InlineData(10, 0, 0)]
    [InlineData(10, 10, 45)]
    [InlineData(-10, 10, 135)]
    [InlineData(-10, -10, 225)]
    [InlineData(10, -10, 315)]
    [InlineData(0, 5, 90)]
    [InlineData(0, 0, 270)]
    [InlineData(2000, -1, 360)]
    [InlineData(-2000, 1, 180)]
    public void Angles_point_along_x_and_grow_downwards(int dx, int dy, int angle) => Assert.Equal(angle, Util.angle(dx, dy));

    [Fact]
    public void Square_roots_are_as_rough_as_movement_expects()
    {
        // The integer root is not even monotonic: 9 gives 3, but 11 gives 2 and 16 gives 3.
        Assert.Equal([0, 1, 1, 2, 2, 3, 3, 2, 3, 5, 10, 256], new[] { 1, 2, 3, 4, 5, 8, 9, 11, 16, 25, 100, 65536 }.Select(a => Util.sqrt(a)));
        Assert.Equal(10.0326, Util.sqrt(100f), 0.001);
        Assert.Equal(5, Util.distance(0, 0, 3, 4));
    }

    /// <summary>
    /// The prefixes are case-sensitive, so ShiftI is unknown and gives 0. Caps lock and shift
    /// cancel each other for a letter, but caps lock leaves a shifted digit as it is.
    /// </summary>
    [Theory]
    [InlineData("I", 'i')]
    [InlineData("shiftI", 'I')]
    [InlineData("CapsLockI", 'I')]
    [InlineData("CapsLockshiftI", 'i')]
    [InlineData("shiftAlpha0", ')')]
    [InlineData("CapsLockshiftAlpha8", '*')]
    [InlineData("Keypad5", '5')]
    [InlineData("Return", -5)]
    [InlineData("ShiftI", 0)]
    [InlineData("Tab", 0)]
    public void Keys_map_to_the_codes_of_the_game(string key, int code) => Assert.Equal(code, KeyMapQor.map(key));

    [Fact]
    public void A_stored_file_reads_back_and_hides_its_first_bytes()
    {
        sbyte[] data = [.. Enumerable.Range(0, 40).Select(i => (sbyte)i)];
        Assert.True(Util.writeFile("f", data, true));
        Assert.Equal(Util.cast(data), Util.readFiles("f", true));
        byte[] raw = Util.readFiles("f", false);
        // With the flag set, just the first 16 bytes are changed on disk; the other 24 of the 40
        // stay readable.
        Assert.Equal(Enumerable.Range(16, 24).Select(i => (byte)i), raw[16..]);
        Assert.DoesNotContain(Enumerable.Range(0, 16), i => raw[i] == i);
        Assert.False(Util.writeFile("g", null, true));
        Assert.Null(Util.readFiles("g", true));
    }

    /// <summary>
    /// The first four bytes are a signed count. A surplus byte is left over, but a negative count,
    /// or one beyond the remaining bytes, gives null.
    /// </summary>
    [Theory]
    [InlineData("00000002 0102 03", "0102")]
    [InlineData("00000000", "")]
    [InlineData("FFFFFFFF 01", null)]
    [InlineData("7FFFFFFF 01", null)]
    public void A_counted_array_must_fit_what_is_left(string bytes, string read)
    {
        Out.errorLog = TextWriter.Null;
        Assert.Equal(read == null ? null : Wire.Bytes(read), Util.readByteArray(Wire.Reader(bytes)));
    }
}

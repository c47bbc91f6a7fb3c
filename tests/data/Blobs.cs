/*
 * Holds sample payloads as text in which hexadecimal digits stand for bytes and quoted words for
 * strings; Wire.Bytes turns such text into bytes. Larger payloads are put together from smaller
 * ones, and Block places a length before a nested part. The order of numbers and the counts inside
 * a payload belong to its format, so an entry cannot be added or removed without adjusting what
 * stands around it.
 */
namespace Kessar.Tests;

/// One small payload of each kind, with something in every table.
static class Blobs
{
    /// <summary>
    /// Line breaks and gaps only group the digits for the reader, but they stay in the string, so
    /// whoever reads the notation has to skip them. Spaces between quotes belong to the text.
    /// </summary>
    public const string DataHead = """
        00000007
        0000000A 0001 0005 000A 000B 000C
        0000000C 0001 0003 01 01 0064 FFFF 0002
        00000022 0001 0000 0002 01  01 05 0001 0002 0003 0000 0000 0000 0000 0000 0009 0004 0005 0006  00
        01  02 05 00C8 06 0001
        0001 "Rats" 01 07 02 0009 "Bring them"
        03 0000000000000064 00000000000000C8 000000000000012C
        01 00000001  01 00000002  01 00000003  01 00000004  01 00000005
        01 00000006  01 00000007  01 00000008  01 00000009  01 0000000A
        01 15 01 "Burn" 0030
        0001 03 "Hero" 0011 0012
        01 0000000B  01 0000000C  01 0000000D  02 00000064 000000C8  0000000E  01 0000000F  01 00000010  01 00000011
        02  02 0001 0002  00
        01 0000000A 32 01 02 03
        01 01 "Start" "Go there" 0004 0001 02 05
        01 00000001 0002 0003 00000004
        02  02 01 000A 000B 01 00000005 01 0006 01 0007  02 000C 000D 00 00 00   01 03 000E 000F 00 00 00
        01 02DF
        01 00000012  01 00000013
        """;

    public const string DataTail = """
        0001 "a" 0002 "b" 0003 "c"
        02 0041 0042
        0001  0008 02 0100 0005  02  0000000A 0002 01 00000064 01 0003 FFFB   00000014 0003 02 000000C8 00
        """;

    /// <summary>
    /// A count stands before the entries it covers, as 02 before "Town" and "Field"; a third name
    /// would need 03.
    /// </summary>
    public const string Map = """
        00000003
        02 "Town" "Field"
        01 "Smith" 0000 0000 0000  02  02 "Buy" 01 "Sell" 02  00  0101 0102 FFFE 0004
        02  01 "Rat" 00000064 14 02  04 "Crow" 000001F4 28 03
        """;

    /// <summary>
    /// The # in an option's name is the place where the value is shown later.
    /// </summary>
    public const string Skill = """
        00000002
        02 "HP +#" "MP +#"
        02  "None" 00   "Sword" 01
            01 C8 "Slash" 0A 01 0007 "Cuts"  02
                0064 01 05 0003 000003E8 "1.5" 003C 0028 02  01 0032 01
                0065 02 C8 0004 000003E8 "2" 003C 0028 02  00
        """;

    /// <summary>
    /// One option name is plain and the other starts with a level in brackets, which the display of
    /// options treats differently.
    /// </summary>
    public const string Item = """
        00000004
        02 "Attack +#" 00 "[+4] Health +#" 03
        0002  01 02 "Sword" "Sharp" 0A 0101 0005 00 07 00   10 02 "Potion" "Heals" C8 0102 0006 01 08 01
        """;

    public const string PassBattle = """
        00000005
        02  0000000A 01 0001 02 00 0011 00000003 07  02 0000 00000064 00 05 "Pass"   00000000 00 ""
        0014
        01 "Missed"
        01 "Daily" "Come back"
        02  0001 0002 01 03 0000 000003E8 00 0000001E   0000
        01 0003 01 05 0000 00000032 00 0063
        01  02 0200 00000064 0005 0A  01 0201 0003 04  02 32 1E  01 64
        "Bundles"
        "Ends soon" "Ended"
        01 00
        """;

    /// Map 12 of 3 x 2 tiles with an upper layer and a decoration; map 300 of one tile.
    public const string Map12 = "03 02 000000 0101FF 01 000000 020000 00000006 000000000000 01 0007 0001 0002";
    /// <summary>
    /// Each record begins with the number of its map: 000C is 12 and 012C is 300. Map12 is inserted
    /// whole, so a change to it also changes this payload. The digits may run together at the seam
    /// because each byte is two digits.
    /// </summary>
    public const string MapRecords = "00000006 0002 000C" + Map12 + "012C 01 01 05 00 00000006 000000000000 00";

    /// Two frames, the second of two pieces, with one picture of 8 x 4 pixels.
    public static readonly string Decoration7 =
        "00000000 02  00 01 0000 FFFF 0002   01 0005 0001 0002 02 0000 0001 0001 0000 0003 0003  0018 0010  0001" + Block(Picture);

    /// <summary>
    /// Decoration7 has to be declared above this field: static fields are initialised in the order
    /// of the text, and it would still be null here otherwise. Picture is a constant, so it may
    /// stand further down.
    /// </summary>
    public static readonly string Decorations = "0002 FFFF 0007 00" + Block(Decoration7) + "00000008";

    public const string Waypoints = "00000009 0002  0001 0001 0001 0002 0018 0030 0001 0002   0002 0000";

    /// Two frames that stand, one that bites and shoots; the other animations are empty.
    public static readonly string Monster =
        "02  FFFF 0000 0000 00 01 00 0001 0002   FFFF 0000 0000 00 02 00 0003 0004 FF 0005 0006   00" +
        "01  0003 0004 0005 01 0009 0001 0002 01 00 0000 0000   00 00   0001 0002   01 18 10" + Block(Picture);

    /// A red PNG of 8 x 4 pixels.
    const string Picture =
        "89504E470D0A1A0A0000000D4948445200000008000000040806000000B3CD7EF0000000124944415478DA63F8CFC0F01F1F" +
        "66A0BD020070F43FC18472FAC20000000049454E44AE426082";

    /// <summary>
    /// Writes the number of bytes, not of characters, as eight hexadecimal digits before the part;
    /// a part of 24 bytes gets 00000018. Blocks can be nested, as the picture inside a decoration,
    /// and the outer length then includes the inner one. The spaces at both ends keep it apart from
    /// its neighbours.
    /// </summary>
    static string Block(string notation) => $" {Wire.Bytes(notation).Length:X8} {notation} ";
}

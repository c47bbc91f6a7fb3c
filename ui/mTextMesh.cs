/*
 * Shows a text in the world through a WorldText and keeps its world size in w and h. A text is
 * built from a type, which picks size, colour, font and outline from parallel tables, or from an
 * explicit size, colour and layer. The private constructor creates and measures the object, and
 * setText measures again when the words change. Placing by x and y skips a repeated position, and
 * shadeOutline ties the outline's alpha to that of the letters.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>A text in the world: names and titles over characters.</summary>
public class mTextMesh : EngineObject
{
    /// <summary>
    /// These numbers index SIZE, PIXEL_SIZE, COLOR and isBorder, so a new type needs an entry in
    /// each. Types below FONT_NAME_WHITE are written with fontTahoma, the others with fontName.
    /// </summary>
    public const sbyte TAHOMA_7_YELLOW = 0, TAHOMA_7_BLUE1 = 1, TAHOMA_7_WHITE = 2, TAHOMA_7_BLACK = 3,
        FONT_NAME_WHITE = 4, FONT_NAME_YELLOW = 5, FONT_BIG_YELLOW = 6, FONT_NAME_BLUE = 7;

    /// <summary>By type, for zoom 1, 2, 3 and 4.</summary>
    public static readonly int[][] SIZE =
    [
        [22, 25, 30, 35], [22, 25, 30, 35], [22, 25, 30, 35], [22, 22, 27, 32],
        [22, 22, 27, 32], [22, 22, 27, 32], [22, 37, 42, 52], [22, 22, 27, 32],
    ];

    /// <summary>
    /// Static fields are set in textual order, so both rows must stand above PIXEL_SIZE, or it
    /// would be filled with nulls.
    /// </summary>
    static readonly float[] wide = [0.012f, 0.015f, 0.02f, 0.03f], narrow = [0.012f, 0.0075f, 0.01f, 0.015f];

    /// <summary>World width of the outline, by type and zoom.</summary>
    public static readonly float[][] PIXEL_SIZE = [wide, wide, wide, wide, narrow, narrow, narrow, narrow];

    public static readonly Color[] COLOR =
        [.. new[] { 0xE0D806, 0x00FFFF, 0xFFFFFF, 0x000000, 0xFFFFFF, 0xE0D806, 0xDE9E6C, 0x00FFFF }.Select(mUILib.getColor)];

    public static readonly bool[] isBorder = [true, true, true, false, true, true, false, true];

    /// <summary>One colour for the outlines of all texts.</summary>
    public static Color outlineColor = Color.Black;

    public WorldText obj;
    public sbyte type;

    /// <summary>World size.</summary>
    public float w, h;

    /// <summary>x starts beside 0, so that a first call with (0, 0) counts as a change.</summary>
    public float x = 0.001f, y;
    public float pixelSize = 1;

    public override bool Destroyed => obj == null;

    public WorldText textMesh => obj;
    public WorldRenderer render => obj;

    public mTextMesh(DisplayObject objBG, string text, int type, string name)
        : this(objBG, text, sizeOf(type), COLOR[type], type < FONT_NAME_WHITE ? MyFontLib.fontTahoma : MyFontLib.fontName)
    {
        obj.Name = name;
        this.type = (sbyte)type;
        pixelSize = PIXEL_SIZE[type][column];
        // Must come before shadeOutline, which returns at once while the outline distance is 0.
        if (isBorder[type]) obj.OutlineDistance = pixelSize;
        shadeOutline();
    }

    public mTextMesh(DisplayObject objBG, string text, int size, int color, int layer) : this(objBG, text, size, color, layer, null) { }

    public mTextMesh(DisplayObject objBG, string text, int size, int color, int layer, Font font)
        : this(objBG, text, size, MyFontLib.getColor(color), font ?? MyFontLib.fontTahoma) => obj.Order = layer;

    mTextMesh(DisplayObject objBG, string text, int size, Color color, Font font)
    {
        obj = new WorldText(objBG, "") { Text = text, FontSize = size, Color = color, Font = font };
        measure();
    }

    public void setText(string text)
    {
        if (obj.Text == text) return;
        obj.Text = text;
        measure();
    }

    public void setColor(int type)
    {
        if (obj.Color.SameAs(COLOR[type])) return;
        obj.Color = COLOR[type];
        shadeOutline();
    }

    public void setPosition(float x, float y) => place(x, y, 0);

    /// <summary>
    /// w is in world units, so half of it is taken off after x and y are converted.
    /// </summary>
    public void setPositionCenter(float x, float y) => place(x, y, -w / 2);

    public void setPosition(Vector2 pos) => obj.WorldPosition = pos;

    public void setOrder(int order) => obj.Order = order;

    public void setAble(bool isA)
    {
        if (obj.Visible != isA) obj.Visible = isA;
    }

    /// <summary>Size in design units.</summary>
    public float width() => w / CanvasState.perWScreen / Zoom.zoomLevel;
    public float height() => h / CanvasState.perWScreen / Zoom.zoomLevel;

    public float hFont() => SIZE[type][column] / Zoom.zoomLevel;

    public void close() => obj.Destroy();

    /// <summary>
    /// Zoom 1 is column 0, zoom 4 and above column 3. The zoom must be at least 1, as a lower one
    /// gives an index of -1.
    /// </summary>
    static int column => Math.Min((int)Zoom.zoomLevel - 1, 3);

    static int sizeOf(int type)
    {
        int i = column;
        float part = Zoom.zoomLevel - (int)Zoom.zoomLevel;
        // Type 0 at zoom 2.5 lies between 25 and 30: 25 + 0.5 * 5 = 27.5, cut to 27. From zoom 4
        // on there is no next column, and the last size stands.
        return part > 0 && i + 1 < 4 ? (int)(SIZE[type][i] + part * (SIZE[type][i + 1] - SIZE[type][i])) : SIZE[type][i];
    }

    void place(float x, float y, float shift)
    {
        if (x == this.x && y == this.y) return;
        (this.x, this.y) = (x, y);
        // At once: the text moves along with its owner.
        obj.PutAt(mSpriteRender.getPositionWorld(x, y) + new Vector2(shift, 0));
    }

    void shadeOutline()
    {
        if (obj.OutlineDistance == 0) return;
        // Squaring makes the outline fade faster than the letters: alpha 0.5 gives 0.25. The
        // shared colour keeps its red, green and blue.
        outlineColor = outlineColor.WithAlpha(obj.Color.A * obj.Color.A);
        obj.OutlineColor = outlineColor;
    }

    void measure() => (w, h) = (obj.Bounds.X, obj.Bounds.Y);
}

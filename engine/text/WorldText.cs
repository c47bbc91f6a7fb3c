using System.Numerics;

namespace Kessar.Engine;

/// <summary>A text in the world; its place is its top left corner.</summary>
public sealed class WorldText(DisplayObject? parent, string name) : WorldRenderer(parent, name)
{
    readonly TextLayout layout = new();
    readonly TextMesh mesh = new();

    public string Text { get; set; } = "";

    /// <summary>The typeface; null for the default.</summary>
    public Font? Font { get; set; }
    public int FontSize { get; set; } = 14;

    /// <summary>World units of a letter's height for each point of the font's size, times ten.</summary>
    public float CharacterSize { get; set; } = 0.1f;

    /// <summary>World units; 0 for none.</summary>
    public float OutlineDistance { get; set; }
    public Color OutlineColor { get; set; } = Color.Black;

    float LetterHeight => FontSize * CharacterSize * 0.1f;

    public Vector2 Bounds
    {
        get
        {
            Lay();
            return Scaled(layout.NaturalWidth * LetterHeight, layout.Height(1) * LetterHeight);
        }
    }

    void Lay() => layout.Set(Text ?? "", Font ?? Font.Default, true);

    protected internal override void Draw(DrawList list, in Matrix3x2 toScreen)
    {
        Lay();
        mesh.Draw(list, layout, toScreen, 0, 0, LetterHeight, 0, 0, 1, Shade, new(OutlineDistance, OutlineColor, 0, default));
    }
}

using System.Numerics;

namespace Kessar.Engine;

public enum TextAlign { Left, Middle, Right }

/// <summary>A text on the canvas. Tags: &lt;color=#RRGGBB&gt;..&lt;/color&gt;, &lt;b&gt;..&lt;/b&gt;.</summary>
public sealed class UIText(DisplayObject? parent, string name) : UIObject(parent, name)
{
    readonly TextLayout layout = new();
    readonly TextMesh mesh = new();

    public string Text { get; set; } = "";

    /// <summary>The typeface; null for the default.</summary>
    public Font? Font { get; set; }

    /// <summary>Height in pixels.</summary>
    public int FontSize { get; set; } = 14;
    public float LineSpacing { get; set; } = 1;
    public TextAlign Align { get; set; } = TextAlign.Middle;

    /// <summary>The first line stands at the top of the rectangle; else the lines are centred in its height.</summary>
    public bool AlignTop { get; set; }
    public bool Italic { get; set; }

    /// <summary>Breaks lines at the rectangle's width; else they run past it.</summary>
    public bool Wrap { get; set; }
    public bool RichText { get; set; } = true;
    public Color Color { get; set; } = Color.White;

    /// <summary>Pixels; 0 for no outline.</summary>
    public float OutlineDistance { get; set; }
    public Color OutlineColor { get; set; } = Color.Black;

    /// <summary>Pixels, negative downwards; 0 for no shadow.</summary>
    public float ShadowDistance { get; set; }
    public Color ShadowColor { get; set; } = new(0, 0, 0, 0.5f);

    /// <summary>Width of the widest line, unwrapped.</summary>
    public float PreferredWidth => Layout.NaturalWidth * FontSize;

    /// <summary>Lines in the current rectangle.</summary>
    public int LineCount => Layout.Lines.Length;

    /// <summary>The rectangle is too narrow for one of the words.</summary>
    public bool BreaksWords => Layout.BreaksWords;

    /// <summary>Height in the current rectangle; an empty text is one line high.</summary>
    public float PreferredHeight => Layout.Height(LineSpacing) * FontSize;

    internal TextLayout Layout
    {
        get
        {
            Font font = Font ?? Font.Default;
            layout.Set(Text ?? "", Italic ? font.Slanted : font, RichText, Wrap && Width > 0 && FontSize > 0 ? Width / FontSize : float.PositiveInfinity);
            return layout;
        }
    }

    /// <summary>The lines' area in screen pixels, y down; it may be smaller or larger than the object's own rectangle.</summary>
    public Clip LinesRect
    {
        get
        {
            float widest = 0;
            foreach (TextLine line in Layout.Lines) widest = Math.Max(widest, line.Width);
            Edges(out float left, out _, out _, out _);
            (float w, float top) = (widest * FontSize, LinesTop);
            left += (Width - w) * Side;
            return ScreenRectOf(left, top, left + w, top - PreferredHeight);
        }
    }

    /// <summary>The left end of the first line in the object's own coordinates.</summary>
    internal float LineStart
    {
        get
        {
            Edges(out float left, out _, out _, out _);
            return left + (Width - Layout.Lines[0].Width * FontSize) * Side;
        }
    }

    float LinesTop
    {
        get
        {
            Edges(out _, out float top, out _, out float bottom);
            return AlignTop ? top : (top + bottom + PreferredHeight) / 2;
        }
    }

    float Side => Align switch { TextAlign.Left => 0, TextAlign.Middle => 0.5f, _ => 1 };

    /// <summary>The field that edits the text and draws it with its caret.</summary>
    internal InputField? Editor { get; set; }

    protected internal override void Draw(DrawList list, in Matrix3x2 toScreen)
    {
        if (Editor == null) Draw(list, toScreen, 0);
        else Editor.Draw(list, toScreen);
    }

    internal void Draw(DrawList list, in Matrix3x2 toScreen, float shift)
    {
        Edges(out float left, out _, out _, out _);
        mesh.Draw(list, Layout, toScreen, left + shift, LinesTop, FontSize, Width, Side, LineSpacing, Color,
            new(OutlineDistance, OutlineColor, ShadowDistance, ShadowColor));
    }
}

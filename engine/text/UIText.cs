using System.Numerics;

namespace Kessar.Engine;

public enum TextAlign { Left, Middle, Right }

/// A text on the canvas. Tags: <color=#RRGGBB>..</color>, <b>..</b>.
public sealed class UIText(DisplayObject? parent, string name) : UIObject(parent, name)
{
    readonly TextLayout layout = new();
    readonly TextMesh mesh = new();

    public string Text { get; set; } = "";

    /// Without one the text has the default typeface.
    public Font? Font { get; set; }

    /// Pixels.
    public int FontSize { get; set; } = 14;
    public float LineSpacing { get; set; } = 1;
    public TextAlign Align { get; set; } = TextAlign.Middle;

    /// The first line stands at the top of the rectangle; else the lines are centred in its height.
    public bool AlignTop { get; set; }
    public bool Italic { get; set; }

    /// Breaks lines at the rectangle's width; else they run past it.
    public bool Wrap { get; set; }
    public bool RichText { get; set; } = true;
    public Color Color { get; set; } = Color.White;

    /// Pixels; 0 for none.
    public float OutlineDistance { get; set; }
    public Color OutlineColor { get; set; } = Color.Black;

    /// Pixels downwards are negative; 0 for none.
    public float ShadowDistance { get; set; }
    public Color ShadowColor { get; set; } = new(0, 0, 0, 0.5f);

    /// Width of the widest line, unwrapped.
    public float PreferredWidth => Layout.NaturalWidth * FontSize;

    /// Lines in the present rectangle.
    public int LineCount => Layout.Lines.Length;

    /// Height in the present rectangle; an empty text is one line high.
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

    /// What the lines cover, in screen pixels, y down; it may be less or more than the object's own rectangle.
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

    /// The left end of the first line in the object's own coordinates.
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

    /// The field that edits the text and draws it with its caret.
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

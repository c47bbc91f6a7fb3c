/*
 * Builds text objects and returns each in an mTextLib handle. The createFont overloads differ in
 * where their colours come from: they pass through createMyText, which sets face, size and
 * wrapping, then addEffects, which adds outline and shadow. The font type is the index into all
 * the style tables, so their entries must line up. createText2 bypasses those tables and takes its
 * font and size from the caller.
 */
using Kessar.Engine;

namespace Kessar;

// Texts, centred on their place. Mode 0 wraps at the box's width, 1 lets the text run past it.
public static partial class mUILib
{
    public static mTextLib createFont(DisplayObject parent, string message, float x, float y, int typeFont, int color, int mode) =>
        addEffects(createMyText(parent, message, x, y, getColor(color), typeFont, mode), typeFont, COLOR_EFFECT[typeFont]);

    public static mTextLib createFont(DisplayObject parent, string message, float x, float y, int typeFont, int mode) =>
        addEffects(createMyText(parent, message, x, y, COLOR[typeFont], typeFont, mode), typeFont, COLOR_EFFECT[typeFont]);

    /// <summary>
    /// The overloads differ only in their number of ints, so leaving one out still compiles but
    /// shifts the meaning of the rest; mode stays last.
    /// </summary>
    public static mTextLib createFont(DisplayObject parent, string message, float x, float y, int typeFont, int color, int colorEff, int mode) =>
        addEffects(createMyText(parent, message, x, y, getColor(color), typeFont, mode), typeFont, getColor(colorEff));

    /// <summary>Without outline and shadow.</summary>
    public static mTextLib createMyText(DisplayObject parent, string message, float x, float y, Color color, int typeFont, int mode)
    {
        UIText text = place(new UIText(parent, "Text"), x, y, 0, 0);
        text.Color = color;
        text.FontSize = getSizeFont(typeFont);
        text.Font = fontTypes[typeFont].Face();
        if (typeFont == SMALL_GRAY) text.LineSpacing = 0.8f;
        text.Wrap = mode == 0;
        return new mTextLib(text, message);
    }

    /// <summary>Alignment 0 left, 1 right, else middle.</summary>
    public static mTextLib createText2(DisplayObject parent, string message, float x, float y, int sizeFont, Font font, int color, int alignment)
    {
        // Scales by perZoom and leaves y up, unlike createMyText, where place uses the zoom level
        // and flips y. The font size is cut to a whole number: 1.5 * 13 gives 19.
        float p = CanvasState.perZoom;
        UIText text = new(parent, "Text")
        {
            Layer = LayerUI, Position = new(x * p, y * p), FontSize = (int)(p * sizeFont), Font = font, Touchable = true,
            Color = getColor(color), Align = alignment switch { 0 => TextAlign.Left, 1 => TextAlign.Right, _ => TextAlign.Middle },
        };
        return new mTextLib(text, message);
    }

    static mTextLib addEffects(mTextLib handle, int typeFont, Color colorEff)
    {
        // Zoom 3 gives column 1; below 2 or above 4 the nearest end column serves.
        int column = getIndexArr();
        // A null row means no outline is set, and colorEff then goes unused.
        if (EFFECT_DISTANCE[typeFont] is { } outline)
            (handle.text.OutlineDistance, handle.text.OutlineColor) = (outline[column], colorEff);
        if (SHADOW_DISTANCE[typeFont] is { } shadow) handle.text.ShadowDistance = shadow[column];
        return handle;
    }
}

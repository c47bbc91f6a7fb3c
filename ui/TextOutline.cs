/*
 * Refits a world text's outline in each late frame, so that it follows the camera's scale and the
 * text's alpha.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>Gives a world text an outline of its own width.</summary>
public class TextOutline : Behaviour
{
    public float pixelSize = 1;
    public Color outlineColor = Color.Black;
    public bool resolutionDependant;
    public int doubleResolution = 1024;

    protected override void LateFrame()
    {
        if (Object is not WorldText text) return;
        bool isDouble = resolutionDependant && Math.Max(Engine.Screen.Width, Engine.Screen.Height) > doubleResolution;
        // Dividing turns screen pixels into world units.
        text.OutlineDistance = pixelSize * (isDouble ? 2 : 1) / Stage.Camera.PixelsPerUnit;
        // Squared alpha fades the outline faster than the text: 0.5 gives 0.25.
        text.OutlineColor = outlineColor = outlineColor.WithAlpha(text.Color.A * text.Color.A);
    }
}

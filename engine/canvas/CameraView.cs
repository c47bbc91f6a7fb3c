using System.Numerics;

namespace Kessar.Engine;

/// <summary>A rectangle of the canvas that shows the world as a camera of its own sees it.</summary>
public sealed class CameraView(DisplayObject? parent, string name, Camera camera) : UIObject(parent, name)
{
    protected internal override void Draw(DrawList list, in Matrix3x2 toScreen)
    {
        if (!camera.ActiveInTree) return;
        Clip area = ScreenClip(toScreen);
        list.PushClip(area);
        list.Fill(Matrix3x2.Identity, area.X, area.Y, area.X + area.Width, area.Y + area.Height, camera.Background);
        Painter.PaintWorld(list, camera, area);
        list.PopClip();
    }
}

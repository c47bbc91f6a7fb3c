using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>The model of a mount in windows.</summary>
public static class MountModel
{
    /// <summary>Creates the model around the parent's middle; nothing for an item without one.</summary>
    public static void create(DisplayObject parent, short template)
    {
        var model = (UISkeleton)LoadData.loadThuNuoiUI(template, parent);
        if (model == null) return;

        Vector2 at = BagPopupQor.getPosThuNuoi(template);
        model.Name = "objPet";
        mUILib.setPosition(model, at.X, at.Y);
        model.ScaleX = model.ScaleY = GameMidlet.zoomLevel / GameMidlet.ZoomMax;
        model.Skeleton.SetAnimation("idle", true);
    }
}

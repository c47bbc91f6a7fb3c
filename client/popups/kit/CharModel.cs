using Kessar.Engine;

namespace Kessar;

/// A character as windows show it, in what it wears now.
public static class CharModel
{
    /// Its feet stand at (x, y). The hero classes are drawn larger and have a scale of their own.
    public static UIObject create(DisplayObject parent, float x, float y, Char c, float scale, float scaleHero, bool heroMoves = true)
    {
        var model = (UISkeleton)LoadData.getCharUI(c.classId, parent);
        model.Name = "objAvatar";
        mUILib.setPosition(model, x, y);
        model.ScaleX = model.ScaleY = GameMidlet.zoomLevel / GameMidlet.ZoomMax * (c.isZorvek() ? scaleHero : scale);

        Skin skin = new("my new skin");
        c.addSkinChar(model.Skeleton.Data, skin);
        Char.wear(model.Skeleton, skin);
        if (!c.isZorvek()) model.Skeleton.SetAnimation("stand", true);
        else if (heroMoves) model.Skeleton.SetAnimation("Idle", true);
        return model;
    }
}

using Kessar.Engine;

namespace Kessar;

/// <summary>A character as windows show it, in what it wears now.</summary>
public static class CharModel
{
    // At most so large do the awakened hero classes fit into the windows' pictures, with their tall hair and horns.
    const float AWAKENED = 0.56f;

    /// <summary>Its feet stand at (x, y). The hero classes are drawn larger and have a scale of their own.</summary>
    public static UIObject create(DisplayObject parent, float x, float y, Char c, float scale, float scaleHero, bool heroMoves = true) =>
        create(parent, x, y, c.classId, scale, c.isAura ? Math.Min(scaleHero, AWAKENED) : scaleHero, c.addSkinOfSheet, heroMoves);

    /// <summary>For somebody of whom only the class and the looks are known.</summary>
    public static UIObject create(DisplayObject parent, float x, float y, int classId, float scale, float scaleHero, Action<SkeletonData, Skin> dress, bool heroMoves = true)
    {
        bool isHero = Char.isZorvek(classId);
        var model = (UISkeleton)LoadData.getCharUI(classId, parent);
        model.Name = "objAvatar";
        mUILib.setPosition(model, x, y);
        model.ScaleX = model.ScaleY = GameMidlet.zoomLevel / GameMidlet.ZoomMax * (isHero ? scaleHero : scale);

        Skin skin = new("my new skin");
        dress(model.Skeleton.Data, skin);
        Char.wear(model.Skeleton, skin);
        if (!isHero) model.Skeleton.SetAnimation("stand", true);
        else if (heroMoves) model.Skeleton.SetAnimation("Idle", true);
        return model;
    }
}

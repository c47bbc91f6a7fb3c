using Kessar.Engine;

namespace Kessar;

/// <summary>The model of a character in windows, in its current clothes.</summary>
public static class CharModel
{
    // The largest scale at which awakened characters of classes 9 and 10, with their tall hair and horns, fit into the windows' pictures.
    const float AWAKENED = 0.56f;

    /// <summary>Creates the model with its feet at (x, y). Classes 9 and 10 are drawn larger and have a scale of their own.</summary>
    public static UIObject create(DisplayObject parent, float x, float y, Char c, float scale, float scaleHero, bool heroMoves = true) =>
        create(parent, x, y, c.classId, scale, c.isAura ? Math.Min(scaleHero, AWAKENED) : scaleHero, c.addSkinOfSheet, heroMoves);

    /// <summary>Creates the model of a character of whom only class and looks are known.</summary>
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

using Kessar.Engine;

namespace Kessar;

/// <summary>Keeps a window, or a part of one, up with the icons that come from the server.</summary>
public sealed class IconWatch(Action rebuild) : Behaviour
{
    int seen = ManagerImgSmall.arrivals;

    /// <summary>Rebuilds once in a frame in which icons have arrived, for as long as the owner lives. A hidden owner catches up when it is shown.</summary>
    public static void on(DisplayObject owner, Action rebuild) => owner.Add(new IconWatch(rebuild));

    /// <summary>
    /// An icon at its own size times <c>scale</c>, which fills itself in when its picture arrives.
    /// Given the side of its cell, one that nearly fills it is drawn smaller.
    /// </summary>
    public static UIImage createIcon(DisplayObject parent, float x, float y, int id, float scale = 1, float wCell = float.MaxValue) =>
        create(parent, x, y, id, spr => scale * (mUILib.getWidth(spr) / wCell) switch { > 0.9f => 0.8f, > 0.8f => 0.85f, _ => 1 });

    /// <summary>An icon at its own size, but no wider or higher than <c>side</c>; it fills itself in when its picture arrives.</summary>
    public static UIImage createIconWithin(DisplayObject parent, float x, float y, int id, float side) =>
        create(parent, x, y, id, spr => Math.Min(1, side / Math.Max(mUILib.getWidth(spr), mUILib.getHeight(spr))));

    static UIImage create(DisplayObject parent, float x, float y, int id, Func<Sprite, float> scaleOf)
    {
        MyImageQor entry = ManagerImgSmall.getSpr(id);
        UIImage icon = mUILib.CreateImage(parent, x, y, entry.spr);
        icon.Name = "icon";
        fill();
        if (entry.isRequest) on(icon, fill);
        return icon;

        void fill()
        {
            Sprite spr = icon.Sprite = ManagerImgSmall.getSpr(id).spr;
            float scale = scaleOf(spr);
            mUILib.setSizeRect(icon, mUILib.getWidth(spr) * scale, mUILib.getHeight(spr) * scale);
        }
    }

    protected override void LateFrame()
    {
        if (seen == ManagerImgSmall.arrivals) return;
        seen = ManagerImgSmall.arrivals;
        rebuild();
    }
}

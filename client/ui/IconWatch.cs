using Kessar.Engine;

namespace Kessar;

/// Keeps a window, or a part of one, up with the icons that come from the server.
public sealed class IconWatch(Action rebuild) : Behaviour
{
    int seen = ManagerImgSmall.arrivals;

    /// Rebuilds once in a frame in which icons have arrived, for as long as the owner lives. A hidden owner catches up when it is shown.
    public static void on(DisplayObject owner, Action rebuild) => owner.Add(new IconWatch(rebuild));

    /// An icon at its own size, which fills itself in when its picture arrives.
    public static UIImage createIcon(DisplayObject parent, float x, float y, int id)
    {
        MyImageQor entry = ManagerImgSmall.getSpr(id);
        UIImage icon = mUILib.CreateImage(parent, x, y, entry.spr);
        if (entry.isRequest) on(icon, () => mUILib.setSprite(icon, icon, ManagerImgSmall.getSpr(id).spr));
        return icon;
    }

    protected override void LateFrame()
    {
        if (seen == ManagerImgSmall.arrivals) return;
        seen = ManagerImgSmall.arrivals;
        rebuild();
    }
}

using Kessar.Engine;

namespace Kessar;

/// <summary>The effect that plays over the wearer's name.</summary>
sealed class BadgePortrait : BookPortrait
{
    const short FOREVER = -1;

    readonly SmallEff effect;
    readonly UIImage image;

    public BadgePortrait(UIObject frame, HuyHieuTemplate badge) : base(frame, -4)
    {
        name = badge.name;
        effect = new(badge.idEff) { loopCount = FOREVER };
        image = createImage();
        paint();
    }

    public override void update()
    {
        effect.update();
        paint();
    }

    // The last picture stays until that of the next frame has arrived.
    void paint()
    {
        if (effect.eff is not { arrEfInfo: { Length: > 0 } frames } || frames[effect.i0].idImg < 0) return;
        MyImageQor frame = ManagerImgSmall.getSpr(frames[effect.i0].idImg);
        if (!frame.isRequest) mUILib.setSprite(image, image, frame.spr);
    }
}

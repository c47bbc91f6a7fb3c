using Kessar.Engine;

namespace Kessar;

/// <summary>A bar that fills from the left, with or without its amount written on it.</summary>
class HudGauge
{
    public readonly UIImage image;
    public HudText amount;

    public HudGauge(DisplayObject parent, float x, float y, Sprite sprite, string name)
    {
        image = mUILib.CreateImage(parent, x, y, sprite);
        image.Name = name;
        image.Mode = ImageMode.FillLeft;
    }

    /// <summary>Writes the amount in white on the middle of the bar.</summary>
    public HudGauge withAmount(int typeFont)
    {
        amount = HudText.create(image, typeFont, 0xFFFFFF, HudText.INK, mUILib.getWidth(image.Width));
        return this;
    }

    public void set(long value, long max)
    {
        image.Fill = max > 0 ? Math.Clamp((float)value / max, 0, 1) : 0;
        amount?.setAmount(value, max);
    }

    /// <summary>Shows the armour's gauge over that of the health, whose amount is hidden, since it would show through.</summary>
    public void cover(HudGauge health, EffectGame armor)
    {
        if (image.Active != (armor != null)) health.amount.setActive(armor == null);
        image.Active = armor != null;
        if (armor != null) set(armor.param, armor.maxParam);
    }
}

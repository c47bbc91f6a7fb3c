using Kessar.Engine;

namespace Kessar;

/// <summary>One of the nine cards. It turns by growing narrow, changing its picture, and growing wide again.</summary>
class LuckyCard
{
    /// <summary>The item id that stands for an amount of yen.</summary>
    public const short YEN = 12;

    const float CLOSE_ENOUGH = 0.02f, HALO_DEGREES = 10;

    // The won prize grows by a fifth and shrinks back, in this number of steps each way.
    const int PULSE_STEPS = 10;
    const float PULSE = 0.2f;

    public readonly UIImage obj;

    readonly Sprite back;
    UIObject prize, halo, icon;
    float target = 1;
    int age;

    static Sprite face => Resources.Sprite("UI/imgGame/sprDownLH");

    public bool isFaceUp { get; private set; }

    public LuckyCard(UIObject panel, float x, float y, float w, float h, Sprite back, Action onClick)
    {
        this.back = back;
        obj = mUILib.createButton(panel, x, y, w, h, back, new Call(onClick));
    }

    /// <summary>Sets the prize, which shows when the card has turned. An unknown item leaves the face empty.</summary>
    public void setPrize(short templateId, bool isWon)
    {
        ItemGameTemplate template = ManagerDataGame.getItemTemplate(templateId);
        if (template == null && templateId != YEN) return;
        prize = mUILib.CreatePanel(obj, 0, 0, 0, 0, "prize");
        prize.Active = false;
        float w = mUILib.getWidth(obj.Width);
        if (isWon) halo = mUILib.CreateImage(prize, 0, 0, w, w, Resources.Sprite("UI/imgGame/sprHLitemLH"));
        icon = templateId == YEN ? mUILib.CreateImage(prize, 0, 0, LoadData.sprIconYen) : IconWatch.createIcon(prize, 0, 0, template.iconID, 1, w);
    }

    public void turnUp()
    {
        if (!isFaceUp) target = 0;
    }

    public void turnDown()
    {
        prize?.Destroy();
        (obj.Sprite, obj.ScaleX, target, isFaceUp, age) = (back, 1, 1, false, 0);
    }

    /// <summary>Turns the card by one step; true in the step in which it lies open.</summary>
    public bool update(float speed)
    {
        if (halo != null) pulse();
        if (obj.ScaleX == target) return false;
        obj.ScaleX += Math.Clamp(target - obj.ScaleX, -speed, speed);
        if (Math.Abs(target - obj.ScaleX) > CLOSE_ENOUGH) return false;

        obj.ScaleX = target;
        if (isFaceUp) return true;
        (obj.Sprite, target, isFaceUp) = (face, 1, true);
        if (prize != null) prize.Active = true;
        return false;
    }

    void pulse()
    {
        halo.Rotation += HALO_DEGREES;
        int swell = PULSE_STEPS - Math.Abs(age++ % (2 * PULSE_STEPS) - PULSE_STEPS);
        icon.ScaleX = icon.ScaleY = 1 + PULSE * swell / PULSE_STEPS;
    }
}

/*
 * Draws a money plate with a coin on its left edge and an amount that follows its source. The
 * factories differ in sprite, colour and default source, and all go through create, which attaches
 * the box to the plate as a behaviour. From then on LateFrame asks the source again each frame,
 * and refresh rewrites the text only when the number has changed.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>An amount beside its coin, kept up to date.</summary>
public class MoneyBox : Behaviour
{
    const float H = 14, COIN = 18, MARGIN = 5;
    const int FONT = mUILib.GOTHIC;

    public UIObject obj => (UIObject)Object;
    public mTextLib text { get; private set; }

    Func<long> amount;
    /// <summary>
    /// Null until the first refresh, so that even an amount of 0 gets written.
    /// </summary>
    long? shown;
    float w;

    /// <summary>Shows the player's own money, unless <c>amount</c> returns another value.</summary>
    public static MoneyBox xu(DisplayObject parent, float x, float y, float w, Func<long> amount = null) =>
        create(parent, x, y, w, LoadData.sprIconXu, 0xBCB9B8, amount ?? (static () => Char.itMe().xu));

    public static MoneyBox yen(DisplayObject parent, float x, float y, float w, Func<long> amount = null) =>
        create(parent, x, y, w, LoadData.sprIconYen, 0xFBEFC5, amount ?? (static () => Char.itMe().yen));

    public static MoneyBox gold(DisplayObject parent, float x, float y, float w, Func<long> amount = null) =>
        create(parent, x, y, w, LoadData.sprIconVang, 0xECC300, amount ?? (static () => Char.itMe().luong));

    static MoneyBox create(DisplayObject parent, float x, float y, float w, Sprite coin, int color, Func<long> amount)
    {
        UIImage plate = mUILib.CreateImageSliced(parent, x, y, w, H, LoadData.sprBgMoney);
        plate.Name = "money";
        mUILib.CreateImage(plate, -w / 2, 0, COIN, COIN, coin);
        MoneyBox box = plate.Add(new MoneyBox { amount = amount, w = w, text = Label.middle(plate, "", 0, 0, FONT, color) });
        box.refresh();
        return box;
    }

    void refresh()
    {
        long now = amount();
        if (now == shown) return;
        shown = now;
        // The coin is centred on the plate's left edge, so half of it takes room from the text: w
        // = 60 leaves 60 - 9 - 5 - 1 = 45.
        Label.rewrite(text, GameCanvas.getMoneys(now), FONT, w - COIN / 2 - MARGIN - 1);
        text.setRight(w / 2 - MARGIN, 0);
    }

    protected override void LateFrame() => refresh();
}

using Kessar.Engine;

namespace Kessar;

/// <summary>The two start buttons for work that can be paid in coins or in silver.</summary>
class PayButtons
{
    const float X = 35;

    readonly TextButton yen, xu;

    public PayButtons(DisplayObject parent, float y, Action onYen, Action onXu)
    {
        yen = TextButton.ok(parent, -X, y, mText.YEN, onYen);
        xu = TextButton.ok(parent, X, y, mText.XU, onXu);
        (yen.obj.Name, xu.obj.Name) = ("payYen", "payXu");
    }

    /// <summary>Shows the price on both buttons; without one, only the currencies.</summary>
    public void show(long? price, bool isReady)
    {
        string amount = price is { } known ? GameCanvas.getMoneys(known) + " " : "";
        yen.setCaption(amount + mText.YEN);
        xu.setCaption(amount + mText.XU);
        yen.setReady(isReady);
        xu.setReady(isReady);
    }
}

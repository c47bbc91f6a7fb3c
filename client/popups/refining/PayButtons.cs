using Kessar.Engine;

namespace Kessar;

/// The two start buttons of a work that is paid in coins or in silver, as the player likes.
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

    /// Without a price they name only their currencies.
    public void show(long? price, bool isReady)
    {
        string amount = price is { } known ? GameCanvas.getMoneys(known) + " " : "";
        yen.setCaption(amount + mText.YEN);
        xu.setCaption(amount + mText.XU);
        yen.setReady(isReady);
        xu.setReady(isReady);
    }
}

using Kessar.Engine;

namespace Kessar;

/// <summary>The two start buttons of a work that is paid in coins or in silver, as the player likes.</summary>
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

    /// <summary>Without a price they name only their currencies.</summary>
    public void show(long? price, bool isReady)
    {
        string amount = price is { } known ? GameCanvas.getMoneys(known) + " " : "";
        yen.setCaption(amount + mText.YEN);
        xu.setCaption(amount + mText.XU);
        yen.setReady(isReady);
        xu.setReady(isReady);
    }
}

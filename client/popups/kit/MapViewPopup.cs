namespace Kessar;

/// A window for which the map screen has set flags or locked its keys. Whoever closes it, the map screen is reset.
public abstract class MapViewPopup : PopupQor
{
    public override void closePopup() => close();

    public override void close()
    {
        if (objBg != null) MapScr.gI().resetButton();
        base.close();
    }
}

namespace Kessar;

/// <summary>A window that uses the map screen's cursor and soft keys. They are reset once it has closed.</summary>
public abstract class MapViewPopup : PopupQor
{
    public override void close()
    {
        bool wasOpen = objBg != null;
        base.close();
        if (wasOpen) MapScr.gI().resetButton();
    }
}

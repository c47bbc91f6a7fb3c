namespace Kessar;

/// <summary>Windows that may come while the player is busy.</summary>
public static class ModalNotice
{
    /// <summary>For whatever may come with a message, as it is shown: the player may be busy with something else.</summary>
    public static void meetPlayer(this Modal modal, bool isNotice)
    {
        if (GlobalMessage.occasion.isUnasked)
        {
            if (isNotice) modal.setNotice();
            else modal.setUnasked();
        }
        modal.letPass();
    }

    /// <summary>The window that was just shown can only be read and closed: no key or click of the game does that before it was seen.</summary>
    public static void setNotice(this Modal modal)
    {
        if (Surface.isPlaying || ChatTextFieldQor.gI().isShow) modal.setNews();
    }
}

using Kessar.Engine;

namespace Kessar;

/// The ways a window begins. Each ends what the window had built before, sets `objBg` and shows the window.
public partial class PopupQor
{
    /// The cover of the window, or its frame where it has none.
    public Modal modal { get; private set; }

    /// The usual window: a frame in the middle of a cover, y lower, with a title and a close button. `objBg` is the frame.
    /// With a border it is a sheet of paper in that border.
    protected WindowFrame openWindow(string name, float w, float h, string title, Action onClose, float y = 0, Sprite border = null, bool isCovered = true)
    {
        destroy();
        show();
        if (isCovered) modal = Modal.cover(GameCanvas.objPopup, "cover");
        DisplayObject parent = isCovered ? modal.root : GameCanvas.objPopup;
        WindowFrame frame = border == null ? WindowFrame.plain(parent, 0, y, w, h, name) : WindowFrame.paper(parent, 0, y, w, h, name, border);
        if (!isCovered) modal = Modal.uncovered(frame.obj);
        frame.addTitle(title, onClose);
        objBg = frame.obj;
        return frame;
    }

    /// For a window of several frames: the cover alone, which is `objBg`.
    protected Modal openCover(string name, float darkness = Modal.DIM)
    {
        destroy();
        show();
        modal = Modal.cover(GameCanvas.objPopup, name, darkness);
        objBg = modal.root;
        return modal;
    }

    /// All that the window shows, its cover too.
    public void destroy()
    {
        objBg?.Destroy();
        modal?.root.Destroy();
    }
}

using Kessar.Engine;

namespace Kessar;

// The ways to open a window. Each removes the objects that the window had built before, sets `objBg` and shows the window.
public partial class PopupQor
{
    /// <summary>The cover of the window, or its frame where it has none.</summary>
    public Modal modal { get; private set; }

    /// <summary>
    /// Opens the usual window: a frame in the middle of a cover, lower by y, with a title and a close button. <c>objBg</c> is the frame.
    /// With a border, the frame is a sheet of paper in that border.
    /// </summary>
    protected WindowFrame openWindow(string name, float w, float h, string title, Action onClose, float y = 0, Sprite border = null, bool isCovered = true)
    {
        destroy();
        show();
        if (isCovered) modal = Modal.cover(GameCanvas.objPopup, "cover");
        DisplayObject parent = isCovered ? modal.root : GameCanvas.objPopup;
        WindowFrame frame = border == null ? WindowFrame.plain(parent, 0, y, w, h, name) : WindowFrame.paper(parent, 0, y, w, h, name, border);
        if (!isCovered) modal = Modal.uncovered(frame.obj);
        modal.root.Add<LetterSign>();
        frame.addTitle(title, onClose);
        objBg = frame.obj;
        return frame;
    }

    /// <summary>Opens only the cover, which is <c>objBg</c>, for a window of several frames.</summary>
    protected Modal openCover(string name, float darkness = Modal.DIM)
    {
        destroy();
        show();
        modal = Modal.cover(GameCanvas.objPopup, name, darkness);
        modal.root.Add<LetterSign>();
        objBg = modal.root;
        return modal;
    }

    /// <summary>Destroys all display objects of the window, with its cover.</summary>
    public void destroy()
    {
        objBg?.Destroy();
        modal?.root.Destroy();
    }
}

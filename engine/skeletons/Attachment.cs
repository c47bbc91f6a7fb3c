using System.Collections.Concurrent;

namespace Kessar.Engine;

/// A part's picture once it is drawn, and where it lies in the drawing.
sealed record AttachmentPicture(Sprite Sprite, float Left, float Top, float Right, float Bottom);

/// A part that a skin puts into a slot. Its pixels are made on a worker thread when a skeleton first wears it.
sealed class Attachment(Func<AttachmentPicture?> draw)
{
    static readonly ConcurrentBag<Attachment> worn = [];

    volatile AttachmentPicture? picture;
    int wanted;

    public AttachmentPicture? Picture => picture;

    public void Want()
    {
        if (wanted != 0 || Interlocked.Exchange(ref wanted, 1) != 0) return;
        worn.Add(this);
        PictureFile.Queue(Draw);
    }

    /// Draws all parts again, for a screen of another size.
    public static void Redraw()
    {
        foreach (Attachment a in worn) PictureFile.Queue(a.Draw);
    }

    void Draw() => picture = draw();
}

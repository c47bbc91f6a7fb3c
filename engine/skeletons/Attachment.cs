namespace Kessar.Engine;

/// A part's picture once it is drawn, and where it lies in the drawing.
sealed record AttachmentPicture(Sprite Sprite, float Left, float Top, float Right, float Bottom);

/// A part that a skin puts into a slot. Its pixels are made when a skeleton first wears it.
sealed class Attachment(Func<AttachmentPicture?> draw) : Artwork
{
    volatile AttachmentPicture? picture;

    /// For painting: none while it is still being drawn.
    public AttachmentPicture? Picture
    {
        get
        {
            if (picture is null) Miss();
            return picture;
        }
    }

    protected override void Draw() => picture = draw();

    protected override void Forget() => picture = null;
}

namespace Kessar.Engine;

/// <summary>A part's picture once it is drawn, and where it lies in the drawing.</summary>
sealed record AttachmentPicture(Sprite Sprite, float Left, float Top, float Right, float Bottom);

/// <summary>A part that a skin puts into a slot. It is drawn when a skeleton first wears it.</summary>
sealed class Attachment(Func<AttachmentPicture?> draw) : Artwork
{
    volatile AttachmentPicture? picture;

    /// <summary>The picture for painting; null while it is still being drawn.</summary>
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

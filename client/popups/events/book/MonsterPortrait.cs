/*
 * Animates a monster by laying the pieces of its standing frames over one another. update()
 * advances the frame and paint() draws it, doing nothing until the template has frames. The images
 * are made once, at the first successful paint, and then reused.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>A standing monster. Its pictures may have to come from the server first, and are released at a change of map.</summary>
sealed class MonsterPortrait : BookPortrait
{
    const float FEET = 12, LARGEST = 50, SUNK = 10;
    const int TICKS_A_FRAME = 4;

    readonly MonsterGameTemplate template;
    UIImage[] imgRender;
    int frameIndex;

    public MonsterPortrait(UIObject frame, MonsterGameTemplate template) : base(frame, FEET)
    {
        (this.template, name) = (template, template.name);
        paint();
    }

    public override void update()
    {
        // Advances on ticks divisible by 4; paint() brings the index back into range, as the
        // number of frames is known only there.
        if (GameCanvas.gameTick % TICKS_A_FRAME == 0) frameIndex++;
        paint();
    }

    void paint()
    {
        template.miss();
        if (template.FRAME?[MonsterGameTemplate.F_STAND] is not { Length: > 0 } frames) return;
        imgRender ??= createImages();

        frameIndex %= frames.Length;
        ImgObj[] pieces = frames[frameIndex].listImg;
        for (int i = 0; i < imgRender.Length; i++)
        {
            // The cast turns a negative ID into a huge number, so one comparison rejects both ends
            // of the range.
            bool isShown = i < pieces.Length && (uint)pieces[i].ID < template.spr.Length;
            imgRender[i].Active = isShown;
            if (isShown) paintPiece(imgRender[i], pieces[i], template.getSpr(pieces[i].ID));
        }
    }

    static void paintPiece(UIImage image, ImgObj piece, Sprite picture)
    {
        mUILib.setSprite(image, image, picture);
        // A piece gives its top left corner but images are placed by their middle: dx = -10 with a
        // width of 20 puts it at 0.
        mUILib.setPosition(image, piece.dx + mUILib.getWidth(picture) / 2, piece.dy + mUILib.getHeight(picture) / 2);
    }

    UIImage[] createImages()
    {
        // Shrinks large monsters and never enlarges small ones: a side of 100 gives scale 0.5, and
        // the panel is lowered by 10 * 0.5 = 5, to y = 17.
        float side = Math.Max(template.w, template.h), scale = Math.Min(1, LARGEST / side);
        float lower = template.templateId is 0 or 227 ? FEET : side > LARGEST ? SUNK * scale : 0;
        obj.ScaleX = obj.ScaleY = scale;
        mUILib.setPosition(obj, 0, FEET + lower);
        return [.. Enumerable.Range(0, template.MAX_IMG_FRAME).Select(_ => createImage())];
    }
}

using Kessar.Engine;

namespace Kessar;

/// <summary>Draws the numbered effects of the game data, one icon a frame.</summary>
public abstract class FrameEff : Effect02
{
    // How a frame is composed: as it is, with its mirror image beside it, or below it.
    const int PAIR = 1, PILE = 2;

    public EffectCharPaintObj eff;
    public int dir = 1;
    public mSpriteRender imgRender, imgRenderFlip;

    /// <summary>Paints frame i with its offsets from (x, y), if that is in view.</summary>
    protected void paintFrame(int i, float x, float y)
    {
        if (eff == null || i >= eff.arrEfInfo.Length) return;
        EffectInfoPaintObj frame = eff.arrEfInfo[i];
        float px = x + frame.dx * (eff.iFlip == PAIR ? 1 : dir), py = y + frame.dy;
        Sprite picture = GameCanvas.isPaint(x + frame.dx * dir, py) ? eff.pictureOf(i) : null;
        if (picture == null)
        {
            setAble(false);
            return;
        }
        bool isTurned = dir != 1 && eff.iFlip != PAIR;
        string name = eff.iFlip switch { PAIR => "imgRender7", PILE => "imgRender6", _ => "imgRender81" };
        paint(ref imgRender, name, px, py, picture, isTurned ? mSpriteRender.TRANS_MIRROR : mSpriteRender.TRANS_NONE);
        if (eff.iFlip == PAIR)
            paint(ref imgRenderFlip, "imgRenderFlip", px + mUILib.getWidth(picture), py, picture, mSpriteRender.TRANS_MIRROR);
        else if (eff.iFlip == PILE)
            paint(ref imgRenderFlip, "imgRenderFlip", px, py + mUILib.getHeight(picture), picture,
                isTurned ? mSpriteRender.TRANS_MIRROR_180 : mSpriteRender.TRANS_MIRROR_ROT180);
    }

    void paint(ref mSpriteRender img, string name, float x, float y, Sprite picture, int transf) =>
        img = mSpriteRender.paintPooled(LoadMapgame.objMap, img, x, y, picture, mSpriteRender.L_EFFECT2, name, mSpriteRender.CENTER, transf);

    public void setAble(bool isA)
    {
        imgRender?.setAble(isA);
        imgRenderFlip?.setAble(isA);
    }

    public override void close()
    {
        imgRender?.close();
        imgRenderFlip?.close();
        (imgRender, imgRenderFlip) = (null, null);
    }
}

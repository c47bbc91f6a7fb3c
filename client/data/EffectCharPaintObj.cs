using Kessar.Engine;

namespace Kessar;

/// <summary>An effect as a row of frames.</summary>
public class EffectCharPaintObj
{
    public int idEf;
    public sbyte iFlip, countUpdate = 1;
    public EffectInfoPaintObj[] arrEfInfo;

    /// <summary>The picture of a frame, or null: then it is skipped. Requests those of all frames, since the effect would blink if each was requested in its turn.</summary>
    public Sprite pictureOf(int i)
    {
        foreach (EffectInfoPaintObj frame in arrEfInfo) pictureOf(frame);
        return pictureOf(arrEfInfo[i]);

        static Sprite pictureOf(EffectInfoPaintObj frame) => frame.idImg == -1 ? null : ManagerImgSmall.getSpr(frame.idImg).spr;
    }
}

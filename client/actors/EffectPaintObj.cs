namespace Kessar;

/// A frame effect over a target.
public class EffectPaintObj
{
    public int index;

    /// The target is one of these.
    public MonsterGame monster;
    public Char p;
    public EffectCharPaintObj effCharPaint;

    /// The target has flinched.
    public bool isFly;

    public int getImgId() => effCharPaint.arrEfInfo[index].idImg;
}

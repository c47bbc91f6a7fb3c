namespace Kessar;

/// <summary>A frame effect over a target.</summary>
public class EffectPaintObj
{
    public int index;

    // The target; one of the two is null.
    public MonsterGame monster;
    public Char p;
    public EffectCharPaintObj effCharPaint;

    /// <summary>The target has flinched.</summary>
    public bool isFly;

    public int getImgId() => effCharPaint.arrEfInfo[index].idImg;
}

namespace Kessar;

/// <summary>One frame of a monster's or a decoration's animation.</summary>
public class FrameBossMonster
{
    /// <summary>The shot that the frame starts, counted from 1; 0 and -1 for none.</summary>
    public short IDArrow = -1;
    public short dxArrow, dyArrow;
    public ImgObj[] listImg;

    /// <summary>The effects that the frame starts, counted from 1; null for a monster's frame without effects.</summary>
    public short[] IDEff, dxEff, dyEff;

    internal void readEffects(DataReader d, int count)
    {
        (short id, short dx, short dy)[] effects = d.readList(count, () => (d.readShort(), d.readShort(), d.readShort()));
        IDEff = Array.ConvertAll(effects, effect => effect.id);
        dxEff = Array.ConvertAll(effects, effect => effect.dx);
        dyEff = Array.ConvertAll(effects, effect => effect.dy);
    }
}

namespace Kessar;

/// <summary>An effect that is played to its end, however long that takes.</summary>
public class EffectCharAttackObj : EffectSkeletonObj
{
    const int EYE_ABOVE = -50, UNTIL_THE_END = -1;

    public EffectCharAttackObj(ObjectLoad obj, string nameEff) : base(obj, nameEff, false, UNTIL_THE_END) => isRemove = !(track?.Duration > 0);

    /// <summary>Shows a hit that belongs to no class.</summary>
    public static void addEff(string nameEff, float x, float y)
    {
        ObjectLoad effect = GameCanvas.lowGraphic ? ObjectLoad.none : LoadData.loadCharEff(0);
        effect.place(x, y, false, 1);
        MapScr.listEffectObj.Add(new EffectCharHitObj(effect, nameEff));
    }

    /// <summary>Shows an eye that opens over a character.</summary>
    public static void addEffEye(Char c, int x, int y)
    {
        ObjectLoad eye = LoadData.loadCharEffEye();
        eye.place(c.painted.X, c.painted.Y + EYE_ABOVE, false, 1);
        MapScr.listEffectObj.Add(new EffectCharHitObj(eye, "Skill") { charFollow = c, dy = EYE_ABOVE });
    }
}

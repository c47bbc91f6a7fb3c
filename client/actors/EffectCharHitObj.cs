using Kessar.Engine;

namespace Kessar;

/// <summary>A skill's effect: at a place that it hits, or around its user. It ends with its animation, at the latest after 50 ticks.</summary>
public class EffectCharHitObj : EffectSkeletonObj
{
    const int LIFE = 50;

    const string BURN = "Skill80_Velthra";

    // Hits are drawn that far ahead of their origin.
    const int REACH = 70;

    // Ultimate skills: how far ahead of and above their target they begin, and their pace.
    static readonly Dictionary<string, (int x, int y, float pace)> ultimates = new()
    {
        ["skill_sword_ulti"] = (100, 0, 3), ["skill_suriken_ulti"] = (150, 0, 4), ["skill_kunai_ulti"] = (80, 0, 3),
        ["skill_bow_ulti"] = (150, 20, 4), ["skill_blade_ulti"] = (75, 30, 4), ["skill_fan_ulti"] = (100, 0, 3),
        ["skill_katar_ulti"] = (130, 10, 3), ["skill_flute_ulti"] = (200, 10, 4),
    };

    public EffectCharHitObj(ObjectLoad obj, string nameEff) : this(obj, nameEff, false)
    {
        if (track != null && ultimates.TryGetValue(nameEff, out var ultimate)) skeAnim.TimeScale = ultimate.pace;
    }

    public EffectCharHitObj(ObjectLoad obj, string nameEff, bool isLoop) : base(obj, nameEff, isLoop, LIFE) { }

    /// <summary>Plays an effect where a target is hit.</summary>
    public static void addEff(string nameEff, float x, float y, Char c)
    {
        if (nameEff is "skill_blade1" or "skill_blade2") nameEff = "skill_inazuma";
        if (ultimates.TryGetValue(nameEff, out var ultimate))
        {
            x -= (ultimate.x - REACH) * c.dir;
            y += ultimate.y;
        }
        ObjectLoad effect = GameCanvas.lowGraphic ? ObjectLoad.none : LoadData.loadCharEff(c.classChar?.classId ?? 0);
        if (!c.isZorvek()) x -= REACH * c.dir;
        bool facesRight = c.dir == 1;
        bool isDrawnFacingLeft = nameEff == "Skill100_B";
        effect.place(x, y, facesRight == isDrawnFacingLeft, c.getTimeAnimHit());
        MapScr.listEffectObj.Add(new EffectCharHitObj(effect, nameEff));
    }

    /// <summary>Plays an effect that moves with the attacker; shots tilt toward a target on another row.</summary>
    public static void addEffFollow(string nameEff, int dir, Char c)
    {
        ObjectLoad effect = LoadData.loadCharEffFollow();
        effect.place(c.x, c.y, dir != 1, c.getTimeAnim());
        if (effect.gameobject != null) effect.gameobject.Rotation = isShot(nameEff) ? tilt(nameEff, c) : 0;
        MapScr.listEffectObj.Add(new EffectCharHitObj(effect, nameEff) { charFollow = c });
    }

    /// <summary>Creates the flames on a burning target; null without their pictures. They come from no pool: closeObject ends them.</summary>
    public static EffectCharHitObj burn(DisplayObject victim)
    {
        ObjectLoad flames = LoadData.geteffThieuDotTavrix();
        if (flames.gameobject == null) return null;
        flames.gameobject.Name = BURN;
        flames.gameobject.SetParent(victim);
        return new(flames, BURN, true);
    }

    static bool isShot(string nameEff) => nameEff is "skill_bow1" or "skill_bow2" or "skill_suriken1" or "skill_suriken2"
        or "skill_bow_ulti" or "skill_fan_ulti" or "skill_flute_ulti" or "skill_katar_ulti" or "skill_suriken_ulti";

    static int tilt(string nameEff, Char c)
    {
        mObj target = c.monsterFocus != null ? c.monsterFocus : c.charFocus;
        if (target == null || (int)target.Y() / LoadMapgame.size == (int)c.y / LoadMapgame.size) return 0;
        int raised = c.monsterFocus != null && nameEff == "skill_suriken_ulti" ? 30 : 0;
        float up = c.y - c.h / 2 - (target.Y() - target.H() / 2 - raised);
        return Util.angle((int)Math.Abs(target.X() - c.x), (int)up);
    }

    /// <summary>Destroys an effect that comes from no pool.</summary>
    public void closeObject() => obj.gameobject?.Destroy();
}

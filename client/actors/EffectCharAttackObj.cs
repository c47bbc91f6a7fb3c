using Kessar.Engine;

namespace Kessar;

/// An eye that opens over a character.
public static class EffectCharAttackObj
{
    const int ABOVE = -50;

    public static void addEffEye(Char c, int x, int y)
    {
        ObjectLoad eye = LoadData.loadCharEffEye();
        eye.gameobject?.SetParent(LoadMapgame.objMap);
        EffectCharHitObj effect = new(eye, "Skill") { charFollow = c, dy = ABOVE };
        effect.fixUpdate();
        MapScr.listEffectObj.Add(effect);
    }
}

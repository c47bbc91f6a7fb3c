namespace Kessar;

public static class EffectPlace
{
    /// <summary>Puts an effect on the map, to be played at that pace.</summary>
    public static void place(this ObjectLoad effect, float x, float y, bool isMirrored, float pace)
    {
        if (effect.gameobject == null) return;
        effect.gameobject.SetParent(LoadMapgame.objMap);
        (effect.gameobject.Mirrored, effect.gameobject.Rotation) = (isMirrored, 0);
        effect.moveTo(x, y);
        if (effect.skeAnim != null) effect.skeAnim.TimeScale = pace;
    }
}

using System.Numerics;
using Kessar.Engine;

namespace Kessar;

// The camera stands still; the map moves under it.
public static partial class LoadMapgame
{
    /// <summary>The camera's place a tick ago.</summary>
    static Vector2 cmOld;

    /// <summary>A longer way within a tick is a jump, which is not smoothed.</summary>
    const float JUMP = 30;

    public static void updateCamera()
    {
        cmOld = cm;
        if (shakeDuration > 0)
        {
            (float sin, float cos) = MathF.SinCos(Util.r.NextSingle() * MathF.Tau);
            cm = originalPos + new Vector2(cos, sin) * MathF.Sqrt(Util.r.NextSingle()) * shakeAmount;
            shakeDuration -= Clock.Delta * decreaseFactor;
            cm.Y += Util.rnd(-5, 5);
        }
        else if (Vector2.DistanceSquared(cm, cmTo) >= 1e-10f)
            cm += (cmTo - cm) * Math.Clamp(Clock.Delta * (MapScr.isUseItemAuto ? 4 : 2), 0, 1);

        // The upper limit wins: a map smaller than the screen has one below 0.
        cm.X = Math.Min(Math.Max(cm.X, 0), cmLim.X + size);
        cm.Y = Math.Min(Math.Max(cm.Y, 0), cmLim.Y);

        if (objMap != null) show(onPixels(cm));
    }

    /// <summary>Once a frame: glides from one tick to the next, in whole pixels, and in step with the hero, who would otherwise tremble.</summary>
    public static void glide()
    {
        if (objMap == null) return;
        Vector2 at = Vector2.DistanceSquared(cmOld, cm) < JUMP * JUMP ? Vector2.Lerp(cmOld, cm, GameLoop.Progress) : cm;
        Vector2 player = Char.itMe().shownPlace();
        Vector2 whole = onPixels(player);
        Vector2 inStep = whole - onPixels(player - at), still = onPixels(cm);
        // A camera at rest between two pixels must not follow the rounding of the hero's place.
        at = new(cm.X == cmOld.X ? still.X : inStep.X, cm.Y == cmOld.Y ? still.Y : inStep.Y);
        show(at);
        moveBG(at);
        MapScr.gI().holdArrow(at);
    }

    static void show(Vector2 corner)
    {
        Vector2 pixels = corner * GameMidlet.zoomLevel;
        objMap.WorldPosition = Stage.Camera.WorldPoint(new(-pixels.X, Engine.Screen.Height + pixels.Y));
        MiniMap.follow(corner);
    }

    public static void setCameraShake()
    {
        originalPos = cm;
        shakeDuration = 0.5f;
    }

    /// <summary>The nearest point that lies on whole screen pixels: there tiles join without seams and pictures stay sharp.</summary>
    static Vector2 onPixels(Vector2 at)
    {
        float z = GameMidlet.zoomLevel;
        return new(MathF.Round(at.X * z) / z, MathF.Round(at.Y * z) / z);
    }
}

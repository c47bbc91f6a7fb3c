using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// Follows the hero at a distance, for scenes seen in perspective. Acts only where a scene attaches it.
/// Angles are degrees about x, y and z.
/// </summary>
public class CameraPlayerObj : Behaviour
{
    public const int Type_MiniMap = 0, Type_Map = 1, Type_WaitRom = 2, Type_Dance = 3, Type_Shop = 4, Type_Inventory = 5, Type_FindRom = 6;

    const float LOWEST = 50, HIGHEST = 120, NEAREST_FOV = 25, WIDEST_FOV = 60, STEEPEST = 60;

    public static float smooth = 1.5f, relCameraPosMag, offsetHigh, offsetFOV = 60, curFOV = 60;

    /// <summary>The object that the camera follows.</summary>
    public static DisplayObject player;

    /// <summary>From the hero to the camera, and where the camera is to go.</summary>
    public static Vector3 relCameraPos, newPos;

    public bool isChangeCamera, lockCamera;
    public Vector3 posChange, AngleChange, posOffset;

    /// <summary>Where the camera is and how it is turned; the scene itself is flat.</summary>
    public Vector3 position, angles;

    public void setCamera()
    {
        DisplayObject me = Char.itMe().obj;
        (position.X, position.Y) = (me.WorldPosition.X, me.WorldPosition.Y);
        initCamera(me);
    }

    public void initCamera(DisplayObject transform)
    {
        Out.printLine3("initCamera");
        player = transform;
        relCameraPos = position - place(player);
        relCameraPosMag = relCameraPos.Length() - 0.5f;
        AngleChange = angles;
        isChangeCamera = false;
        curFOV = WIDEST_FOV;
    }

    public void changeCameraView(Vector3 position, Vector3 eulerAngles)
    {
        Out.printLine3("changeCameraView");
        (posChange, AngleChange, isChangeCamera) = (position, eulerAngles, true);
        curFOV = WIDEST_FOV;
    }

    public void changeEulerAngles(Vector3 eulerAngles) => AngleChange = eulerAngles;

    public void changeHigh(float newHigh)
    {
        float h = newHigh / 5;
        if (player == null || h == offsetHigh) return;
        Out.printLine3($"changeHigh {h} old: {offsetHigh}");
        relCameraPos.Y = Math.Clamp(relCameraPos.Y - offsetHigh + h, LOWEST, HIGHEST);
        AngleChange = angles with { X = (relCameraPos.Y - LOWEST) * 0.285f + 20 };
        offsetHigh = h;
    }

    public void changeFOV(float newFOV)
    {
        float f = newFOV / 10;
        if (f == offsetFOV) return;
        curFOV = Math.Clamp(curFOV + f - offsetFOV, NEAREST_FOV, WIDEST_FOV);
        offsetFOV = f;
    }

    protected override void Step()
    {
        offsetHigh = offsetFOV = 0;
        if (player == null || lockCamera) return;
        if (isChangeCamera)
        {
            angles = Vector3.Lerp(angles, AngleChange, part(smooth));
            position = Vector3.Lerp(position, posChange, part(0.5f));
            return;
        }
        newPos = (place(player) + relCameraPos) with { X = player.WorldPosition.X };
        position = Vector3.Lerp(position, newPos, part(smooth));
    }

    public bool ViewingPosCheck(Vector3 point)
    {
        newPos = point;
        return true;
    }

    /// <summary>Turns toward the hero, never looking down too steeply.</summary>
    public void SmoothLookAt()
    {
        Vector3 to = place(player) - position;
        Vector3 look = new(-MathF.Atan2(to.Y, MathF.Sqrt(to.X * to.X + to.Z * to.Z)), MathF.Atan2(to.X, to.Z), 0);
        angles = Vector3.Lerp(angles, look * (180 / MathF.PI), smooth * Clock.Delta);
        angles.X = Math.Min(angles.X, STEEPEST);
    }

    static Vector3 place(DisplayObject o) => new(o.WorldPosition, 0);

    static float part(float speed) => Math.Clamp(speed * Clock.Delta, 0, 1);
}

using System.Numerics;
using Kessar.Engine;

namespace Kessar;

// The animal under a rider. Its model comes from a pool that all characters share.
public partial class Char
{
    const float MOUNT_SIZE = 0.85f;

    /// <summary>The row of posChar for each mount.</summary>
    static readonly Dictionary<int, int> seats = new()
    {
        [443] = 0, [688] = 1, [524] = 2, [523] = 3, [689] = 4, [485] = 5, [841] = 6, [842] = 7, [843] = 8, [844] = 9, [1088] = 10,
        [1089] = 11, [1090] = 12, [1091] = 13, [1092] = 14, [1118] = 15, [1119] = 16, [1120] = 17, [1121] = 18, [1122] = 19,
        [1024] = 0, [1025] = 0, [1036] = 0, [1037] = 0,
    };

    /// <summary>The length of a design unit in the world.</summary>
    public static float unit => GameCanvas.perWScreen * GameMidlet.zoomLevel;

    /// <summary>Where the rider of a mount sits: how far toward the front, and how far up.</summary>
    public static Vector2 getPosCharOnThuNuoi(int id) => seats.TryGetValue(id, out int row) ? posChar[row] : Vector2.Zero;

    public static float getYDuThuNuoi(int id) => id == 689 ? 1.5f * unit : 0;

    int idMount => listItemThuNuoi?[MOUNT]?.template?.id ?? -1;

    bool isMountShown => isThuCuoi && boneLung != null && objThuNuoi?.gameobject != null && !isFallen;

    /// <summary>Where the rider sits, counted from the feet of the mount.</summary>
    Vector2 getSeat()
    {
        Vector2 seat = getPosCharOnThuNuoi(idMount) * unit;
        float k = GameCanvas.perScale;
        return new((boneLung.WorldX * k + seat.X) * dir, boneLung.WorldY * k - 2.5f * unit + getYDuThuNuoi(idMount) + seat.Y);
    }

    /// <summary>How high the rider's feet are above those of the mount.</summary>
    public float hSeat => isMountShown && objSpine != null ? objSpine.Y / unit : 0;

    void placeRider()
    {
        if (isMountShown)
        {
            placeMount();
            Vector2 seat = getSeat();
            if (objSpine != null) objSpine.Position = seat;
            if (objAura != null)
            {
                objAura.Active = true;
                objAura.Position = seat - new Vector2(2 * unit * dir, 0);
            }
            if (!isInvisible) setAbleThuCuoi(true);
            return;
        }
        if (boneLung != null) setAbleThuCuoi(false);
        if (objSpine != null) objSpine.Position = Vector2.Zero;
        if (objAura == null) return;
        objAura.Position = Vector2.Zero;
        objAura.Active = !isFallen;
    }

    /// <summary>Attaches the mount to the rider's root, so that both move as one, and nobody is drawn between them.</summary>
    void placeMount()
    {
        (objThuNuoi.gameobject as WorldRenderer)?.RightBehind = objSpine as WorldRenderer;
        objThuNuoi.transform.SetParent(obj);
        objThuNuoi.transform.Position = new(0, getYDuThuNuoi(idMount));
    }

    public void loadThuNuoi()
    {
        idTempThuCuoi = (short)idMount;
        objThuNuoi = LoadData.loadThuNuoi(idTempThuCuoi);
        DisplayObject mount = objThuNuoi.gameobject;
        if (mount == null)
        {
            cleanThuNuoi();
            return;
        }

        mount.ScaleX = mount.ScaleY = MOUNT_SIZE * LoadData.zoomEff;
        (skeAnimThuCuoi, nameAnimThuCuoi) = (skeletonOf(mount), null);
        int sys = (sbyte)listItemThuNuoi[MOUNT].sys;
        skinHaveWP = new Skin("my new skin");
        skinHaveWP.Add(skeAnimThuCuoi.Data.FindSkin(sys <= 0 ? "default" : "lv" + sys));
        wear(skeAnimThuCuoi, skinHaveWP);
        placeMount();
        face();
        boneLung = skeAnimThuCuoi.FindBone("BODY_ALL");
        isAblethuCuoi = true;
    }

    public void setIsThuCuoi(bool isA) => isThuCuoi = isA;

    /// <summary>Mounts the animal that the hero has just equipped.</summary>
    internal void getOn()
    {
        cleanThuNuoi();
        isThuCuoi = true;
        MapScr.roarIfTiger(this);
    }

    public void setAbleThuCuoi(bool isA)
    {
        if (isA == isAblethuCuoi || objThuNuoi?.gameobject == null) return;
        isAblethuCuoi = isA;
        objThuNuoi.gameobject.Active = isA;
    }

    /// <summary>Gives the model back; the next ride loads it again.</summary>
    public void cleanThuNuoi()
    {
        objThuNuoi?.show(false);
        objThuNuoi?.gameobject?.SetParent(null);
        (objThuNuoi, skeAnimThuCuoi, boneLung) = (null, null, null);
    }

    public void closeThuCuoi()
    {
        cleanThuNuoi();
        petMe?.close();
        petMe = null;
    }
}

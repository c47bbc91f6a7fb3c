/*
 * Lends out effect, pet and fire objects, and lets a pool grow when none of its objects is free.
 * loadEffChar has to run before effects are requested: it sets zoomEff, by which make scales what
 * it creates, and puts spares into the effect pools. Effects and pets become free again through
 * show(false) on their ObjectLoad, a fire by its return to the origin.
 */
using System.Globalization;
using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// Objects that come and go all the time are kept: hidden ones wait for the next request.
public static partial class LoadData
{
    /// Follow effects and auras share a pool: both skeletons know the animations of both.
    public static readonly List<ObjectLoad> objEffChar = [], objEffCharzorvek = [], objEffCharTavrix = [], objEffEyes = [],
        objEffFollowChar = [], listThuNuoi = [];

    /// A free fire is parked at the world's origin.
    public static readonly List<DisplayObject> objEff_Fire_Mod = [];

    /// The scale of effects, 1 at most.
    public static float zoomEff;

    public static void loadEffChar()
    {
        // Cuts the scale to three characters, so 0.75 becomes "0.7" and then 0.7, while 1.75
        // becomes 1.7 and is capped at 1. A scale of 1 is a single character, hence the inner Min.
        // The invariant culture guarantees a point as the decimal sign.
        string scale = GameCanvas.perScale.ToString(CultureInfo.InvariantCulture);
        zoomEff = Math.Min(1, float.Parse(scale[..Math.Min(3, scale.Length)], CultureInfo.InvariantCulture));
        fill(objEffChar, "char/cloneEff", zoomEff);
        fill(objEffFollowChar, "char/cloneCharEff", zoomEff);
        fill(objEffCharzorvek, "char/ZorvekChar/export/cloneEffZorvek", zoomEff * 0.5f);
        fill(objEffCharTavrix, "char/ZorvekChar/export/cloneEffTavrix", zoomEff * 0.5f);
        fill(objEffEyes, "char/ZorvekChar/eyeEff/cloneEffEye", zoomEff * 0.5f);
    }

    /// <summary>
    /// Classes 9 and 10 have pools of their own at half the scale: with a zoomEff of 0.7 their
    /// objects get 0.35.
    /// </summary>
    public static ObjectLoad loadCharEff(int classId) => classId switch
    {
        9 => take(objEffCharzorvek, "char/ZorvekChar/export/cloneEffZorvek", zoomEff * 0.5f),
        10 => take(objEffCharTavrix, "char/ZorvekChar/export/cloneEffTavrix", zoomEff * 0.5f),
        _ => take(objEffChar, "char/cloneEff", zoomEff),
    };

    public static ObjectLoad loadCharEffEye() => take(objEffEyes, "char/ZorvekChar/eyeEff/cloneEffEye", zoomEff * 0.5f);
    public static ObjectLoad loadCharEffFollow() => take(objEffFollowChar, "char/cloneCharEff", zoomEff);
    /// <summary>
    /// The path counts only when no pooled object is free; otherwise this may return one made from
    /// cloneCharEff.
    /// </summary>
    public static ObjectLoad loadCharEffAura() => take(objEffFollowChar, "char/cloneCharAura", zoomEff);

    /// <summary>
    /// A hidden pet is reused only for the same id, because each id has its own template.
    /// </summary>
    public static ObjectLoad loadThuNuoi(short id)
    {
        foreach (ObjectLoad pet in listThuNuoi)
            if (!pet.isShow && pet.ID == id)
            {
                pet.show(true);
                return pet;
            }
        ObjectLoad fresh = new(Resources.Template($"pet/pet{id}/main")?.Create(), id);
        fresh.show(true);
        listThuNuoi.Add(fresh);
        return fresh;
    }

    /// <summary>
    /// The position marks a fire as free, not Active: until the caller moves it off the origin, the
    /// next call can return the same one. A missing template leaves a null in the list, which the
    /// loops have to skip.
    /// </summary>
    public static DisplayObject getEffFire()
    {
        foreach (DisplayObject fire in objEff_Fire_Mod)
            if (fire != null && fire.WorldPosition == Vector2.Zero)
            {
                fire.Active = true;
                return fire;
            }
        DisplayObject fresh = Resources.Template("effect/firemap/FireRadialTrapALTmod")?.Create();
        objEff_Fire_Mod.Add(fresh);
        return fresh;
    }

    /// The mark of those who burn; not pooled.
    public static ObjectLoad geteffThieuDotTavrix()
    {
        // No list holds this object, so resetFarentObj does not detach it.
        ObjectLoad mark = make("char/ZorvekChar/export/cloneEffTavrix", zoomEff * 0.15f);
        mark.show(true);
        return mark;
    }

    /// Takes the pooled objects out of the map before it is destroyed.
    public static void resetFarentObj()
    {
        sprBossHP = null;
        // Only the parent changes: an effect that is shown still counts as taken afterwards.
        foreach (DisplayObject fire in objEff_Fire_Mod) fire?.SetParent(null);
        foreach (List<ObjectLoad> pool in new[] { objEffChar, objEffFollowChar, objEffCharzorvek, objEffCharTavrix, objEffEyes, listThuNuoi })
            foreach (ObjectLoad effect in pool) effect.gameobject?.SetParent(null);
    }

    public static void clearDisconnect()
    {
        matAll.Tint = Color.White;
        // Hiding the pets also frees them for loadThuNuoi.
        foreach (ObjectLoad pet in listThuNuoi) pet.show(false);
    }

    static void clearPools()
    {
        foreach (List<ObjectLoad> pool in new[] { objEffCharzorvek, objEffCharTavrix, objEffChar, objEffFollowChar, listThuNuoi }) pool.Clear();
        objEff_Fire_Mod.Clear();
    }

    static void fill(List<ObjectLoad> pool, string path, float scale)
    {
        for (int i = 0; i < 3; i++)
        {
            ObjectLoad spare = make(path, scale);
            spare.show(false);
            pool.Add(spare);
        }
    }

    static ObjectLoad take(List<ObjectLoad> pool, string path, float scale)
    {
        // The object returns as its last user left it, apart from being shown; its parent and
        // position are up to the caller.
        ObjectLoad free = pool.Find(static o => !o.isShow);
        if (free == null) pool.Add(free = make(path, scale));
        free.show(true);
        return free;
    }

    /// <summary>
    /// Multiplies the template's own scale, so a mirrored template with ScaleX -1 stays mirrored.
    /// Without a template the ObjectLoad holds null, which show tolerates.
    /// </summary>
    static ObjectLoad make(string path, float scale)
    {
        DisplayObject made = Resources.Template(path)?.Create();
        if (made != null)
        {
            made.ScaleX *= scale;
            made.ScaleY *= scale;
        }
        return new ObjectLoad(made, 1);
    }
}

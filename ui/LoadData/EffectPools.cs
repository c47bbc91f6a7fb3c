using System.Globalization;
using System.Numerics;
using Kessar.Engine;

namespace Kessar;

// Objects that come and go all the time are kept: hidden ones wait for the next request.
public static partial class LoadData
{
    const int SPARE_EFFECTS = 3;

    /// <summary>The effects of classes 9 and 10 are drawn twice as large as they are shown.</summary>
    static readonly EffectKind attack = new("char/cloneEff", 1), follow = new("char/cloneCharEff", 1), aura = new("char/cloneCharAura", 1),
        zorvek = new("char/ZorvekChar/export/cloneEffZorvek", 0.5f), tavrix = new("char/ZorvekChar/export/cloneEffTavrix", 0.5f),
        eye = new("char/ZorvekChar/eyeEff/cloneEffEye", 0.5f), burn = tavrix with { Scale = 0.15f };

    /// <summary>Follow effects and auras share a pool: both skeletons know the animations of both.</summary>
    public static readonly List<ObjectLoad> objEffChar = [], objEffCharzorvek = [], objEffCharTavrix = [], objEffEyes = [],
        objEffFollowChar = [], listThuNuoi = [];

    static List<ObjectLoad>[] pools => [objEffChar, objEffFollowChar, objEffCharzorvek, objEffCharTavrix, objEffEyes, listThuNuoi];

    /// <summary>A free fire is parked at the world's origin.</summary>
    public static readonly List<DisplayObject> objEff_Fire_Mod = [];

    /// <summary>The scale of effects, 1 at most.</summary>
    public static float zoomEff;

    public static void loadEffChar()
    {
        string scale = CanvasState.perScale.ToString(CultureInfo.InvariantCulture);
        zoomEff = Math.Min(1, float.Parse(scale[..Math.Min(3, scale.Length)], CultureInfo.InvariantCulture));
        fill(objEffChar, attack);
        fill(objEffFollowChar, follow);
        fill(objEffCharzorvek, zorvek);
        fill(objEffCharTavrix, tavrix);
        fill(objEffEyes, eye);
    }

    public static ObjectLoad loadCharEff(int classId) => classId switch
    {
        9 => take(objEffCharzorvek, zorvek),
        10 => take(objEffCharTavrix, tavrix),
        _ => take(objEffChar, attack),
    };

    public static ObjectLoad loadCharEffEye() => take(objEffEyes, eye);
    public static ObjectLoad loadCharEffFollow() => take(objEffFollowChar, follow);
    public static ObjectLoad loadCharEffAura() => take(objEffFollowChar, aura);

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

    /// <summary>The mark of a burning character; not pooled.</summary>
    public static ObjectLoad geteffThieuDotTavrix()
    {
        ObjectLoad mark = make(burn);
        mark.show(true);
        return mark;
    }

    /// <summary>Takes the pooled objects out of the map before it is destroyed. Those that could not be created are created again when needed.</summary>
    public static void resetFarentObj()
    {
        foreach (DisplayObject fire in objEff_Fire_Mod) fire?.SetParent(null);
        foreach (List<ObjectLoad> pool in pools)
        {
            pool.RemoveAll(static effect => effect.gameobject == null);
            foreach (ObjectLoad effect in pool) effect.gameobject.SetParent(null);
        }
    }

    public static void clearDisconnect()
    {
        matAll.Tint = Color.White;
        foreach (ObjectLoad pet in listThuNuoi) pet.show(false);
    }

    static void clearPools()
    {
        foreach (List<ObjectLoad> pool in pools) pool.Clear();
        objEff_Fire_Mod.Clear();
    }

    static void fill(List<ObjectLoad> pool, EffectKind kind)
    {
        for (int i = 0; i < SPARE_EFFECTS; i++)
        {
            ObjectLoad spare = make(kind);
            spare.show(false);
            pool.Add(spare);
        }
    }

    static ObjectLoad take(List<ObjectLoad> pool, EffectKind kind)
    {
        ObjectLoad free = pool.Find(static o => !o.isShow);
        if (free == null) pool.Add(free = make(kind));
        free.show(true);
        return free;
    }

    static ObjectLoad make(EffectKind kind)
    {
        DisplayObject made = Resources.Template(kind.Path)?.Create();
        if (made != null)
        {
            made.ScaleX *= zoomEff * kind.Scale;
            made.ScaleY *= zoomEff * kind.Scale;
        }
        return new ObjectLoad(made, 1);
    }

    sealed record EffectKind(string Path, float Scale);
}

using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>An object on the map: a character, a monster or an item.</summary>
public abstract class mObj
{
    public const sbyte T_CHAR = 0, T_MOB = 1, T_ITEMMAP = 2, T_NPC = 3;

    const int MOST_TEXTS = 11, TICKS_APART = 5, HALF_BAR = 19;

    public sbyte cata;
    public DisplayObject obj;

    /// <summary>The offset from the object's place to where it is painted, which smooths rough steps.</summary>
    protected Vector2 lag;

    /// <summary>Where the feet are painted. All that is drawn on or beside the object uses this, not X and Y.</summary>
    public virtual Vector2 painted => new Vector2(X(), Y()) + lag;

    /// <summary>The texts that rise over the object; hidden ones still wait.</summary>
    public List<FlyTextObjMap> listFlyText;
    public sbyte countStartFlyText;

    /// <summary>Since when the hero attacks it without a result from the server; 0 after a result.</summary>
    public long timeUnheard;

    /// <summary>Nothing may show the player where the object is.</summary>
    public virtual bool isConcealed => false;

    public virtual float X() => 0;
    public virtual float Y() => 0;
    public virtual int H() => 0;
    public virtual int W() => 0;
    public virtual int getHP() => 0;
    public virtual int getMaxHP() => 0;
    public virtual string getName() => null;
    public virtual void addEffHit() { }
    public virtual void setInjure() { }
    public virtual Color getHPColor() => Color.White;
    public virtual int getStatus() => 0;
    public virtual void doInjure(int HPShow, int MPShow, bool isBoss, int idBoss, bool isShow, bool isTruHP) { }

    /// <summary>Queues a text that starts at a place of the map.</summary>
    public void startFlyText(string flyString, float x, float y, int dx, int dy, int color)
    {
        listFlyText ??= [];
        if (listFlyText.Count >= MOST_TEXTS || !FlyTextObjMap.isColor(color)) return;

        FlyTextObjMap text = new(flyString, x, y, dx, dy, color) { isHide = true };
        text.objText.setActive(false);
        countStartFlyText = TICKS_APART;
        listFlyText.Add(text);
    }

    /// <summary>Shows one more hidden text every few ticks, the newest first, and moves the others.</summary>
    public void updateFlyText()
    {
        if (listFlyText == null) return;
        if (countStartFlyText > 0) countStartFlyText--;
        for (int i = listFlyText.Count - 1; i >= 0; i--)
        {
            FlyTextObjMap text = listFlyText[i];
            if (text.isRemove)
            {
                text.close();
                listFlyText.RemoveAt(i);
                continue;
            }
            if (text.isHide)
            {
                if (countStartFlyText > 0) continue;
                text.isHide = false;
                text.objText.setActive(true);
                countStartFlyText = TICKS_APART;
            }
            text.update();
        }
    }

    public void closeFlyText()
    {
        if (listFlyText == null) return;
        foreach (FlyTextObjMap text in listFlyText) text.close();
        listFlyText.Clear();
    }

    /// <summary>Paints the health bar of the target, centred on a place of the map. Its fill shrinks toward the left end.</summary>
    protected void paintHealth(ref mSpriteRender back, ref mSpriteRender fill, ref Vector2 size, int percent, float x, float y)
    {
        if (fill == null)
        {
            back = new(LoadMapgame.objMap, "sprLineBgRect", LoadData.sprMonsterHP[0], -20, true);
            fill = new(LoadMapgame.objMap, "sprLine", LoadData.sprMonsterHP[1], -19, true);
            size = fill.obj.Size;
            fill.obj.Mode = SpriteMode.Tiled;
        }
        Color color = getHPColor();
        if (!fill.obj.Color.SameAs(color)) fill.setColor(color);
        fill.obj.Size = new(size.X * percent / 100, size.Y);
        back.setPositionCenter(x, y);
        fill.setPositionCenter(x - HALF_BAR + Math.Max(percent * HALF_BAR / 100, 1), y);
        back.setAble(true);
        fill.setAble(true);
    }

    protected static void clean(ref mSpriteRender img)
    {
        img?.close();
        img = null;
    }

    protected static void clean(ref mTextMesh label)
    {
        label?.close();
        label = null;
    }
}

/*
 * Draws a dummy with its name on the map and flashes it after a hit. doDamage only sets a flag;
 * fixUpdate uses it up at a paint on the screen, where it also makes the display objects the first
 * time. close destroys them.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>A training dummy that draws monsters to itself.</summary>
public class BuNhin
{
    const short DUMMY = 1180, HURT = 288;

    public short x, y;
    public string name;

    /// <summary>Was hit, and has still to flash.</summary>
    public bool isDamage;
    public DisplayObject obj;
    public mSpriteRender imgRender;
    public mTextMesh textName;

    public BuNhin(string name, short x, short y, bool isHeard = true)
    {
        (this.name, this.x, this.y) = (name, x, y);
        if (isHeard) MySound.playSoundArena(MySound.sHit, 0.3f, x, y);
    }

    public void doDamage() => isDamage = true;

    public void fixUpdate()
    {
        if (!GameCanvas.isPaint(x, y)) return;
        if (obj == null)
        {
            obj = new DisplayObject(LoadMapgame.objMap, "BuNhinn");
            mSpriteRender.setPositionObj(obj, x, y + 1.5f);
            textName = new(obj, PlainText.Of(name), mTextMesh.FONT_NAME_YELLOW, "textName");
            textName.setPositionCenter(0, -38);
        }
        textName.setAble(GameCanvas.menu == null && MapScr.mayShow(textName.obj.Visible));
        // The flash waits for a tick divisible by 3 and lasts one paint: a hit at tick 7 shows at
        // tick 9, and further hits until then merge into it.
        bool isFlash = isDamage && GameCanvas.gameTick % 3 == 0;
        if (isFlash) isDamage = false;
        imgRender = mSpriteRender.paintSetPosition(obj, imgRender, 0, 0, isFlash ? HURT : DUMMY, mSpriteRender.L_BUNHIN, "imgRender2",
            mSpriteRender.BOTTOM_CENTER, -1);
    }

    public void close() => obj?.Destroy();
}

/*
 * Keeps the effects on a monster as flags, each with a sign that is drawn while the flag is set.
 * The setters change the flag and remove the sign at the end of an effect; paintStatus, called
 * from fixUpdate once obj exists, creates or moves the signs. Ice, wind and roots also stop the
 * monster through canMove.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar;

// Effects on a monster, and the signs that show them.
public partial class MonsterGame
{
    public mSpriteRender imgWind, imgEffAm, imgIce, imgDontMove, imgDisable, imgPhongAn, imgDontAtt, imgDownDie;

    /// <summary>Flames on the map, from a pool.</summary>
    public DisplayObject objEffFire;
    public EffectCharHitObj effThieuDotTavrix;

    public void setDisable(bool b) => set(ref isDisable, ref imgDisable, b);
    public void setIce(bool b) => set(ref isIce, ref imgIce, b);
    public void setWind(bool b) => set(ref isWind, ref imgWind, b);
    public void setAm(bool b) => set(ref isAm, ref imgEffAm, b);
    public void setDontAtt(bool b) => set(ref isDontAttack, ref imgDontAtt, b);
    public void setDownDie(bool b) => set(ref isDownDie, ref imgDownDie, b);

    /// <summary>
    /// Switching on sets only the flag, and the next paintStatus makes the sign; switching off must
    /// remove it here, since paintStatus skips effects that are off.
    /// </summary>
    static void set(ref bool status, ref mSpriteRender sign, bool b)
    {
        if (!b) clean(ref sign);
        status = b;
    }

    /// <summary>Roots the monster to the ground or frees it. A seal ends with the roots.</summary>
    public void setDontMove(bool b)
    {
        set(ref isDontMove, ref imgDontMove, b);
        // Setting the roots leaves the seal as it is; only freeing clears it.
        if (!b) set(ref isDownMoveQuyenTruc, ref imgPhongAn, false);
    }

    /// <summary>Lights the flames or puts them out. Unused flames lie at the world's origin.</summary>
    public void setFire(bool b)
    {
        isFire = b;
        if (b) return;
        ObjectLoad.park(objEffFire);
        // The flames go back to the pool, so the reference is dropped; otherwise paintStatus would
        // go on using them.
        objEffFire = null;
    }

    public void setThieuDotTavrix(bool b)
    {
        isThieuDotTavrix = b;
        if (b) return;
        effThieuDotTavrix?.closeObject();
        effThieuDotTavrix = null;
    }

    /// <summary>
    /// Leaves out isDisable and isThieuDotTavrix: updateFall clears the first itself, and close
    /// clears the second but keeps the isDisable flag.
    /// </summary>
    void resetStatus()
    {
        setDontMove(false);
        setFire(false);
        setIce(false);
        setWind(false);
        setAm(false);
        setDontAtt(false);
        setDownDie(false);
    }

    void paintStatus(int lift, Vector2 at)
    {
        // Heights are negative above the feet. With h 40, yHP -52 and lift 10, over is -62, clear
        // of titles and health bar; frame runs 0, 0, 1, 1, 2, 2.
        int tick = GameCanvas.gameTick, h = H(), over = Math.Min(-h, yHP) - lift, frame = tick % 6 / 2;
        if (isDisable) imgDisable = paintSign(imgDisable, 29, over - 10, -19, "Monster imgDisable", mSpriteRender.BOTTOM_CENTER);
        if (isDontMove) imgDontMove = paintSign(imgDontMove, tick % 2 == 0 ? 1082 : 1084, -h / 2, -18, "imgDontMove", mSpriteRender.CENTER);
        if (isIce) imgIce = paintSign(imgIce, 290, 0, -17, "imgIce", mSpriteRender.BOTTOM_CENTER);
        if (isWind) imgWind = paintSign(imgWind, 998 + frame, over - 5, -16, "imgWind", mSpriteRender.CENTER);
        if (isAm) imgEffAm = paintSign(imgEffAm, 2251 + frame, over - 5, -16, "imgAm", mSpriteRender.CENTER);
        if (isDownMoveQuyenTruc) imgPhongAn = paintSign(imgPhongAn, 280, over - 7, -17, "imgIce", mSpriteRender.BOTTOM_CENTER);
        if (isDontAttack) imgDontAtt = paintSign(imgDontAtt, 280, over - 7, -17, "imgDontAtt", mSpriteRender.BOTTOM_CENTER);
        if (isDownDie) imgDownDie = paintSign(imgDownDie, tick % 12 < 3 ? 2250 : 2221, over - 7, -17, "imgDownDie", mSpriteRender.BOTTOM_CENTER);
        if (isThieuDotTavrix) effThieuDotTavrix ??= EffectCharHitObj.burn(obj);
        if (!isFire) return;
        if (objEffFire == null)
        {
            objEffFire = LoadData.getEffFire();
            objEffFire?.SetParent(LoadMapgame.objMap);
        }
        // The flames hang on the map, not on obj, so they must be moved along in each paint.
        if (objEffFire != null) mSpriteRender.setPositionObj(objEffFire, at.X, at.Y - h / 2);
    }

    mSpriteRender paintSign(mSpriteRender sign, int icon, int above, int order, string name, int anchor) =>
        mSpriteRender.paintSetPosition(obj, sign, 0, above, (short)icon, order, name, anchor, -1);
}

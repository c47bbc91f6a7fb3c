/*
 * Shows status icons on a character, a cover for a locked attack, and the picture sequence of
 * effTask. In each paint, paintStatus sorts listEff into one slot per status through statusOf,
 * then paints or hides the sprite of each slot. callEffTask starts the sequence, and
 * fixupdateEffChar advances and closes it.
 */
namespace Kessar;

// Signs of the effects on a character: burns, seals, a locked attack, the mark of a quest.
public partial class Char
{
    /// <summary>
    /// These are indexes into the icons of paintStatus: a new status needs a longer span, its own
    /// paint call and a line in closeStatus.
    /// </summary>
    const int BURN = 0, STUN = 1, FROZEN = 2, SEALED = 3, CURSED = 4, RELEASED = 5, POTENTIAL_SEALED = 6;

    /// <summary>
    /// The type decides before the id. EFF_SEAL must be at least 42, or id 45 would give an index
    /// above 6, outside the icons.
    /// </summary>
    static int statusOf(EffectTemplate t) => t.type switch
    {
        1 => BURN,
        2 => FROZEN,
        3 => STUN,
        _ => t.id is >= EffectGame.EFF_SEAL and <= 45 ? SEALED + t.id - EffectGame.EFF_SEAL : -1,
    };

    /// <summary>Paints the signs of the current effects in a row over the head, the curse beside the name. True if there was one.</summary>
    bool paintStatus(int height)
    {
        Span<short> icons = [-1, -1, -1, -1, -1, -1, -1];
        int n = 0;
        foreach (EffectGame e in listEff)
            if (statusOf(e.template) is >= 0 and var status)
            {
                // Of two effects with one status, the later in listEff gives the icon.
                icons[status] = e.template.iconId;
                n++;
            }

        // Centres the row at steps of 12: three different signs stand at -12, 0 and 12.
        float at = -6 * (n - 1);
        paintStatus(ref imgEffBong, icons[BURN], ref at, -height - 14);
        paintStatus(ref imgEffChoang, icons[STUN], ref at, -height - 14);
        paintStatus(ref imgEffDongBang, icons[FROZEN], ref at, -height - 14);
        paintStatus(ref imgEffPhongAn, icons[SEALED], ref at, -height - 14);
        // True only if the sign exists, so it can be resized and moved here.
        if (paintStatus(ref imgEffNguyenRua, icons[CURSED], ref at, 0))
        {
            imgEffNguyenRua.fit(BUFF_SIZE, BUFF_SIZE);
            imgEffNguyenRua.setPositionCenter((textName.width() + BUFF_SIZE) / 2, textName.y + BUFF_SIZE / 2);
        }
        paintStatus(ref imgEffGiai, icons[RELEASED], ref at, -height - 15);
        paintStatus(ref imgEffPhongAnTiemNang, icons[POTENTIAL_SEALED], ref at, -height - 15);
        return n > 0;
    }

    bool paintStatus(ref mSpriteRender sign, short icon, ref float at, float y)
    {
        // Hides the sprite but keeps it for the next time. Only a painted sign moves the row on,
        // so absent ones leave no gap.
        if (icon == -1) sign?.setAble(false);
        else sign = paintSign(sign, icon, at, y, mSpriteRender.TOP_CENTER);
        if (icon == -1 || sign == null) return false;
        at += 12;
        return true;
    }

    void closeStatus()
    {
        clean(ref imgEffBong);
        clean(ref imgEffChoang);
        clean(ref imgEffDongBang);
        clean(ref imgEffPhongAn);
        clean(ref imgEffNguyenRua);
        clean(ref imgEffGiai);
        clean(ref imgEffPhongAnTiemNang);
    }

    public void fixUpdateLockAttack() => paintCover(ref imgLockAttack, ICON_ICE, BODY_ORDER, "imgLockAttack", ICE_BELOW);

    public void callEffTask(int effId) => (effTask, indexEffTask) = (ManagerDataGame.getEffect(effId), 0);

    public void paintEffTask()
    {
        // Needs a running effect. Only dy of the frame is used, not dx.
        EffectInfoPaintObj frame = effTask.arrEfInfo[indexEffTask];
        if (effTask.pictureOf(indexEffTask) is { } picture)
            imgEffTask = mSpriteRender.paintSetPosition(LoadMapgame.objMap, imgEffTask, painted.X, painted.Y + frame.dy, picture, -20, "imgEffTask",
                mSpriteRender.CENTER, mSpriteRender.TRANS_NONE);
    }

    public void closeEffTask()
    {
        (effTask, indexEffTask) = (null, -1);
        clean(ref imgEffTask);
    }
}

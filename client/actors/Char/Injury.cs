using System.Globalization;

namespace Kessar;

// Hits, death and revival. Only the server kills: a hit leaves at least one point of health.
public partial class Char
{
    const int INJURED_TICKS = 4, HIT_FLASH = 49, DEATH_FLASH = 60, REVIVAL = 20;

    /// <summary>Ticks of the death flight in which the body rises.</summary>
    const int FLY_RISE = 7;

    /// <summary>Protected by a shield.</summary>
    public bool isArmor => getEffByID(EffectGame.EFF_ARMOR) != null;

    public override void doInjure(int HPShow, int MPShow, bool isBoss, int idBoss, bool isShow, bool isDontTruHP)
    {
        if (!isDontTruHP) HP -= HPShow;
        if (!me) HP = hpNew;
        HP = Math.Max(HP, 0);
        MP = Math.Max(MP - MPShow, 0);
        if (HP == 0 && !isFallen) HP = 1;
        if (!isShow)
        {
            if (HPShow > 0) isInjure = INJURED_TICKS;
            return;
        }
        // For other characters the server sends only the loss of health, which is 0 behind a shield.
        bool isMissed = HPShow <= 0 && (me || !isArmor);
        if (isMissed) startFlyText("", x, y - h, 0, -2, me ? FlyTextObjMap.MISS_ME : FlyTextObjMap.MISS);
        if (HPShow > 0)
        {
            startFlyText("-" + HPShow.ToString(CultureInfo.InvariantCulture), x, y - h, 0, -2, FlyTextObjMap.RED);
            isInjure = INJURED_TICKS;
            setAnim(nameInjure, false, false);
        }
        if (!isBoss) callEff(HIT_FLASH);
        else if (idBoss == 115) SmallEff.addEffect(85, x, y, 1);
        else if (idBoss == 114) SmallEff.addEffect(32, x, y - h / 2, 1);
    }

    /// <summary>Shows a hit without damage.</summary>
    public override void setInjure() => doInjure();

    public void doInjure()
    {
        isInjure = INJURED_TICKS;
        if (HP > 0) setAnim(nameInjure, false, false);
        callEff(HIT_FLASH);
        MySound.playSoundArena(MySound.sHit, 0.3f, x, y);
    }

    /// <summary>Killed by the server, and not revived since.</summary>
    bool isSlain => hpNew <= 0 && isFallen;

    /// <summary>Stores the place of death; the next tick starts the flight there.</summary>
    public void waitToDie(short toX, short toY) => (wdx, wdy) = (toX, toY);

    public void startDie(short toX, short toY)
    {
        if (me)
        {
            MapScr.gI().leaveDuel();
            foreach (Char c in MapScr.listCharInMap) c.killCharId = NO_CHAR;
        }
        stopFindPath();
        forgetMoves();
        moveFast = null;
        dropAttack();
        dropSwing();
        setAbleThuCuoi(false);
        setStatus(S_DEADFLY);
        (cp1, cp2, cp3) = (0, toX, toY);
        hasComeDead = false;
        HP = hpNew = 0;
        testCharId = killCharId = NO_CHAR;
    }

    public void updateCharDeadFly()
    {
        int k = cp1++;
        x += (cp2 - x) * 0.25f;
        y += k < FLY_RISE ? k - 9 : (cp3 - y) * 0.25f;
        if (Math.Abs(cp2 - x) >= 4 || Math.Abs(cp3 - y) >= 10) return;

        (x, y) = (cp2, cp3);
        setStatus(S_DEAD);
        callEff(DEATH_FLASH);
        if (!me) return;
        MapScr.gI().resetViews();
        BagPopupQor.me?.closePopup();
    }

    public void liveFromDead()
    {
        endFlight();
        (HP, hpNew, MP) = (maxHP, maxHP, maxMP);
        changeStatusStand();
        cp1 = cp2 = cp3 = 0;
        SmallEff.addEffect(REVIVAL, this, 2);
        endDeath();
    }

    /// <summary>Called when hero and clone switch: if the new one is alive, the death of the previous one does not carry over.</summary>
    public void takeOver()
    {
        bool isDeathOfOther = HP > 0 && (isAboutToDie || isFallen);
        if (isDeathOfOther) endFlight();
        setStatus(S_FALL);
        if (!isDeathOfOther) return;
        hpNew = HP;
        endDeath();
    }

    /// <summary>Puts the character where the server has it, even if the flight to the place of death is not over or has not begun.</summary>
    void endFlight()
    {
        if (isAboutToDie) arriveAt(wdx, wdy);
        else if (statusM == S_DEADFLY) arriveAt(cp2, cp3);
        wdx = wdy = 0;
        // The server may have ignored the last position reported before the death.
        (cxSend, cySend) = ((int)x, (int)y);
    }
}

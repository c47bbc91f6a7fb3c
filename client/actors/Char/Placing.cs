namespace Kessar;

// The server puts a character somewhere. Its word replaces all moves that it reported before.
public partial class Char
{
    /// <summary>Puts him somewhere within sight of his old place; others are seen to hurry there.</summary>
    public void placeAt(float toX, float toY)
    {
        (x, y) = (toX, toY);
        forgetMoves();
    }

    /// <summary>Comes onto the map, or from far away: there is no way to be seen.</summary>
    public void arriveAt(float toX, float toY)
    {
        placeAt(toX, toY);
        leaveLine();
        (lag, lastPlace) = (default, null);
    }

    /// <summary>Stands up there, also when the flight to the place of death has not yet begun.</summary>
    public void reviveAt(float toX, float toY)
    {
        arriveAt(toX, toY);
        wdx = wdy = 0;
        setStatus(S_STAND);
        SmallEff.addEffect(REVIVAL, this, 2);
    }

    /// <summary>Dead when he came to this map.</summary>
    bool hasComeDead;

    /// <summary>
    /// Comes to the next map, and falls to its floor. The dead lie where the server has put them:
    /// the place of their death is on the old map.
    /// </summary>
    public void comeDownAt(float toX, float toY)
    {
        arriveAt(toX, toY);
        hasComeDead = isAboutToDie || HP < 1;
        if (hasComeDead) HP = hpNew = 0;
        setStatus(hasComeDead ? S_DEAD : S_FALL);
        (vx, vy, wdx, wdy) = (0, 0, 0, 0);
        moveFast = null;
    }

    /// <summary>On the return to a town, a server may bring the dead back by health alone.</summary>
    void wakeWithHealth()
    {
        if (!hasComeDead || HP < 1) return;
        setStatus(S_FALL);
        endDeath();
    }

    /// <summary>Ends a death, and lets whatever leads the player go on.</summary>
    void endDeath()
    {
        hasComeDead = false;
        MapScr.gI().endDeath();
        MapScr.gI().goOnFromHere();
    }

    /// <summary>The player is built anew on the next map, and so is his companion.</summary>
    public void enterMap()
    {
        SumonQuyenTruc companion = sumonQuyenTruc;
        close();
        sumonQuyenTruc = companion;
        companion?.joinOwner();
    }

    public bool isOnMap => me || MapScr.listCharInMap.Contains(this);

    public void dismissCompanion()
    {
        sumonQuyenTruc?.close();
        sumonQuyenTruc = null;
    }

    /// <summary>Leaves the map with all that belongs to it.</summary>
    public void vanish()
    {
        close();
        closeThuCuoi();
    }

    void forgetMoves()
    {
        listMove.Clear();
        if (curMove != null && statusM is (S_RUN or S_WATER_RUN)) stop();
        curMove = null;
        cyStartFall = 0;
    }
}

namespace Kessar;

/// The server puts a character somewhere. Its word replaces all moves that it reported before.
public partial class Char
{
    /// Within sight of the old place; others are seen to hurry there.
    public void placeAt(float toX, float toY)
    {
        (x, y) = (toX, toY);
        forgetMoves();
    }

    /// Comes onto the map, or from far away: there is no way to be seen.
    public void arriveAt(float toX, float toY)
    {
        placeAt(toX, toY);
        leaveLine();
        (lag, lastPlace) = (default, null);
    }

    /// Stands up there, also when the flight to the place of death has not yet begun.
    public void reviveAt(float toX, float toY)
    {
        arriveAt(toX, toY);
        wdx = wdy = 0;
        setStatus(S_STAND);
        SmallEff.addEffect(REVIVAL, this, 2);
    }

    /// Dead when he came to this map.
    bool hasComeDead;

    /// Comes to the next map, and falls to its floor. The dead lie where the server has put them:
    /// the place of their death is on the old map.
    public void comeDownAt(float toX, float toY)
    {
        arriveAt(toX, toY);
        hasComeDead = isAboutToDie || HP < 1;
        if (hasComeDead) HP = hpNew = 0;
        setStatus(hasComeDead ? S_DEAD : S_FALL);
        (vx, vy, wdx, wdy) = (0, 0, 0, 0);
        moveFast = null;
    }

    /// On the return to a town, a server may bring the dead back by health alone.
    void wakeWithHealth()
    {
        if (!hasComeDead || HP < 1) return;
        setStatus(S_FALL);
        endDeath();
    }

    /// Ends a death, and lets whatever leads the player go on.
    void endDeath()
    {
        hasComeDead = false;
        MapScr.gI().endDeath();
        MapScr.gI().goOnFromHere();
    }

    /// The player is built anew on the next map, and so is his companion.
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

    /// Leaves the map with all that belongs to it.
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

namespace Kessar;

// The server puts a character somewhere. That replaces all moves that it reported before.
public partial class Char
{
    /// <summary>Moves the character to a place within sight. All but the hero are shown hurrying there.</summary>
    public void placeAt(float toX, float toY)
    {
        (x, y) = (toX, toY);
        forgetMoves();
    }

    /// <summary>Puts the character on the map, or far from its old place, without a visible way there.</summary>
    public void arriveAt(float toX, float toY)
    {
        placeAt(toX, toY);
        leaveLine();
        (lag, lastPlace) = (default, null);
    }

    /// <summary>Revives the character there, even if the flight to the place of death has not yet begun.</summary>
    public void reviveAt(float toX, float toY)
    {
        arriveAt(toX, toY);
        wdx = wdy = 0;
        changeStatusStand();
        SmallEff.addEffect(REVIVAL, this, 2);
    }

    /// <summary>Was dead on arrival on this map.</summary>
    bool hasComeDead;

    /// <summary>
    /// Puts the character on the next map, where it falls to the floor. A dead one lies where the server has put it:
    /// the place of its death is on the old map.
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

    /// <summary>Revives the hero by health alone: a server may send nothing else on the return to a town.</summary>
    void wakeWithHealth()
    {
        if (!hasComeDead || HP < 1) return;
        setStatus(S_FALL);
        endDeath();
    }

    /// <summary>Ends a death, and lets guidance go on.</summary>
    void endDeath()
    {
        hasComeDead = false;
        MapScr.gI().endDeath();
        MapScr.gI().goOnFromHere();
    }

    /// <summary>Builds the hero anew on the next map, and the companion too.</summary>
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

    /// <summary>Removes the character from the map, with mount and pet.</summary>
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

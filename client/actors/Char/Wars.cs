namespace Kessar;

// Fights that are under way, by the player's own hand or against other players.
public partial class Char
{
    /// <summary>Whom the player fights in a duel, or has fought in the last one.</summary>
    public Char opponent;

    /// <summary>Auto-play runs, or repeated fire: that may go on all night.</summary>
    public bool isLeftToHimself => AutomaticPopupQor.isAuto || iAutoFire > 0;

    /// <summary>There is a player on the screen who is out to fight him.</summary>
    public bool areEnemiesInSight
    {
        get
        {
            Area screen = Area.screen();
            foreach (Char c in MapScr.listCharInMap)
                if (c.isInPlay && enmityTo(c) >= Enmity.Rival && screen.holds(c)) return true;
            return false;
        }
    }
}

namespace Kessar;

// Current fights: the player's manual attacks, and fights with other players.
public partial class Char
{
    /// <summary>The hero's opponent in the current duel or the last one.</summary>
    public Char opponent;

    public bool fightsAutomatically => AutomaticPopupQor.isAuto || iAutoFire > 0;

    /// <summary>A player who is out to fight the hero is on the screen.</summary>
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

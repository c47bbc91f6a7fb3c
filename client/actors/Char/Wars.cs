namespace Kessar;

// Fights that are under way, by the player's own hand or against other players.
public partial class Char
{
    /// <summary>Milliseconds without a blow after which such a fight is over.</summary>
    const int LONGEST_WITHOUT_BLOW = 10_000;

    // None once the duel that it was for is over.
    long? timeBlow;

    /// <summary>Whom the player fights in a duel, or has fought in the last one.</summary>
    public Char opponent;

    /// <summary>He has struck another player or was struck, or the player strikes by his own hand.</summary>
    public void noteBlow() => timeBlow = GameCanvas.getTime();

    /// <summary>Auto-play runs, or repeated fire: that may go on all night.</summary>
    public bool isLeftToHimself => AutomaticPopupQor.isAuto || iAutoFire > 0;

    /// <summary>The player strikes a monster, or uses a skill. In a village he does so for no fight.</summary>
    void noteDeed()
    {
        if (!me || isLeftToHimself || isLang()) return;
        noteBlow();
        Hands.use();
    }

    /// <summary>Nobody disturbs him now. A stance alone is no fight: some wear theirs all day.</summary>
    public bool isAtWar => facesEnemies || hasFoughtWithin(LONGEST_WITHOUT_BLOW);

    /// <summary>He has others against him, whether he strikes or not.</summary>
    public bool facesEnemies => isContender || isSwornEnemyInSight;

    public bool hasFoughtWithin(int milliseconds) => GameCanvas.getTime() - timeBlow < milliseconds;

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

    /// <summary>A sworn enemy is on the screen. One who stands elsewhere may do so for hours.</summary>
    bool isSwornEnemyInSight =>
        killCharId != NO_CHAR && MapScr.getCharInMap(killCharId) is { isInPlay: true } enemy && isHostileTo(enemy) && GameCanvas.isPaint(enemy.x, enemy.y);
}

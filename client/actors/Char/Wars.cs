namespace Kessar;

// Fights against other players that are under way.
public partial class Char
{
    /// <summary>Milliseconds without a blow after which a fight between players is over.</summary>
    const int LONGEST_WITHOUT_BLOW = 10_000;

    // None once the duel that it was for is over.
    long? timeBlow;

    /// <summary>He has struck another player, or was struck.</summary>
    public void noteBlow() => timeBlow = GameCanvas.getTime();

    /// <summary>Nobody disturbs him now. A stance alone is no fight: some wear theirs all day.</summary>
    public bool isAtWar => isContender || isSwornEnemyInSight || GameCanvas.getTime() - timeBlow < LONGEST_WITHOUT_BLOW;

    /// <summary>A sworn enemy is on the screen. One who stands elsewhere may do so for hours.</summary>
    bool isSwornEnemyInSight =>
        killCharId != NO_CHAR && MapScr.getCharInMap(killCharId) is { isInPlay: true } enemy && isHostileTo(enemy) && GameCanvas.isPaint(enemy.x, enemy.y);
}

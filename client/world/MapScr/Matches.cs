namespace Kessar;

// Duels, battles and watched matches pause guidance until the hero is back.
public partial class MapScr
{
    /// <summary>Milliseconds in which the server takes the hero to a chosen match. After that it will not.</summary>
    const int MATCH_DUE = 5000;

    /// <summary>When the player chose a match to fight or watch, and the map to which it has brought the hero.</summary>
    static long? timeMatchChosen;
    static short? mapOfMatch;

    /// <summary>The player chose the match while a map exit was pending: the next map belongs to the exit, not to the match.</summary>
    static bool isExitBefore;

    static bool isVisitingMatch => GameCanvas.getTime() - timeMatchChosen < MATCH_DUE || mapOfMatch == LoadMapgame.mapID;

    /// <summary>The hero fights, waits for a match or watches one. Guidance pauses meanwhile.</summary>
    public static bool isAtMatch => Char.itMe().isContender || isVisitingMatch;

    /// <summary>The hero is on a map for matches.</summary>
    static bool isAtArena => LoadMapgame.mapID == MAP_ARENA || LoadMapgame.typeMap == LoadMapgame.M_ARENA;

    /// <summary>A battle has interrupted guidance or a hunt: auto-play attacks any kind of monster there.</summary>
    public static bool isCalledAway => Char.itMe().hasSide && (isClickAutoFind || isAstray);

    /// <summary>Auto-play runs on another map than its own, or on one to which a match has brought the hero.</summary>
    static bool isAstray => !isClickAutoFind && ground != null && (ground.map != LoadMapgame.mapID || mapOfMatch == LoadMapgame.mapID);

    /// <summary>Milliseconds after which a duel is over if its countdown has ended and neither player attacks. Some servers never end one.</summary>
    const int DUEL_PAUSE = 10000;

    /// <summary>When the duel is over without a word from the server.</summary>
    long? timeDuelOver;

    /// <summary>Begins a duel. If both players have accepted at the same time, the server reports the beginning twice.</summary>
    public void beginDuel(Char opponent, short seconds)
    {
        Char me = Char.itMe();
        bool hasBegun = me.testCharId == opponent.charID;
        // The server may not have sent the end of the last duel.
        if (!hasBegun) leaveDuel();
        me.opponent = opponent;
        (me.testCharId, opponent.testCharId) = (opponent.charID, me.charID);
        timeTiThi = seconds;
        timeDuelOver = seconds > 0 ? GameCanvas.getTime() + seconds * SECOND + DUEL_PAUSE : null;
        if (hasBegun) return;
        (cPreFocusID, cLastFocusID) = (cLastFocusID, opponent.charID);
        me.aimAt(opponent);
        clearForDuel();
    }

    /// <summary>Ends the duel before the server does, which may report the end later, or never.</summary>
    public void leaveDuel() => endDuel(Char.itMe().opponent);

    /// <summary>Keeps the duel from ending: one of the two has attacked the other.</summary>
    public void prolongDuel()
    {
        long pauseOver = GameCanvas.getTime() + DUEL_PAUSE;
        if (timeDuelOver < pauseOver) timeDuelOver = pauseOver;
    }

    public void endDuel(Char opponent)
    {
        Char me = Char.itMe();
        // The clock still runs if the opponent has left.
        bool isOver = me.testCharId == Char.NO_CHAR && timeDuelOver == null;
        if (isOver) return;
        (timeTiThi, timeDuelOver) = (0, null);
        me.testCharId = Char.NO_CHAR;
        opponent?.testCharId = Char.NO_CHAR;
        me.endDuelWith(opponent);
        (cLastFocusID, cPreFocusID) = (Math.Max(cPreFocusID, -1), -1);
    }

    public static void chooseMatch() => (timeMatchChosen, mapOfMatch, isExitBefore) = (GameCanvas.getTime(), null, Char.isAtExit);

    static void forgetMatch() => (timeMatchChosen, mapOfMatch, isExitBefore) = (null, null, false);

    /// <summary>The map from which the hero followed a call to the clan war. The war lasts until the hero is back there, or in a town.</summary>
    static short? homeInWar;

    public static void followToWar() => homeInWar = LoadMapgame.mapID;

    /// <summary>The hero is at the war to which this officer calls, or on the way there.</summary>
    public static bool isAtWarOf(string officer)
    {
        bool hasFollowed = homeInWar != null && (homeInWar != LoadMapgame.mapID || isVisitingMatch);
        Char me = Char.itMe();
        bool isBesideHim = me.isEnlisted && getCharInMap(officer) != null;
        return hasFollowed || isBesideHim;
    }

    public static void leaveWar() => homeInWar = null;

    /// <summary>Called on every new map. If the player chose to go there, auto-play does not lead the hero back.</summary>
    public static void arrive(bool isWished)
    {
        bool isForMatch = isVisitingMatch && !isExitBefore;
        bool isHome = LoadMapgame.mapID == homeInWar || MapPopupQor.isTown(LoadMapgame.mapID);
        // The server has not taken the hero to the war, and the hero has gone elsewhere.
        bool isLeftOut = !isForMatch && !isExitBefore && timeMatchChosen != null && mapOfMatch == null;
        if (isHome || isLeftOut) leaveWar();
        if (isExitBefore) isExitBefore = false;
        else forgetMatch();
        if (isForMatch) mapOfMatch = LoadMapgame.mapID;
        else if (isWished) leaveGround();
    }

    /// <summary>Auto-play runs during battles. On any other map than its own it stops, so that the hero is led back if the player wants that.</summary>
    static void settleAutoPlay()
    {
        if (Char.itMe().isContender)
        {
            if (lead == Lead.WayBack) setAuto(true);
        }
        else if (isAstray && AutomaticPopupQor.isBackToOldPlace()) setAuto(false);
    }

    /// <summary>Postpones guidance during a match: after a battle the server needs time to bring the hero home.</summary>
    void rest(Char me)
    {
        timeStartFindPath = me.isEnlisted ? TASK_TICKS : PASSING_TICKS;
        bool isLedAway = isClickAutoFind && me.isOnWay && !me.isMoveAutoToTarget;
        if (isLedAway) me.stopFindPath();
    }
}

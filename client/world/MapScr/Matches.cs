namespace Kessar;

// A match interrupts whatever leads him, be it a duel, a battle, or one that he watches. It rests, and goes on when he is back.
public partial class MapScr
{
    /// <summary>Milliseconds in which the server takes him to a match that he has chosen. Later he knows that it will not.</summary>
    const int MATCH_DUE = 5000;

    /// <summary>When he has chosen a match, to fight or to watch, and the map to which that has brought him.</summary>
    static long? timeMatchChosen;
    static short? mapOfMatch;

    /// <summary>He has chosen it in an exit: the map behind that comes first.</summary>
    static bool isExitBefore;

    static bool isVisitingMatch => GameCanvas.getTime() - timeMatchChosen < MATCH_DUE || mapOfMatch == LoadMapgame.mapID;

    /// <summary>He fights, waits for his match or watches one. What has led him before rests until he is back.</summary>
    public static bool isAtMatch => Char.itMe().isContender || isVisitingMatch;

    /// <summary>He is where matches are fought.</summary>
    static bool isAtArena => LoadMapgame.mapID == MAP_ARENA || LoadMapgame.typeMap == LoadMapgame.M_ARENA;

    /// <summary>He fights where he has been called away from what he hunted.</summary>
    public static bool isCalledAway => Char.itMe().hasSide && (isClickAutoFind || isAstray);

    /// <summary>Auto-play runs where it did not begin, or where he has come for a match.</summary>
    static bool isAstray => !isClickAutoFind && ground != null && (ground.map != LoadMapgame.mapID || mapOfMatch == LoadMapgame.mapID);

    /// <summary>Milliseconds after which a duel is over if its countdown has ended and neither player strikes. Some servers never end one.</summary>
    const int DUEL_PAUSE = 10000;

    /// <summary>When the duel is over without a word from the server.</summary>
    long? timeDuelOver;

    /// <summary>The bell rings. If both have accepted at once, the beginning is told twice.</summary>
    public void beginDuel(Char opponent, short seconds)
    {
        Char me = Char.itMe();
        bool hasBegun = me.testCharId == opponent.charID;
        // The end of the last one may not have been told.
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

    /// <summary>Ends the duel without a word from the server, which may tell the end later, or never.</summary>
    public void leaveDuel() => endDuel(Char.itMe().opponent);

    /// <summary>Keeps the duel from ending: one of the two has struck the other.</summary>
    public void prolongDuel()
    {
        long pauseOver = GameCanvas.getTime() + DUEL_PAUSE;
        if (timeDuelOver < pauseOver) timeDuelOver = pauseOver;
    }

    public void endDuel(Char opponent)
    {
        Char me = Char.itMe();
        // Nobody is left to fight if the other one has gone, but the clock still runs.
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

    /// <summary>Where he was when he followed a call to the clan war. He is at war until he is back there, or in a town.</summary>
    static short? homeInWar;

    public static void followToWar() => homeInWar = LoadMapgame.mapID;

    /// <summary>He is at the war to which that officer calls, or on his way there.</summary>
    public static bool isAtWarOf(string officer)
    {
        bool hasFollowed = homeInWar != null && (homeInWar != LoadMapgame.mapID || isVisitingMatch);
        Char me = Char.itMe();
        bool isBesideHim = me.isEnlisted && getCharInMap(officer) != null;
        return hasFollowed || isBesideHim;
    }

    public static void leaveWar() => homeInWar = null;

    /// <summary>The next map. Nothing leads him back from one to which he has travelled by his own wish.</summary>
    public static void arrive(bool isWished)
    {
        bool isForMatch = isVisitingMatch && !isExitBefore;
        bool isHome = LoadMapgame.mapID == homeInWar || MapPopupQor.isTown(LoadMapgame.mapID);
        // The server has not taken him to the war, and he has gone elsewhere.
        bool isLeftOut = !isForMatch && !isExitBefore && timeMatchChosen != null && mapOfMatch == null;
        if (isHome || isLeftOut) leaveWar();
        if (isExitBefore) isExitBefore = false;
        else forgetMatch();
        if (isForMatch) mapOfMatch = LoadMapgame.mapID;
        else if (isWished) leaveGround();
    }

    /// <summary>Auto-play fights along wherever he has to. From anywhere else he is led back to where it began.</summary>
    static void settleAutoPlay()
    {
        if (Char.itMe().isContender)
        {
            if (lead == Lead.WayBack) setAuto(true);
        }
        else if (isAstray && AutomaticPopupQor.isBackToOldPlace()) setAuto(false);
    }

    /// <summary>When a battle is over, the server has time to bring him home.</summary>
    void rest(Char me)
    {
        timeStartFindPath = me.isEnlisted ? TASK_TICKS : PASSING_TICKS;
        bool isLedAway = isClickAutoFind && me.isOnWay && !me.isMoveAutoToTarget;
        if (isLedAway) me.stopFindPath();
    }
}

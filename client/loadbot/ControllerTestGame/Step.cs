using System.Globalization;

namespace Kessar;

// The bot's step. Only one in ten does any work, so a bot plays at a tenth of a player's speed.
public partial class ControllerTestGame
{
    public const int WORKING_STEP = 10;

    /// <summary>Working steps for which a bot waits for an NPC's answer.</summary>
    const sbyte NPC_WAIT = 5, NO_WAIT = -1;

    /// <summary>Working steps for which a bot waits for the next map.</summary>
    const sbyte EXIT_WAIT = 50;

    const int MAP_OF_LONG_WAITS = 22, MARGIN = 10, BLINK_TIME = 2000, RUSH_STEPS = 9;
    const string SKILL_BOOK = "Sách võ công";

    /// <summary>A bot requests a journey to one of these maps.</summary>
    static readonly int[] startMaps = [21, 22, 23, 25, 26, 69, 70, 71, 6, 2, 20];

    public int gameTick;
    public bool isWaitChar;
    public sbyte timeWaitAction;

    /// <summary>Working steps until the start-up routine, and whether that has run.</summary>
    public sbyte timeStartFindPath;
    public int countTest;

    static long now => GameCanvas.getTime();

    public void update()
    {
        gameTick = gameTick == int.MaxValue ? 0 : gameTick + 1;
        if (gameTick % WORKING_STEP != 0) return;

        createWanted();
        updateWait();
        if (p.classChar != null)
        {
            setSendMove();
            updateChar();
            getUp();
        }
        updateFindPath();
        followQuest();
        updateAutoTask();
        if (timeStartFindPath > 0 && listTileSetPath != null)
        {
            timeStartFindPath--;
            if (timeStartFindPath == 0) checkFind();
        }
        updateKey();
        clearKeyHold();
    }

    public void startWait(sbyte steps = NPC_WAIT) => (isWaitChar, timeWaitAction) = (true, steps);

    public void CloseWait() => (isWaitChar, timeWaitAction) = (false, NO_WAIT);

    void updateWait()
    {
        if (!isWaitChar) return;
        if (timeWaitAction > 0)
        {
            timeWaitAction--;
            isWaitChar = timeWaitAction > 0;
        }
        else if (timeWaitAction == 0 && mapID != MAP_OF_LONG_WAITS) CloseWait();

        bool isExitClosed = !isWaitChar && ischangingMap;
        if (isExitClosed) (ischangingMap, isLockKey) = (false, p.isFallen);
    }

    public void updateChar()
    {
        setSendMove();
        updateUseSkillAuto();
        if (p.x < MARGIN) (p.x, p.vx) = (MARGIN, 0);
        else if (p.x > pxw - MARGIN) (p.x, p.vx) = (pxw - MARGIN, 0);
        if (p.statusM != Char.S_STAND && takeExit()) return;

        if (p.isBlinking) p.isBlinking = now - p.timeStartBlink < BLINK_TIME;
        findFocus();
        reportStop();
        if (p.isInjure > 0) p.isInjure--;
        else updateState();

        if (p.wdx != 0 || p.wdy != 0) startDie(p.wdx, p.wdy);
        p.wdx = p.wdy = 0;
        updateRush();
    }

    /// <summary>Returns whether the bot stands in an exit and has requested the next map.</summary>
    bool takeExit()
    {
        if (ischangingMap || isWaitChar || p.isFallen || !isInExit()) return false;
        exitAimedAt = null;
        if (!isWorthTrying()) return false;
        isSendMove = true;
        requestChangeMap();
        startWait(EXIT_WAIT);
        ischangingMap = isLockKey = true;
        return true;
    }

    bool isInExit()
    {
        foreach (WaypointMap exit in vGo)
            if (new Area(exit.minX, exit.minY, exit.maxX, exit.maxY).holds(p)) return true;
        return false;
    }

    void updateRush()
    {
        if (p.moveFast is not [var steps, var x, var y]) return;
        if (steps <= RUSH_STEPS)
        {
            p.moveFast[0]++;
            return;
        }

        (p.x, p.y, p.moveFast) = (x, y, null);
        if (!hasFlag(x, y, T_TOP)) p.statusM = Char.S_FALL;
    }

    /// <summary>Runs once for each bot: uses its first items, and requests a journey to a map.</summary>
    public void checkFind()
    {
        if (countTest != 0) return;

        useItem(0);
        foreach (ItemGame item in (p.listItemBag ?? []).Take(sbyte.MaxValue).OfType<ItemGame>())
        {
            if (item.template.name.Contains(SKILL_BOOK)) useItem(item.indexUI);
            if (!isArmed && item.isTypeWeapon()) useItem(item.indexUI);
        }
        countTest = 1;
        chat("map" + startMaps[Util.rnd(startMaps.Length)].ToString(CultureInfo.InvariantCulture));
    }
}

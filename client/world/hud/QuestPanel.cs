/*
 * Fills the column from top to bottom on each update: reminders of unspent points, then the
 * quests, or on battle maps the side of the hero's target, then score and rank. A place t, counted
 * from the top of the screen, runs through all of them, and a hidden line does not move it, so no
 * gaps arise. QuestLines draws its rows into the same drawer's panel.
 */
namespace Kessar;

/// <summary>The column below the portrait that says what to do next: points to spend, quests, and on battle maps sides and scores.</summary>
class QuestPanel
{
    const int LINE = 12, LAST_REMINDED_LEVEL = 20;
    const int MONSTER_OF_BLACK = 96, MONSTER_OF_WHITE = 97;

    public readonly Drawer drawer;
    public readonly QuestLines quests;

    readonly HudText potential, skill, faction, score, rank;

    /// <summary>Where the rows begin, right of the tabs.</summary>
    public static float left => (int)mUILib.getWidth(LoadData.sprArrLeft) + 5 - GameCanvas.w / 4f;

    /// <summary>The tutorial shows its own copy of the main quest's row, at the top.</summary>
    public static bool isTaught => GameCanvas.isShowTaskUI && GameCanvas.indexSubTask == TutorialStep.FIRST_QUEST;

    static bool isSunAndMoon => LoadMapgame.mapID is >= MapScr.MAP_SUN_MOON and <= MapScr.MAP_SUN_MOON + 2;

    public QuestPanel(MapScr screen)
    {
        drawer = new(screen, "createPaintDebugInfo", MapScr.isShowPaintDebug && MapScr.isShowQuest);
        quests = new(screen, drawer.panel);
        potential = HudText.create(drawer.panel, mUILib.tahoma_7b_yellow);
        skill = HudText.create(drawer.panel, mUILib.tahoma_7b_yellow);
        faction = HudText.create(drawer.panel, mUILib.TAHOMA_BORDER);
        score = HudText.create(drawer.panel, mUILib.TAHOMA_BORDER);
        rank = HudText.create(drawer.panel, mUILib.TAHOMA_BORDER);
    }

    public void update(int rowsOfBuffs)
    {
        Char me = Char.itMe();
        // Makes room for the hero's buffs, which stand between the portrait and this column.
        float t = rowsOfBuffs == 0 ? 43 : 45 + rowsOfBuffs * BuffRows.PITCH;
        bool isReminded = me.level <= LAST_REMINDED_LEVEL && !isTaught;
        // Zero points hide the line, so a reminder that is not wanted is passed as 0.
        t = remind(potential, isReminded && PotentialPage.isOpen ? me.pPoint : 0, mText.diemTiemNang, t);
        t = remind(skill, isReminded ? me.sPoint : 0, mText.diemKyNang, t);

        bool isBattle = LoadMapgame.typeMap == LoadMapgame.M_BATTLE || GameCanvas.isLien;
        // Leaves t alone, so the lines below move up into the space of the quests.
        if (isBattle || !me.iHuman) quests.clear();
        else t = quests.update(t);

        string side = isBattle && me.shownTarget != null ? factionOfTarget(me) : null;
        if (side != null) faction.set(side);
        t = place(faction, side != null, t);
        updateScore(me, t);
    }

    /// <summary>Hides the scores of a match or a battle, which end with its map.</summary>
    public void closeScores()
    {
        // Lasts only until the next update, which decides anew about these lines.
        foreach (HudText line in (HudText[])[faction, score, rank]) line.setActive(false);
    }

    // Places a line after t if it is shown, and returns the place after it.
    static float place(HudText line, bool isShown, float t)
    {
        line.setActive(isShown);
        if (!isShown) return t;
        // Turns t into a place from the screen's centre: on a screen 400 high, 43 gives -145, and
        // the next line starts from 55.
        line.setLeft(left + 3, t + LINE - GameCanvas.h / 2f);
        return t + LINE;
    }

    static float remind(HudText line, int points, string kind, float t)
    {
        if (points > 0 && line.isStale(kind, points)) line.set("+" + mText.count(points, kind));
        return place(line, points > 0, t);
    }

    static string factionOfTarget(Char me)
    {
        // A character in focus takes precedence: if it belongs to neither side the result is null
        // and the line is hidden, even with a monster in focus.
        if (me.charFocus != null)
            return me.charFocus.tPk switch
            {
                Char.T_PHE_1 => isSunAndMoon ? mText.SUN_PARTY : mText.WHITE_PARTY,
                Char.T_PHE_2 => isSunAndMoon ? mText.MOON_PARTY : mText.BLACK_PARTY,
                _ => null,
            };
        if (me.monsterFocus == null) return null;
        return me.monsterFocus.templateId switch
        {
            MONSTER_OF_BLACK => mText.BLACK_PARTY,
            MONSTER_OF_WHITE => mText.WHITE_PARTY,
            _ => mText.NEUTRAL,
        };
    }

    void updateScore(Char me, float t)
    {
        bool hasScore = true, hasRank = false;
        // The order of the cases counts: the sun and moon maps are known by their number and come
        // before any check of the map's type.
        if (isSunAndMoon) write(score, mText.tichLuy, Char.pointTichLuyMuaHe);
        else if (LoadMapgame.typeMap == LoadMapgame.M_ARENA)
        {
            write(score, mText.thanhTich, me.countKill);
            write(rank, mText.max, me.countKillMax);
            hasRank = true;
        }
        else if (LoadMapgame.typeMap == LoadMapgame.M_PB || LoadMapgame.mapID is >= 114 and <= 116) write(score, mText.tichLuy, Char.pointPB);
        else if (LoadMapgame.typeMap == LoadMapgame.M_BATTLE)
        {
            write(score, mText.tichLuy, Char.pointChienTruong);
            // The hero's rank is an index into the titles, so TITLE_CT needs an entry for each
            // value of getCT.
            string title = mText.TITLE_CT[Char.getCT()];
            if (rank.isStale(title)) rank.set(title);
            hasRank = true;
        }
        else hasScore = false;
        t = place(score, hasScore, t);
        place(rank, hasRank, t);

        static void write(HudText line, string caption, int points)
        {
            // The caption is compared too, because different kinds of map share these lines and
            // may have equal points.
            if (line.isStale(caption, points)) line.set($"{caption}: {points}");
        }
    }
}

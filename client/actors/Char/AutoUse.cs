namespace Kessar;

// Automatic use of potions, food, pills and revival.
public partial class Char
{
    const int T_EFF_HP = 17;

    const int T_EFF_FOOD = 0;
    const int USE_PAUSE = 3000, MP_PAUSE = 2000;

    const int FIRST_PILL = 275, LAST_PILL = 278;

    /// <summary>The effect of each pill, from FIRST_PILL on.</summary>
    static readonly int[] pillEffects = [24, 25, 26, 29];

    static bool isBelow(int value, int most, int percent) => value < (long)most * percent / 100;

    bool isEffRunning(int type)
    {
        foreach (EffectGame e in listEff)
            if (e.template.type == type && e.timeStart + e.timeLenght > GameCanvas.getTimeSecond()) return true;
        return false;
    }

    bool isUsable(ItemGame item, int type) => item?.template is { } t && t.type == type && t.level <= level;

    /// <summary>The slot of a type's usable item with the highest level, the first of equals; -1 if the first cells have none.</summary>
    public int findBest(int type, int cells = int.MaxValue)
    {
        int best = -1;
        for (int i = 0; i < Math.Min(cells, listItemBag?.Length ?? 0); i++)
        {
            if (!isUsable(listItemBag[i], type)) continue;
            if (best < 0 || listItemBag[i].template.level > listItemBag[best].template.level) best = i;
        }
        return best;
    }

    /// <summary>Uses up an item. Other requests need not wait for the answer.</summary>
    /// <param name="subject">The subject of the request in <c>Attempts</c>; by default the kind of item.</param>
    void useAtOnce(int slot, object subject = null)
    {
        ItemGame item = listItemBag[slot];
        int pieces = item.quantity;
        Service.gI().useItemAtOnce(slot);
        Attempts.begin(subject ?? item.template, () => !hasInBag(item) || item.quantity < pieces);
    }

    static bool isRefused(ItemGame item) => Attempts.isToWait(item.template);

    /// <summary>No item of that type can be used now: the hero uses the best one or none.</summary>
    bool isToWait(int type)
    {
        int best = findBest(type);
        return best < 0 || isRefused(listItemBag[best]);
    }

    void autoHP()
    {
        if (!isAHP || !isAlive || !isBelow(HP, maxHP, AutomaticPopupQor.perHp)) return;
        if (GameCanvas.getTime() - lastUseHP <= USE_PAUSE || isToWait(ItemGame.T_HP)) return;
        if (!isEffRunning(T_EFF_HP)) MapScr.gI().doUseHP(true);
    }

    void autoFood()
    {
        if (GameCanvas.gameTick % 10 != 0 || UnderWay.isChangingChar || MapScr.isShowAuto || !isAlive || listItemBag == null) return;
        if (UnderWay.isSortingBag) return;
        if (listEff.Count > 0)
        {
            eat(listItemBag.Length);
            takePill();
            return;
        }
        int pill = takePill();
        eat(pill >= 0 ? pill : listItemBag.Length);
    }

    /// <summary>The best food in the first cells of the bag.</summary>
    void eat(int cells)
    {
        long now = GameCanvas.getTime();
        if (!AutomaticPopupQor.isDungTA || now - timeUseThucAn <= USE_PAUSE || isEffRunning(T_EFF_FOOD) || isToWait(ItemGame.T_EAT)) return;
        int food = findBest(ItemGame.T_EAT, cells);
        if (food < 0) return;
        idTATemp = (short)food;
        useAtOnce(idTATemp);
        timeUseThucAn = now;
    }

    /// <summary>The cell of the pill that was taken, or -1.</summary>
    int takePill()
    {
        long now = GameCanvas.getTime();
        if (!AutomaticPopupQor.isDungDang || now - timeUseDang <= USE_PAUSE) return -1;
        int pill = findPill();
        if (pill >= 0) useAtOnce(pill);
        if (pill >= 0 || listEff.Count > 0) timeUseDang = now;
        return pill;
    }

    int findPill()
    {
        for (int i = 0; i < listItemBag.Length; i++)
        {
            if (!isUsable(listItemBag[i], ItemGame.T_ORDER) || isRefused(listItemBag[i])) continue;
            int id = listItemBag[i].template.id;
            bool isPill = id is >= FIRST_PILL and <= LAST_PILL;
            if (isPill && getEffByID(pillEffects[id - FIRST_PILL]) == null) return i;
        }
        return -1;
    }

    void autoMP()
    {
        if (!isAMP || !isAlive || !isBelow(MP, maxMP, AutomaticPopupQor.perMp)) return;
        bool isDue = GameCanvas.gameTick % 4 == 0 && GameCanvas.getTime() - timeUseMP > MP_PAUSE;
        if (!isDue || UnderWay.isChangingChar || isToWait(ItemGame.T_MP)) return;
        MapScr.gI().doUseMP(isAuto: true);
        timeUseMP = GameCanvas.getTime();
    }

    /// <summary>The dead player about whom a notice has said that the hero is too far away.</summary>
    Char tooFar;

    /// <summary>Lets a healer revive one chosen player, except one of the other side.</summary>
    void autoResuscitate()
    {
        if (!isAResuscitate || classId != C_QUAT || aCID < 1 || isFallen) return;
        if (MapScr.getCharInMap(aCID) is not { isAlive: false } target || enmityTo(target) == Enmity.OtherSide)
        {
            tooFar = null;
            return;
        }
        if (listSkill.Find(s => s.template.type == Skill.S_CLICK_LIVE && MP >= s.manaUse && !s.isCooldown()) is not { } skill) return;

        if (Math.Abs(target.x - x) >= skill.dx || Math.Abs(target.y - y) >= skill.dy)
        {
            if (tooFar != target) InfoMeObj.addInfo(mText.LIVE_TEXT, 20);
            tooFar = target;
            return;
        }
        myskill = skill;
        MapScr.gI().doResOtherChar(aCID);
        isAFocusDie = false;
        saveLoadPreviousSkill();
    }
}

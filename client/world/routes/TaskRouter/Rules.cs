using static Kessar.QuestTables;

namespace Kessar;

// The steps of the main quests that ask for more than a walk.
sealed partial class TaskRouter
{
    const int MAP_LOCKED_CAVE = 78, MAP_CAVE_DOOR = 35, MAP_WELLS = 63, MAP_SPRING = 24, MAP_PATIENCE = 38, MAP_TREASURE = 66, MAP_SHARDS = 64;

    /// <summary>The water to which the hero is led, and all waters in which the dowser works.</summary>
    static readonly (int x, int y) WELL = (720, 360);
    static readonly (int from, int to, int row)[] waters = [(72, 264, 10), (360, 552, 15), (648, 888, 15), (1056, 1272, 12)];

    bool isDowsing => at == (19, 1) && here == MAP_WELLS && has(DOWSER);

    bool has(short template) => me.getItemHanhTrang(template) != null;

    bool applyRules() => applyFirstRules() || (order != null ? applyOrderRules() : applyMainRules());

    /// <summary>Applies the rules that hold for every row.</summary>
    bool applyFirstRules()
    {
        switch (at)
        {
            case (23, 1) when here == MAP_LOCKED_CAVE:
                huntHere(MapScr.ANY_KIND);
                return true;
            case (35, 1) when here is MAP_SPRING or MAP_WELLS:
                useFromBag(DOWSER);
                return handOver();
            default:
                return false;
        }
    }

    bool applyMainRules()
    {
        switch (at)
        {
            case (39, 1):
                return handOver(mText.truyTimTaThu);
            case (32, 1) when here == MAP_PATIENCE:
                return handOver(mText.thuThachTinhKienNha);
            case (24, 1) when here == MAP_TREASURE && has(OLD_MAP):
                return use(OLD_MAP);
            case (24, 1):
                use(has(RED_FLARE) ? RED_FLARE : GREEN_FLARE);
                return handOver();
            case (26, 1) when here == MAP_SHARDS && me.itemFocus?.template.id == SHARD:
                screen.doFire(false);
                return true;
            case (19, 1) when isDowsing && waters.Any(isStandingIn):
                return use(DOWSER);
            case (11, 1):
                return handOver();
            case (23, 1):
                seekKey();
                return false;
            case (30, 1):
                return sendBack();
            case var _ when me.isAtForge:
                if (!screen.openForge()) return true;
                handOver();
                me.stopFindPath();
                return true;
            // Repeated from time to time, but not while a window is open.
            case (3, 1) when GameCanvas.currentPop == null:
                GameCanvas.startOK(mText.sudungThucAn, CanvasAction.POINT_AT_AVATAR, null);
                return false;
            default:
                return false;
        }
    }

    /// <summary>Shows how to do steps that need the shop or the bag.</summary>
    bool teach() => at switch
    {
        (3, 0) => showShop(),
        (9, 1) => showLesson(BagPopupQor.TAB_SKILLS, TutorialStep.SKILL),
        (9, 2) => showLesson(BagPopupQor.TAB_POTENTIAL, TutorialStep.POTENTIAL),
        _ => false,
    };

    /// <summary>The chief's dialogue starts this lesson. It may start here again, since a death, another map or a lost connection may have cut either short.</summary>
    bool showShop()
    {
        bool isStillLed = MapScr.isClickTaskMain && !MapScr.isAtWindow;
        if ((isClick || isStillLed) && screen.mapShowShop()) GameCanvas.pointAtShop();
        return true;
    }

    /// <summary>The class's book is needed before the lesson in skills.</summary>
    bool showLesson(int tab, int guide)
    {
        screen.clearImgAuto();
        screen.doHanhTrang();
        BagPopupQor bag = BagPopupQor.gI();
        bag.clickTab(tab);
        bag.chooseRaisableSkill();
        bool needsBook = guide == TutorialStep.SKILL && !BagPopupQor.isCongDiemYes;
        if (needsBook) bag.clickTab(BagPopupQor.TAB_BAG);
        GameCanvas.setTaskUI(needsBook ? TutorialStep.CLASS_ITEM : guide);
        bool hasBook = GameCanvas.isShowTaskUI;
        if (needsBook && !hasBook) tellWhereBooksAre();
        return true;
    }

    static void tellWhereBooksAre()
    {
        Shelf books = Shelf.of(ItemGame.U_BOOK);
        GameCanvas.startOKDlg($"{mText.muaSachVoCong}{mText.TAB_SHOP[books.group]} - {mText.TAB_SHOP_CATE[books.group][books.category]}");
    }

    void seekKey()
    {
        if (has(KEY))
        {
            if (here == MAP_CAVE_DOOR) use(KEY);
            return;
        }
        if (isClick && here != MAP_OF_KEY) InfoMeObj.addInfo(mText.nhacLaiChiaKhoa);
        map = MAP_OF_KEY;
    }

    bool isStandingIn((int from, int to, int row) water) => me.x >= water.from && me.x <= water.to && Char.rowOf(me.y) == water.row;

    bool use(short template)
    {
        if (me.getItemHanhTrang(template) is { } item) Service.gI().useItem(item.indexUI);
        return true;
    }

    void useFromBag(short template)
    {
        if (me.getItemHanhTrang(template) is not { } item) return;
        MapScr.indexSelect = item.indexUI;
        BagPopupQor.gI().useItemInBag(1);
    }

    /// <summary>Ends guidance: the rest is up to the player.</summary>
    bool handOver(string notice = null)
    {
        if (notice != null) InfoMeObj.addInfo(notice);
        screen.clearImgAuto();
        return true;
    }

    bool sendBack()
    {
        InfoMeObj.addInfo(mText.quayVeGap);
        return true;
    }
}

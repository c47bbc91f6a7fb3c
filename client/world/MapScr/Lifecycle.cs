namespace Kessar;

// From entering a map to leaving it.
public partial class MapScr
{
    /// <summary>The main quest's guidance ends on this map.</summary>
    const int MAP_ROUTE_END = 161;

    public MapScr()
    {
        cmdSkillUp = new(mText.ADD, SKILL_ADD_TYPED);
        cmdDead = new(mText.dead?[0], this, DO_DEAD, 0);
        yMenu = mUILib.getHeight(LoadData.sprIconGame?[0]) / 2 + (GameMidlet.isTaiTho ? 2 : 0);
        xMenu = GameCanvas.w - (GameMidlet.isTaiTho ? 40 : 35);
    }

    public static void init() => DownloadPopupQor.loadDataGame();

    /// <summary>Leaves room for a notch.</summary>
    public static void setScreen()
    {
        if (GameMidlet.isTaiTho) xScreen = Service.CLIENT_TYPE switch { Service.IOS => 35, Service.ANDROID => 15, _ => xScreen };
    }

    /// <summary>Clears the map when the server moves the hero: nothing happens until the next map has arrived.</summary>
    public static void clearMap()
    {
        Char.ischangingMap = true;
        MapScr screen = gI();
        (screen.timeStartMap, screen.timeLengthMap) = (0, 0);

        Char me = Char.itMe();
        me.target = null;
        me.listFocus.Clear();
        screen.leaveDuel();
        me.killCharId = Char.NO_CHAR;

        resetAllvector();
        LoadMapgame.resetBg();
        if (TeamListPopupQor.listParty.Count <= 1) TeamListPopupQor.listParty.Clear();
        keepLine(() =>
        {
            News.interrupt(isLeaving: true);
            GameCanvas.endPopup();
        });
        screen.resetViews();
        letGo(screen.clickCheckMove);
        letGo(screen.clickControlLeft);
        letGo(screen.clickControlRight);

        static void letGo(ImageClickButton button)
        {
            if (button != null) button.isClick = button.isEnter = false;
        }
    }

    public static void resetAllvector()
    {
        foreach (Char c in listCharInMap) c.vanish();
        listCharInMap.Clear();
        LeftLoot.leaveMap();
        foreach (ItemInMapObj item in listItemMap) item.close();
        listItemMap.Clear();
        foreach (MonsterOanHonObj soul in listMobSoul) soul.close();
        listMobSoul.Clear();
        foreach (LanternObj lantern in listLanterns) lantern.close();
        listLanterns.Clear();
        foreach (Effect02 effect in Effect02.vEffect2) effect.close();
        Effect02.vEffect2.Clear();
        foreach (EffectObj effect in listEffectObj) effect.close();
        listEffectObj.Clear();
        Char.mChar?.dropAttack();
        Char.mChar?.sumonQuyenTruc?.dropAttack();
        ArrowObj.list.Clear();
        listMonsterAttack.Clear();
        foreach (MonsterGame monster in listMob) monster.close();
        listMob.Clear();
        foreach (NpcGame npc in listNpc) npc.close();
        listNpc.Clear();
        foreach (BuNhin dummy in listBuNhin) dummy.close();
        listBuNhin.Clear();
        TeamListPopupQor.leaveMap();
        MonsterGame.INDEX_LAYER_PET = 0;
        MonsterGame.interestChar = null;
    }

    /// <summary>Called when a mode or a window closes: resets cursor and soft keys, and closes an empty line box.</summary>
    public void resetButton()
    {
        resetViews();
        ChatTextFieldQor box = ChatTextFieldQor.gI();
        if (!isLineKept && box.isShow && box.isEmpty) box.close();
    }

    /// <summary>
    /// Ends a mode, a trade and a menu, and returns all chosen items to the bag. A chat line that is being typed stays,
    /// since the player may not have caused this: a quest route leaves the map, or the hero dies.
    /// </summary>
    public void resetViews()
    {
        Char me = Char.itMe();
        me.vCharFocus?.Clear();
        me.listMonsterFocus?.Clear();
        TakenItems.giveBackAll();
        LuyenDaPopupQor.gI().updateList();
        TradePopupQor.gI().reset();
        MenuQor.gI().closeM();
        mode = Mode.None;
        indexItemUse = -1;
        // An open window uses these itself.
        if (GameCanvas.currentPop != null) return;
        indexMenu = indexTitle = indexSelect = 0;
        left = center = right = null;
    }

    /// <summary>Places the camera at the hero, and the controls on the screen.</summary>
    public static void loadCamera(bool fullScreen)
    {
        int w = GameCanvas.w, h = GameCanvas.h, size = LoadMapgame.size;
        int width = LoadMapgame.wMap * size, height = LoadMapgame.hMap * size;
        LoadMapgame.cmLim = new(width < w ? (width - w) / 2 : width - size - w, height - h);

        Char me = Char.itMe();
        LoadMapgame.cm = LoadMapgame.cmTo = new(
            Math.Min(Math.Max(me.x - w / 2 + me.dir * (w / 6), size), LoadMapgame.cmLim.X),
            Math.Min(Math.Max(me.y - 2 * h / 3, 0), LoadMapgame.cmLim.Y));
        // A shake would move the camera back to its old place.
        LoadMapgame.shakeDuration = 0;

        ChatTextFieldQor chat = ChatTextFieldQor.gI();
        chat.parentScreen = gI();
        chat.tfChat.y = h - chat.tfChat.height - 35;
        placeControls(w, h);
    }

    public static void placeControls(int w, int h)
    {
        (xC, yC) = (w - 75, 2);
        bool notch = GameMidlet.isTaiTho;
        (xL, yL) = notch ? (45, h - 63) : (27, h - 68);
        (xR, yR) = notch ? (112, h - 63) : (94, h - 68);
        (xAna, yAna) = notch ? (105, h - 73) : (77, h - 63);
        (xControl_3, yControl_3) = (notch ? 95 : 77, h - 43);
        (xChangeMove, yChangeMove) = (-w / 2 + (notch ? 29 : 24), h - 78);
        (xF, yF) = notch ? (w - 88, h - 73) : (w - 76, h - 68);
        (xHP, yHP) = notch ? (w - 167, h - 37) : (w - 155, h - 32);
        if (Service.CLIENT_TYPE == Service.PC && Engine.Screen.Width == 640) (xHP, yHP) = (xF - 71, yF + 36);
        xSkill = [xF + 40, xF + 35, xF + 1, xF - 31, xF - 57, xF - 23, xF + 13];
        ySkill = [yF - 55, yF - 22, yF - 15, yF - 1, yF + 32, yF + 32, yF - 57];
        (xQuyenTruc, yQuyenTruc) = (xF - 23, yF - 42);
    }

    public void loadGameScr()
    {
        Char.itMe().enterMap();
        initUI();
    }

    public void initUI()
    {
        if (objBg != null) return;

        // The language may have changed at the login screen.
        (cmdSkillUp.caption, cmdDead.caption) = (mText.ADD, mText.dead?[0]);
        objBg = mUILib.CreatePanel(GameCanvas.objUIGame, 0, 0, GameCanvas.w, GameCanvas.h, "GameScr");
        isAbleBgUI = true;
        forgetDisplays();
        createPannelClickMove();
    }

    public void clearData()
    {
        LoadData.sprBgLogin = null;
        mSpriteRender.cleanImg(objImgArrow);
        objImgArrow = null;
        if (GameCanvas.currentPop is BagPopupQor or ListPopupQor) GameCanvas.currentPop.closePopup();
        timeWaitAction = -1;
        showArrows(nowhere);
        Char.itMe().isAttackAnim = false;
        partyPanel?.clear();
    }

    /// <summary>The hero stands on the new map: guidance resumes.</summary>
    public void initData()
    {
        Char me = Char.itMe();
        roarIfTiger(me);
        me.monsterFocus = null;
        me.stopFindPath();
        goOnFromHere();

        TeamListPopupQor.me?.close();
        ChatTaskPopupQor.me?.close();
        me.cleanAnim();
        closeClocks();
        if (LoadMapgame.mapID == MAP_ROUTE_END && isClickTaskMain) clearImgAuto();
        if (FriendListPopupQor.listFriend.Count == 0) Service.gI().requestFriend();
        if (objPka == null) return;
        objPka.Destroy();
        objSubIcon = null;
    }

    /// <summary>Plays the roar of a tiger that has all its stars.</summary>
    public static void roarIfTiger(Char rider)
    {
        if (rider.listItemThuNuoi[4] is { template.id: 1025, sys: 4 }) MySound.playSound(MySound.tiger_Roar, 0.5f);
    }

    public void closeObj()
    {
        listGift.Clear();
        taskOrders.Clear();
        objPopupHelp?.Destroy();
        objBg?.Destroy();
    }

    /// <summary>Called at the login screen: the next game gets a new screen.</summary>
    public static void clearGameScr()
    {
        instance = null;
        listSkillFire = new Skill[listSkillFire.Length];
        (listSkillBuff, dataSkillBuff, isAutoSelectSkillBuff) = (null, null, null);
        ageBadge.close();
    }

    /// <summary>0 sorts the friends, anything else the enemies.</summary>
    public void sortList(int type) =>
        (type == 0 ? FriendListPopupQor.listFriend : listEnemies).Sort(static (a, b) =>
            a.type != b.type ? b.type - a.type : StringComparer.InvariantCulture.Compare(a.friendName, b.friendName));

    /// <summary>Trade invitations only, whatever the type.</summary>
    public void removeListInvite(int idChar, int type) => TeamListPopupQor.settle(PartyObj.T_TRADE_INVITE, idChar);

    public void setAbleBgUI(bool isA)
    {
        if (isA == isAbleBgUI || objBg == null) return;
        isAbleBgUI = objBg.Active = isA;
        resetButtonMove();
    }
}

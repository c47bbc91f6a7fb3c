using System.Numerics;

namespace Kessar;

/// <summary>
/// What ends with what. Whatever a static field keeps beyond its window is forgotten in one of these lists:
/// with the map, the connection, the game (on the way back to the login screen), or when another hero comes than the last one.
/// </summary>
static class Endings
{
    // Whose game ended last: the server that was chosen, and his name.
    static (string server, string name) lastHero;

    /// <summary>The next map begins empty. What lies over it has a list of its own, MapScr.closeWindows.</summary>
    public static void endMap()
    {
        MapScr.resetAllvector();
        MapScr.resetvGo();
        GlobalMessage.messWait = null;
        Attempts.forget();
        InfoMeObj.leaveMap();
        PopupTopInfo.leaveMap();
        LoadMapgame.countLoad = 0;
        PictureQueue.endMap();
    }

    /// <summary>What was asked is never answered.</summary>
    public static void endConnection()
    {
        Session_ME.gI().close();
        UnderWay.forget();
        // The server may have hung up in the same moment.
        GameCanvas.isConnectFail = GameCanvas.isDisconnect = false;
        GlobalMessage.mapsUnderWay = 0;
        GlobalMessage.timePinged = null;
        GlobalMessage.textDisconnect = null;
        GlobalMessage.loginPagesDue = 0;
        ServerSelectScr.timeWoken = null;
        PictureQueue.endConnection();
        if (!ServerSelectScr.isReconnecting) SDKPopup.onPlayerLeft();
    }

    /// <summary>Forgets the hero and his map, also if the same one comes back. The login screen is there already.</summary>
    public static void endGame()
    {
        endConnection();
        ShopItemPopup.forgetLists();

        // The hero.
        string name = Char.mChar?.name;
        if (!string.IsNullOrEmpty(name)) lastHero = (ServerSelectScr.chosenName, name);
        Char.mChar?.vanish();
        Char.clearMyChar();
        Char.clan = null;
        TradePopupQor.gI().cleanTrade();
        TradePopupQor.gI().promised.Clear();
        LuyenDaPopupQor.listItemLuyenDa = null;

        // The map and its screen.
        MapScr.clearGameScr();
        endMap();
        GameCanvas.clearRac();
        MapScr.loadCamera(true);
        LoadMapgame.cm = new Vector2(0, 100);
        LoadMapgame.loadBG(LoadMapgame.bgID);
        LoadMapgame.cleanMap();
        LoadMapgame.resetBg();
        LoadMapgame.oldMapID = -1;

        // People, and what they have asked.
        MapScr.leaveWar();
        TeamListPopupQor.endParty();
        TeamListPopupQor.listPtMap.Clear();
        RefusedRequests.clear();
        TeamListPopupQor.forgetRequests();
        ClanPopupQor.listClan.Clear();
        FriendListPopupQor.listFriend.Clear();
        MapScr.listEnemies.Clear();
        MapScr.vList.Clear();
        PlayerInfoPopupQor.curCharViewInfo = null;

        // Progress and presents, which the server tells anew.
        ManagerDataGame.listBookExplore.Clear();
        PassBattlePopupQor.forget();
        DiemDanhRewardPopupQor.forget();
        RewardDialog.forget();
        Earnings.forget();
        News.forget();
        CongDongPopup.giftReceive = null;
        CongDongPopup.list.Clear();
        MapScr.arrItemStands = null;

        // Notices, waits and lessons.
        GameCanvas.endDlg();
        InfoDialog.hide();
        InfoMeObj.clear();
        MapScr.CloseWait();
        (MapScr.timeHoiSinh, MapScr.timeGoBack, MapScr.timeTiThi, MapScr.typeba) = (0, 0, 0, 0);
        GameCanvas.instance.isStartGame = false;
        GameCanvas.closeTaskUI();

        // What the player had open or held down. The next one has no party yet, so the quests are shown.
        MapScr.isShowQuest = true;
        BagPopupQor.gI().indexBST = 0;
        BagPopupQor.indexTab = 0;
        BagPopupQor.isCongDiemYes = false;
        if (MapScr.isClickTaskOrder || MapScr.isMoveToNpc) (MapScr.lead, MapScr.questPrey) = (Lead.Nobody, null);
        GameCanvas.clearKeyHold();
    }

    /// <summary>A hero enters the game. Whoever comes back finds his chat, and his auto-play goes on.</summary>
    public static void beginGame(Char hero)
    {
        ServerSelectScr.saveIP();
        // Whom the game has led back is where he was, whatever the list calls his server by now.
        bool isSameServer = ServerSelectScr.isLoginAgain || lastHero.server == ServerSelectScr.chosenName;
        bool isAnother = lastHero.name != null && !(isSameServer && lastHero.name == hero.name);
        lastHero = default;
        if (isAnother) endHero();
    }

    static void endHero()
    {
        ChatManagerQor.gI().clear();
        MapScr.gI().clearImgAuto();
        AutomaticPopupQor.forget();
        ClanPopupQor.isViewClanMemOnline = ClanPopupQor.isSortClanByPointWeek = false;
        TeamListPopupQor.forgetParty();
        LeftLoot.forget();
    }
}

using System.Numerics;

namespace Kessar;

/// <summary>
/// Clears the static state that outlasts a window, each part at its time: at the end of a map, of a connection
/// or of a game (on the way back to the login screen), or when another hero logs in than the last one.
/// </summary>
static class Endings
{
    // The hero whose game ended last, and the chosen server.
    static (string server, string name) lastHero;

    /// <summary>Empties the map for the next one. The windows above it are closed by MapScr.closeWindows.</summary>
    public static void endMap()
    {
        MapScr.resetAllvector();
        MapScr.resetvGo();
        GlobalMessage.messWait = null;
        Attempts.forget();
        LoadMapgame.countLoad = 0;
        PictureQueue.endMap();
    }

    /// <summary>Forgets all requests, which will not be answered.</summary>
    public static void endConnection()
    {
        Session_ME.gI().close();
        UnderWay.forget();
        // The server may have closed the connection in the same moment.
        GameCanvas.isConnectFail = GameCanvas.isDisconnect = false;
        GlobalMessage.mapsUnderWay = 0;
        GlobalMessage.timePinged = null;
        GlobalMessage.pingsUnderWay = 0;
        GlobalMessage.textDisconnect = null;
        GlobalMessage.loginPagesDue = 0;
        PictureQueue.endConnection();
    }

    /// <summary>Forgets the hero and the map, even if the same hero returns. The login screen is shown already.</summary>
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

        // Other players and their requests.
        MapScr.leaveWar();
        TeamListPopupQor.listParty.Clear();
        TeamListPopupQor.listPtMap.Clear();
        RefusedRequests.clear();
        TeamListPopupQor.forgetRequests();
        ClanPopupQor.listClan.Clear();
        FriendListPopupQor.listFriend.Clear();
        MapScr.listEnemies.Clear();
        MapScr.vList.Clear();
        PlayerInfoPopupQor.curCharViewInfo = null;

        // Progress and gifts, which the server sends again.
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

        // Views that were open, and keys that were held. The next hero has no party yet, so the quests are shown.
        MapScr.isShowQuest = true;
        BagPopupQor.gI().indexBST = 0;
        BagPopupQor.indexTab = 0;
        BagPopupQor.isCongDiemYes = false;
        if (MapScr.isClickTaskOrder || MapScr.isMoveToNpc) (MapScr.lead, MapScr.questPrey) = (Lead.Nobody, null);
        GameCanvas.clearKeyHold();
    }

    /// <summary>Called when a hero enters the game. If it is the last one again, the chat is kept and auto-play continues.</summary>
    public static void beginGame(Char hero)
    {
        ServerSelectScr.saveIP();
        // After an automatic login the server is the same one, even if the list has renamed it.
        bool isSameServer = ServerSelectScr.isLoginAgain || lastHero.server == ServerSelectScr.chosenName;
        bool isAnother = lastHero.name != null && !(isSameServer && lastHero.name == hero.name);
        lastHero = default;
        if (isAnother) endHero();
    }

    static void endHero()
    {
        ChatManagerQor.gI().clear();
        News.endHero();
        MapScr.gI().clearImgAuto();
        AutomaticPopupQor.forget();
        ClanPopupQor.isViewClanMemOnline = ClanPopupQor.isSortClanByPointWeek = false;
        TeamListPopupQor.forgetExpelled();
        LeftLoot.forget();
    }
}

/*
 * Turns taps on the numbered buttons into actions. A button holds an IActionButIcon, which hands
 * its number to doButIcon; some numbers open a window or call the server, and others open a strip
 * of smaller icons through doSubIcon. An icon of the strip holds an IActionSubIcon, which hands
 * its own number to clickTypeSubMenu. The strip lies on a cover, objPka, that catches taps beside
 * it, and destroying the cover closes both. The auto button needs two calls in order:
 * BUT_AUTO_DOWN stores the moment of the press, and BUT_AUTO measures from it.
 */
using Kessar.Engine;

namespace Kessar;

// The actions of the icons, and the smaller icons that some of them open.
public partial class MapScr
{
    /// <summary>The numbers of the buttons on the screen.</summary>
    public const int BUT_MENU = 0, BUT_CHAT = 1, BUT_POTION = 2, BUT_MP_POTION = 3, BUT_FIGHT = 4, BUT_SHOP = 5, BUT_TEAM = 6, BUT_ACTIVITIES = 7,
        BUT_REWARDS = 8, BUT_PK = 9, BUT_AUTO = 10, BUT_AUTO_DOWN = 11, BUT_AGENT = 12, BUT_ROWS = 13, BUT_BAG = 14, BUT_WORLD_MAP = 15,
        BUT_CHANGE_FOCUS = 17, BUT_MAIL = 18, BUT_NEWS = 19, BUT_NEXT_PAD = 20, BUT_GUIDE = 21, BUT_STORE = 22,
        BUT_RANKING = 23, BUT_ZONES = 24, BUT_BOOK = 25;

    /// <summary>The smaller icons; each number is also that of its picture.</summary>
    public const sbyte SUB_PEACE = 0, SUB_FIGHT = 1, SUB_KILL = 2, SUB_CHALLENGE = 3, SUB_CARD_FLIP = 4, SUB_GIFT_CODE = 5, SUB_TRIAL = 6,
        SUB_STALL = 7, SUB_SELL = 8, SUB_PASS = 9, SUB_CHECK_IN = 10, SUB_GIFTS = 11, SUB_FANPAGE = 12, SUB_GROUP = 13;

    /// <summary>
    /// Stands for a tap beside the strip. It lies outside the range of sbyte, so no icon in a strip
    /// can have it, and clickTypeSubMenu has no case for it: the strip just closes.
    /// </summary>
    public const int SUB_NONE = 255;

    /// <summary>Milliseconds that the auto button may be held and still count as tapped.</summary>
    const int AUTO_TAP_TIME = 400;

    /// <summary>
    /// Moves the stall strip this far to the left of where the activities strip opens.
    /// </summary>
    const int STALL_STRIP_SHIFT = 30;

    /// <summary>
    /// A number whose guard fails, and which has no second case, does nothing more than leave the
    /// chat and perhaps play the click.
    /// </summary>
    public void doButIcon(int index)
    {
        leaveChat();
        bool needsWill = index is BUT_MENU or BUT_AUTO or BUT_AUTO_DOWN or BUT_ROWS or BUT_BAG or BUT_ZONES;
        // isBiThoiMien also shows a notice, so it must be asked only for the buttons that hypnosis
        // blocks.
        if (needsWill && isBiThoiMien()) return;
        // BUT_POTION and BUT_AGENT are not listed, because they play the click in their own case,
        // after the guard: a refused press stays silent.
        if (index is BUT_MENU or BUT_CHAT or BUT_MP_POTION or BUT_SHOP or BUT_TEAM or BUT_ACTIVITIES or BUT_REWARDS or BUT_PK or BUT_AUTO_DOWN) MySound.playClick();

        switch (index)
        {
            case BUT_MENU: doMenu(); break;
            case BUT_CHAT: beginLine(); break;
            // Until more than COOLDOWN has passed since the last use, no case matches and no
            // potion is requested.
            case BUT_POTION when GameCanvas.getTime() - Char.itMe().lastUseHP > PotionButton.COOLDOWN:
                doUseHP(false);
                MySound.playClick();
                break;
            case BUT_MP_POTION: doUseMP(); break;
            case BUT_FIGHT: pressFight(); break;
            case BUT_SHOP: ShopItemPopup.gI().openShop(); break;
            case BUT_TEAM: doShowTeam(); break;
            case BUT_ACTIVITIES: openGames(); break;
            case BUT_REWARDS: doSubIcon(mText.tilePassB, [SUB_PASS, SUB_CHECK_IN, SUB_GIFTS], xSubPassB); break;
            case BUT_PK: doSubIcon(mText.PKS, [SUB_PEACE, SUB_FIGHT, SUB_KILL], xPK2); break;
            case BUT_AUTO_DOWN: timeClickAuto = Input.Moment; break;
            // With a press at 10000, a release at 10500 gives 500 and opens the popup, while one
            // at 10300 gives 300 and falls to the next case, which toggles. Exactly 400 is still a
            // tap.
            case BUT_AUTO when Input.Moment - timeClickAuto > AUTO_TAP_TIME: openPopup(ItemGame.U_AUTO); break;
            case BUT_AUTO: toggleAuto(); break;
            case BUT_AGENT when !GameCanvas.isHideChucNangThamDinh:
                MySound.playClick();
                doSubIcon(mText.DAI_LY, [SUB_STALL], xSubIcon - STALL_STRIP_SHIFT);
                break;
            case BUT_ROWS when !BattleBars.isWanted:
                setShowMenuTop();
                SettingPopupQor.save();
                break;
            case BUT_BAG: doHanhTrang(); break;
            case BUT_WORLD_MAP: MapPopupQor.gI().init(null, null, false); break;
            case BUT_CHANGE_FOCUS: changeFocus(); break;
            case BUT_MAIL: doShowListChatTab(); break;
            case BUT_NEWS: CongDongPopup.gI().init(); break;
            case BUT_NEXT_PAD:
                // Steps through the kinds in a circle: the last, PADS - 1, gives PADS % PADS = 0.
                // typePad itself is not set here, only the setting.
                SettingPopupQor.iControl = (sbyte)((typePad + 1) % PADS);
                SettingPopupQor.saveSetting(false);
                break;
            case BUT_GUIDE: TanThuPopupQor.gI().init(); break;
            // Without a payment link the purchase popup opens; the unguarded case below takes a
            // link that is set.
            case BUT_STORE when string.IsNullOrEmpty(GameCanvas.linkPay): InappSDKPopup.gI().init(); break;
            case BUT_STORE: Net.OpenURL(GameCanvas.linkPay); break;
            case BUT_RANKING: Service.gI().openTop(0); break;
            case BUT_ZONES: Service.gI().openUIZone(); break;
            case BUT_BOOK: BookPopup.gI().init(); break;
        }
    }

    void openGames()
    {
        // The arena is tested first, so the list of maps does not matter there. Elsewhere, a map
        // outside that list gives only a notice, and isLien leaves out the card flip.
        if (isAtArena) doSubIcon(mText.SUB_ICON, [SUB_CHALLENGE], xSubIcon);
        else if (!mapShowLatHinh()) InfoMeObj.addInfo(mText.veHocVien);
        else if (GameCanvas.isLien) doSubIcon(mText.SUB_ICON, [SUB_CHALLENGE], xSubIcon);
        else doSubIcon(mText.SUB_ICON_AT, [SUB_CHALLENGE, SUB_CARD_FLIP], xSubIcon);
    }

    void toggleAuto()
    {
        // This is the state being asked for, the opposite of the present one. The weapon test
        // applies only to turning on, and refuses before anything has changed, so auto play can be
        // turned off without a weapon.
        bool isTurnedOn = !isLeftToAutoPlay;
        if (isTurnedOn && !hasWeapon)
        {
            GameCanvas.startOKDlg(mText.WEAPON_EMPTY);
            return;
        }

        clearImgAuto();
        setAuto(isTurnedOn);
        if (isTurnedOn && GameCanvas.isTietKiemPin) GameCanvas.setSleep(true);
        checkMapAuto(isTurnedOn);
    }

    /// <summary>Shows a hint, unless one is shown already. It disappears by itself.</summary>
    public void showHelpAuto(string text, int x, int y0, int dir)
    {
        // A second hint is dropped, not queued.
        if (objPopupHelp != null) return;
        isShowHelp = true;
        timeShowHelp = GameCanvas.getTime();
        objPopupHelp = HelpBubble.create(text, x, y0, dir);
    }

    public void doSubIcon(string[][] name, sbyte[] indexSpr, float x)
    {
        // Only one strip is open at a time. The strip is a child of its cover, so this removes
        // both.
        objPka?.Destroy();
        objPka = Modal.cover(objBg, "objPka", Modal.CLEAR).onTap(new IActionSubIcon(this, SUB_NONE)).root;
        objSubIcon = SubIconStrip.create(objPka, name, indexSpr, type => new IActionSubIcon(this, type));
        // Keeps the corrected x in xSub, because placeSubIcon can then place the strip again
        // without knowing which button opened it.
        xSub = SubIconStrip.keepOnScreen(objSubIcon, x);
        placeSubIcon();
    }

    /// <summary>Places the strip below the icon rows, which move down for the marquee.</summary>
    void placeSubIcon()
    {
        const int BELOW_MENU = 63;
        // With yMenu = 10, h = 600 and hTop = 20, y is 10 - 300 + 20 + 63 = -207, counted from the
        // centre of the screen.
        if (objSubIcon != null) mUILib.setPosition(objSubIcon, xSub, yMenu - GameCanvas.h / 2f + PopupTopInfo.hTop + BELOW_MENU);
    }

    public void clickTypeSubMenu(int type)
    {
        const int GIFT_CODE_BOX = 7;
        // The cover goes first, whatever was tapped, so that it does not stay in the way of the
        // window that the choice opens.
        objPka?.Destroy();
        MySound.playClick();
        switch (type)
        {
            case SUB_PEACE: Service.gI().changePk(Char.T_PK_NORMAL); break;
            case SUB_FIGHT: Service.gI().changePk(Char.T_PK_NHOM); break;
            case SUB_KILL: Service.gI().changePk(Char.T_PK_DOSAT); break;
            case SUB_CHALLENGE:
                sbyte[] icons = [CommandGame.ICON_DUEL, CommandGame.ICON_VIEW, CommandGame.ICON_RANKING];
                // Captions, icons and command numbers share one index: the third caption gets
                // ICON_RANKING and CHALLENGE + 2. A fourth caption would need a fourth icon, or
                // the lookup would fail.
                MenuQor.gI().startAt([.. mText.THACH_DAU.Select((caption, i) => new CommandGame(caption, CHALLENGE + i) { iconMenu = icons[i] })], 3);
                break;
            case SUB_CARD_FLIP: openPopup(ItemGame.U_LUCKY_SPIN); break;
            case SUB_GIFT_CODE:
                // Nothing is sent yet: the command runs when the player confirms the dialog, and
                // carries the box number along.
                CommandGame send = new(mText.dongY, GameCanvas.instance, CanvasAction.SEND_TEXT_BOX, new(GIFT_CODE_BOX));
                GameCanvas.inputDlg.show(mText.PASSC, send, TFieldQor.INPUT_TYPE_ANY);
                break;
            case SUB_TRIAL: GameCanvas.startY_NDlg(mText.thuNghiem, CanvasAction.START_TRIAL, null, CanvasAction.CLOSE, null); break;
            case SUB_STALL: GianHangPopupQor.gI().ask(); break;
            case SUB_SELL: Service.gI().requestBanVatPham(); break;
            case SUB_PASS: PassBattlePopupQor.gI().init(); break;
            case SUB_CHECK_IN: DiemDanhRewardPopupQor.gI().init(); break;
            case SUB_GIFTS: ListGiftPopupQor.gI().init(); break;
            case SUB_FANPAGE: Net.OpenURL(GameCanvas.linkFanpage); break;
            case SUB_GROUP: Net.OpenURL(GameCanvas.linkGroup); break;
        }
    }

    /// <summary>Towns, villages and academies.</summary>
    public bool mapShowShop() => Char.itMe().isLang() || LoadMapgame.mapID is 110 or 129 or 160;

    /// <summary>
    /// openGames asks this before it offers its strip outside the arena.
    /// </summary>
    public bool mapShowLatHinh() => LoadMapgame.mapID is 1 or 22 or 27 or 72;

    public class IActionButIcon(MapScr me, int index) : IActionQor
    {
        public void performAction()
        {
            // Counted here and not in doButIcon, so a direct call with BUT_FIGHT attacks without
            // counting as a tap on the button.
            if (index == BUT_FIGHT) countFightTap();
            me.doButIcon(index);
        }
    }

    class IActionSubIcon(MapScr me, int type) : IActionQor
    {
        public void performAction() => me.clickTypeSubMenu(type);
    }
}

namespace Kessar;

/// What the icons do, and the strips of smaller icons that some of them open.
public partial class MapScr
{
    /// The numbers of the buttons on the screen.
    public const int BUT_MENU = 0, BUT_CHAT = 1, BUT_POTION = 2, BUT_MP_POTION = 3, BUT_FIGHT = 4, BUT_SHOP = 5, BUT_TEAM = 6,
        BUT_ACTIVITIES = 7, BUT_REWARDS = 8, BUT_PK = 9, BUT_AUTO = 10, BUT_AUTO_DOWN = 11, BUT_AGENT = 12, BUT_ROWS = 13, BUT_BAG = 14,
        BUT_WORLD_MAP = 15, BUT_AGE_MARK = 16, BUT_CHANGE_FOCUS = 17, BUT_MAIL = 18, BUT_NEWS = 19, BUT_NEXT_PAD = 20, BUT_GUIDE = 21,
        BUT_STORE = 22, BUT_RANKING = 23, BUT_ZONES = 24, BUT_BOOK = 25;

    public void doButIcon(int index)
    {
        leaveChat();
        switch (index)
        {
            case BUT_POTION when GameCanvas.getTime() - Char.itMe().lastUseHP > PotionButton.COOLDOWN:
                doUseHP(false);
                playClick();
                break;
            case BUT_FIGHT: pressFight(); break;
            case BUT_CHANGE_FOCUS: changeFocus(); break;
            case BUT_NEXT_PAD:
                SettingPopupQor.iControl = (sbyte)((typePad + 1) % PADS);
                SettingPopupQor.saveSetting(false);
                break;
        }
    }

    static void playClick() => MySound.playSound(MySound.sBClick, 0.5f);

    public void doSubIcon(string[][] name, sbyte[] indexSpr, float x) { }

    public void clickTypeSubMenu(int type) { }

    public bool mapShowShop() => LoadMapgame.mapID is 1 or 10 or 17 or 22 or 27 or 32 or 38 or 43 or 48 or 72 or 110 or 129 or 160;

    public bool mapShowLatHinh() => default;

    public class IActionButIcon(MapScr me, int index) : IActionQor
    {
        public void performAction()
        {
            if (index == BUT_FIGHT) countFightTap();
            me.doButIcon(index);
        }
    }
}

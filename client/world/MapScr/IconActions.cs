namespace Kessar;

/// What the icons do, and the strips of smaller icons that some of them open.
public partial class MapScr
{
    const int BUT_POTION = 2, BUT_FIGHT = 4, BUT_NEXT_PAD = 20;

    public void doButIcon(int index)
    {
        leaveChat();
        switch (index)
        {
            case BUT_POTION when GameCanvas.getTime() - Char.itMe().lastUseHP > POTION_TIME:
                doUseHP(false);
                playClick();
                break;
            case BUT_NEXT_PAD:
                SettingPopupQor.iControl = (sbyte)((typePad + 1) % PADS);
                SettingPopupQor.saveSetting(false);
                break;
        }
    }

    static void playClick() => MySound.playSound(MySound.sBClick, 0.5f);

    public void doSubIcon(string[][] name, sbyte[] indexSpr, float x) { }

    public void clickTypeSubMenu(int type) { }

    public bool mapShowShop() => default;

    public bool mapShowLatHinh() => default;

    class IActionButIcon(MapScr me, int index) : IActionQor
    {
        public void performAction() => me.doButIcon(index);
    }
}

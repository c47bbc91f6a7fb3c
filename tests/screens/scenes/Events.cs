/*
 * Opens the battle pass and the card game with made-up progress and prizes. battlePass and
 * cardFlip write the static data first, then call init, then press a button found by its name on
 * the stage. drawCard builds on cardFlip and plays the server's answer itself, and onLowScreen
 * wraps either of them to get the compact layout.
 */
using Kessar.Engine;

namespace Kessar.Tests;

partial class Scenes
{
    static readonly Scene[] events =
    [
        new("events-pass", () => battlePass(tab: 0)) { Steps = 30 },
        new("events-pass-cell", () => battlePass(tab: 1, click: "cell 4")),
        new("events-pass-compact", () => onLowScreen(() => battlePass(tab: 0, click: "cell 2"))),
        new("events-pass-help", () =>
        {
            battlePass(tab: 0);
            PassBattlePopupQor.gI().doHelp(Samples.PassHelp);
        }),
        new("events-cards", () => cardFlip(LatHinhPopupQor.THOI_TRANG)),
        new("events-cards-shown", () => drawCard(LatHinhPopupQor.NORMAL, [2, 12, 14, 455, 695, 640, 443, 12, 846])) { Steps = 75 },
        new("events-cards-compact", () => onLowScreen(() => drawCard(LatHinhPopupQor.THU_CUOI, [444, 12, 485, 523, 12, 445, 443, 524, 688]))) { Steps = 75 },
    ];

    static void onLowScreen(Action open)
    {
        // The height is swapped just while the window opens, so the layout is made for 225 and
        // later code finds the real height again.
        int h = GameCanvas.h;
        GameCanvas.h = 225;
        open();
        GameCanvas.h = h;
    }

    internal static void battlePass(int tab, string click = null)
    {
        Samples.LoadPresents();
        (MapScr.levelPassBattle, MapScr.expPassBattle, MapScr.expMaxPassBattle) = ([3, 2], [65, 20], [100, 100]);
        MapScr.passBattle = [new() { listBattle = [[2, 1, 1], null] }, new() { listBattle = [[2, 2], [2, 1]] }];
        // init takes no argument, so the tab is chosen through this field before it.
        PassBattlePopupQor.gI().indexTab = tab;
        PassBattlePopupQor.gI().init();
        // Tracks are numbered in steps of two per tab: tab 0 searches "track 0" and tab 1 "track
        // 2". Without a click name nothing is pressed.
        if (click != null) Stage.Find("track " + 2 * tab).Find(click).Get<ImageClickButton>().press();
    }

    internal static void cardFlip(int set)
    {
        Samples.LoadPresents();
        Char.itMe().listItemBag = [Samples.Item(340, quantity: 12), null];
        LatHinhPopupQor.gI().init();
        LatHinhPopupQor.gI().clickTab(set);
        Stage.Find("card 4").Get<ImageClickButton>().press();
    }

    static void drawCard(int set, short[] prizes)
    {
        const int LAP = 26;
        cardFlip(set);
        Stage.Find("flip").Get<ImageClickButton>().press();
        // The updates are run by hand, as the flip needs time to play before the answer arrives in
        // onDrawn.
        for (int i = 0; i < LAP; i++) LatHinhPopupQor.gI().update();
        UnderWay.forget();
        LatHinhPopupQor.gI().onDrawn(0, prizes);
    }
}

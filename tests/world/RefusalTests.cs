using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// What the game asks for by itself is refused for ten minutes, and then granted.
public sealed class RefusalTests : SteppedGame
{
    const int Field = 2, Minutes = 10, Food = 23, Pill = 275, Potion = 13;

    // Seconds until the next attempt at the latest, and for what follows from it.
    const int LongestPause = 40;

    sealed record Wish(Command Request, int MostAMinute, Action Begin, Func<bool> IsGranted);

    readonly Dictionary<string, Wish> wishes;
    long exp;

    public RefusalTests() => wishes = new()
    {
        ["food"] = new(MainCommand.UseItem, 4, () => use(Food, () => AutomaticPopupQor.isDungTA = true), () => Me.listEff.Count > 0),
        ["a pill"] = new(MainCommand.UseItem, 4, () => use(Pill, () => AutomaticPopupQor.isDungDang = true), () => Me.listEff.Count > 0),
        ["a potion"] = new(MainCommand.UseItem, 4, () => use(Potion, () => (Char.isAHP, Me.HP) = (true, 1)), () => Me.HP > 1),
        ["what monsters drop"] = new(MainCommand.PickUp, 6, hunt, () => MapScr.listItemMap.Exists(item => item.isMePick)),
        ["a victory"] = new(MainCommand.AttackMonsters, 60, hunt, () => Me.exp > exp),
        ["the return to town"] = new(MainCommand.ReturnToTown, 4, () => die(revivals: 0), () => Me.isAlive),
        ["a revival"] = new(MainCommand.ReviveHere, 4, () => die(revivals: 3), () => Me.isAlive && AutomaticPopupQor.numberHoiSinh == 2),
        ["the login after a lost line"] = new(LoginCommand.Login, 3, loseLineInPlay, () => isOnMap(Field)),
    };

    void use(int item, Action begin)
    {
        arrive("Mai");
        command("/level 40");
        command($"/item {item} 5");
        begin();
    }

    void hunt()
    {
        arrive("Mai");
        command("/level 40");
        travel(Field);
        exp = Me.exp;
        Map.doButIcon(MapScr.BUT_AUTO_DOWN);
        Map.doButIcon(MapScr.BUT_AUTO);
    }

    void die(sbyte revivals)
    {
        hunt();
        command("/money");
        (AutomaticPopupQor.numberHoiSinh, AutomaticPopupQor.isGoBack) = (revivals, revivals == 0);
        command("/die");
    }

    void loseLineInPlay()
    {
        hunt();
        Service.gI().chat("/drop");
        until(() => GameCanvas.currentScr is ServerSelectScr, "the login screen");
        // The list of servers comes in real time.
        for (; ServerSelectScr.listCmd == null; frames()) Thread.Sleep(1);
    }

    void refuse(Command request, string how)
    {
        if (how == "words") server.Game.Refusals.InWords(request);
        else server.Game.Refusals.BySilence(request);
    }

    [Theory]
    [InlineData("food", "words")]
    [InlineData("a pill", "silence")]
    [InlineData("a potion", "words")]
    [InlineData("what monsters drop", "words")]
    [InlineData("a victory", "silence")]
    [InlineData("the return to town", "silence")]
    [InlineData("a revival", "words")]
    [InlineData("the login after a lost line", "words")]
    public void What_is_refused_is_asked_for_now_and_then_and_had_once_it_is_granted(string what, string how)
    {
        Wish wish = wishes[what];
        wish.Begin();
        refuse(wish.Request, how);

        int requests = 0;
        (sbyte group, sbyte number) = (wish.Request.Group, wish.Request.Number);
        line.OnSend += m => requests += m.kind == (group == 0 ? (number, 0) : (group, number)) ? 1 : 0;
        for (int minute = 0; minute < Minutes; minute++)
        {
            requests = 0;
            frames(60 * FRAMES_A_SECOND);
            Assert.InRange(requests, 1, wish.MostAMinute);
        }
        server.Game.Refusals.End(wish.Request);
        within(LongestPause, wish.IsGranted, what);
    }

    [Theory, InlineData("words"), InlineData("silence")]
    public void Whoever_finds_an_exit_closed_goes_where_he_likes(string how)
    {
        arrive("Mai");
        Me.placeAt(LoadMapgame.wMapFull - 100, Me.y);
        Me.sendMove(true);
        refuse(MainCommand.TakeExit, how);
        Input.Press(Key.RightArrow, true);
        within(5, () => Char.ischangingMap, "the exit");
        frames(10 * FRAMES_A_SECOND);
        Input.Press(Key.RightArrow, false);

        strike(Key.F1);
        Assert.IsType<BagPopupQor>(GameCanvas.currentPop);
        strike(Key.Escape);
        float x = Me.x;
        Input.Press(Key.LeftArrow, true);
        within(5, () => Me.x < x - 100, "the way out");
        Input.Press(Key.LeftArrow, false);

        server.Game.Refusals.End(MainCommand.TakeExit);
        Input.Press(Key.RightArrow, true);
        within(5, () => isOnMap(Field), "the next map");
        Input.Press(Key.RightArrow, false);
    }
}

using Kessar.Engine;

namespace Kessar.Tests;

/// What icons, sub-icons and commands of the map screen bring about.
public sealed class CommandTests : SteppedGame
{
    readonly RecordingSession session = new();

    public CommandTests()
    {
        arrive("Mai");
        until(() => Me.statusM == Char.S_STAND && Map.isShowUI, "the player standing");
        line.OnSend = session.sendMessage;
    }

    /// What a call sends, without the pings and moves of the frames around it.
    string Sent(Action call)
    {
        session.Sent.Clear();
        call();
        return session.Bytes;
    }

    [Fact]
    public void A_mode_without_a_window_is_left_by_its_button_or_by_Escape()
    {
        foreach (int code in new[] { ItemGame.U_ELITES, ItemGame.U_LUYEN_THACH, ItemGame.U_TINH_LUYEN_AO, ItemGame.U_TINH_LUYEN_THU })
        {
            Map.openPopup(code);
            frames(2);
            Assert.False(Map.isShowUI);

            if (code == ItemGame.U_ELITES) tap((UIObject)Stage.Find("objCloseMode").Children[0]);
            else strike(Key.Escape);
            frames(2);
            Assert.Equal((code, true, false), (code, Map.isShowUI, Map.isPaintPopup()));
            Assert.Null(Stage.Find("objCloseMode"));
        }

        Map.openPopup(ItemGame.U_BODY_FASHION);
        Assert.NotNull(shown(mText.dangPhatTrien));
    }

    [Fact]
    public void Typed_skill_points_are_sent_only_when_they_are_there_and_fit_the_request()
    {
        Me.sPoint = 200;
        MapScr.indexTitle = 1;
        int skill = Me.classChar.skillTemplates[MapScr.indexSelect = 0].id;
        foreach ((string typed, int? points) in new (string, int?)[] { ("127", 127), (" 3", 3), ("", null), ("0", null), ("-1", null), ("128", null), ("1.5", null) })
        {
            Map.doUpSkill();
            GameCanvas.inputDlg.tfInput.setText(typed);

            string expected = points is { } count ? Sent(() => Service.gI().upSkill(skill, count)) : "";
            Assert.Equal((typed, expected), (typed, Sent(Map.cmdSkillUp.performAction)));
            Assert.NotSame(GameCanvas.inputDlg, GameCanvas.currentDlg);
        }
    }

    [Fact]
    public void The_strip_of_fight_modes_sends_the_chosen_one_and_closes()
    {
        Map.doButIcon(MapScr.BUT_PK);
        strike(Key.Escape);
        Assert.Null(Stage.Find("subIcon"));

        Map.doButIcon(MapScr.BUT_PK);
        string kill = Sent(() => Service.gI().changePk(3));
        Assert.Contains(kill, Sent(() => press(mText.PKS[2][0])));
        Assert.Null(Stage.Find("subIcon"));
    }

    [Fact]
    public void A_tap_on_the_auto_button_switches_auto_play_for_one_who_has_a_weapon_and_a_long_press_opens_its_settings()
    {
        void Hold(int milliseconds)
        {
            Map.doButIcon(MapScr.BUT_AUTO_DOWN);
            now += milliseconds;
            Map.doButIcon(MapScr.BUT_AUTO);
        }

        Me.listItemBody[ItemGame.T_WEAPON] = null;
        Hold(400);
        Assert.Equal((false, true), (AutomaticPopupQor.isAuto, GameCanvas.currentDlg != null));

        Me.listItemBody[ItemGame.T_WEAPON] = new();
        Hold(400);
        Assert.Equal((true, 1), (AutomaticPopupQor.isAuto, (int)AutomaticPopupQor.iDMapAuto));
        Hold(400);
        Assert.Equal((false, -1), (AutomaticPopupQor.isAuto, (int)AutomaticPopupQor.iDMapAuto));

        Hold(401);
        Assert.Equal((false, true), (AutomaticPopupQor.isAuto, MapScr.isShowAuto));
    }

    [Fact]
    public void The_choice_of_characters_has_a_button_for_each_own_clone()
    {
        Map.doShowChangeChar();
        Assert.NotNull(shown(mText.khongCoPhanThan));
        GameCanvas.endDlg();

        MapScr.listCharInMap.Add(new() { charID = -1_200_000_000, ownerID = Me.charID });
        MapScr.listCharInMap.Add(new() { charID = -1_200_000_001, ownerID = Me.charID + 1 });
        Map.doShowChangeChar();
        MapScr.listCharInMap.RemoveAll(c => c.charID < -1_000_000_000);
        UIObject[] buttons = [.. Map.objBgChangeChar.Children.Cast<UIObject>().Where(o => o.Touchable)];
        Assert.Equal(2, buttons.Length);

        string toClone = Sent(() => Service.gI().doChangeCharPhanThan(1));
        Assert.Contains(toClone, Sent(() => tap(buttons[1])));
        Assert.True(Map.objBgChangeChar == null);
    }
}

/*
 * Steps a game and its server through logouts, new logins, deaths and map changes, and checks
 * which state outlives them. Much of that state sits in static fields and single instances, so the
 * next hero would inherit whatever is not reset. Every test starts with arrive. Those about a new
 * game then leave through doResetToLoginScr, and comeBack does this and logs in again in one step.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// What one game, one hero or one map leaves to the next: only what is meant to last.
public sealed class NextGameTests : SteppedGame
{
    /// <summary>
    /// Returns only once the hero stands on map 1, so later checks read what the login has loaded
    /// and not a state in between.
    /// </summary>
    void comeBack(string name)
    {
        GameCanvas.doResetToLoginScr();
        login(name);
        until(() => isOnMap(1), "the town");
    }

    [Fact]
    public void Chat_and_settings_stay_with_their_hero()
    {
        // Ben plays first and changes nothing. His return at the end therefore shows the defaults,
        // and anything of Mai's that he sees has leaked.
        arrive("Ben");
        GameCanvas.doResetToLoginScr();
        enter("Mai");
        ChatManagerQor.gI().addPrivateChat("Lan", "Mai", "between us");
        ChatManagerQor.gI().addWaitList("Lan");
        ChatManagerQor.isMessagePt = true;
        MsgMiniPoppupQor.gI().clickTab(0, ChatManagerQor.TAB_CLAN);
        // Differs from the 20 that Ben gets below, so the two heroes can be told apart.
        AutomaticPopupQor.perMpPhanThan = 60;
        (Char.pointPB, Char.pointChienTruong, Char.pointTichLuyMuaHe, Char.countMuaHeLeft, Char.countMuaHeRight) = (1, 2, 3, 4, 5);

        comeBack("Mai");
        frames(2);
        Assert.Equal((true, true, 60), (ChatManagerQor.gI().findTab("Lan") != null, ChatManagerQor.gI().findWaitPerson("Lan"), AutomaticPopupQor.perMpPhanThan));
        Assert.Equal(ChatManagerQor.TAB_CLAN, MsgMiniPoppupQor.gI().manager.currentTabIndex);
        // Unlike the chat and the settings, these counters start at zero again even for the hero
        // who had them.
        Assert.Equal((0, 0, 0, 0, 0), (Char.pointPB, Char.pointChienTruong, Char.pointTichLuyMuaHe, Char.countMuaHeLeft, Char.countMuaHeRight));

        comeBack("Ben");
        frames(2);
        Assert.Equal((null, false, false, 20),
            (ChatManagerQor.gI().findTab("Lan"), ChatManagerQor.gI().findWaitPerson("Lan"), ChatManagerQor.isMessagePt, AutomaticPopupQor.perMpPhanThan));
        Assert.Equal(ChatManagerQor.TAB_PUBLIC, MsgMiniPoppupQor.gI().manager.currentTabIndex);
    }

    [Fact]
    public void An_icon_lost_with_the_connection_is_requested_again()
    {
        arrive("Mai");
        // Takes an icon that neither the loaded sprites nor the resources hold, so that getSpr has
        // to ask the server for it.
        int icon = ManagerDataGame.listItemTemplate.Values.Select(template => (int)template.iconID).First(isOfServer);
        ManagerImgSmall.getSpr(icon);

        // No exchange runs before the reset, so the first request is still unanswered when the
        // connection ends. If it still counted as pending, the second getSpr would send nothing
        // and the picture would never come.
        comeBack("Mai");
        ManagerImgSmall.getSpr(icon);
        exchange();
        Assert.True(ManagerImgSmall.getSpr(icon).spr.Width > 1);

        static bool isOfServer(int id) => !ManagerImgSmall.sprNew.ContainsKey($"{id}") && !Resources.HasSprite($"ingame/imageSM/img{id}");
    }

    [Fact]
    public void A_half_typed_line_ends_with_the_game()
    {
        arrive("Mai");
        ChatTextFieldQor chatLine = ChatTextFieldQor.gI();
        chatLine.startChat(Map, ChatManagerQor.gI().getCurrentChatTab());
        write("half a li");
        GameCanvas.doResetToLoginScr();
        // No frame runs after the reset, so the reset itself has to hide the line and empty its
        // text.
        Assert.Equal((false, false, ""), (chatLine.isShow, chatLine.objBg.Active, chatLine.tfChat.text));
    }

    [Fact]
    public void Only_the_menu_of_the_dead_closes_at_the_revival()
    {
        arrive("Mai");
        // The first round opens the menu of the dead, which the revival must close. The second
        // opens the ordinary menu while dead, and that one must stay.
        foreach (bool isOfDead in new[] { true, false })
        {
            command("/die");
            until(() => Me.statusM == Char.S_DEAD, "death");
            if (isOfDead) Map.doDead();
            else Map.doMenu();
            Assert.NotNull(GameCanvas.menu);

            Service.gI().wakeUpFromDead();
            until(() => Me.HP > 0, "the revival");
            Assert.Equal(isOfDead, GameCanvas.menu == null);
        }
    }

    // The map screen has none of its displays yet.
    [Fact]
    public void A_key_opens_the_menu_after_a_death_during_loading()
    {
        arrive("Mai");
        GameCanvas.doResetToLoginScr();
        login("Mai");
        // Waits for the screen only, not for the map as comeBack does, so that the death arrives
        // during loading.
        until(() => GameCanvas.currentScr is MapScr, "the map screen");
        Service.gI().chat("/die");
        until(() => Me.statusM == Char.S_DEAD && !GameCanvas.isLoading, "death");
        strike(Key.Return);
        Assert.NotNull(GameCanvas.menu);
    }

    [Theory]
    [InlineData(GameCanvas.LEFT)]
    [InlineData(GameCanvas.UP)]
    public void A_button_that_is_replaced_during_a_press_releases_its_key(int slot)
    {
        arrive("Mai");
        SettingPopupQor.typeControl = SettingPopupQor.T_2_HUONG;
        until(() => Map.clickControlLeft != null && Map.objSelectSkill?[0] != null, "the buttons");
        UIObject button = slot == GameCanvas.UP ? Map.objSelectSkill[0] : (UIObject)Map.clickControlLeft.Object;
        Clip place = button.ScreenRect;
        // ScreenRect counts from the top and touches from the bottom, so y is turned round. With a
        // screen height of 600, Y 500 and a height of 40, the middle is at 600 - 500 - 20 = 80.
        Input.Touch(0, TouchPhase.Began, new(place.X + place.Width / 2f, Screen.Height - place.Y - place.Height / 2f));
        frames(2);
        Assert.True(GameCanvas.kHold[slot]);

        // The finger is never lifted. Only the replacement of the buttons can release the key
        // here.
        SettingPopupQor.typeControl = SettingPopupQor.T_ANALOG;
        frames(2);
        Assert.False(GameCanvas.kHold[slot]);
    }

    [Fact]
    public void Menus_of_one_map_are_closed_on_the_next()
    {
        arrive("Mai");
        // Gives the menu a second character of this player to offer. The entry leaves the list as
        // soon as the menu is built.
        MapScr.listCharInMap.Add(new() { charID = -1_200_000_000, ownerID = Me.charID });
        Map.doShowChangeChar();
        MapScr.listCharInMap.RemoveAt(MapScr.listCharInMap.Count - 1);
        Assert.NotNull(Map.objBgChangeChar);
        travel(10);
        Assert.True(Map.objBgChangeChar == null);

        // A menu that opens between two maps.
        GameCanvas.setLoading(true);
        MenuQor.gI().startAt([new("a", 1), new("b", 2)], 3);
        travel(1);
        Assert.Null(GameCanvas.menu);
    }
}

/*
 * Plays the game over a line of limited speed and checks that exits, purchases and the download
 * bar still respond while monster pictures and icons are coming in. A test sets width where it
 * needs another speed and then logs in; the login override hands width to the line, so a later
 * change has no effect before the next login. From there the tests let time pass with frames,
 * until and within, and read the result from the monsters' templates and the icon table. Others
 * silence the server, cut the line or clear the map in the middle of a download.
 */
using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// On a slow connection the pictures wait, and not the player.
public sealed class ThinLineTests : SteppedGame
{
    const int Town = 1, Meadow = 2;

    const int NO_ICON = 29999;

    // Bytes a second.
    const int Thin = 100_000;

    /// <summary>
    /// Null means no limit, as the test of the fast connection uses it.
    /// </summary>
    int? width = Thin;

    protected override void login(string name)
    {
        // A login after loseLine passes through here too, so the chosen speed also holds after a
        // reconnection.
        base.login(name);
        line.Width = width;
    }

    /// <summary>
    /// The pictures belong to the template, so this turns true at once for all monsters that share
    /// it. An empty array counts as no pictures.
    /// </summary>
    static bool HasPictures(MonsterGame monster) => monster.getTemplate().spr is { Length: > 0 };

    static bool AreIconsDue => ManagerImgSmall.sprNew.Values.Any(icon => icon.isRequest);

    // Counts the pictures that the game requests from now on.
    Func<int> CountRequests(sbyte kind)
    {
        int count = 0;
        // The handler stays attached and the returned function reads the same variable, so a test
        // can ask for the count repeatedly while the game runs.
        line.OnSend += m => count += m.kind == (CmdMsg.CMD_INGAME, kind) ? 1 : 0;
        return () => count;
    }

    void ComeToTheMeadow()
    {
        arrive("Mai");
        command("/level 60");
        travel(Meadow);
    }

    void OpenStore()
    {
        Map.openPopup(ItemGame.U_SHOP);
        // The button becomes active with the goods; a tap before that would buy nothing.
        until(() => ShopItemPopup.gI().butLeft?.obj.Active == true, "the goods");
    }

    [Theory, InlineData(Thin), InlineData(5 * Thin)]
    public void An_exit_works_soon_after_a_new_map_on_a_slow_connection(int width)
    {
        this.width = width;
        ComeToTheMeadow();
        Input.Press(Key.LeftArrow, true);
        // The key stays down through the whole change: five seconds for it to begin, then three
        // more to stand in the town.
        within(5, () => Char.ischangingMap || isOnMap(Town), "the exit");
        within(3, () => isOnMap(Town), "the town");
        Input.Press(Key.LeftArrow, false);

        Func<int> asked = CountRequests(CmdMsg.DOWNLOAD_MONSTER_TEMPLATE);
        frames(10 * FRAMES_A_SECOND);
        Assert.Equal(0, asked());
        travel(Meadow);
        within(10, () => MapScr.listMob.Count(HasPictures) > 3, "those in sight");
    }

    [Fact]
    public void A_purchase_among_many_new_icons_is_answered_at_once()
    {
        arrive("Mai");
        command("/money");
        // The money must be there before the gold is read, or the comparison below would start
        // from the old sum.
        frames(FRAMES_A_SECOND);
        int gold = Me.luong;
        OpenStore();
        frames(FRAMES_A_SECOND);
        tap(ShopItemPopup.gI().butLeft.obj);
        within(1, () => Me.luong < gold, "the purchase");
        // Icons must still be due at this point. Otherwise the purchase was not answered in the
        // middle of downloads, and the test would prove nothing.
        Assert.True(AreIconsDue);
        within(10, () => !AreIconsDue, "the icons");
    }

    [Fact]
    public void The_first_downloads_bar_never_stops_for_long()
    {
        start();
        login("Mai");
        until(() => GameCanvas.currentPop is DownloadPopupQor, "the bar");
        while (DownloadPopupQor.gI().per < 100)
        {
            // Each round starts from the percentage shown now, so the whole download may take
            // long, but five seconds without progress fail.
            float shown = DownloadPopupQor.gI().per;
            within(5, () => DownloadPopupQor.gI().per > shown, "the next percent");
        }
    }

    // Whether the connection's speed is known, as after the first download.
    [Theory, InlineData(true, 1), InlineData(false, 2)]
    public void On_a_fast_connection_all_pictures_are_requested_at_once(bool isKnown, int exchanges)
    {
        width = null;
        arrive("Mai");
        if (!isKnown) PictureQueue.endConnection();
        travel(Meadow);
        // With an unknown speed the pictures may take two turns, with a known one a single turn.
        frames(exchanges * TURN);
        Assert.All(MapScr.listMob, monster => Assert.True(HasPictures(monster)));

        if (!isKnown) PictureQueue.endConnection();
        OpenStore();
        Assert.True(AreIconsDue);
        frames(exchanges * TURN);
        Assert.False(AreIconsDue);
    }

    [Fact]
    public void Distant_monsters_get_pictures_only_when_the_hero_is_near()
    {
        ComeToTheMeadow();
        MonsterGame boss = MapScr.bossMap;
        frames(20 * FRAMES_A_SECOND);
        Assert.False(HasPictures(boss));
        // A monster without pictures must still be able to finish dying; one second has to be
        // enough for S_INHELL.
        boss.startDie();
        frames(FRAMES_A_SECOND);
        Assert.Equal(MonsterGame.S_INHELL, boss.status);

        boss.revive();
        Input.Press(Key.RightArrow, true);
        within(30, () => HasPictures(boss), "the boss");
    }

    [Fact]
    public void A_monster_that_reaches_into_the_view_is_drawn()
    {
        ComeToTheMeadow();
        MonsterGame boss = MapScr.bossMap;
        // The position itself is 20 beyond the right edge of the view, so a test of that point
        // alone would leave the monster out.
        boss.placeAt((int)LoadMapgame.cm.X + GameCanvas.w + 20, (int)Me.y);
        within(30, boss.isPaint, "the boss");
    }

    // A connection of unknown speed, and a slow one.
    [Theory, InlineData(null), InlineData(Thin)]
    public void An_unanswered_icon_does_not_delay_monsters(int? width)
    {
        this.width = width;
        arrive("Mai");
        PictureQueue.endConnection();
        server.Game.Refusals.BySilence(ServiceCommand.Icon);
        ManagerImgSmall.getSpr(NO_ICON);
        // The request goes out during the silence. The silence ends before the journey, but this
        // one request stays unanswered, and the monsters must not wait for it.
        exchange();
        server.Game.Refusals.End(ServiceCommand.Icon);
        travel(Meadow);
        within(4, () => MapScr.listMob.Exists(HasPictures), "the first monster");
    }

    [Fact]
    public void No_pictures_are_requested_between_two_maps()
    {
        ComeToTheMeadow();
        Func<int> asked = CountRequests(CmdMsg.DOWNLOAD_MONSTER_TEMPLATE);
        // The clear has to fall into a running download: one request is out, most of its answer is
        // in, and no icon takes part of the line.
        within(5, () => asked() == 1 && !AreIconsDue && Session_ME.gI().shareHere > 0.8, "most of the first monster");
        GlobalMessage.gI().onMessage(new(CmdMsg.MAP_CLEAR, []));
        frames(FRAMES_A_SECOND);
        // The download that was under way is still completed, while the count of one shows that no
        // second one was begun.
        Assert.Contains(ManagerDataGame.listMonsterTemplate, kind => kind.spr is { Length: > 0 });
        Assert.Equal(1, asked());
    }

    [Fact]
    public void A_missing_picture_does_not_delay_others()
    {
        arrive("Mai");
        server.Game.Refusals.BySilence(ServiceCommand.MonsterAnimation);
        travel(Meadow);
        frames(FRAMES_A_SECOND);
        server.Game.Refusals.End(ServiceCommand.MonsterAnimation);
        within(10, () => MapScr.listMob.Exists(HasPictures), "the others");
    }

    [Fact]
    public void Pictures_are_requested_again_after_a_reconnection()
    {
        ComeToTheMeadow();
        frames(FRAMES_A_SECOND / 2);
        // Nothing has arrived before the line is lost, so the pictures found at the end must come
        // from the new connection.
        Assert.DoesNotContain(MapScr.listMob, HasPictures);
        loseLine();
        login("Mai");
        until(() => isOnMap(Meadow), "the meadow");
        within(5, () => HasPictures(MapScr.listMob[0]), "the first monster");
    }
}

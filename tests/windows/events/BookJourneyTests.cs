/*
 * Plays through the exploration book in one long run: unlock, count a kill, upgrade with a mount,
 * wear a badge and log in again. Each step needs the state the one before it left, so their order
 * matters. The server holds the progress, and the client's copy is compared with it after each
 * exchange.
 */
using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// The exploration book against the practice server.
public class BookJourneyTests : SteppedGame
{
    const int Wolf = 443, WolfEntry = 13, BadgeEntry = 19;

    /// <summary>
    /// Serves only buttons that ask a question first. It ends after the server's answer, so the
    /// caller can check the result at once.
    /// </summary>
    void Confirm(string button)
    {
        press(button);
        press(mText.YES);
        exchange();
    }

    [Fact]
    public void Unlocked_and_filled_entries_stay_for_the_next_login()
    {
        arrive("Mai", language: mText.L_EN);
        long silver = Me.xu;
        tap((UIObject)Stage.Find("objBook"));
        until(() => Stage.Find("objObjAva").Children.Any(piece => piece.Active), "the monster's picture");

        Confirm("Unlock 1");
        Assert.Equal(silver - 1000, Me.xu);
        Player player = server.Game.Players.Single();
        // The kill is reported on the server, with a monster of template 0, the one the first
        // entry counts.
        player.Defeated(server.Game.Room(server.Game.World.Maps[2], 0).Monsters.First(monster => monster.Template.Id == 0));
        exchange();
        Assert.Equal(1, ManagerDataGame.getBook(0).number);
        until(() => shown("1/10") != null, "the count in the book");

        // The unlocked entry leads back to the first.
        tap((UIObject)Stage.Find("entry 1"));
        Confirm("Unlock 1");
        Assert.Equal((0, 0), (BookPopup.gI().book.id, ManagerDataGame.getBook(1).unlock));

        tap((UIObject)Stage.Find("BookPopup").Find("tab 2"));
        press("Unlock 1");
        Assert.EndsWith(" Gray wolf x1.", GameCanvas.msgdlg.text);
        press(mText.YES);
        exchange();
        Confirm(mText.nangCap);
        Assert.Null(MapScr.getItemBag(Wolf));
        until(() => shown("Unlock 2") != null, "the next level");

        tap((UIObject)Stage.Find("BookPopup").Find("tab 3"));
        Confirm("Unlock 1");
        // Empties only the client's bag. With no badge to give up, the upgrade must offer no Yes,
        // just a message to close.
        Me.listItemBag = new ItemGame[Me.listItemBag.Length];
        press(mText.nangCap);
        Assert.Null(shown(mText.YES));
        press(mText.ok);
        press(mText.suDung);
        until(() => shown(mText.suDung) == null, "the badge to be worn");
        Assert.Equal(0, Me.typeHuyHieu);

        GameCanvas.doResetToLoginScr();
        // The client's book is empty here, so the values checked after the login can only come
        // from the server.
        Assert.Empty(ManagerDataGame.listBookExplore);
        login("Mai");
        until(() => isOnMap(1), "the town");
        Assert.Equal((1, 0, 0), (ManagerDataGame.getBook(WolfEntry).level, ManagerDataGame.getBook(BadgeEntry).unlock, Me.typeHuyHieu));
    }
}

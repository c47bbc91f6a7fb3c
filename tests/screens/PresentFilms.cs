/*
 * Plays a card draw and then two purchases in the pass window through the same taps a player
 * makes, and films each with Film. The checks after the films show that both came to their end:
 * the button to go on is there, and the pass's first VIP entry is unlocked.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// Saves moments of a card draw and of a pass's celebrations in artifacts/films, played against the practice server.
public sealed class PresentFilms : SteppedGame
{
    [Fact]
    public void A_card_draw_and_a_pass_purchase_play_to_their_end()
    {
        arrive("Mai", language: mText.L_EN);
        command("/tickets");
        Map.clickTypeSubMenu(MapScr.SUB_CARD_FLIP);
        tap((UIObject)Stage.Find("card 4"));
        tap((UIObject)Stage.Find("flip"));
        Film("cards", 12, every: 9);
        Assert.NotNull(shown(mText.tiepTuc));

        command("/gold");
        PassBattlePopupQor.gI().indexTab = 0;
        Map.clickTypeSubMenu(MapScr.SUB_PASS);
        foreach (string button in (string[])["buy exp", "unlock 1"])
        {
            tap((UIObject)Stage.Find(button));
            exchange();
            press(mText.YES);
            Film("pass-" + button.Split(' ')[0], 3, every: 9);
        }
        Assert.Equal(BattleObj.T_UNLOCK, MapScr.passBattle[0].listBattle[BattleObj.S_VIP][0]);
    }

    /// <summary>
    /// Runs the frames before each still, so the first shows the scene after that many frames, not
    /// at its start. Twelve stills of 9 frames cover 108.
    /// </summary>
    void Film(string name, int stills, int every)
    {
        for (int still = 0; still < stills; still++)
        {
            frames(every);
            Picture.Save($"{name}-{still:00}", "films");
        }
    }
}

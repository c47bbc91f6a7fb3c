/*
 * Works the auto-play window by touch and checks that its settings reach the server, survive there
 * and are sent no more often than needed. Controls are found by name or by shown text and scrolled
 * into view before they are touched. Closing the window is what sends the settings, so the tests
 * look at their effect after that.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

public class AutoPlayWindowTests : SteppedGame
{
    public AutoPlayWindowTests() => arrive("Mai", language: mText.L_EN);

    static ScrollView Page => Stage.Find("listAuto").Parent.Get<ScrollView>();

    static List<UIObject> Named(string start) => [.. Stage.Find("sheet").Children.Cast<UIObject>().Where(o => o.Name.StartsWith(start))];

    void TapOnPage(UIObject control)
    {
        // A control outside the visible part of the page cannot be hit, so it is scrolled into
        // view first.
        Page.Reveal(control);
        tap(control);
    }

    // Drags a slider from its middle, by so many units.
    void Drag(UIObject slider, float dx, float dy)
    {
        Page.Reveal(slider);
        Clip r = slider.ScreenRect;
        // ScreenRect counts from the top and touches from the bottom, hence the flipped y. The
        // distance is scaled by the zoom, so callers can give it in the game's own units.
        Vector2 from = new(r.X + r.Width / 2f, Screen.Height - r.Y - r.Height / 2f), to = from + new Vector2(dx, dy) * GameMidlet.zoomLevel;
        foreach ((TouchPhase phase, Vector2 at) in new[] { (TouchPhase.Began, from), (TouchPhase.Moved, to), (TouchPhase.Ended, to) })
        {
            Input.Touch(0, phase, at);
            frames();
        }
    }

    [Fact]
    public void Auto_play_settings_come_back_from_the_server()
    {
        command("/skills");
        travel(2);
        Map.openPopup(ItemGame.U_AUTO);
        List<UIObject> sliders = Named("slider");
        Drag(sliders[0], -100, 40);
        Drag(sliders[1], 100, 40);
        // Both drags went further sideways than down, so they moved the sliders to their ends, 0
        // and 100, and the page stayed.
        Assert.Equal(0, Page.Position);
        // Mostly downwards, so this drag scrolls the page. The slider under it must keep its 100.
        Drag(sliders[1], 20, 40);
        Assert.NotEqual(0, Page.Position);
        Drag(sliders[3], 100, 0);
        TapOnPage((UIObject)shown(MapScr.listMob[0].getTemplate().name).Parent);
        TapOnPage((UIObject)shown(mText.TEXT_DUNG_THUC_AN[1]).Parent);
        UIObject skill = Named("skill")[0];
        int slot = Array.FindIndex(MapScr.listSkillFire, s => skill.Name == "skill " + s?.template.iconId);
        TapOnPage(skill);
        strike(Key.Escape);
        Assert.Equal((false, true, false), (Char.isAHP, Char.isAMP, MapScr.isShowAuto));

        (AutomaticPopupQor.perHp, AutomaticPopupQor.perMp, AutomaticPopupQor.levelDaNhat) = (50, 50, 5);
        (AutomaticPopupQor.isDungDang, AutomaticPopupQor.idTemplateMobAutoFire, MapScr.isAutoSelectSkill) = (false, -1, null);
        // The local values have just been overwritten, so what is read below can only come from
        // the server's answer.
        Map.loadSkill();
        exchange();

        Assert.Equal((0, 100, 11), (AutomaticPopupQor.perHp, AutomaticPopupQor.perMp, AutomaticPopupQor.levelDaNhat));
        Assert.Equal((true, MapScr.listMob[0].templateId), (AutomaticPopupQor.isDungDang, AutomaticPopupQor.idTemplateMobAutoFire));
        Assert.False(MapScr.isAutoSelectSkill[0][slot]);
    }

    [Fact]
    public void Standing_still_keeps_the_heros_place_at_that_moment()
    {
        travel(2);
        Map.doButIcon(MapScr.BUT_AUTO_DOWN);
        Map.doButIcon(MapScr.BUT_AUTO);
        float start = Me.x;
        until(() => Me.x > start + 100, "a monster to run to");
        Map.openPopup(ItemGame.U_AUTO);
        TapOnPage((UIObject)shown(mText.TEXT_DUOI_THEO[1]).Parent);
        // The hero has run at least 100 since auto-play began. The place to stay at is taken when
        // the option is tapped, not at the start.
        Assert.InRange(MapScr.ground.x, start + 100, float.MaxValue);
    }

    [Fact]
    public void Badge_and_clone_settings_are_sent_only_when_changed()
    {
        RecordingSession sent = new();
        string Close(Action change)
        {
            Map.openPopup(ItemGame.U_AUTO);
            change();
            sent.Sent.Clear();
            // The recorder replaces the line just while the window closes, so taps and later
            // traffic do not mix with the closing requests. Only their first bytes are compared.
            Service.gI().session = sent;
            GameCanvas.endPopup();
            Service.gI().session = line;
            return string.Join(' ', sent.Payloads.Split(' ').Select(payload => payload[..2]));
        }

        sbyte badge = ManagerDataGame.listHuyHieuTemplate[0].type;
        (Me.listHuyHieu, Me.typeHuyHieu) = ([new(badge, 0)], badge);
        // Without a change two requests go out. Changes to the badge and the clone slider add 09
        // and 19.
        Assert.Equal("06 BD", Close(() => { }));
        Assert.Equal("09 06 BD 19", Close(() =>
        {
            // The hero wears this badge, so the tap takes it off and leaves -1.
            TapOnPage((UIObject)shown(ManagerDataGame.listHuyHieuTemplate[0].name).Parent);
            TapOnPage(Named("slider")[2]);
        }));
        Assert.Equal(-1, Me.typeHuyHieu);
    }
}

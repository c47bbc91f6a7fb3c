/*
 * Brings the map screen into crowded states and measures whether its displays keep clear of each
 * other. The heart is tour, which leads one hero through a fixed row of views; one test runs it
 * for each size and language, another hands it the comparison with the kept lists. Three more
 * tests set up single hard cases: long texts, no store, and long effect times. The checks rest on
 * overlaps, which collects the drawn areas of the named displays and compares them in pairs.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

// Saves pictures of the whole map screen in artifacts/screens, and fails when one display lies over another.
public sealed class HudPictures : SteppedGame
{
    /// <summary>
    /// Field is a map and Wait an effect's template. Slack is how far two areas may reach into each
    /// other before it counts. Rim, times the zoom, is the border taken off the hint's bubble above
    /// and below.
    /// </summary>
    const int Field = 2, Wait = 14, Slack = 3, Rim = 3;

    static readonly string[] languages = ["vi", "en", "th"];

    // The texts of a main quest's step, an order and its monster, by language.
    static readonly string[][] words =
    [
        ["Đánh ốc sên ngoài đồng", "Nhiệm vụ hằng ngày của trưởng làng Trúc Hạ", "Ốc sên"],
        ["Defeat the snails in the field", "The daily errand for the chief of Bamboo Village", "Snail"],
        ["กำจัดหอยทากในทุ่งนา", "ภารกิจประจำวันของหัวหน้าหมู่บ้านไผ่ใต้ร่มเงาภูเขา", "หอยทาก"],
    ];

    /// <summary>
    /// Names looked up below Map.objBg. One that isn't found gives no area and thus no fault, so a
    /// name here must follow when its object is renamed.
    /// </summary>
    static readonly string[] displays =
    [
        "objBgAvatar", "buffs", "panelTabs", "createPaintDebugInfo", "listParty", "iconRows", "objArrTop", "objBgZone", "objMiniMap",
        "objGift", "objAuto", "objChat", "objMenu", "objPotion", "focusBar", "battleBars", "textTimeStartMap",
        "objChangeFocus",
    ];

    /// <summary>
    /// Four sizes by three languages make twelve cases.
    /// </summary>
    public static TheoryData<int, int, sbyte> Views()
    {
        TheoryData<int, int, sbyte> views = [];
        foreach ((int width, int height) in new[] { (640, 480), (1280, 720), (1920, 1080), (2560, 1440) })
            for (sbyte language = mText.L_VN; language <= mText.L_TH; language++) views.Add(width, height, language);
        return views;
    }

    [Theory]
    [MemberData(nameof(Views))]
    public void No_display_lies_over_another(int width, int height, sbyte language) => tour(width, height, language, _ => { });

    [Fact]
    public void The_map_screen_matches_its_kept_lists()
    {
        Kept kept = new("map");
        // Each view is compared from within the tour. The lists of other views may be forgotten
        // only after the whole tour, when all its views have been compared; a fault in the tour
        // throws before that.
        tour(1280, 720, mText.L_EN, kept.Compare);
        kept.ForgetOthers();
        kept.AssertUnchanged();
    }

    [Theory]
    [InlineData(640, 480)]
    [InlineData(1280, 720)]
    [InlineData(1920, 1080)]
    public void Long_and_coloured_texts_stay_within_their_displays(int width, int height)
    {
        const string Long = "<color=#ffb640>Scarecrow of the <b>lower</b> meadow</color> who walks at night";
        begin(width, height);
        arrive("Mai", language: mText.L_EN);
        HudSamples.allIcons();
        travel(Field);
        fillDisplays([Long, Long, Long]);
        LoadMapgame.mapName = Me.monsterFocus.getTemplate().name = Long;
        InfoDialog.hide();
        frames(50);
        Picture.Save($"hud-wordy-{width}");
        Assert.Empty(Faults.Find(new("wordy", null) { Outside = ["MsgMiniPopup", "Game"] }).Concat(overlaps()));
        // Single also demands that the bar has exactly one text directly below it.
        string name = Map.objBg.Find("focusBar").Children.OfType<UIText>().Single().Text;
        // The level stands at the end, where a name that is too long would push it out, so it must
        // still be there.
        Assert.EndsWith($" lv{Me.monsterFocus.level}", name);
    }

    // Without a store, the second row of icons is the longer one.
    [Theory]
    [InlineData(660)]
    [InlineData(700)]
    public void Without_a_store_the_targets_bar_does_not_touch_the_icons(int width)
    {
        begin(width, 480);
        arrive("Mai", language: mText.L_EN);
        HudSamples.allIcons();
        GameCanvas.isInApp = false;
        travel(Field);
        fillDisplays(words[mText.L_EN]);
        InfoDialog.hide();
        frames(50);
        Picture.Save($"hud-no-store-{width}");
        Assert.Empty(overlaps());
    }

    [Fact]
    public void On_the_narrowest_screen_effect_times_end_before_the_icons()
    {
        begin(640, 480);
        arrive("Mai", language: mText.L_EN);
        HudSamples.allIcons();
        travel(Field);
        // Twenty days, which is 1,728,000 seconds. Together with 45 seconds and one second less
        // than an hour, it puts six times of very different size side by side.
        const int Hour = 3600, Weeks = 20 * 24 * Hour;
        foreach ((int template, int seconds) in new[] { (17, 45), (24, Hour - 1), (22, Weeks), (25, Hour - 1), (26, Hour - 1), (29, Weeks) })
            HudSamples.buff(template, seconds);
        InfoDialog.hide();
        frames(50);
        Picture.Save("hud-effects-640");
        int icons = ((UIObject)Map.objBg.Find("objDaiLy")).ScreenRect.X;
        // The right edge of each time must not pass the left edge of the icons. The lower bound of
        // 1 also turns down an empty area at the origin.
        Assert.All(Me.listEff, effect => Assert.InRange(effect.textTime.text.LinesRect.X + effect.textTime.text.LinesRect.Width, 1, icons));
    }

    /// <summary>
    /// The order of the views matters, as each builds on the state that the one before it left: the
    /// party joins the filled field, and death comes last. Layout faults are gathered and reported
    /// together at the end, while a wait that fails ends the tour at once.
    /// </summary>
    void tour(int width, int height, sbyte language, Action<string> onView)
    {
        begin(width, height);
        ManagerImgSmall.sprNew.Clear();
        List<string> faults = [];
        arrive("Mai", language: language);
        HudSamples.allIcons();
        look("town");
        // Null means that nothing on the canvas takes the click, so it can reach the character.
        if (clickTargetOn(MapScr.listNpc[0]) is { } button) faults.Add($"the first man to speak to stands under {button}");
        GameCanvas.gI().performAction(CanvasAction.POINT_AT_AVATAR, null);
        look("hint");
        // With a zoom of 2, the rims take 2 * 3 * 2 = 12 from the bubble's height; the words must
        // fit in what is left.
        float room = Map.objPopupHelp.ScreenRect.Height - 2 * Rim * GameMidlet.zoomLevel;
        float hint = Map.objPopupHelp.Children.OfType<UIText>().Single().PreferredHeight;
        if (hint > room) faults.Add($"hint: words of {hint} in a bubble with room for {room}");

        travel(Field);
        // The pictures arrive some time after the map. Without this wait, the view would depend on
        // how fast they load.
        until(() => MapScr.listMob.TrueForAll(monster => monster.getTemplate().spr is { Length: > 0 }), "the monsters' pictures");
        fillDisplays(words[language]);
        look("field");

        HudSamples.party(6);
        Map.clickButtonArr(1);
        look("party");
        Map.clickButtonArr(0);

        travel(MapScr.MAP_ARENA);
        Me.tPk = Char.T_PHE_1;
        command("/countdown");
        until(() => Map.timeStartMap > 0, "the countdown");
        look("arena");

        // The practice world has no such map: the arena is used instead.
        (LoadMapgame.mapID, Char.countMuaHeLeft, Char.countMuaHeRight) = (MapScr.MAP_SUN_MOON, 12, 7);
        // The map's number was only set by hand, so the map screen has to set itself up again to
        // take notice of it.
        Map.initData();
        // Takes the nearest character in the map, which must have at least one, and puts the hero
        // 20 to the left of it at the same height.
        Char ally = MapScr.listCharInMap.MinBy(c => Math.Abs(c.x - Me.x));
        (Me.x, Me.y) = (ally.x - 20, ally.y);
        (Me.charFocus, Char.isManualFocus, Me.isAura) = (ally, true, true);
        HudSamples.buff(EffectGame.EFF_ARMOR, 90, 300, 400);
        HudSamples.buff(EffectGame.EFF_AURA, 90, 1, 3);
        HudSamples.buff(Wait, 30);
        look("sun-and-moon");

        travel(Field);
        command("/die");
        until(() => Me.statusM == Char.S_DEAD, "death");
        look("dead");
        Assert.True(faults.Count == 0, string.Join('\n', faults));

        // The frames let the displays settle. Notices are cleared after them, and no frame runs
        // from there on, so the kept list, the picture and the faults all describe the same
        // moment.
        void look(string view)
        {
            InfoDialog.hide();
            frames(50);
            InfoMeObj.clear();
            onView(view);
            Picture.Save($"hud-{view}-{width}-{languages[language]}");
            faults.AddRange(Faults.Find(new(view, null) { Outside = ["MsgMiniPopup", "Game"] }).Concat(overlaps()).Select(fault => $"{view}: {fault}"));
        }
    }

    // Returns the object that takes a click on the middle of a character.
    static UIObject clickTargetOn(mObj who)
    {
        // Y is at the feet and grows downwards, so half the height is taken off to reach the
        // middle.
        Vector2 fromTopLeft = new(who.X() - LoadMapgame.cm.X, who.Y() - LoadMapgame.cm.Y - who.H() / 2f);
        Vector2 place = fromTopLeft * GameMidlet.zoomLevel;
        // Pointers count from the bottom of the screen: 100 from the top of a screen 480 high
        // becomes 380.
        return Pointers.Hit(new(place.X, Engine.Screen.Height - place.Y));
    }

    /// <summary>
    /// Gives the displays something to show: said holds the quest's step, the order and its
    /// monster, in that order. Call it on a map with monsters, since the nearest one becomes the
    /// focus and callers read it afterwards.
    /// </summary>
    void fillDisplays(string[] said)
    {
        (Me.ctaskId, Me.pPoint, Me.sPoint, Me.HP, Me.cExpR) = (3, 5, 1, Me.maxHP * 2 / 3, ManagerDataGame.getExp(Me.level) * 45 / 100);
        Me.taskMaint = new(3, 0, "", "", [said[0]], [10], 4);
        HudSamples.order(said[1], said[2], 7, 20);
        // Under a minute, ten minutes, and a little over two hours.
        foreach ((int template, int seconds) in new[] { (17, 45), (24, 600), (22, 7300) }) HudSamples.buff(template, seconds);
        (Map.timeStartMap, Map.timeLengthMap) = (GameCanvas.getTimeSecond(), 300);
        (Me.monsterFocus, Char.isManualFocus) = (MapScr.listMob.MinBy(monster => Math.Abs(monster.X() - Me.x)), true);
    }

    static IEnumerable<string> overlaps()
    {
        var parts = displays.SelectMany(name => drawn(Map.objBg.Find(name)).Select(area => (name, area))).ToList();
        // Comparing the names lets each pair through once and keeps the parts of one display from
        // being held against each other. A shared area of 4 by 10 counts, one of 3 by 100 does
        // not. Distinct leaves one line for two displays that meet in several parts.
        return (from a in parts
                from b in parts
                where string.CompareOrdinal(a.name, b.name) < 0 && a.area.Cut(b.area) is { Width: > Slack, Height: > Slack }
                select $"'{a.name}' lies over '{b.name}'").Distinct();
    }

    // The letters of a line fill only the middle of its box.
    static IEnumerable<Clip> drawn(DisplayObject o)
    {
        // A hidden object ends the search here, so its children are not looked at either.
        if (o == null || !o.ActiveInTree) return [];
        Clip own = o switch
        {
            UIText text => text.LinesRect with { Y = text.LinesRect.Y + text.LinesRect.Height / 4, Height = text.LinesRect.Height / 2 },
            UIImage { Color.A: > 0 } image => image.ScreenRect,
            _ => default,
        };
        // An object that draws nothing itself adds an empty area, which can't exceed Slack.
        return o.Children.SelectMany(drawn).Append(own);
    }
}

using Kessar.Engine;

namespace Kessar.Tests;

public class ControlTests : MapTest
{
    const int Up = 2, Left = 4, Right = 6;

    [Theory]
    [InlineData(Char.S_STAND, Right, 1, 4, Char.S_RUN)]
    [InlineData(Char.S_STAND, Left, -1, 0, Char.S_STAND)] // turns first
    [InlineData(Char.S_RUN, Right, 1, 4, Char.S_RUN)]
    [InlineData(Char.S_JUMP, Right, 1, 4, Char.S_JUMP)]
    [InlineData(Char.S_FALL, Right, 1, 0, Char.S_FALL)] // only against the drift
    [InlineData(Char.S_WATER_RUN, Right, 1, 6, Char.S_WATER_RUN)]
    [InlineData(Char.S_ATTACK, Right, 1, 2, Char.S_ATTACK)]
    [InlineData(Char.S_WATER_DOWN, Right, 1, 0, Char.S_WATER_DOWN)]
    [InlineData(Char.S_STAND, Up, 1, 0, Char.S_JUMP)]
    [InlineData(Char.S_FALL, Up, 1, 0, Char.S_FALL)]
    public void Movement_keys_act_by_the_heros_state(int state, int key, int dir, float vx, int then)
    {
        Build(40, new byte[40 * 25]);
        Me.setStatus(state);
        GameCanvas.kHold[key] = true;
        MapScr.gI().updateKey();
        Assert.Equal((dir, vx, then), (Me.dir, Me.vx, Me.statusM));
    }

    // Roots block the player's keys as well as those of guidance.
    [Theory]
    [InlineData(Char.S_STAND)]
    [InlineData(Char.S_WATER_RUN)]
    [InlineData(Char.S_WATER_DOWN)]
    public void A_rooted_hero_neither_jumps_nor_walks(int state)
    {
        Build(40, new byte[40 * 25]);
        Me.setStatus(state);
        Me.listEff.Add(Effect(14, EffectTemplate.ROOT));
        GameCanvas.kHold[Up] = Me.isKeyHold_2 = true;
        MapScr.gI().updateKey();
        Me.updateKeyChar();
        Assert.Equal(state, Me.statusM);

        (GameCanvas.kHold[Up], GameCanvas.kHold[Right]) = (false, true);
        MapScr.gI().updateKey();
        Assert.Equal((state, 0), (Me.statusM, Me.vx));
    }

    [Fact]
    public void No_key_counts_while_the_map_changes()
    {
        Build(40, new byte[40 * 25]);
        Char.ischangingMap = true;
        GameCanvas.kHold[Right] = GameCanvas.kPress[Right] = true;
        MapScr.gI().updateKey();
        Assert.Equal(Char.S_STAND, Me.statusM);
        Assert.True(GameCanvas.kPress[Right]);
    }

    static MapScr ShowPad(int pad)
    {
        SettingPopupQor.typeControl = (sbyte)pad;
        Build(40, new byte[40 * 25]);
        MapScr.loadCamera(false);
        MapScr screen = MapScr.gI();
        screen.loadGameScr();
        (screen.xAnalog, screen.yAnalog) = (MapScr.xAna, MapScr.yAna);
        return screen;
    }

    // The finger's place from the centre of the pad, y up, and the keys that it holds.
    [Theory]
    [InlineData(2, 10, 0)]
    [InlineData(2, 12, 0, Right)]
    [InlineData(2, 30, 30, Right, Up)]
    [InlineData(2, 0, 20)]
    [InlineData(2, 0, 40, Up)]
    [InlineData(2, -30, 20, Left, Up)]
    [InlineData(2, -30, -10, Left)]
    [InlineData(2, 90, 0, Right)]
    [InlineData(0, 90, 0)] // beyond the reach of the arrows
    public void A_pad_holds_the_keys_under_the_finger(int pad, int x, int y, params int[] keys)
    {
        MapScr screen = ShowPad(pad);
        Touch(TouchPhase.Began, 0, 0);
        Touch(TouchPhase.Moved, x, y);
        screen.updateKeyTouchControl();
        GameCanvas.endStep();
        Assert.Equal(keys.Order(), Held);

        GameCanvas.currentPop = TaskListPopupQor.gI();
        Touch(TouchPhase.Ended, x, y);
        Assert.Empty(Held);
    }

    // The finger's first, next and last place from the centre of the pad, and whether it clicks on the character there.
    [Theory]
    [InlineData(0, 0, 40, 0, 40, false)]
    [InlineData(0, 0, 40, 0, 5, false)]
    [InlineData(0, 0, 40, 100, 0, false)]
    [InlineData(0, 0, 5, -40, 0, false)]
    [InlineData(0, 0, 5, 0, 5, true)]
    [InlineData(2, 0, 0, 30, 0, false)]
    public void A_steering_finger_clicks_on_nobody_beneath_the_pad(int pad, int x, int y, int xEnd, int yEnd, bool isClick)
    {
        MapScr screen = ShowPad(pad);
        Char other = new() { charID = 7, HP = 9, statusM = Char.S_STAND };
        MapScr.listCharInMap.Add(other);

        Assert.Equal(isClick, Clicks(x, y, xEnd, yEnd));
        Me.charFocus = null;
        (screen.xAnalog, screen.yAnalog) = (MapScr.xAna, MapScr.yAna);
        Assert.True(Clicks(0, 5, 0, 5));

        bool Clicks(int x, int y, int xEnd, int yEnd)
        {
            (other.x, other.y) = (LoadMapgame.cm.X + MapScr.xAna + x, LoadMapgame.cm.Y + MapScr.yAna - y + other.h / 2);
            Step(TouchPhase.Began, x, y);
            Step(TouchPhase.Moved, xEnd, yEnd);
            Step(TouchPhase.Ended, xEnd, yEnd);
            return Me.charFocus == other;
        }

        void Step(TouchPhase phase, int x, int y)
        {
            // The screen gets a touch before the buttons do.
            if (phase == TouchPhase.Began) PressAt(MapScr.xAna + x, MapScr.yAna - y);
            GameCanvas.isTouchRelease[0] = phase == TouchPhase.Ended;
            Touch(phase, x, y);
            screen.updateKeyTouchControl();
        }
    }

    // A finger on a character between the arrows, for so many milliseconds, or on the arrow to the right.
    [Theory]
    [InlineData(30, 30, 100, true)]
    [InlineData(30, 30, 300, false, Right, Up)]
    [InlineData(40, 0, 100, false, Right)]
    public void A_short_click_between_the_arrows_selects_a_character(int x, int y, int during, bool isClick, params int[] keys)
    {
        MapScr screen = ShowPad(0);
        Char other = new() { charID = 7, HP = 9, statusM = Char.S_STAND };
        (other.x, other.y) = (LoadMapgame.cm.X + MapScr.xAna + x, LoadMapgame.cm.Y + MapScr.yAna - y + other.h / 2);
        MapScr.listCharInMap.Add(other);
        PressAt(MapScr.xAna + x, MapScr.yAna - y);

        Touch(TouchPhase.Began, x, y);
        now += during;
        screen.updateKeyTouchControl();
        Assert.Equal(keys.Order(), Held);
        GameCanvas.isTouchRelease[0] = true;
        Touch(TouchPhase.Ended, x, y);
        screen.updateKeyTouchControl();
        Assert.Equal(isClick, Me.charFocus == other);
    }

    [Fact]
    public void A_finger_that_slides_onto_an_arrow_steers_at_once()
    {
        MapScr screen = ShowPad(0);
        Char other = new() { charID = 7, HP = 9, statusM = Char.S_STAND };
        (other.x, other.y) = (LoadMapgame.cm.X + MapScr.xAna, LoadMapgame.cm.Y + MapScr.yAna + other.h / 2);
        MapScr.listCharInMap.Add(other);
        PressAt(MapScr.xAna, MapScr.yAna);

        Touch(TouchPhase.Began, 0, 0);
        screen.updateKeyTouchControl();
        Assert.Empty(Held);
        Touch(TouchPhase.Moved, 40, 0);
        screen.updateKeyTouchControl();
        Assert.Equal([Right], Held);
        Touch(TouchPhase.Moved, 30, 30);
        screen.updateKeyTouchControl();
        Assert.Equal(new[] { Right, Up }.Order(), Held);
    }

    static IEnumerable<int> Held => new[] { Up, Left, Right }.Where(key => GameCanvas.kHold[key]);

    void Touch(TouchPhase phase, int x, int y)
    {
        Input.Touch(0, phase, new((MapScr.xAna + x) * 2.5f, (288 - MapScr.yAna + y) * 2.5f));
        frames();
    }

    [Theory]
    [InlineData(-3.9f, false, true)]
    [InlineData(-4, false, false)]
    [InlineData(-6.4f, true, true)]
    [InlineData(-6.5f, true, false)]
    public void A_second_jump_works_near_the_top_and_earlier_by_button(float vy, bool isByButton, bool isDoubled)
    {
        Build(40, new byte[40 * 25]);
        Me.setStatus(Char.S_JUMP);
        (Me.vy, Me.cp1, Me.canJumpHigh) = (vy, 0, true);
        GameCanvas.hold(isByButton ? GameCanvas.JUMP_BUTTON : 'w', Up);
        MapScr.gI().updateKey();
        Assert.Equal(isDoubled ? -9 : vy, Me.vy);
    }
}

/*
 * Each call of Move takes one random action, weighted by what is open: text, a window or the bare
 * map. Actions draw on the shared dice, so one more or one fewer draw changes all later moves of a
 * seed. They write to the diary before they touch the input, which lets a failure be traced to its
 * move. Frames run between the phases of a touch, so the game handles each one separately. Keys
 * put down by Hold stay in keysHeld across moves until ReleaseKeys or a strike of the same key.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

// The random player's moves with mouse and keyboard.
sealed partial class RandomPlayer
{
    static readonly Key[] directions = [Key.LeftArrow, Key.RightArrow, Key.UpArrow, Key.DownArrow, Key.A, Key.D, Key.W];
    /// <summary>
    /// Repeats are weights: Return has 3 of the 19 entries and Escape 2. The field must stay below
    /// directions, because static fields are initialized in textual order.
    /// </summary>
    static readonly Key[] gameKeys =
        [.. directions, Key.Return, Key.Return, Key.Return, Key.Escape, Key.Escape, Key.F1, Key.F2, Key.M, Key.Space, Key.Alpha1, Key.Alpha2, Key.Alpha3];
    static readonly string[] words = ["1", "2", "3", "10", "5000", "0", "-1", "99999999999", " ", "Mai", "Lam", "Gió Núi", "สวัสดี", "<b>{0}|%", new('W', 300)];

    readonly SortedSet<Key> keysHeld = [];

    Vector2 Anywhere => new(dice.Next(Engine.Screen.Width), dice.Next(Engine.Screen.Height));

    void Move()
    {
        // The first branch that applies wins. A control is clicked half of the time on the bare
        // map but four times in five under a modal window, where blind moves achieve less.
        if (InputField.Current != null && OneIn(2)) Type();
        else if (Window != null && curiosity.IsTiredOf(WindowName)) NoteAndStrike(Key.Escape);
        else if (!OneIn(Modal.top == null ? 2 : 5)) ClickControl();
        else Any<Action>(ClickAnywhere, ClickCharacter, Drag, TurnWheel, StrikeKey, StrikeKey, HoldKey)();
    }

    void ClickControl()
    {
        if (curiosity.Choose(WindowName) is not { } target) return;
        NoteAndClick(target.At, target.Caption);
        if (OneIn(15)) NoteAndClick(target.At, "again");
    }

    void ClickAnywhere() => NoteAndClick(Anywhere, "blindly");

    /// <summary>Clicks a character or monster twice: to select it, and to act.</summary>
    void ClickCharacter()
    {
        // Only X is checked against the screen, so a place above or below it can still be clicked.
        Vector2[] places =
        [
            .. MapScr.listNpc.Concat(MapScr.listCharInMap).Select(person => OnScreen(person.x, person.y))
                .Concat(MapScr.listMob.Select(monster => OnScreen(monster.x, monster.y)))
                .Where(at => at.X > 0 && at.X < Engine.Screen.Width),
        ];
        if (places.Length == 0) return;
        Vector2 place = Any(places);
        NoteAndClick(place, "a character");
        NoteAndClick(place, "again");
    }

    static Vector2 OnScreen(float x, float y)
    {
        // Map positions count from the top and touches from the bottom. With a screen height of
        // 720, a zoom of 2, the camera at 0 and y = 112, the result is 720 - (112 - 12) * 2 = 520.
        const int ABOVE_FEET = 12;
        Vector2 fromTop = (new Vector2(x, y - ABOVE_FEET) - LoadMapgame.cm) * GameMidlet.zoomLevel;
        return fromTop with { Y = Engine.Screen.Height - fromTop.Y };
    }

    void NoteAndClick(Vector2 at, string what)
    {
        // A click on the login screen could change the account.
        if (!IsInGame) return;
        Note($"click {at.X:0} {at.Y:0} {what.ReplaceLineEndings(" ")}");
        Touch(TouchPhase.Began, at);
        // One press in 40 lasts a second longer, and in one of 100 the server acts while the
        // finger is down.
        if (OneIn(40)) frames(FRAMES_A_SECOND);
        if (OneIn(100)) Surprise();
        Touch(TouchPhase.Ended, at);
    }

    void Drag()
    {
        const int STRETCHES = 4;
        Vector2 from = curiosity.Choose(WindowName)?.At ?? Anywhere;
        Vector2 to = Vector2.Lerp(from, Anywhere, dice.NextSingle());
        Note($"drag {from.X:0} {from.Y:0} to {to.X:0} {to.Y:0}");
        Touch(TouchPhase.Began, from);
        // The last step has the fraction 4 / 4, so the finger is exactly at the end before it
        // lifts.
        for (int i = 1; i <= STRETCHES; i++) Touch(TouchPhase.Moved, Vector2.Lerp(from, to, (float)i / STRETCHES));
        if (OneIn(10)) Surprise();
        Touch(TouchPhase.Ended, to);
    }

    void Touch(TouchPhase phase, Vector2 at)
    {
        Input.Touch(0, phase, at);
        frames();
    }

    void TurnWheel()
    {
        Input.Pointer = curiosity.Choose(WindowName)?.At ?? Anywhere;
        Input.Wheel = dice.Next(-6, 4);
        Note($"wheel {Input.Wheel} at {Input.Pointer.X:0} {Input.Pointer.Y:0}");
        frames();
    }

    void StrikeKey() => NoteAndStrike(OneIn(5) ? Any(Enum.GetValues<Key>()) : Any(gameKeys));

    void NoteAndStrike(Key key)
    {
        Note($"key {key}");
        // A struck key no longer counts as held, so ReleaseKeys sends no second release for it.
        keysHeld.Remove(key);
        strike(key);
    }

    /// <summary>Presses a key that stays down during the next moves, or releases such keys.</summary>
    void HoldKey()
    {
        if (keysHeld.Count > 0) ReleaseKeys();
        else Hold(Any(directions));
    }

    void Hold(Key key)
    {
        Note($"hold {key}");
        keysHeld.Add(key);
        Input.Press(key, true);
    }

    void ReleaseKeys()
    {
        foreach (Key key in keysHeld) Input.Press(key, false);
        keysHeld.Clear();
    }

    void Type()
    {
        string word = Any(words);
        Note($"type {word[..Math.Min(word.Length, 20)]}");
        // One time in four the word goes in without a prior edit. Otherwise three edits in four
        // select everything first.
        if (!OneIn(4)) Input.Edit(new(OneIn(4) ? Any(Enum.GetValues<EditAction>()) : EditAction.SelectAll));
        write(word);
        if (OneIn(2)) NoteAndStrike(Key.Return);
    }

    /// <summary>Releases everything: input devices outlive a game, even one that fails in the middle of a move.</summary>
    static void LetGo()
    {
        Stage.Clear();
        Input.Touch(0, TouchPhase.Cancelled, Input.Pointer);
        GameLoop.Frame(Clock.StepLength);
        GameLoop.Frame(Clock.StepLength);
    }
}

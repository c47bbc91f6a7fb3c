/*
 * Supplies the shell's tests with probes for a command, screen, popup, dialog and menu that write
 * their calls to one list. A test passes log to the probes it creates, lets the game run and
 * compares the entries, whose order shows which layer was served first. xUnit creates a new
 * instance for a test case, so the list starts empty.
 */
using Kessar.Engine;

namespace Kessar.Tests;

/// <summary>The started game, and probes that log their calls.</summary>
public abstract class ShellTest : StartedTest
{
    /// <summary>The calls of the probes below, in order.</summary>
    protected readonly List<string> log = [];

    /// <summary>Creates a command that logs its caption.</summary>
    protected CommandGame command(string caption) => new(caption, new Act(() => log.Add(caption)));

    /// <summary>Returns the place of an object in its parent, in design units.</summary>
    protected static (float X, float Y) place(UIObject o) =>
        (MathF.Round(mUILib.getWidth(o.X), 1), MathF.Round(mUILib.getWidth(-o.Y), 1));

    /// <summary>Replaces the login screen by an empty one.</summary>
    protected static void emptyScreen()
    {
        // Walks over a copy, because destroying a child can change the list it is in.
        foreach (UIObject layer in new[] { GameCanvas.objGame, GameCanvas.objUIGame, GameCanvas.objPopup })
            foreach (DisplayObject child in layer.Children.ToArray()) child.Destroy();
        GameCanvas.selectsvScr.close();
        GameCanvas.endDlg();
        GameCanvas.currentScr = new mScreen();
    }

    /// <summary>
    /// Adapts a delegate to the interface, so that a command can run a lambda.
    /// </summary>
    protected sealed class Act(Action act) : IActionQor
    {
        public void performAction() => act();
    }

    /// <summary>
    /// No override calls its base method, so a call leaves nothing but its entry in the log.
    /// </summary>
    protected sealed class Screen(List<string> log) : mScreen
    {
        public override void keyPress(int keyCode) => log.Add($"screen key {keyCode}");
        public override void update() => log.Add("screen");
        public override void updateKey() => log.Add("screen keys");
        public override void fixUpdate() => log.Add("screen paint");
        public override void performPopup(short idAction, int indexAction) => log.Add($"screen {idAction}/{indexAction}");
    }

    protected sealed class Popup(List<string> log) : PopupQor
    {
        public override void keyPress(int keyCode) => log.Add($"popup key {keyCode}");
        public override void update() => log.Add("popup");
        public override void performPopup(short idAction, short indexAction) => log.Add($"popup {idAction}/{indexAction}");

        public override void close()
        {
            // The real closing comes first, so the entry means that the base method has finished.
            base.close();
            log.Add("popup closed");
        }
    }

    /// <summary>
    /// Unlike the probes for popup and menu, close() only logs here and does not run the base
    /// method.
    /// </summary>
    protected sealed class Dialog(List<string> log) : DialogGame
    {
        public override void keyPress(int keyCode) => log.Add($"dialog key {keyCode}");
        public override void update() => log.Add("dialog");
        public override void close() => log.Add("dialog closed");
    }

    protected sealed class Menu(List<string> log) : MyMenuQor
    {
        public override void updateM() => log.Add("menu");

        public override void closeM()
        {
            base.closeM();
            log.Add("menu closed");
        }
    }
}

using Kessar.Engine;

namespace Kessar;

// A window that fails is closed, with a line in the error log; the game continues.
public partial class GameCanvas
{
    /// <summary>Returns false after a failure.</summary>
    public static bool attempt<T>(T window, Action<T> call)
    {
        try
        {
            call(window);
            return true;
        }
        catch (Exception e)
        {
            Out.printError(e);
            return false;
        }
    }

    /// <summary>A popup, dialog or menu that fails is closed; a screen stays.</summary>
    static void run<T>(T window, Action<T> call) where T : class
    {
        if (attempt(window, call)) return;
        if (window == currentDlg) closeCurDlg();
        else if (window == currentPop) endPopup();
        else if (window == menu) closeMenu();
    }

    /// <summary>Runs a button's action on behalf of the button's window.</summary>
    public static void runButton(DisplayObject button, Action call)
    {
        DisplayObject layer = button;
        while (layer.Parent != null && layer.Parent != objCanvas) layer = layer.Parent;
        object window = null;
        if (layer == objPopup) window = currentPop;
        else if (layer == objMenu) window = (object)currentDlg ?? menu;
        if (window == null) call();
        else run(window, _ => call());
    }
}

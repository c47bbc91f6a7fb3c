using Kessar.Engine;

namespace Kessar;

/// A window that fails ends with a line in the error log; the game goes on.
public partial class GameCanvas
{
    /// False tells of a failure.
    static bool attempt<T>(T window, Action<T> call)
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

    /// A popup, dialog or menu that fails is closed; a screen stays.
    static void run<T>(T window, Action<T> call) where T : class
    {
        if (attempt(window, call)) return;
        if (window == currentDlg) closeCurDlg();
        else if (window == currentPop) endPopup();
        else if (window == menu) closeMenu();
    }

    /// Runs what a button does on behalf of the window that it stands in.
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

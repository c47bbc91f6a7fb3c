using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

/// The game as a player sees it: it finds its practice server by itself, and is played by what stands on the screen.
public abstract class LoginRoad(ServerOptions options = null) : PracticeGame(options)
{
    /// Starts the game; records and passwords are those of the last run.
    protected void play()
    {
        Session_ME.gI().close();
        begin(1280, 720);
        Out.debugLog = TextWriter.Null;
        Net.servers = new(() => server.ListAddress);
        StartScene.load();
        until(() => shown(mText.vaoGame) != null, "the way into the game");
    }

    /// Touches whatever carries the caption.
    protected void press(string caption)
    {
        until(() => shown(caption) != null, $"\"{caption}\"");
        tap((UIObject)shown(caption).Parent);
    }

    protected static UIText shown(string text) => find(Stage.Canvas, text);

    static UIText find(DisplayObject o, string text)
    {
        if (!o.Active) return null;
        if (o is UIText t && t.Text == text) return t;
        for (int i = o.Children.Count - 1; i >= 0; i--)
            if (find(o.Children[i], text) is { } found) return found;
        return null;
    }

    protected void untilInTown() => until(() => GameCanvas.currentScr is MapScr && !GameCanvas.isLoading && !Char.ischangingMap, "the town");

    protected void createCharacter()
    {
        until(() => GameCanvas.currentScr is CreatePlayerScr && CreatePlayerScr.tfName.text != "", "the creation screen");
        press("Tạo");
        untilInTown();
    }
}

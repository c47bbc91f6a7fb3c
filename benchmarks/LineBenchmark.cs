using Kessar.Engine;
using Kessar.Tests;

namespace Kessar.Benchmarks;

/// <summary>How long a slow connection makes the player wait. The server uses the game's clock, so the figure is exact.</summary>
sealed class LineBenchmark : SteppedGame
{
    const int Town = 1, Field = 2, BytesASecond = 100_000;

    public static IEnumerable<Figure> Run()
    {
        using LineBenchmark game = new();
        yield return game.Exit();
    }

    protected override void login(string name)
    {
        base.login(name);
        line.Width = BytesASecond;
    }

    // The hero enters the map for the first time and turns round.
    Figure Exit()
    {
        arrive("Mai");
        travel(Field);
        Input.Press(Key.LeftArrow, true);
        until(() => Char.ischangingMap, "the exit");
        long asked = now;
        until(() => isOnMap(Town), "the town");
        return new("through the exit of a new map", (now - asked) / 1000.0, "s", 3, "100 KB a second");
    }
}

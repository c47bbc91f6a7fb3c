using System.Globalization;

namespace Kessar.Tests;

/// <summary>Characters on small maps drawn with letters, and what the player sends.</summary>
public abstract class CharTest : MapTest
{
    protected static readonly string[] floor = ["", "", "", "", "", "===================="];

    protected readonly RecordingSession session = new();

    protected CharTest() => Service.gI().session = session;

    /// <summary>"=" is ground, "#" a block, "~" water, "^" a ceiling, "!" deep water, "&gt;" an exit; a map of 20 x 10 tiles.</summary>
    protected static void Lay(string[] rows)
    {
        string cells = string.Concat(rows.Select(row => row.PadRight(20))).PadRight(200);
        Build(20, [.. cells.Select(cell => (byte)(cell switch { '=' => 1, '#' => 19, '~' => 68, _ => 0 }))]);
        for (int i = 0; i < cells.Length; i++)
        {
            (short x, short y) = ((short)(i % 20 * 24), (short)(i / 20 * 24));
            if (cells[i] == '^') LoadMapgame.types[i] = LoadMapgame.T_BOTTOM;
            if (cells[i] == '!') LoadMapgame.types[i] = LoadMapgame.T_UNDERWATER;
            if (cells[i] == '>') LoadMapgame.vLink.Add(new(x, y, (short)(x + 24), (short)(y + 24)));
        }
    }

    /// <summary>One tick of the player with these keys held: left, right, up.</summary>
    protected void Tick(string keys = "")
    {
        now += 20;
        GameCanvas.gameTick++;
        (Me.isKeyHold_2, Me.isKeyHold_4, Me.isKeyHold_6) = (keys.Contains('U'), keys.Contains('L'), keys.Contains('R'));
        Me.update();
    }

    /// <summary>"R4 .5": right for four ticks, nothing for five.</summary>
    protected void Play(string keys, Action afterTick = null)
    {
        foreach (string part in keys.Split(' '))
            for (int n = int.Parse(part.TrimStart([.. ".LRU"]), CultureInfo.InvariantCulture); n > 0; n--)
            {
                Tick(part);
                afterTick?.Invoke();
            }
    }

    /// <summary>Adds another player, who stands there.</summary>
    protected static Char AddOther(float x, float y, int id = 7)
    {
        Char c = new() { charID = id, name = "Linh", x = x, y = y, HP = 100, hpNew = 100, maxHP = 100, speed = 2.5f };
        c.setStatus(Char.S_STAND);
        MapScr.listCharInMap.Add(c);
        return c;
    }

    protected static ItemGame Item(int type, int id = 0, int level = 0) =>
        new() { template = new((short)id, (sbyte)type, 2, "", "", (short)level, 0, 0, false), quantity = 1 };
}

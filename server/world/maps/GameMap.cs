namespace Kessar.Server.World;

/// <summary>One map as the server knows it. Places are in map pixels (24 a tile), y is where the feet stand.</summary>
sealed class GameMap
{
    public required int Id { get; init; }
    public required Text Name { get; init; }
    /// <summary>0 normal, 1 arena, 2 dungeon, 3 battle.</summary>
    public int Kind { get; init; }

    public bool IsOpenWorld => Kind == 0;
    public bool IsArena => Kind == 1;
    public required int Width { get; init; }
    public required int Height { get; init; }
    /// <summary>Tiles, row by row.</summary>
    public required byte[] TileIds { get; init; }
    /// <summary>The layer in front of the tiles.</summary>
    public required byte[] Top { get; init; }
    /// <summary>Whether the map records lack the map: clients then request it when they enter.</summary>
    public bool OnDemand { get; init; }

    public required Place Start { get; init; }
    public IReadOnlyList<MapExit> Exits { get; init; } = [];
    public IReadOnlyList<MapNpc> Npcs { get; init; } = [];
    public IReadOnlyList<MapMonster> Monsters { get; init; } = [];
    public IReadOnlyList<MapItem> Items { get; init; } = [];
    public IReadOnlyList<MapDummy> Dummies { get; init; } = [];
    /// <summary>Actors that stand or walk here.</summary>
    public IReadOnlyList<MapActor> Actors { get; init; } = [];
    public IReadOnlyList<MapDecoration> Decorations { get; init; } = [];
    /// <summary>Cells that carry a character although their tile would not.</summary>
    public IReadOnlyList<Cell> StandCells { get; init; } = [];
    public required TileFacts[] Facts { get; init; }
    public required PathGraph Paths { get; init; }

    /// <summary>Whether feet at this point stand on something, with air around the body.</summary>
    public bool IsFloor(int x, int y) => (At(x, y) & TileFacts.Top) != 0 && (At(x, y - 1) & TileFacts.Wall) == 0;

    /// <summary>The height of the floor below this point.</summary>
    public int FloorBelow(int x, int y)
    {
        int feet = (y + Tiles.Size - 1) / Tiles.Size * Tiles.Size, end = Height * Tiles.Size;
        while (feet < end && !IsFloor(x, feet)) feet += Tiles.Size;
        return feet < end ? feet : y;
    }

    public bool IsInExit(int x, int y) => Exits.Any(exit => exit.Holds(x, y));

    /// <summary>An exit is at most a tile away.</summary>
    public bool IsBesideExit(int x, int y) => IsInExit(x - Tiles.Size, y) || IsInExit(x, y) || IsInExit(x + Tiles.Size, y);

    /// <summary>An NPC is at most a tile away: two names would cover each other.</summary>
    public bool IsBesideNpc(int x, int y) => Npcs.Any(npc => Math.Abs(npc.At.X - x) <= Tiles.Size && Math.Abs(npc.At.Y - y) <= Tiles.Size);

    /// <summary>The floor below this point, since a character may be in mid-jump. The start if it is in an exit, or if the map was edited and has no floor there.</summary>
    public Place SafePlace(int x, int y)
    {
        int floor = FloorBelow(x, y);
        return IsFloor(x, floor) && !IsInExit(x, floor) ? new(x, floor) : Start;
    }

    TileFacts At(int x, int y)
    {
        int column = x / Tiles.Size, row = y / Tiles.Size;
        return x < 0 || y < 0 || column >= Width || row >= Height ? TileFacts.Wall : Facts[column + row * Width];
    }

    /// <summary>How far a character gets that walks toward a goal on the same floor.</summary>
    public int WalkTo(int goal, int x, int y)
    {
        int step = Math.Sign(goal - x) * Tiles.Size / 2;
        while (Math.Abs(goal - x) > Tiles.Size && IsFloor(x + step, y) && IsFloor(x + 2 * step, y)) x += step;
        return x;
    }
}

readonly record struct Place(int X, int Y);

readonly record struct Cell(int Column, int Row);

sealed record MapExit(int MinX, int MinY, int MaxX, int MaxY, int To, Place Arrival)
{
    /// <summary>Edges count as inside.</summary>
    public bool Holds(float x, float y) => x >= MinX && x <= MaxX && y >= MinY && y <= MaxY;
}

sealed record MapNpc(int Template, Place At);

/// <summary>Rank: 0 plain, 1 elite, 2 leader, 3 boss.</summary>
sealed record MapMonster(int Template, int Level, Place At, int Rank, int Element);

sealed record MapItem(int Template, Place At);

sealed record MapDummy(Place At, Text Name);

/// <summary>Pk: 0 peaceful, 3 may be attacked by all, 4 and 5 the two sides of a battle.</summary>
sealed record MapActor(Place At, int Class, int Gender, int Level, int Pk, string Name);

sealed record MapDecoration(int Template, int Column, int Row);

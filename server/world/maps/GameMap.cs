namespace Kessar.Server.World;

/// One map as the server knows it. Places are in map pixels (24 a tile), y is where the feet stand.
sealed class GameMap
{
    public required int Id { get; init; }
    public required Text Name { get; init; }
    /// 0 normal, 1 arena, 2 dungeon, 3 battle.
    public int Kind { get; init; }

    /// Neither an arena nor a battlefield.
    public bool IsOpenWorld => Kind == 0;
    public required int Width { get; init; }
    public required int Height { get; init; }
    /// Row by row.
    public required byte[] TileIds { get; init; }
    /// The layer before the tiles.
    public required byte[] Top { get; init; }
    /// Not part of the map records: clients ask for it when they enter.
    public bool OnDemand { get; init; }

    public required Place Start { get; init; }
    public IReadOnlyList<MapExit> Exits { get; init; } = [];
    public IReadOnlyList<MapNpc> Npcs { get; init; } = [];
    public IReadOnlyList<MapMonster> Monsters { get; init; } = [];
    public IReadOnlyList<MapItem> Items { get; init; } = [];
    public IReadOnlyList<MapDummy> Dummies { get; init; } = [];
    /// Computer-played characters that stand or walk here.
    public IReadOnlyList<MapActor> Actors { get; init; } = [];
    public IReadOnlyList<MapDecoration> Decorations { get; init; } = [];
    /// Cells that carry a character although their tile would not.
    public IReadOnlyList<Cell> StandCells { get; init; } = [];
    public required TileFacts[] Facts { get; init; }
    public required PathGraph Paths { get; init; }

    /// Whether feet at this point stand on something, with air around the body.
    public bool IsFloor(int x, int y) => (At(x, y) & TileFacts.Top) != 0 && (At(x, y - 1) & TileFacts.Wall) == 0;

    /// How deep somebody falls from this point.
    public int FloorBelow(int x, int y)
    {
        int feet = (y + Tiles.Size - 1) / Tiles.Size * Tiles.Size, end = Height * Tiles.Size;
        while (feet < end && !IsFloor(x, feet)) feet += Tiles.Size;
        return feet < end ? feet : y;
    }

    public bool IsInExit(int x, int y) => Exits.Any(exit => exit.Holds(x, y));

    /// Where somebody comes back who left at this point. It may have been in an exit, and the map may have been edited since.
    public Place SafePlace(int x, int y) => IsFloor(x, y) && !IsInExit(x, y) ? new(x, y) : Start;

    TileFacts At(int x, int y)
    {
        int column = x / Tiles.Size, row = y / Tiles.Size;
        return x < 0 || y < 0 || column >= Width || row >= Height ? TileFacts.Wall : Facts[column + row * Width];
    }

    /// How far somebody gets who walks toward a goal on the same floor.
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
    /// Edges count as inside.
    public bool Holds(float x, float y) => x >= MinX && x <= MaxX && y >= MinY && y <= MaxY;
}

sealed record MapNpc(int Template, Place At);

/// Rank: 0 plain, 1 elite, 2 leader, 3 boss.
sealed record MapMonster(int Template, int Level, Place At, int Rank, int Element);

sealed record MapItem(int Template, Place At);

sealed record MapDummy(Place At, Text Name);

/// Pk: 0 peaceful, 3 may be attacked by all, 4 and 5 the two sides of a battle.
sealed record MapActor(Place At, int Class, int Gender, int Level, int Pk, string Name);

sealed record MapDecoration(int Template, int Column, int Row);

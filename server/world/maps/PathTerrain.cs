namespace Kessar.Server.World;

/// <summary>A map's tiles and exits for a walking character. Rows are those that a standing body fills.</summary>
sealed class PathTerrain(TileFacts[] facts, int width, MapExit[] exits)
{
    public int Width => width;
    public int Height => facts.Length / width;
    public MapExit[] Exits => exits;

    /// <summary>Beyond the map there are walls to the sides, and air above and below.</summary>
    public TileFacts At(int column, int row)
    {
        if (column < 0 || column >= width) return TileFacts.Wall;
        return row < 0 || row >= Height ? TileFacts.None : facts[column + row * width];
    }

    public bool Has(TileFacts fact, float x, float y) => (At((int)x / Tiles.Size, (int)y / Tiles.Size) & fact) != 0;

    public bool Blocks(int column, int row) => (At(column, row) & TileFacts.Wall) != 0;

    public bool CanStand(int column, int row) => (At(column, row + 1) & TileFacts.Top) != 0 && !Blocks(column, row);

    /// <summary>Called at every step of every leap: must be fast.</summary>
    public MapExit? ExitAt(float x, float y)
    {
        foreach (MapExit exit in exits)
            if (exit.Holds(x, y)) return exit;
        return null;
    }

    public MapExit? ExitAt(Cell cell) => ExitAt((cell.Column + 0.5f) * Tiles.Size, (cell.Row + 0.5f) * Tiles.Size);

    /// <summary>Where a fall down a column ends, beginning at a row; null in a wall, or without a floor.</summary>
    public Cell? Below(int column, int row)
    {
        for (; row < Height && !Blocks(column, row); row++)
            if (CanStand(column, row)) return new(column, row);
        return null;
    }
}

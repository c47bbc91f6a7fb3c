using System.Numerics;

namespace Kessar.Engine;

/// <summary>A grid of pictures, one a cell, counted from its top left corner. Only the cells on the screen cost anything.</summary>
public sealed class TileLayer(DisplayObject? parent, string name, int columns, int rows) : WorldRenderer(parent, name)
{
    readonly Sprite?[] cells = new Sprite?[columns * rows];

    /// <summary>The edge of a cell in world units.</summary>
    public float CellSize { get; set; } = 1;

    /// <summary>Row by row.</summary>
    public Sprite? this[int cell] { set => cells[cell] = value; }

    protected internal override void Draw(DrawList list, in Matrix3x2 toScreen)
    {
        Clip seen = list.Clip;
        Vector2 a = Inverse(toScreen, new(seen.X, seen.Y)) / CellSize;
        Vector2 b = Inverse(toScreen, new(seen.X + seen.Width, seen.Y + seen.Height)) / CellSize;
        int left = Math.Max(0, (int)MathF.Floor(a.X)), right = Math.Min(columns, (int)MathF.Ceiling(b.X));
        int top = Math.Max(0, (int)MathF.Floor(-a.Y)), bottom = Math.Min(rows, (int)MathF.Ceiling(-b.Y));
        Color shade = Shade;
        for (int row = top; row < bottom; row++)
            for (int column = left; column < right; column++)
                if (cells[column + row * columns] is { } sprite)
                    list.Sharp(sprite, toScreen, column * CellSize, -row * CellSize, (column + 1) * CellSize, -(row + 1) * CellSize, shade);
    }
}

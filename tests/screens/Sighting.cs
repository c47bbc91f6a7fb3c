namespace Kessar.Tests;

/// <summary>An object that a scene shows, and its rough place: x and y of its middle, for a picture also width and height.</summary>
sealed record Sighting(string What, int[] Place)
{
    const int Column = 4, PlaceEnd = 4 * Column, Gap = 2;

    public static Sighting Read(string line) =>
        new(line[(PlaceEnd + Gap)..], [.. line[..PlaceEnd].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)]);

    public override string ToString() => string.Concat(Place.Select(length => $"{length,Column}")).PadRight(PlaceEnd + Gap) + What;

    /// <summary>Returns how far the other has moved from here, or grown.</summary>
    public int Change(Sighting other) => Place.Zip(other.Place, (mine, its) => Math.Abs(mine - its)).Max();

    /// <summary>Tells whether the other's middle lies in this picture.</summary>
    public bool Covers(Sighting other)
    {
        if (Place is not [int x, int y, int width, int height]) return false;
        return Math.Abs(other.Place[0] - x) < width / 2 && Math.Abs(other.Place[1] - y) < height / 2;
    }
}

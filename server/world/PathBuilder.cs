namespace Kessar.Server.World;

/// Finds the stretches of floor of a map and how one gets from end to end: on foot, over a gap, up a step or down an edge.
sealed class PathBuilder
{
    /// The highest step and the widest gaps that a jump manages, by how much higher the other side is.
    const int HighestStep = 2;
    static int WidestGap(int rise) => rise switch { > HighestStep => -1, 2 => 1, 1 => 2, _ => 3 };

    readonly int width, height;
    readonly TileFacts[] facts;
    readonly List<Stretch> stretches = [];

    PathBuilder(TileFacts[] facts, int width)
    {
        this.facts = facts;
        this.width = width;
        height = facts.Length / width;
    }

    public static PathGraph Build(TileFacts[] facts, int width, IEnumerable<MapExit> exits)
    {
        var builder = new PathBuilder(facts, width);
        builder.FindFloors();
        builder.CutBelowEdges();
        builder.CutFarAnchors();
        builder.LinkNeighbours();
        builder.LinkDrops();
        builder.LinkGaps();
        foreach (var exit in exits) builder.LinkHole(exit);
        return new PathGraph([.. builder.stretches.Select((s, i) => s.ToNode(i, builder.stretches))]);
    }

    void FindFloors()
    {
        for (int row = 0, floor = 0; row < height - 1; row++)
        for (int column = 0; column < width; column++)
        {
            if (!CanStand(column, row)) continue;
            int from = column;
            while (column + 1 < width && CanStand(column + 1, row)) column++;
            stretches.Add(new(row, from, column, floor++));
        }
    }

    /// Whoever steps off an edge lands beside it: a stretch must end there, because only ends carry links.
    void CutBelowEdges()
    {
        foreach (var stretch in stretches.ToArray())
        {
            if (Landing(stretch.From - 1, stretch.Row) is { } left) Cut(left, stretch.From);
            if (Landing(stretch.To + 1, stretch.Row) is { } right) Cut(right, stretch.To + 1);
        }
    }

    /// A walk starts at the stretch whose middle is nearest on the row; that must not be one of another floor.
    void CutFarAnchors()
    {
        for (int i = 0; i < stretches.Count; i++)
        {
            var stretch = stretches[i];
            for (int column = stretch.From; column <= stretch.To; column++)
            {
                if (stretch.From == stretch.To || Nearest(column, stretch.Row).Floor == stretch.Floor) continue;
                Cut(stretch, (stretch.From + stretch.To + 1) / 2);
                i = -1;
                break;
            }
        }
    }

    void LinkNeighbours()
    {
        foreach (var left in stretches)
            if (stretches.Find(s => s.Floor == left.Floor && s.From == left.To + 1) is { } right) Join(left, 1, right, 0, 0);
    }

    void LinkDrops()
    {
        foreach (var upper in stretches.ToArray())
        {
            if (Landing(upper.From - 1, upper.Row) is { } left) Join(upper, 0, left, 1, left.Row - upper.Row);
            if (Landing(upper.To + 1, upper.Row) is { } right) Join(upper, 1, right, 0, right.Row - upper.Row);
        }
    }

    void LinkGaps()
    {
        foreach (var left in stretches)
        foreach (var right in stretches)
        {
            int gap = right.From - left.To - 1, rise = left.Row - right.Row;
            if (left.Floor == right.Floor || gap < 1 || gap > 3 || Math.Abs(rise) > HighestStep || !IsEdge(left, left.To + 1) || !IsEdge(right, right.From - 1)) continue;
            if (Enumerable.Range(left.To + 1, gap).Any(c => Blocks(c, Math.Min(left.Row, right.Row)))) continue;
            if (gap <= WidestGap(rise)) left.Link(1, right, 0);
            if (gap <= WidestGap(-rise)) right.Link(0, left, 1);
        }
    }

    /// An exit without a floor is one to fall into: it gets a node of its own, reached from the rims.
    void LinkHole(MapExit exit)
    {
        int from = exit.MinX / Tiles.Size, to = exit.MaxX / Tiles.Size - 1, row = exit.MinY / Tiles.Size;
        if (Enumerable.Range(from, to - from + 1).Any(c => CanStand(c, row))) return;
        var hole = new Stretch(row, from, from, -1);
        foreach (var rim in stretches)
        {
            if (rim.Row >= row) continue;
            if (rim.To == from - 1) rim.Link(1, hole, 0);
            if (rim.From == to + 1) rim.Link(0, hole, 1);
        }
        stretches.Add(hole);
    }

    /// Down always works; the way back up only over a low step.
    static void Join(Stretch upper, int upperEnd, Stretch lower, int lowerEnd, int drop)
    {
        upper.Link(upperEnd, lower, lowerEnd);
        if (drop <= HighestStep) lower.Link(lowerEnd, upper, upperEnd);
    }

    /// The stretch on which a fall down a column ends; null at a wall, at the map's edge or without a floor.
    Stretch? Landing(int column, int row)
    {
        if (column < 0 || column >= width || Blocks(column, row) || CanStand(column, row)) return null;
        for (int below = row + 1; below < height && !Blocks(column, below); below++)
            if (CanStand(column, below)) return stretches.Find(s => s.Row == below && s.From <= column && column <= s.To);
        return null;
    }

    void Cut(Stretch stretch, int column)
    {
        if (column <= stretch.From || column > stretch.To) return;
        stretches.Add(new(stretch.Row, column, stretch.To, stretch.Floor));
        stretch.To = column - 1;
    }

    Stretch Nearest(int column, int row) => stretches.Where(s => s.Row == row).MinBy(s => Math.Abs(s.Anchor - column))!;

    bool IsEdge(Stretch stretch, int column) => column < 0 || column >= width || !CanStand(column, stretch.Row);

    bool CanStand(int column, int row) => row < height - 1 && (At(column, row + 1) & TileFacts.Top) != 0 && !Blocks(column, row);

    bool Blocks(int column, int row) => (At(column, row) & TileFacts.Wall) != 0;

    TileFacts At(int column, int row) => facts[column + row * width];

    sealed class Stretch(int row, int from, int to, int floor)
    {
        readonly List<(Stretch Other, int End)>[] links = [[], []];

        public int Row => row;
        public int From => from;
        public int To { get; set; } = to;
        /// Stretches of one floor hang together without a step.
        public int Floor => floor;
        public int Anchor => (from + To) / 2;

        public void Link(int end, Stretch other, int otherEnd)
        {
            if (!links[end].Contains((other, otherEnd))) links[end].Add((other, otherEnd));
        }

        public PathNode ToNode(int id, List<Stretch> all) => new(id, Anchor, row, End(0, from, all), End(1, To, all));

        PathEnd End(int end, int column, List<Stretch> all) => new(column, row, [.. links[end].Select(l => new PathLink(all.IndexOf(l.Other), l.End))]);
    }
}

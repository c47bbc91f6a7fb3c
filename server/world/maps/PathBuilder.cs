namespace Kessar.Server.World;

/// <summary>
/// Finds the floors of a map and the ways between them: down an edge, over a gap, by a leap. Only the ends of a node have links, so floors are cut into
/// stretches wherever a way begins or ends.
/// </summary>
sealed class PathBuilder(PathTerrain terrain)
{
    // In tiles. A client walks off an edge instead of leaping when the way down is shorter or deeper than this.
    const int WidestGap = 2, HighestLeap = 4, WidestLeap = 7, DeepestLeap = 2, ShortestLeapDown = 3;

    static readonly int[] Sides = [1, -1];

    sealed record Floor(int Row, int From, int To)
    {
        public bool Holds(Cell cell) => cell.Row == Row && From <= cell.Column && cell.Column <= To;

        public Cell Edge(int side) => new(side == 1 ? To : From, Row);
    }

    readonly record struct Way(Cell From, Cell To)
    {
        public int Side => Math.Sign(To.Column - From.Column);
    }

    readonly List<Floor> floors = [];
    readonly List<Way> ways = [];
    readonly List<Stretch> stretches = [];

    public static PathGraph Build(TileFacts[] facts, int width, IEnumerable<MapExit> exits) => new PathBuilder(new(facts, width, [.. exits])).Build();

    PathGraph Build()
    {
        FindFloors();
        foreach (Floor floor in floors)
            foreach (int side in Sides)
            {
                FindDrop(floor.Edge(side), side);
                FindGap(floor.Edge(side), side);
            }
        FindLeaps();
        foreach (MapExit exit in terrain.Exits) FindHole(exit);

        stretches.AddRange(floors.Select(floor => new Stretch(floor, floor.From, floor.To)));
        foreach (Way way in ways) CutAt(way);
        CutFarAnchors();
        foreach (Way way in ways) StretchAt(way.From).Link(way.Side, StretchAt(way.To));
        LinkAlongFloors();
        return new PathGraph([.. stretches.Select((stretch, i) => stretch.ToNode(i, stretches))]);
    }

    void FindFloors()
    {
        for (int row = 0; row < terrain.Height - 1; row++)
            for (int column = 0; column < terrain.Width; column++)
            {
                if (!terrain.CanStand(column, row)) continue;
                int from = column;
                while (terrain.CanStand(column + 1, row)) column++;
                floors.Add(new(row, from, column));
            }
    }

    Floor? FloorAt(Cell cell) => floors.Find(floor => floor.Holds(cell));

    // A falling character drifts around its target column: the columns beside it must lead to the same floor.
    void FindDrop(Cell edge, int side)
    {
        if (terrain.Blocks(edge.Column + side, edge.Row)) return;
        for (int across = 1; across < ShortestLeapDown; across++)
        {
            if (terrain.Below(edge.Column + side * across, edge.Row + 1) is not { } landing) return;
            Floor floor = FloorAt(landing)!;
            if (!Sides.All(sway => terrain.Below(landing.Column + sway, edge.Row + 1) is not { } beside || floor.Holds(beside))) continue;
            ways.Add(new(edge, landing));
            return;
        }
    }

    // On one row, clients jump only over air, not over water.
    void FindGap(Cell edge, int side)
    {
        for (int gap = 1; gap <= WidestGap; gap++)
        {
            int column = edge.Column + side * gap;
            if (terrain.Blocks(column, edge.Row) || terrain.At(column, edge.Row + 1) != TileFacts.None) return;
            if (!terrain.CanStand(column + side, edge.Row)) continue;
            ways.Add(new(edge, new(column + side, edge.Row)));
            return;
        }
    }

    // One leap to either side between two floors.
    void FindLeaps()
    {
        foreach (Floor from in floors)
            foreach (Floor to in floors.Where(to => from.Row - to.Row is not 0 and >= -DeepestLeap and <= HighestLeap))
            {
                if (ways.Exists(way => from.Holds(way.From) && to.Holds(way.To))) continue;
                foreach (int side in Sides)
                    ways.AddRange(Leaps(from, to, side).Where(way => new PathLeap(terrain, way.From, way.To).AlwaysEnds(to.Holds)).Take(1));
            }
    }

    // Short ones first, and of those the first ones along the way.
    IEnumerable<Way> Leaps(Floor from, Floor to, int side)
    {
        for (int across = to.Row > from.Row ? ShortestLeapDown : 1; across <= WidestLeap; across++)
            for (Cell landing = to.Edge(-side); to.Holds(landing); landing = landing with { Column = landing.Column + side })
            {
                Cell start = new(landing.Column - side * across, from.Row);
                if (from.Holds(start) && terrain.ExitAt(start) == null) yield return new(start, landing);
            }
    }

    // An exit without a floor is reached by falling: it gets a node of its own, linked from the rims.
    void FindHole(MapExit exit)
    {
        int from = exit.MinX / Tiles.Size, to = exit.MaxX / Tiles.Size - 1, row = exit.MinY / Tiles.Size;
        if (Enumerable.Range(from, to - from + 1).Any(column => terrain.CanStand(column, row))) return;
        foreach (Floor rim in floors.Where(rim => rim.Row < row))
        {
            if (rim.To == from - 1) ways.Add(new(rim.Edge(1), new(from, row)));
            if (rim.From == to + 1) ways.Add(new(rim.Edge(-1), new(from, row)));
        }
        floors.Add(new(row, from, from));
    }

    Stretch StretchAt(Cell cell) => stretches.First(s => s.Floor.Row == cell.Row && s.From <= cell.Column && cell.Column <= s.To);

    void CutAt(Way way)
    {
        Cut(StretchAt(way.From), way.From.Column + (way.Side == 1 ? 1 : 0));
        Cut(StretchAt(way.To), way.To.Column + (way.Side == 1 ? 0 : 1));
    }

    void Cut(Stretch stretch, int column)
    {
        if (column <= stretch.From || column > stretch.To) return;
        stretches.Add(new(stretch.Floor, column, stretch.To));
        stretch.To = column - 1;
    }

    // A client starts its walk at the stretch whose middle is nearest on the row; that must not belong to another floor.
    void CutFarAnchors()
    {
        while (stretches.Find(IsMistaken) is { } stretch) Cut(stretch, (stretch.From + stretch.To + 1) / 2);

        bool IsMistaken(Stretch stretch) =>
            Enumerable.Range(stretch.From, stretch.To - stretch.From + 1).Any(column => Nearest(column, stretch.Floor.Row).Floor != stretch.Floor);
    }

    Stretch Nearest(int column, int row) => stretches.Where(s => s.Floor.Row == row).MinBy(s => Math.Abs(s.Anchor - column))!;

    // Links all stretches of a floor with each other, the nearest first: clients prefer the path with the fewest links, even over roofs.
    void LinkAlongFloors()
    {
        foreach (Stretch from in stretches)
            foreach (Stretch to in stretches.Where(to => to != from && to.Floor == from.Floor).OrderBy(to => Math.Abs(to.From - from.From)))
                from.Link(Math.Sign(to.From - from.From), to);
    }

    sealed class Stretch(Floor floor, int from, int to)
    {
        const int LeftEnd = 0, RightEnd = 1;

        readonly List<Stretch> toLeft = [], toRight = [];

        public Floor Floor => floor;
        public int From => from;
        public int To { get; set; } = to;
        public int Anchor => (from + To) / 2;

        // From the end on that side to the facing end of the other stretch.
        public void Link(int side, Stretch other) => (side == 1 ? toRight : toLeft).Add(other);

        public PathNode ToNode(int id, List<Stretch> all)
        {
            return new(id, Anchor, floor.Row, End(from, toLeft, RightEnd), End(To, toRight, LeftEnd));

            PathEnd End(int column, List<Stretch> others, int otherEnd) =>
                new(column, floor.Row, [.. others.Select(other => new PathLink(all.IndexOf(other), otherEnd))]);
        }
    }
}

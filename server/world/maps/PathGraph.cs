namespace Kessar.Server.World;

/// <summary>Where characters can walk, jump and fall on a map: a node is a stretch of floor, its two ends carry the links.</summary>
sealed record PathGraph(IReadOnlyList<PathNode> Nodes)
{
    public byte[] Encode()
    {
        var writer = new ByteWriter().Int(0).Short(Nodes.Count);
        foreach (var node in Nodes)
        {
            writer.Short(node.Id).Short(node.Column).Short(node.Row);
            foreach (var end in (PathEnd[])[node.Left, node.Right])
                writer.Short(end.Column).Short(end.Row).List(end.Links, (w, link) => w.Short(link.Node).Short(link.End));
        }
        return writer.ToArray();
    }
}

/// <summary>Row is the one that a standing character fills, above the floor.</summary>
sealed record PathNode(int Id, int Column, int Row, PathEnd Left, PathEnd Right);

sealed record PathEnd(int Column, int Row, IReadOnlyList<PathLink> Links);

/// <summary>End 0 is the left end of the other node, 1 its right end.</summary>
readonly record struct PathLink(int Node, int End);

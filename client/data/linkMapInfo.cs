namespace Kessar;

/// A way from one stretch of a map to another.
public class linkMapInfo
{
    public short idLink = -1, indexLink;
    public bool isCheck;

    /// Who has taken the way in the search under way.
    public List<int> listId = [];

    public bool getId(int id) => listId.Contains(id);
}

namespace Kessar;

/// <summary>The player's progress in an entry of the exploration book.</summary>
public class BookExploreObj
{
    public sbyte level, unlock;
    public int number;
    public BookExploreTemplate template;
}

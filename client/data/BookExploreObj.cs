namespace Kessar;

/// <summary>How far the player is in an entry of the exploration book.</summary>
public class BookExploreObj
{
    public sbyte level, unlock;
    public int number;
    public BookExploreTemplate template;
}

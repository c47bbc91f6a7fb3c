namespace Kessar;

/// <summary>Who leads the hero by itself.</summary>
public enum Lead
{
    Nobody,

    // The rows of the quest panel
    MainRow, SideRow, OrderRow,

    /// <summary>To a place on the world map.</summary>
    Journey,

    /// <summary>To somebody whom the handbook names.</summary>
    Guide,

    /// <summary>To the ground on which auto-play is to go on.</summary>
    WayBack,
}

namespace Kessar;

/// <summary>The kinds of guidance.</summary>
public enum Lead
{
    Nobody,

    // The rows of the quest panel
    MainRow, SideRow, OrderRow,

    /// <summary>To a place on the world map.</summary>
    Journey,

    /// <summary>To an NPC that the handbook names.</summary>
    Guide,

    /// <summary>Back to where auto-play will resume.</summary>
    WayBack,
}

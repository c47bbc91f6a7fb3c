namespace Kessar;

/// Who leads the hero by itself.
public enum Lead
{
    Nobody,

    // The rows of the quest panel
    MainRow, SideRow, OrderRow,

    /// To a place on the world map.
    Journey,

    /// To somebody whom the handbook names.
    Guide,

    /// To the ground on which auto-play is to go on.
    WayBack,
}

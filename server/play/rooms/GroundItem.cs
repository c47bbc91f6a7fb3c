/*
 * An item lying in a room; once taken, it regrows if GrowsHere.
 */
namespace Kessar.Server;

sealed record GroundItem(int Id, Item Item, int X, int Y, bool GrowsHere);

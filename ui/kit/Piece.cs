using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// An entry of a list, identified by its key: as long as it is listed it keeps its display object, even if it moves.
/// It is rebuilt only when its state differs. Its place is its middle, measured from the list's start, and across from the list's middle.
/// </summary>
public record Piece(object key, string name, Vector2 place, Func<UIObject> build, object state = null, bool isEmpty = false);

/// <summary>An entry that takes a list's whole width: what is painted into it, and what a click does. The click gets the key by which the list knows the row.</summary>
public record Row(object key, object state, Action<UIImage> paint, Action<object> onClick);

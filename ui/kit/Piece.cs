using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// Something that a list shows. The key tells it from all others there: as long as it is listed it stays the same display object,
/// wherever it moves. It is built anew only when its state differs. Its middle counts from the list's start, and across from the list's middle.
/// </summary>
public record Piece(object key, string name, Vector2 place, Func<UIObject> build, object state = null, bool isEmpty = false);

/// <summary>A piece that takes a list's whole width: what is painted into it, and what a click does. The click tells the key by which the list knows the row.</summary>
public record Row(object key, object state, Action<UIImage> paint, Action<object> onClick);

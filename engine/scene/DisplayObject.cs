using System.Numerics;

namespace Kessar.Engine;

/// <summary>
/// A node of the scene: a place in a tree, a transform and its behaviours.
/// Scale, rotation, activity and clipping pass to the children; colour and alpha do not.
/// </summary>
public class DisplayObject : EngineObject
{
    static int created;

    readonly List<DisplayObject> children = [];
    List<Behaviour>? behaviours;
    float x, y;

    // The last step that moved the object, and the place before: NaN if it has just appeared.
    int moved = GameLoop.CurrentStep;
    Vector2 from = new(float.NaN);

    public DisplayObject(DisplayObject? parent = null, string name = "")
    {
        Name = name;
        Serial = ++created;
        SetParent(parent);
    }

    public string Name { get; set; }

    /// <summary>The subject that the object represents, if its name alone does not tell.</summary>
    public object? Key { get; set; }

    /// <summary>Decides the drawing order of equals.</summary>
    public int Serial { get; }

    public DisplayObject? Parent { get; private set; }

    public IReadOnlyList<DisplayObject> Children => children;

    /// <summary>The object's own switch; it shows and acts only when all its parents are active too.</summary>
    public bool Active { get; set; } = true;

    /// <summary>Cameras choose what they draw by layer.</summary>
    public int Layer { get; set; }

    /// <summary>Place in the parent, y up; for UI objects in pixels from the anchor, else in world units.</summary>
    public float X
    {
        get => x;
        set => Position = new(value, y);
    }
    public float Y
    {
        get => y;
        set => Position = new(x, value);
    }
    public float ScaleX { get; set; } = 1;
    public float ScaleY { get; set; } = 1;

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation { get; set; }

    /// <summary>Turned about the vertical axis: the subtree appears mirrored, after its rotation.</summary>
    public bool Mirrored { get; set; }

    public Vector2 Position
    {
        get => new(x, y);
        set
        {
            if (moved != GameLoop.CurrentStep) (moved, from) = (GameLoop.CurrentStep, new(x, y));
            (x, y) = (value.X, value.Y);
        }
    }

    /// <summary>Moves the object without gliding.</summary>
    public void PutAt(Vector2 place)
    {
        (x, y) = (place.X, place.Y);
        Appear();
    }

    void Appear() => (moved, from) = (GameLoop.CurrentStep, new(float.NaN));

    /// <summary>Drawn on whole screen pixels, as texts are.</summary>
    public bool Snaps { get; set; }

    /// <summary>Draws object and children in front of other world objects of the same order, whenever those were created.</summary>
    public bool IsForemost { get; set; }

    /// <summary>The object glides to a new place until the next step, but jumps over longer distances.</summary>
    public Vector2 ShownPosition
    {
        get
        {
            Vector2 way = from - new Vector2(x, y);
            bool glides = moved == GameLoop.LastStep && way.LengthSquared() < Jump * Jump;
            return glides ? new Vector2(x, y) + way * (1 - GameLoop.Progress) : new(x, y);
        }
    }

    private protected virtual float Jump => 1;

    /// <summary>The local matrix as it is drawn.</summary>
    internal Matrix3x2 ShownMatrix
    {
        get
        {
            Matrix3x2 m = LocalMatrix;
            if (moved == GameLoop.LastStep) m.Translation += ShownPosition - new Vector2(x, y);
            return m;
        }
    }

    public Vector2 WorldPosition
    {
        get => WorldMatrix.Translation;
        set
        {
            Vector2 origin = ReferenceEquals(Parent, null) ? Vector2.Zero : Inverse(Parent.WorldMatrix, value);
            Position = origin - AnchorPoint;
        }
    }

    public bool ActiveInTree
    {
        get
        {
            for (DisplayObject? o = this; !ReferenceEquals(o, null); o = o.Parent)
                if (!o.Active || o.Destroyed) return false;
            return true;
        }
    }

    /// <summary>Stays valid after the object is destroyed.</summary>
    public Matrix3x2 WorldMatrix => ReferenceEquals(Parent, null) ? LocalMatrix : LocalMatrix * Parent.WorldMatrix;

    public Matrix3x2 LocalMatrix
    {
        get
        {
            Vector2 at = AnchorPoint;
            float sx = ScaleX, sy = ScaleY;
            if (Rotation == 0) return new(Mirrored ? -sx : sx, 0, 0, sy, x + at.X, y + at.Y);

            (float sin, float cos) = MathF.SinCos(Rotation * (MathF.PI / 180));
            float side = Mirrored ? -1 : 1;
            return new(sx * cos * side, sx * sin, -sy * sin * side, sy * cos, x + at.X, y + at.Y);
        }
    }

    /// <summary>The origin of (X, Y) in the parent's coordinates.</summary>
    private protected virtual Vector2 AnchorPoint => Vector2.Zero;

    /// <summary>
    /// Moves the object below another one, as its last child, or out of the scene. A destroyed parent destroys it too, so that a late answer leaves
    /// nothing in a closed window.
    /// </summary>
    public void SetParent(DisplayObject? parent, bool keepWorldPosition = false)
    {
        if (Destroyed || ReferenceEquals(parent, Parent)) return;
        if (!ReferenceEquals(parent, null) && parent.Destroyed)
        {
            Destroy();
            return;
        }
        for (DisplayObject? o = parent; o != null; o = o.Parent)
            if (ReferenceEquals(o, this)) throw new ArgumentException($"'{Name}' cannot stand below itself");

        Vector2 place = keepWorldPosition ? WorldPosition : default;
        Appear();
        Parent?.children.Remove(this);
        Parent = parent;
        parent?.children.Add(this);
        if (keepWorldPosition) WorldPosition = place;
    }

    /// <summary>Moves the object among its siblings; later ones are drawn over earlier ones.</summary>
    public void SetIndex(int index)
    {
        if (Destroyed || Parent == null) return;
        Parent.children.Remove(this);
        Parent.children.Insert(Math.Clamp(index, 0, Parent.children.Count), this);
    }

    /// <summary>Was built in place of a destroyed object and stands for the same.</summary>
    internal bool Replaces(DisplayObject old)
    {
        if (ReferenceEquals(this, old)) return true;
        bool isLike = old.Destroyed && Name == old.Name && Equals(Key, old.Key);
        return isLike && !ReferenceEquals(Parent, null) && !ReferenceEquals(old.Parent, null) && Parent.Replaces(old.Parent);
    }

    /// <summary>Children come after their parent, and later siblings after earlier ones.</summary>
    public bool IsDrawnAfter(DisplayObject other)
    {
        DisplayObject mine = this, theirs = other;
        int deeper = Depth - other.Depth;
        for (int i = 0; i < deeper; i++) mine = mine.Parent!;
        for (int i = 0; i > deeper; i--) theirs = theirs.Parent!;
        if (ReferenceEquals(mine, theirs)) return deeper > 0;

        while (!ReferenceEquals(mine.Parent, theirs.Parent)) (mine, theirs) = (mine.Parent!, theirs.Parent!);
        return mine.Parent != null && mine.Parent.children.IndexOf(mine) > mine.Parent.children.IndexOf(theirs);
    }

    int Depth => Parent == null ? 0 : Parent.Depth + 1;

    public void Destroy()
    {
        if (Destroyed) return;
        Parent?.children.Remove(this);
        Vanish();
    }

    public void DestroyChildren()
    {
        for (int i = children.Count - 1; i >= 0; i--) children[i].Destroy();
    }

    void Vanish()
    {
        MarkDestroyed();
        if (behaviours is not null)
            foreach (Behaviour b in behaviours) b.Vanish();
        foreach (DisplayObject child in children) child.Vanish();
        OnDestroyed();
    }

    private protected virtual void OnDestroyed() { }

    public DisplayObject? Find(string name)
    {
        foreach (DisplayObject child in children)
        {
            if (child.Name == name) return child;
            DisplayObject? found = child.Find(name);
            if (found != null) return found;
        }
        return null;
    }

    /// <summary>The first object of a type: this one or one below it.</summary>
    public T? Find<T>() where T : DisplayObject
    {
        if (this is T self) return self;
        foreach (DisplayObject child in children)
        {
            T? found = child.Find<T>();
            if (found != null) return found;
        }
        return null;
    }

    public T Add<T>() where T : Behaviour, new() => Add(new T());

    public T Add<T>(T behaviour) where T : Behaviour
    {
        (behaviours ??= []).Add(behaviour);
        behaviour.Attach(this);
        return behaviour;
    }

    public T? Get<T>() where T : class
    {
        if (behaviours is null || Destroyed) return null;
        foreach (Behaviour b in behaviours)
            if (b is T found) return found;
        return null;
    }

    internal static Vector2 Inverse(Matrix3x2 m, Vector2 point) =>
        Matrix3x2.Invert(m, out Matrix3x2 back) ? Vector2.Transform(point, back) : Vector2.Zero;

    public override string ToString() => $"{GetType().Name} '{Name}'";
}

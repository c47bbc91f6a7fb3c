namespace Kessar.Engine;

/// <summary>The scene that is shown: the world with its camera, and the canvas of the user interface above it.</summary>
public static class Stage
{
    static readonly List<Behaviour> behaviours = [];

    public static DisplayObject World { get; private set; } = new(null, "World");

    /// <summary>Fills the screen; one unit is one pixel.</summary>
    public static UIObject Canvas { get; private set; } = new(null, "Canvas");

    public static Camera Camera { get; private set; } = new(World, "Main Camera");

    /// <summary>A child of the canvas that covers the whole screen: while it is shown, nothing beneath it is painted.</summary>
    public static UIObject? Darkness { get; set; }

    public static bool IsDark => Darkness != null && Darkness.ActiveInTree;

    /// <summary>Destroys everything and starts over with an empty scene.</summary>
    public static void Clear()
    {
        World.Destroy();
        Canvas.Destroy();
        behaviours.Clear();
        World = new DisplayObject(null, "World");
        Canvas = new UIObject(null, "Canvas");
        Camera = new Camera(World, "Main Camera");
        Pointers.Reset();
    }

    public static DisplayObject? Find(string name)
    {
        DisplayObject? found = World.Find(name);
        return found != null ? found : Canvas.Find(name);
    }

    internal static void Register(Behaviour behaviour) => behaviours.Add(behaviour);

    /// <summary>Calls all existing behaviours; those created meanwhile wait for the next round.</summary>
    internal static void Each(Action<Behaviour> call)
    {
        int count = behaviours.Count;
        for (int i = 0; i < count && i < behaviours.Count; i++)
        {
            Behaviour b = behaviours[i];
            if (b.Destroyed || !b.Enabled || !b.Object.ActiveInTree) continue;
            try
            {
                if (!b.Started)
                {
                    b.Started = true;
                    b.Start();
                }
                if (!b.Destroyed) call(b);
            }
            catch (Exception error) when (GameLoop.Reported(error)) { }
        }
    }

    internal static void Sweep() => behaviours.RemoveAll(static b => b.Destroyed);
}

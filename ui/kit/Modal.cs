using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// Turns a display object into a window. The topmost window gets the clicks, the keys and the typed text.
/// Once it is hidden or destroyed, the next one gets them, without a call here.
/// </summary>
public class Modal : Behaviour
{
    /// <summary>How dark a cover is: not at all, behind a message, behind a window, behind a picker.</summary>
    public const float CLEAR = 0, LIGHT = 0.4f, DIM = 0.5f, DARK = 0.7f;

    static readonly List<Modal> all = [];

    /// <summary>The window is built below this object: the cover, or the frame of a window that has none.</summary>
    public UIObject root => (UIObject)Object;

    /// <summary>Nothing beneath the window gets clicks or keys.</summary>
    public bool covers { get; private set; }

    /// <summary>The one field beneath the cover that keeps the keys.</summary>
    public DisplayObject sparedField { get; set; }

    public bool allowsGuidance { get; set; }

    public KeyCursor keys { get; private set; }

    ImageClickButton catcher;
    Surface surface;

    static Modal()
    {
        InputField.IsCovered = static field => isWithoutKeys(field);
        InputField.IsAside = static hit => Pointers.Nearest<Surface>(hit) is var surface && surface != null && surface.isBanner;
    }

    /// <summary>A window on a cover of the whole screen. The parent is a layer of the canvas, or a window for an overlay inside it.</summary>
    public static Modal cover(DisplayObject parent, string name, float darkness = DIM) => cover(parent, name, Color.Black.WithAlpha(darkness));

    public static Modal cover(DisplayObject parent, string name, Color color)
    {
        UIImage cover = mUILib.createImageColor(parent, 0, 0, 0, 0, color);
        cover.Name = name;
        return attach(cover, covers: true);
    }

    /// <summary>A window beside which the game can still be touched.</summary>
    public static Modal uncovered(UIObject frame) => attach(frame, covers: false);

    static Modal attach(UIObject root, bool covers)
    {
        root.Touchable = true;
        Surface surface = root.Add<Surface>();
        Modal modal = root.Add(new Modal { covers = covers, surface = surface, catcher = root.Add<ImageClickButton>(), keys = root.Add(new KeyCursor(surface)) });
        modal.show();
        return modal;
    }

    /// <summary>Sets what a tap beside the buttons does. Escape does the same, unless <c>setKeys</c> sets a button for it.</summary>
    public Modal onTap(IActionQor action)
    {
        catcher.action = action;
        keys.back = root;
        return this;
    }

    public Modal onTap(Action action) => onTap(new Call(action));

    public Modal onTap(IActionPopup popup, int idAction)
    {
        (catcher.actionPopup, catcher.idAction) = (popup, (short)idAction);
        keys.back = root;
        return this;
    }

    /// <summary>Sets the button at which the arrow keys start (null if there is nothing to choose), and the one that Escape presses.</summary>
    public void setKeys(UIObject first, UIObject back) => keys.start(first, back);

    /// <summary>Protects the window that was just shown from input that was not meant for it.</summary>
    public void protect(Guard guard)
    {
        surface.protect(guard);
        keys.waitsForDown = guard == Guard.Question;
    }

    /// <summary>Brings the window above the others of its parent. A new window is shown already.</summary>
    public void show()
    {
        surface.appear();
        keys.waitsForDown = false;
        root.Active = true;
        root.SetIndex(int.MaxValue);
        if (covers) fillScreen();
    }

    public void hide() => root.Active = false;

    // For any position and scale of the parent.
    void fillScreen()
    {
        Matrix3x2 toCanvas = root.WorldMatrix;
        root.WorldPosition = Vector2.Zero;
        root.Size = new(Engine.Screen.Width / Math.Abs(toCanvas.M11), Engine.Screen.Height / Math.Abs(toCanvas.M22));
    }

    /// <summary>The topmost window; null if none is open.</summary>
    public static Modal top => topmost(coversOnly: false);

    // "Please wait" is the only window in this layer.
    static Modal wait => all.Find(static modal => modal.root.Parent == CanvasState.objWait);

    /// <summary>The topmost window except "Please wait".</summary>
    public static Modal beneathWait => topmost(coversOnly: false, except: wait);

    /// <summary>The player uses some window, or may be about to. Guidance waits meanwhile.</summary>
    public static bool isLookedAt
    {
        get
        {
            foreach (Modal modal in all)
                if (!modal.allowsGuidance && modal.root.ActiveInTree && modal.surface.isLookedAt) return true;
            return false;
        }
    }

    /// <summary>The cover of a window is above the object.</summary>
    public static bool isCovered(DisplayObject o, Modal except = null)
    {
        Modal cover = topmost(coversOnly: true, except);
        return cover != null && cover.root.IsDrawnAfter(o);
    }

    /// <summary>A field has the keys, or gets them back after the wait for an answer.</summary>
    public static bool isTyping => InputField.Current != null || InputField.HasBegun(static begun => !isWithoutKeys(begun, wait));

    static bool isWithoutKeys(DisplayObject field, Modal except = null)
    {
        foreach (Modal modal in all)
        {
            if (modal == except || !modal.covers || modal.sparedField == field) continue;
            if (modal.root.ActiveInTree && modal.root.IsDrawnAfter(field)) return true;
        }
        return false;
    }

    static Modal topmost(bool coversOnly, Modal except = null)
    {
        Modal found = null;
        foreach (Modal modal in all)
        {
            if (modal == except || !modal.root.ActiveInTree || (coversOnly && !modal.covers)) continue;
            if (found == null || modal.root.IsDrawnAfter(found.root)) found = modal;
        }
        return found;
    }

    protected override void OnAttached() => all.Add(this);

    protected override void OnDestroyed() => all.Remove(this);
}

using System.Numerics;
using Kessar.Engine;

namespace Kessar;

// Containers and scroll areas.
public static partial class mUILib
{
    public static UIObject CreatePanel(DisplayObject parent, float x, float y, float w, float h, string name) =>
        place(new UIObject(parent, name), x, y, w, h);

    /// <summary>A picture that can be touched. Place and size are canvas pixels with y up.</summary>
    public static UIImage CreatePanel(DisplayObject parent, float x, float y, float w, float h, Sprite sprite, string name) =>
        new(parent, name) { Layer = LayerUI, Position = new(x, y), Size = new(w, h), Sprite = sprite, Touchable = true };

    public static UIObject CreatePanelScale(DisplayObject parent, float x, float y, float w, float h, string name)
    {
        UIObject panel = CreatePanel(parent, x, y, w, h, name);
        (panel.ScaleX, panel.ScaleY) = (CanvasState.perW, CanvasState.perH);
        return panel;
    }

    /// <summary>Hides what its children draw outside. Place and size are canvas pixels with y up.</summary>
    public static UIObject CreatePanelMask(DisplayObject parent, float x, float y, float w, float h, string name) =>
        new(parent, "PanelMask") { Layer = LayerUI, Position = new(x, y), Size = new(w, h), Clips = true };

    /// <summary>Placed on the screen by its top left corner, wherever its parent stands.</summary>
    public static UIObject CreatePanelG(DisplayObject parent, float x, float y, float w, float h, string name, int anchor)
    {
        float p = CanvasState.perZoom;
        Vector2 a = getAnchorValue(anchor, w, h), corner = new(0, 1);
        Vector2 screenMiddle = new(Engine.Screen.Width / 2f, Engine.Screen.Height / 2f);
        return new UIObject(parent, name)
        {
            Layer = LayerUI, Anchor = corner, Pivot = corner, Size = new(w * p, h * p),
            WorldPosition = new Vector2((a.X + x) * p, p * (CanvasState.h - (a.Y + y))) - screenMiddle,
        };
    }

    /// <summary>The caller makes the content below the returned view and hands it over.</summary>
    public static ScrollView createPannelScroll(DisplayObject tran, float x, float y, float w, float h, string name, bool isVertical) =>
        scroll(new ScrollView(), CreateImage(tran, x, y, w, h, null), name, isVertical);

    /// <summary>A scrolling view that tells whether the player is dragging it. The caller makes its content and hands it over.</summary>
    public static ScrollRectClick createPannelScroll1(DisplayObject tran, float x, float y, float w, float h, string name, bool isVertical) =>
        scroll(new ScrollRectClick(), CreateImage(tran, x, y, w, h, null), name, isVertical);

    public static ScrollView createImageScroll(DisplayObject tran, float x, float y, float w, float h, string name, bool isVertical, Sprite spr) =>
        scroll(new ScrollView(), CreateImageSliced(tran, x, y, w, h, spr), name, isVertical);

    public static ScrollView createPannelScroll2(DisplayObject tran, float x, float y, float w, float h, string name, bool isVertical)
    {
        UIImage area = CreateImage(tran, x, y, w, h, isVertical ? LoadData.sprRectMask1 : LoadData.sprRectMask);
        return scroll(new ScrollView(), area, name, isVertical);
    }

    /// <summary>An empty object: the engine delivers pointer events by itself.</summary>
    public static DisplayObject CreateEventSystem(DisplayObject parent) => new(parent, "EventSystem");

    /// <summary>Empties a vertical view and gives it a new panel to fill, as high as the view at least, with its top in sight or its bottom.</summary>
    public static UIObject createList(ScrollView view, float h, bool isAtEnd = false)
    {
        var area = (UIObject)view.Object;
        float hView = getWidth(area.Height);
        h = Math.Max(h, hView);
        view.Content?.Destroy();
        return view.Content = CreatePanel(area, 0, (isAtEnd ? hView - h : h - hView) / 2, getWidth(area.Width), h, "list");
    }

    static T scroll<T>(T view, UIImage area, string name, bool isVertical) where T : ScrollView
    {
        area.Name = name;
        (view.Vertical, view.Horizontal) = (isVertical, !isVertical);
        area.Add(view);
        area.Add(new ScrollEdges(view));
        return view;
    }
}

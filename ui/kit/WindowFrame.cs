using Kessar.Engine;

namespace Kessar;

/// <summary>A framed panel: a whole window, or one of its halves.</summary>
public class WindowFrame
{
    const int BAR = 16, BAR_MARGIN = 80, CLOSE_BEYOND = 6;

    // How much smaller the paper is than its border.
    const int BORDER = 10;

    // From the outline of a border to its inner edge.
    const float BORDER_LINE = 6.75f;

    /// <summary>The parent of all parts on the border or beyond it: title, tabs, the item panel.</summary>
    public readonly UIObject obj;

    /// <summary>The parent of the content, beneath the border.</summary>
    public readonly UIObject body;
    public readonly float w, h;

    public TitleBar title { get; private set; }
    public UIImage closeButton { get; private set; }

    /// <summary>One filled picture; that of the small windows unless another is given.</summary>
    public static WindowFrame plain(DisplayObject parent, float x, float y, float w, float h, string name, Sprite spr = null) =>
        new(mUILib.CreateImageSliced(parent, x, y, w, h, spr ?? LoadData.sprBgCell), name, w, h);

    /// <summary>A sheet of paper in an open border. The left one of two halves is mirrored, and both may reach further inward than their content.</summary>
    public static WindowFrame paper(DisplayObject parent, float x, float y, float w, float h, string name, Sprite border,
        int color = Colors.background, bool isMirrored = false, float inward = 0)
    {
        UIObject obj = mUILib.CreatePanel(parent, x, y, w, h, name);
        float wSheet = w + inward, xSheet = isMirrored ? inward / 2 : -inward / 2;
        mUILib.createImageColor(obj, xSheet, 0, wSheet - BORDER, h - BORDER, mUILib.getColor(color));
        WindowFrame frame = new(obj, name, w, h);
        mUILib.CreateImageSliced(obj, xSheet, 0, wSheet, h, border).Mirrored = isMirrored;
        return frame;
    }

    /// <summary>Shows nothing itself: it holds two halves under one title.</summary>
    public static WindowFrame bare(DisplayObject parent, float x, float y, float w, float h, string name) =>
        new(mUILib.CreatePanel(parent, x, y, w, h, name), name, w, h);

    WindowFrame(UIObject obj, string name, float w, float h)
    {
        (this.obj, this.w, this.h) = (obj, w, h);
        obj.Name = name;
        body = mUILib.CreatePanel(obj, 0, 0, w, h, "body");
    }

    /// <summary>The two sheets of a window, each against its edge. There is one border between them, even if they do not overlap.</summary>
    public (WindowFrame left, WindowFrame right) addHalves(float wLeft, string nameLeft, float wRight, string nameRight, int colorLeft = Colors.background)
    {
        float overlap = wLeft + wRight - w, inward = Math.Max(0, BORDER_LINE - overlap) / 2;
        WindowFrame left = paper(body, (wLeft - w) / 2, 0, wLeft, h, nameLeft, LoadData.sprBgPopup_1, colorLeft, isMirrored: true, inward);
        return (left, addRightHalf(wRight, nameRight, inward));
    }

    public WindowFrame addRightHalf(float wHalf, string name, float inward = 0) =>
        paper(body, (w - wHalf) / 2, 0, wHalf, h, name, LoadData.sprBgPopup_1, inward: inward);

    /// <summary>Adds the bar on the top edge, with the close button at its right end. To be called after the halves, so that it is above them.</summary>
    public void addTitle(string text, Action onClose)
    {
        float y = -h / 2 - 2;
        title = new TitleBar(obj, y, w - BAR_MARGIN, BAR, "");
        setTitle(text);
        addClose(w / 2 + CLOSE_BEYOND, y - 2, onClose);
    }

    public void setTitle(string text) => title.setTitle(text);

    /// <summary>The button that closes the window. Escape presses it.</summary>
    public void addClose(float x, float y, Action onClose)
    {
        closeButton = mUILib.createButton(obj, x, y, LoadData.sprClose, new Call(onClose)).image;
        closeButton.Name = "close";
        DisplayObject window = obj;
        while (window != null && window.Get<Modal>() == null) window = window.Parent;
        if (window != null) window.Get<Modal>().setKeys(null, closeButton);
    }
}

using Kessar.Engine;

namespace Kessar.Tests;

/// <summary>Checks that everything clickable while a window is open belongs to that window, unless the window has no cover.</summary>
static class Modality
{
    // Pixels between the points that are tested.
    const int Pitch = 24;

    public static IEnumerable<string> Faults()
    {
        List<UIObject> shown = [.. Shown(Stage.Canvas)];
        bool hasWindow = GameCanvas.currentPop != null || GameCanvas.currentDlg != null || GameCanvas.menu != null;
        if (hasWindow && Modal.top == null) yield return "the window is no Modal";

        // The map's own touch area lies lower.
        foreach (UIObject o in shown.Where(o => o.Touchable && FillsScreen(o) && o.IsDrawnAfter(GameCanvas.objPopup)))
            if (o.Get<Modal>() == null) yield return $"a cover of its own: {o}";

        // An object that looks like a cover must be one.
        if (shown.LastOrDefault(o => o.Get<Modal>()?.covers == true || HidesScreen(o)) is not { } cover) yield break;
        if (Hits().FirstOrDefault(hit => hit != null && cover.IsDrawnAfter(hit)) is { } beneath)
            yield return $"{beneath} can be hit through {cover}";
        if (cover.Get<Modal>() != null && Hits().Contains(null)) yield return $"the map can be hit beside {cover}";
        if (InputField.Current != null && cover.IsDrawnAfter(InputField.Current.Object)) yield return $"a field beneath {cover} has the keys";
        if (Modal.top != null && cover.IsDrawnAfter(Modal.top.root)) yield return $"{Modal.top.root} beneath {cover} has the keys";
    }

    static IEnumerable<UIObject> Shown(DisplayObject parent) =>
        parent.Children.Where(child => child.Active).SelectMany(child => child is UIObject ui ? Shown(ui).Prepend(ui) : Shown(child));

    static IEnumerable<UIObject> Hits()
    {
        for (int x = 1; x < Engine.Screen.Width; x += Pitch)
            for (int y = 1; y < Engine.Screen.Height; y += Pitch) yield return Pointers.Hit(new(x, y));
    }

    static bool FillsScreen(UIObject o) => o.ScreenRect.Width > Engine.Screen.Width - Pitch && o.ScreenRect.Height > Engine.Screen.Height - Pitch;

    // A plain colour over the whole screen. A picture on a cover belongs to its window.
    static bool HidesScreen(UIObject o) => o is UIImage image && image.Sprite == null && image.Color.A > 0 && FillsScreen(image);
}

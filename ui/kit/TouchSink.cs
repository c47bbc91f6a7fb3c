using Kessar.Engine;

namespace Kessar;

/// <summary>Takes each touch beside the buttons of a panel, so that none reaches the objects beneath it.</summary>
public class TouchSink : Behaviour, IPressHandler
{
    protected override void OnAttached() => ((UIObject)Object).Touchable = true;

    public void OnPointerDown(PointerEvent eventData) => GameHooks.clearKey();
    public void OnPointerUp(PointerEvent eventData) => GameHooks.clearKey();
}

namespace Kessar;

/// A button's action that is just a call.
public class ActionCall(Action action) : IActionQor
{
    public void performAction() => action();
}

namespace Kessar;

/// A method or a lambda as what a button or a command does.
public class Call(Action action) : IActionQor
{
    public void performAction() => action();
}

namespace Kessar;

/// <summary>A method or a lambda as the action of a button or a command.</summary>
public class Call(Action action) : IActionQor
{
    public void performAction() => action();
}

namespace Kessar;

/// <summary>A method or a lambda as what a button or a command does.</summary>
public class Call(Action action) : IActionQor
{
    public void performAction() => action();
}

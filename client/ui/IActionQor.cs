namespace Kessar;

/// What a button or a cell does.
public interface IActionQor
{
    void performAction();
}

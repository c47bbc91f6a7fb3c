namespace Kessar;

/// <summary>The action of a button or a cell.</summary>
public interface IActionQor
{
    void performAction();
}

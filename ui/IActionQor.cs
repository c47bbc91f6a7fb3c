namespace Kessar;

/// <summary>What a button or a cell does.</summary>
public interface IActionQor
{
    void performAction();
}

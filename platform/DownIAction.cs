namespace Kessar;

/// <summary>Takes downloaded bytes.</summary>
public interface DownIAction
{
    void performAction(byte[] data);
}

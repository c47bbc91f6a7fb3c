namespace Kessar;

/// Takes downloaded bytes.
public interface DownIAction
{
    void performAction(byte[] data);
}

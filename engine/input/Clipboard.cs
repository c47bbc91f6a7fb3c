namespace Kessar.Engine;

public interface IClipboard
{
    string Text { get; set; }
}

/// Serves where there is no window whose clipboard could be used.
sealed class PrivateClipboard : IClipboard
{
    public string Text { get; set; } = "";
}

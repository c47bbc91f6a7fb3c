namespace Kessar.Engine;

public interface IClipboard
{
    string Text { get; set; }
}

/// <summary>Serves where there is no window whose clipboard could be used.</summary>
sealed class PrivateClipboard : IClipboard
{
    public string Text { get; set; } = "";
}

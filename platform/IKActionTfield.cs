namespace Kessar;

/// <summary>Takes the text of a fetched file.</summary>
public interface IKActionTfield
{
    void perform(string text);
}

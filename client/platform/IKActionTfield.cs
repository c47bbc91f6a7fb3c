namespace Kessar;

/// Takes the text of a fetched file.
public interface IKActionTfield
{
    void perform(string text);
}

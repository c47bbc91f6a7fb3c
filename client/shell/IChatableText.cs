namespace Kessar;

public interface IChatableText
{
    /// <summary>Returns false if the line can't be sent. The player is told why, and keeps the line.</summary>
    bool chatFromMe(string text, ChatTabObj to);

    void cancelChat();
}

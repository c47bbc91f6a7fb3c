namespace Kessar;

public interface IChatableText
{
    /// <summary>False if the line can't be sent. The player learns why, and still has it.</summary>
    bool chatFromMe(string text, ChatTabObj to);

    void cancelChat();
}

namespace Kessar;

public interface IChatableText
{
    void chatFromMe(string text, ChatTabObj to);
    void cancelChat();
}

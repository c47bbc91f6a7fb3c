namespace Kessar;

public interface IChatableText
{
    void chatFromMe(string text, string to);
    void cancelChat();
}

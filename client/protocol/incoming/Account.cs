/*
 * Handles the player's phone, birthday and recommended pages; each handler reads every string of
 * its message before it stores or shows one, so a message cut short changes nothing.
 */
namespace Kessar;

// The player's own details, and pages that the server recommends.
public partial class GlobalMessage
{
    static void phoneChanged(Message m)
    {
        string phone = m.reader().readUTF();
        string birthday = m.reader().readUTF();

        (Char.itMe().phone, Char.itMe().bd) = (phone, birthday);
        BagPopupQor.gI().clickEye();
    }

    static void birthdayChanged(Message m)
    {
        Char.itMe().bd = m.reader().readUTF();
        BagPopupQor.gI().clickEye();
    }

    static void pageRecommended(Message m)
    {
        string text = m.reader().readUTF();
        string link = m.reader().readUTF();

        GameCanvas.selectsvScr.onPopupDownLoad(text, link);
    }
}

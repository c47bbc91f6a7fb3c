namespace Kessar;

// Unrequested offers of the server, and milestones for the statistics.
public partial class GlobalMessage
{
    static void openingCelebrated(Message m)
    {
        InfoDialog.hide();
        News.showWindow(nameof(DialogOB), DialogOB.gI().init);
    }

    static void topUpOffered(Message m)
    {
        int start = m.reader().posRead;
        News.showWindow(nameof(NapDauSDKPopup), () =>
        {
            GameCanvas.currentPop?.close();
            NapDauSDKPopup.gI().init();
            // The window opens again if something has closed it too soon.
            m.reader().posRead = start;
            NapDauSDKPopup.gI().refreshList(m);
        });
    }

    static void milestoneReached(Message m)
    {
        sbyte kind = m.reader().readByte();

        if (kind == 1) SDKPopup.loginEventPurchase();
        if (kind != 0) return;
        short level = m.reader().readShort();
        if (level == 2) SDKPopup.loginEventLevel_1();
        else if (level == 10) SDKPopup.loginEventLevel_10();
    }
}

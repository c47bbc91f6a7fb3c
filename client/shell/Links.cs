namespace Kessar;

public static class Links
{
    extension(Net)
    {
        /// <summary>The one way to open a link. Of one that is empty, is no web page or finds no browser, the player is told.</summary>
        public static void OpenURL(string url)
        {
            if (UIApplicationBridge.OpenURL(url)) return;
            if (GameCanvas.currentPop is SDKPopup) YesNoSDKDlg.startOKDlg(mText.khongMoDuocTrang);
            else GameCanvas.startOKDlg(mText.khongMoDuocTrang);
        }
    }
}

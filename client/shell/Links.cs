namespace Kessar;

public static class Links
{
    extension(Net)
    {
        /// <summary>The one way to open a link. Tells the player if the link is empty or no web page, or if there is no browser.</summary>
        public static void OpenURL(string url)
        {
            if (UIApplicationBridge.OpenURL(url)) return;
            if (GameCanvas.currentPop is SDKPopup) YesNoSDKDlg.startOKDlg(mText.khongMoDuocTrang);
            else GameCanvas.startOKDlg(mText.khongMoDuocTrang);
        }
    }
}

namespace Kessar;

// Texts about an item on the information panel.
public partial class ItemGame
{
    const int MINUTE = 60, HOUR = 60 * MINUTE, DAY = 24 * HOUR, WEEK = 7 * DAY, MONTH = 30 * DAY;

    /// <summary>Why the item has no upgrade; null if it has one.</summary>
    public string getUpgradeString() =>
        type == T_AOCHOANG ? mText.dungVPDatBiet
        : !isUpgradable() ? mText.koTheCuongHoa
        : upgrade == 0 ? mText.chuaCuongHoa
        : null;

    public string getLockString() => isLock ? mText.LOCKED : mText.NOLOCK;

    public string getExpiresString() => GameCanvas.getTimeString(expires);

    /// <summary>Only the largest unit; empty below a minute. The time of goods in a shop doesn't run before they are bought.</summary>
    public string getExpiresShopString() => (isTypeUIClan() ? life.now : life.told) switch
    {
        <= 0 => mText.vinhVien,
        >= MONTH and var time => mText.count(time / MONTH, mText.MONTH),
        >= WEEK and var time => mText.count(time / WEEK, mText.WEEK),
        >= DAY and var time => mText.count(time / DAY, mText.DAY),
        >= HOUR and var time => mText.count(time / HOUR, mText.HOUR),
        >= MINUTE and var time => mText.count(time / MINUTE, mText.MINUTE),
        _ => "",
    };
}

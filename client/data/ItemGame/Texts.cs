namespace Kessar;

// What the information panel says of an item.
public partial class ItemGame
{
    const int MINUTE = 60, HOUR = 60 * MINUTE, DAY = 24 * HOUR, WEEK = 7 * DAY, MONTH = 30 * DAY;

    /// <summary>Null for an upgraded item.</summary>
    public string getUpgradeString() =>
        type == T_AOCHOANG ? mText.dungVPDatBiet
        : !isUpgradable() ? mText.koTheCuongHoa
        : upgrade == 0 ? mText.chuaCuongHoa
        : null;

    public string getLockString() => isLock ? mText.LOCKED : mText.NOLOCK;

    public string getExpiresString() => GameCanvas.getTimeString(expires);

    /// <summary>The largest unit alone; nothing for less than a minute.</summary>
    public string getExpiresShopString() => expires switch
    {
        <= 0 => mText.vinhVien,
        >= MONTH => $"{expires / MONTH} {mText.MONTH}",
        >= WEEK => $"{expires / WEEK} {mText.WEEK}",
        >= DAY => $"{expires / DAY} {mText.DAY}",
        >= HOUR => $"{expires / HOUR} {mText.HOUR}",
        >= MINUTE => $"{expires / MINUTE} {mText.MINUTE}",
        _ => "",
    };
}

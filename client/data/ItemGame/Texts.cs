namespace Kessar;

/// What the information panel says of an item.
public partial class ItemGame
{
    /// Null for an upgraded item.
    public string getUpgradeString() =>
        type == T_AOCHOANG ? mText.dungVPDatBiet
        : !isUpgradable() ? mText.koTheCuongHoa
        : upgrade == 0 ? mText.chuaCuongHoa
        : null;

    public string getLockString() => isLock ? mText.LOCKED : mText.NOLOCK;

    public string getExpiresString() => GameCanvas.getTimeString(expires);

    /// The largest unit alone; nothing for less than a minute.
    public string getExpiresShopString() => expires switch
    {
        <= 0 => mText.vinhVien,
        >= 2592000 => $"{expires / 2592000} {mText.MONTH}",
        >= 604800 => $"{expires / 604800} {mText.WEEK}",
        >= 86400 => $"{expires / 86400} {mText.DAY}",
        >= 3600 => $"{expires / 3600} {mText.HOUR}",
        >= 60 => $"{expires / 60} {mText.MINUTE}",
        _ => "",
    };
}

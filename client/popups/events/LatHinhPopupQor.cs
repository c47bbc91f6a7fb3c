/*
 * Keeps the state of a card popup, with nine static item entries beside nine texts in the instance
 * that gI creates.
 */
namespace Kessar;

public partial class LatHinhPopupQor : PopupQor
{
    const int TICKET = 340;

    public static LatHinhPopupQor me;

    public static LatHinhPopupQor gI() => me ??= new();

    public static short[] listItemLatHinh = new short[9];
    public static bool iOpenLathinh;
    public static int indexCard;
    public static string[] yenLatHinh;
    public string[] yenValue = new string[9];
    public int indexCell;
    public long yenTemp;

    /// <summary>
    /// Counted at each read, so a change in the bag needs no update here.
    /// </summary>
    public int numPhieuMayMan => Char.itMe().countInBag(template => template.id == TICKET);

    public void init() { }

    public void updateItemInfo() { }

    public void finishLatHinh() { }

    public void resetLatHinh() { }
}

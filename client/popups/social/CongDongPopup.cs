namespace Kessar;

public partial class CongDongPopup : PopupQor
{
    public static CongDongPopup me;

    public static CongDongPopup gI() => me ??= new();

    public static List<RewardGiftTemplateQor> list = [];
    public static sbyte[] giftReceive;

    public void init() { }

    public void refresh() { }
}

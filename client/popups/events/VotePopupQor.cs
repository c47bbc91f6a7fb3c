/*
 * Hands out one instance, made on first use, whose reward list starts empty.
 */
namespace Kessar;

public partial class VotePopupQor : PopupQor
{
    public static VotePopupQor me;

    public static VotePopupQor gI() => me ??= new();

    public List<RewardObj> listReward = [];

    public void init() { }
}

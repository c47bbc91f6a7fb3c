/*
 * Offers one shared dialog through gI; isWait is static and needs no instance.
 */
namespace Kessar;

public partial class RewardDialog : DialogGame
{
    public static RewardDialog me;

    public static RewardDialog gI() => me ??= new();

    public static bool isWait;

    public void init(List<RewardObj> list, string title) { }
}

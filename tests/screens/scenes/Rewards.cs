/*
 * Opens the reward centre on its three tabs, at the normal size and on a low screen, and the
 * windows for gifts, revealed rewards and rating. The centre's scenes share rewardCentre, which
 * sets the static progress arrays and the tab before init. The other windows take their rewards
 * from someRewards or from the loaded presents.
 */
namespace Kessar.Tests;

partial class Scenes
{
    static readonly Scene[] rewards =
    [
        new("rewards-beginner", () => rewardCentre(tab: 0)),
        new("rewards-thanks", () => rewardCentre(tab: 1)),
        new("rewards-bundles", () => rewardCentre(tab: 2)),
        new("rewards-beginner-compact", () => onLowScreen(() => rewardCentre(tab: 0))),
        new("rewards-thanks-compact", () => onLowScreen(() => rewardCentre(tab: 1))),
        new("rewards-bundles-compact", () =>
        {
            onLowScreen(() => rewardCentre(tab: 2));
            // Pressed only after the window stands, since the button is part of it.
            Engine.Stage.Find("objUnlockGoi_1").Get<ImageClickButton>().press();
        }),
        new("rewards-gifts", () =>
        {
            Samples.LoadPresents();
            // Five presents are copied into a new list and a bundle is put in front, so the window
            // gets six rows and the shared template list keeps its length.
            MapScr.listGift = [.. ManagerDataGame.listRewardGiftTemplate[1].Take(5)];
            MapScr.listGift.Insert(0, ManagerDataGame.goiMuaChung[1]);
            // Gives each gift the name at its own position. IndexOf returns the first match, so
            // the same gift must not occur twice.
            MapScr.listGift.ForEach(gift => gift.name = ManagerDataGame.nameRewardGiftTemplate[MapScr.listGift.IndexOf(gift)]);
            ListGiftPopupQor.gI().init();
        }),
        new("rewards-gifts-none", () => ListGiftPopupQor.gI().init()),
        new("rewards-reveal", () => RewardDialog.gI().init(someRewards(), mText.nhanDuoc)) { Steps = 30 },
        new("rewards-rating", () =>
        {
            VotePopupQor.gI().listReward = someRewards();
            VotePopupQor.gI().init();
        }),
    ];

    /// <summary>
    /// Builds new objects at each call, two with a type of their own and two items known by
    /// idReward. Communities' rows join two such sets.
    /// </summary>
    static List<RewardObj> someRewards()
    {
        Samples.LoadPresents();
        return [new() { type = RewardObj.T_XU, number = 5000 }, new() { idReward = 14, number = 20 }, new() { type = RewardObj.T_EXP, number = 900 },
            new() { idReward = 443, number = 1 }];
    }

    static void rewardCentre(int tab)
    {
        // The two progress arrays set next run parallel, seven entries each. The three arrays of
        // the bundles also belong together: the first has 37 of 100 buyers, the second 8 of 100.
        Samples.LoadPresents();
        (MapScr.indexRewardGift, MapScr.indexDaNhanRewardGift) = ([2, 1, 0, 1, -1, 1, -1], [0, 1, -1, 0, -1, 0, -1]);
        (DiemDanhRewardPopupQor.countPlayerMuaChung, DiemDanhRewardPopupQor.maxMuaChung, DiemDanhRewardPopupQor.IDGoiMuaChung) = ([37, 8], [100, 100], [0, -1]);
        DiemDanhRewardPopupQor.gI().indexTab = tab;
        DiemDanhRewardPopupQor.gI().init();
        // Only the first two tabs have a ladder, named from 1: tab 0 looks for "ladder 1".
        if (tab < 2) Engine.Stage.Find("ladder " + (tab + 1)).Find("tier 1").Get<ImageClickButton>().press();
    }
}

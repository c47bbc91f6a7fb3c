/*
 * Maps the requests of group -31 to their handlers, from clones and the battle pass to gems, books
 * and badges. The table is built once, when the class is first used, and holds no state of any
 * player.
 */
namespace Kessar.Server;

static class FeatureRequests
{
    /// <summary>
    /// Each pair becomes a call of RequestTable.Add, so a handler's parameters must fit one of its
    /// forms. Similar names can lead to different places: WearBadge goes to RewardCentre, BookBadge
    /// to Book. SummonedMoves and SwitchClone go straight to static methods of Person. The first
    /// four commands share Requests.Ignore, so they are listed without a handler of their own.
    /// </summary>
    public static readonly RequestTable Table = new()
    {
        { FeatureCommand.SaveDesktopLogin, Requests.Ignore },
        { FeatureCommand.AutoPlay, Requests.Ignore },
        { FeatureCommand.CloneMana, Requests.Ignore },
        { FeatureCommand.AutoPotential, Requests.Ignore },
        { FeatureCommand.SummonedMoves, Person.MoveSummoned },
        { FeatureCommand.SwitchClone, Person.SwitchClone },
        { FeatureCommand.UnlockBattlePass, Passes.Unlock },
        { FeatureCommand.BuyPassExperience, Passes.BuyExperience },
        { FeatureCommand.BuyPassLevel, Passes.BuyLevels },
        { FeatureCommand.TakePassRewards, Passes.TakeAll },
        { FeatureCommand.TakePassReward, Passes.TakeOne },
        { FeatureCommand.PassHelp, Passes.Help },
        { FeatureCommand.Attendance, RewardCentre.SendProgress },
        { FeatureCommand.TakeAttendanceReward, RewardCentre.Claim },
        { FeatureCommand.MakeUpAttendance, RewardCentre.MakeUp },
        { FeatureCommand.BuyTogether, RewardCentre.BuyBundle },
        { FeatureCommand.TakeGift, RewardCentre.TakeParcel },
        { FeatureCommand.Vote, RewardCentre.Rated },
        { FeatureCommand.WearBadge, RewardCentre.WearBadge },
        { FeatureCommand.UpgradeLuck, Enhancing.TellLuck },
        { FeatureCommand.RefineFashionWeapon, Enhancing.RaiseFashionWeapon },
        { FeatureCommand.GemsOfItem, Gems.List },
        { FeatureCommand.RemoveGem, Gems.Remove },
        { FeatureCommand.PolishGem, Gems.Polish },
        { FeatureCommand.RefineScroll, ScrollWork.Make },
        { FeatureCommand.WearCollection, Costumes.Wear },
        { FeatureCommand.RaiseCollection, Costumes.Raise },
        { FeatureCommand.UnlockBook, Book.Unlock },
        { FeatureCommand.FeedBook, Book.Feed },
        { FeatureCommand.BookBadge, Book.WearBadge },
        { FeatureCommand.ChangeChannel, Travel.ChangeChannel },
        { FeatureCommand.Phone, People.ChangePhone },
        { FeatureCommand.Birthday, People.ChangeBirthday },
    };
}

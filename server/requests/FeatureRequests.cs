namespace Kessar.Server;

static class FeatureRequests
{
    public static readonly RequestTable Table = new()
    {
        { FeatureCommand.SaveDesktopLogin, Requests.Ignore },
        { FeatureCommand.AutoPlay, Requests.Ignore },
        { FeatureCommand.CloneMana, Requests.Ignore },
        { FeatureCommand.AutoPotential, Requests.Ignore },
        { FeatureCommand.SummonedMoves, Person.MoveSummoned },
        { FeatureCommand.ChangeChannel, Travel.ChangeChannel },
        { FeatureCommand.Phone, People.ChangePhone },
        { FeatureCommand.Birthday, People.ChangeBirthday },
    };
}

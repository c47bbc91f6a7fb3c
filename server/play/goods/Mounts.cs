namespace Kessar.Server;

/// <summary>A mount gains experience from the kills made while riding it: a level for a full bar, a star for ten levels. It never tires.</summary>
static class Mounts
{
    public const int Ridden = ItemTypes.Mount - ItemTypes.Tack, ExperienceOption = 65, VitalityOption = 66;
    public const int PerKill = 10, PerLevel = 1000, TopUpgrade = 49;

    const int LevelsAStar = 10;

    /// <summary>Without the first star, which every mount has.</summary>
    public static int Stars(Item item) => item.Upgrade / LevelsAStar;

    /// <summary>Experience in the bar, which stays full at the top level.</summary>
    public static int Progress(Item item) => item.Upgrade < TopUpgrade ? item.Experience : PerLevel;

    public static void Train(Player player, int experience)
    {
        if (player.Self.Mounts[Ridden] is not { } mount) return;

        int before = mount.Upgrade;
        int total = Math.Min(before * PerLevel + mount.Experience + experience, TopUpgrade * PerLevel);
        (mount.Upgrade, mount.Experience) = Math.DivRem(total, PerLevel);
        if (mount.Upgrade > before) player.ShowMount();
        else player.Send(StateCommand.Mounts, w => PersonRecord.WriteMounts(w, player));
    }
}

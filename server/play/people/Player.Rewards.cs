/*
 * Pays out rewards and badges. Receive turns the item rewards into bag items, checks that they fit
 * together, and only then hands out each reward through the method for its kind, which also tells
 * the client. Present only displays a list and changes nothing that the player owns.
 */
using Kessar.Server.World;

namespace Kessar.Server;

partial class Player
{
    /// <summary>Gives all rewards, or none if the bag has no room.</summary>
    public bool Receive(IReadOnlyCollection<Reward> rewards, bool isLocked = true)
    {
        // Checked for all items at once, before anything is paid: a refusal halfway would leave
        // the player with part of the rewards.
        if (!RequireRoomFor(ItemsOf(rewards, isLocked))) return false;
        foreach (Reward reward in rewards) Receive(reward, isLocked);
        return true;
    }

    public bool HasRoomFor(IEnumerable<Reward> rewards) => HasRoomFor(ItemsOf(rewards, isLocked: true));

    static Item[] ItemsOf(IEnumerable<Reward> rewards, bool isLocked) =>
        [.. rewards.Where(reward => reward.IsItem).Select(reward => ItemOf(reward, isLocked))];

    static Item ItemOf(Reward reward, bool isLocked) => new() { Template = reward.Id, Quantity = reward.Number, Locked = isLocked };

    void Receive(Reward reward, bool isLocked)
    {
        switch (reward.Kind)
        {
            case RewardKind.Xu: Earn(reward.Number); break;
            case RewardKind.Yen: EarnYen(reward.Number); break;
            case RewardKind.Exp: Gain(reward.Number); break;
            case RewardKind.Gold: EarnGold(reward.Number); break;
            case RewardKind.Badge: GainBadge(reward.Id); break;
            default: Take(ItemOf(reward, isLocked)); break;
        }
    }

    /// <summary>Equal rewards are added up.</summary>
    public void Present(Text title, IEnumerable<Reward> rewards)
    {
        if (Game.Refusals.OnlyPromised) return;
        // Numbers 2 and 3 of the same kind and id become one entry of 5; the first of them
        // supplies the remaining fields.
        Reward[] sums = [.. rewards.GroupBy(reward => (reward.Kind, reward.Id), (_, like) => like.First() with { Number = like.Sum(reward => reward.Number) })];
        Send(FeatureCommand.Reward, w => w.Text(Read(title)).List(sums, (_, reward) => w.Byte((int)reward.Kind).Short(reward.Id).Long(reward.Number)));
    }

    public void GainBadge(int type)
    {
        Self.Badges.Add(type);
        Send(FeatureCommand.Badges, w => OwnRecord.WriteBadges(w, this));
    }

    /// <summary>Null takes it off.</summary>
    public void WearBadge(int? type)
    {
        Badge = type;
        // Clients read -1 as no badge. The wearer is not excepted, so this player's client is told
        // too.
        Room?.Tell(FeatureCommand.WearBadge, w => w.Int(Id).Byte(type ?? -1));
    }
}

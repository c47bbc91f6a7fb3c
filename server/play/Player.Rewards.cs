/*
 * Pays rewards of mixed kinds to a player and shows them. The public Receive checks the room in
 * the bag for the whole collection, then hands each reward to the private one, which pays it by
 * its kind. Present only displays and pays nothing. Gold and badges change the player first and
 * then tell the clients.
 */
using Kessar.Server.World;

namespace Kessar.Server;

partial class Player
{
    /// Pays all of them, or none when the bag has no room.
    public bool Receive(IReadOnlyCollection<Reward> rewards, bool isLocked = true)
    {
        // Each item id is counted once, since SlotsFor adds up its entries: a stacking item listed
        // twice takes 1 slot, while entries of 2 and 1 of another item take 3.
        int slots = rewards.Where(reward => reward.IsItem).DistinctBy(reward => reward.Id).Sum(SlotsFor);
        if (slots > Self.Bag.Count(item => item is null))
        {
            Refuse(Notices.BagFull);
            return false;
        }
        foreach (Reward reward in rewards) Receive(reward, isLocked);
        return true;

        int SlotsFor(Reward item) => Game.World.Items[item.Id].Stacks ? 1 : rewards.Where(other => other.IsItem && other.Id == item.Id).Sum(other => other.Number);
    }

    void Receive(Reward reward, bool isLocked)
    {
        switch (reward.Kind)
        {
            case RewardKind.Xu: Earn(reward.Number); break;
            case RewardKind.Yen: EarnYen(reward.Number); break;
            case RewardKind.Exp: Gain(reward.Number); break;
            case RewardKind.Gold: EarnGold(reward.Number); break;
            case RewardKind.Badge: GainBadge(reward.Id); break;
            // Kinds not named above are paid as items, so their Id must be found in the world's
            // Items.
            case var _ when Game.World.Items[reward.Id].Stacks: Take(new() { Template = reward.Id, Quantity = reward.Number, Locked = isLocked }); break;
            default:
                for (int i = 0; i < reward.Number; i++) Take(new() { Template = reward.Id, Locked = isLocked });
                break;
        }
    }

    /// Shows what was received, like things added up.
    public void Present(Text title, IEnumerable<Reward> rewards)
    {
        // Entries alike in kind and id become one: 100 and 50 yen show as 150.
        Reward[] sums = [.. rewards.GroupBy(reward => (reward.Kind, reward.Id), (_, like) => like.First() with { Number = like.Sum(reward => reward.Number) })];
        Send(FeatureCommand.Reward, w => w.Text(Read(title)).List(sums, (_, reward) => w.Byte((int)reward.Kind).Short(reward.Id).Long(reward.Number)));
    }

    /// Less than nothing for what is spent.
    public void EarnGold(int gold)
    {
        Self.Gold += gold;
        // Sends the change, not the new total.
        Send(StateCommand.GoldGained, w => w.Int(gold));
    }

    public void GainBadge(int type)
    {
        Self.Badges.Add(type);
        Send(FeatureCommand.Badges, w => OwnRecord.WriteBadges(w, this));
    }

    /// None takes it off.
    public void WearBadge(int? type)
    {
        Badge = type;
        Room?.Tell(FeatureCommand.WearBadge, w => w.Int(Id).Byte(type ?? -1));
    }
}

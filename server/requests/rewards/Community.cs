/*
 * Pays for a link when the request reports it as followed, then answers with the links, their
 * rewards and the ids already followed.
 */
namespace Kessar.Server;

/// <summary>Links to pages of the community; following one is rewarded once.</summary>
static class Community
{
    const int Followed = 1, Forever = 0;

    public static void Answer(Player player, ByteReader fields)
    {
        byte what = fields.Byte();
        byte place = fields.Byte();

        // Paid before the answer is written, so that the answer already counts this link as
        // followed.
        if (what == Followed) Reward(player, place);
        player.Send(ServiceCommand.CommunityLinks, w => w
            .List(player.Game.World.Links, (_, link, id) => w.Byte(id).Text(player.Read(link.Name)).List(link.Rewards, (_, reward) => w
                .Byte((int)reward.Kind).Short(reward.Id).Long(reward.Number).Byte(Forever).Text(player.Game.List.Link(link.Page)).Short(link.Icon)))
            .List(player.Self.Presents.Links, (_, id) => w.Byte(id)));
    }

    static void Reward(Player player, int id)
    {
        HashSet<int> followed = player.Self.Presents.Links;
        // Receive stands last because it hands out the rewards: an unknown or already followed id
        // stops earlier. If it fails, the id is not recorded and can be tried again.
        if (player.Game.World.Links.ElementAtOrDefault(id) is not { } link || followed.Contains(id) || !player.Receive(link.Rewards)) return;
        followed.Add(id);
        player.Present(link.Name, link.Rewards);
    }
}

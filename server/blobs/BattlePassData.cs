/*
 * Encodes the battle pass of the world for one language in a single chain of writes. Nothing in
 * the output names a field, so the order and width of the writes are the format, and a change here
 * needs the same change in the reader.
 */
namespace Kessar.Server.World;

/// <summary>Passes, gifts, bundles and the recipes of scrolls.</summary>
static class BattlePassData
{
    public static ByteWriter Write(WorldData world, int language)
    {
        BattlePass pass = world.BattlePass;
        // Names and texts go out for all groups, gifts only for these. The second gift list
        // therefore belongs to the second group with gifts, which need not be the second group.
        GiftGroup[] withGifts = [.. pass.Groups.Where(group => group.Gifts is not null)];
        return new ByteWriter()
            .List(pass.Tracks, (w, track) => w
                .Int(track.Gold)
                .List(track.Levels, (_, level, i) => w.Short(i).List(level, WriteReward).Byte(i + 1))
                .Text(track.Text.In(language)))
            .Short(pass.MakeUpGold).List(pass.MakeUpText, (w, text) => w.Text(text.In(language)))
            .List(pass.Groups, (w, group) => w.Text(group.Name.In(language)).Text(group.Text.In(language)))
            .List(withGifts, (w, group) => w.LongList(group.Gifts!, (_, gift, i) => w.Short(i).List(gift.Rewards, WriteReward).Int(gift.At)))
            .List(pass.Bundles, (w, bundle, i) => w.Short(i).List(bundle.Rewards, WriteReward).Short(bundle.Gold))
            .List(pass.Scrolls, (w, scroll, i) => w
                .Byte(i + 1).Short(scroll.Item).Int(scroll.Yen).Short(scroll.Gold).Byte(scroll.CoolDown)
                .List([.. scroll.Materials.Zip(scroll.Seconds)], (_, part) => w.Short(part.First.Item).Short(part.First.Quantity).Byte(part.Second))
                .List(scroll.Odds, (_, odds) => w.Byte(odds)).List(scroll.OddsWithGold, (_, odds) => w.Byte(odds)))
            .Text(pass.BundleText.In(language))
            .Each(pass.Expiry, (w, text) => w.Text(text.In(language)))
            .Each(pass.Offered, (w, offered) => w.Bool(offered));
    }

    /// <summary>
    /// Levels, gifts and bundles share this layout, so a change affects all three.
    /// </summary>
    static void WriteReward(ByteWriter w, Reward reward) => w.Byte((int)reward.Kind).Short(reward.Id).Int(reward.Number).Byte(0);
}

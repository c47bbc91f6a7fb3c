/*
 * Changes the player's map, or what the client shows of it. Travelling, dropping, summoning and
 * reviving go through the game's own classes, while growl, countdown and play only send a packet
 * to the player. Rows that pick from a table use Arguments.Of, which keeps the position within the
 * table and has a default for a missing number, so a number that is too high picks the last entry.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Commands that change the map.</summary>
static class MapCommands
{
    public static readonly CommandTable Table = new(new("Bản đồ", "The map", "แผนที่"))
    {
        { "go", "bản đồ | map", "đến bản đồ có số này", "travel to the map of this number", (player, number) => Travel.ToMap(player, number.Number(1, byte.MaxValue)) },
        { "boss", "", "một quái vật thành tà thú", "a monster becomes an evil beast", (player, _) => RaiseBoss(player) },
        { "monster", "[id]", "quái vật này xuất hiện cạnh bạn", "this monster appears beside you, and falls for good", Summon },
        { "growl", "[lời] | [text]", "quái vật nói", "a monster says something", (player, text) => player.Send(FeatureCommand.MonsterSays, w => w.Byte(0).Text(text.Or("Grừ...", "Grrr..."))) },
        { "loot", "vật phẩm | item", "vật phẩm rơi xuống đất", "an item falls to the ground", (player, item) => player.Room!.Drop(new Item { Template = item.Of(player.Game.World.Items, 13) }, player.Self.X + 40, player.Self.Y) },
        { "countdown", "[giây] | [seconds]", "đồng hồ của bản đồ", "the clock of the map", (player, seconds) => player.Send(StateCommand.MapCountdown, w => w.Int(seconds.Seconds(60))) },
        { "play", "hiệu ứng | effect", "hiệu ứng tại chỗ", "a visual effect where you stand", (player, effect) => player.Send(StateCommand.EffectOnMe, w => w.Short(effect.Of(player.Game.World.Effects, 60))) },
        { "hide", "npc", "NPC thứ mấy ẩn đi 5 giây", "the NPC of this position hides for 5 seconds", (player, place) => Npcs.Hide(player, place.Of(player.Room!.Map.Npcs, 0)) },
    };

    static void Summon(Player player, Arguments number)
    {
        const int Beside = 40;
        Place at = new(player.Self.X + Beside, player.Self.Y);
        // Without an id this is the monster at position 0. Summon reports whether it worked, and
        // only a failure gets a message.
        if (!player.Room!.Summon(number.Of(player.Game.World.Monsters, 0), at)) player.Refuse(Notices.NothingHappens);
    }

    static void RaiseBoss(Player player)
    {
        // Clients have already removed a summoned monster that died.
        Monster? boss = player.Room!.Monsters.FirstOrDefault(monster => monster.Hp > 0 || !monster.IsSummoned);
        // A dead monster that belongs to the map is as good as a living one, because Revive brings
        // it back with BossRank. The refusal is left for rooms with no monsters, or only dead
        // summoned ones.
        if (boss is null) player.Refuse(Notices.NothingHappens);
        else player.Room.Revive(boss, Monster.BossRank);
    }
}

using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Walking, exits, zones and channels.</summary>
static class Travel
{
    public const int Zones = 5;
    const int MostPlayers = 20, StepBack = 60, ShortReport = 5;

    // Pixels from an exit at which a player counts as inside: the last report may be old.
    const int Doorstep = 48;

    const int TownCharm = 35, TownToken = 37, Compass = 725;

    static readonly Text[] channels = [new("Kênh 1", "Channel 1", "ช่อง 1"), new("Kênh 2", "Channel 2", "ช่อง 2")];

    /// <summary>Five bytes report a walk, six a jump with its direction. Late reports of the dead are ignored.</summary>
    public static void Move(Player player, ByteReader fields)
    {
        if (player.IsDead) return;
        bool walks = fields.Left == ShortReport;
        int x = fields.Short();
        int y = fields.Short();
        byte[] direction = walks ? [] : [fields.Byte(), fields.Byte()];

        GameMap map = player.Room!.Map;
        (player.Self.X, player.Self.Y) = (Math.Clamp(x, 0, map.Width * Tiles.Size), Math.Clamp(y, 0, map.Height * Tiles.Size));
        player.Room.Tell(MainCommand.Move, w => w.Int(player.Id).Short(player.Self.X).Short(player.Self.Y).Raw(direction), except: player);
        if (walks) player.LeadClone();
    }

    /// <summary>No permission needed: on the practice server every player may travel to any map.</summary>
    public static void ToMap(Player player, int id)
    {
        if (player.Game.World.Maps.TryGetValue(id, out GameMap? map)) player.GoTo(map);
        else player.Refuse(Notices.ClosedRoad);
    }

    /// <summary>The player's keys stay locked until this is answered. A player who has died, or is no longer at an exit, stays on the map.</summary>
    public static void TakeExit(Player player)
    {
        Room room = player.Room!;
        MapExit? exit = room.Map.Exits.MinBy(exit => Distance(exit, player.Self));
        if (player.IsDead || exit is null || Distance(exit, player.Self) > Doorstep)
        {
            PutBack(player);
            return;
        }
        if (player.Game.World.Maps.TryGetValue(exit.To, out GameMap? map))
        {
            player.GoNear(player.Game.Room(map, room.Zone), exit.Arrival.X, exit.Arrival.Y);
            return;
        }
        int middle = room.Map.Width * Tiles.Size / 2;
        player.Self.X += Math.Sign(middle - player.Self.X) * StepBack;
        PutBack(player);
        player.Note(Notices.ClosedRoad);
    }

    static void PutBack(Player player) => player.Send(MainCommand.ResetPosition, w => w.Short(player.Self.X).Short(player.Self.Y));

    static int Distance(MapExit exit, Character who) =>
        Math.Abs(who.X - Math.Clamp(who.X, exit.MinX, exit.MaxX)) + Math.Abs(who.Y - Math.Clamp(who.Y, exit.MinY, exit.MaxY));

    public static void ListZones(Player player)
    {
        Game game = player.Game;
        player.Send(MainCommand.ListZones, w =>
        {
            w.Byte(player.Client.Account!.Channel);
            w.List(channels, (_, name, i) => w.Byte(Account.FirstChannel + i).Text(player.Read(name)).Text(Game.Host).Int(game.Port).Byte(0));
            w.Byte(Zones).Byte(MostPlayers);
            for (int zone = 0; zone < Zones; zone++) w.Byte(game.CountPlayers(player.Room!.Map, zone)).Byte(game.CountParties(player.Room.Map, zone));
        });
    }

    public static void ChangeZone(Player player, ByteReader fields)
    {
        int zone = Math.Clamp((int)fields.Byte(), 0, Zones - 1);
        player.GoTo(player.Room!.Map, player.Room.Map.SafePlace(player.Self.X, player.Self.Y), zone);
    }

    /// <summary>The client then connects to the address that the zone list gave for the channel.</summary>
    public static void ChangeChannel(Player player, ByteReader fields)
    {
        byte channel = fields.Byte();
        bool exists = channel >= Account.FirstChannel && channel < Account.FirstChannel + channels.Length;
        if (exists) player.Client.Account!.Channel = channel;
        player.Send(FeatureCommand.ChangeChannel, w =>
        {
            if (exists) w.Bool(true).Byte(channel);
            else w.Bool(false).Text(player.Read(Notices.ClosedRoad));
        });
    }

    public static void UseScroll(Player player, ByteReader fields)
    {
        byte slot = fields.Byte();
        short destination = fields.Short();

        if (player.InBag(slot) is not { Template: TownCharm or TownToken or Compass } scroll) player.Refuse(Notices.NoSuchThing);
        else if (player.IsDead) player.Refuse(Notices.NothingHappens);
        else if (!player.Game.World.Maps.TryGetValue(destination, out GameMap? map)) player.Refuse(Notices.ClosedRoad);
        else
        {
            if (player.Game.World.Items[scroll.Template].Stacks) player.UseUp(slot);
            player.GoTo(map);
        }
    }
}

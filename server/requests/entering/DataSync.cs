/*
 * Answers a client's requests for game data. Most methods only pick one blob from the set kept for
 * the client's language, and the private Send passes its bytes on with the matching command. Maps,
 * monster animations and icons are made one at a time from a number in the request. Animations and
 * icons go through Draw, which hands the result to a callback that sends it.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Sends the game data that a client lacks at the login, and what it requests later.</summary>
static class DataSync
{
    public static void SendData(Client client) => Send(client, ServiceCommand.GameData, blobs => blobs.Data);
    public static void SendMaps(Client client) => Send(client, ServiceCommand.MapData, blobs => blobs.Maps);
    public static void SendSkills(Client client) => Send(client, ServiceCommand.SkillData, blobs => blobs.Skills);
    public static void SendItems(Client client) => Send(client, ServiceCommand.ItemData, blobs => blobs.Items);
    public static void SendBattlePass(Client client) => Send(client, ServiceCommand.BattlePassData, blobs => blobs.BattlePass);
    public static void SendMapRecords(Client client) => Send(client, ServiceCommand.MapRecords, blobs => blobs.MapRecords);
    public static void SendDecorations(Client client) => Send(client, ServiceCommand.Decorations, blobs => blobs.Decorations);
    public static void SendExits(Client client) => Send(client, ServiceCommand.Exits, blobs => blobs.Exits);

    /// <summary>
    /// The set of blobs is looked up at each call, so a client that has changed its language gets
    /// the other set.
    /// </summary>
    static void Send(Client client, Command command, Func<DataBlobs, Blob> choose) =>
        client.Send(command, choose(client.Game.World.Blobs(client.Language)).Bytes);

    public static void SendMap(Client client, ByteReader fields)
    {
        // An unknown map number gives null here, which SendIfKnown turns into a refusal.
        GameMap? map = client.Game.World.Maps.GetValueOrDefault(fields.Short());
        SendIfKnown(client, ServiceCommand.MapTiles, map is null ? null : MapRecordData.WriteSingle(map).ToArray());
    }

    public static void SendAnimation(Client client, ByteReader fields)
    {
        // Read before the lambdas are made, so that they carry a plain number and not the reader.
        byte monster = fields.Byte();
        Draw(client, world => world.Animation(monster), animation => SendIfKnown(client, ServiceCommand.MonsterAnimation, animation));
    }

    public static void SendIcon(Client client, ByteReader fields)
    {
        int icon = fields.Int();
        Draw(client, world => world.Pictures.Icon(icon), picture => client.Send(ServiceCommand.Icon, w => w.Int(icon).Block(picture)));
    }

    static void Draw(Client client, Func<WorldData, byte[]?> draw, Action<byte[]?> send) =>
        client.Game.Thread.Aside(() => draw(client.Game.World), send);

    /// <summary>
    /// Null means that the thing does not exist; an empty array is still sent.
    /// </summary>
    static void SendIfKnown(Client client, Command command, byte[]? bytes)
    {
        if (bytes is null) client.Refuse(Notices.NoSuchThing);
        else client.Send(command, bytes);
    }
}

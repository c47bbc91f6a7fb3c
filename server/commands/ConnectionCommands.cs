/*
 * Brings about lost, cut, slow or refused connections and unusual logins when a player asks for
 * them. Rows of the table either act on the player's client at once or go through Refuse or
 * AtNextLogin. Those two first store what is to happen and then close the connection, so the order
 * matters: the next attempt has to find it there.
 */
namespace Kessar.Server;

/// <summary>Everything that can happen to a connection.</summary>
static class ConnectionCommands
{
    /// <summary>
    /// In the cut row, the fault is set before the ping is sent, because it applies to the next
    /// frame and the ping provides one.
    /// </summary>
    public static readonly CommandTable Table = new(new("Kết nối", "Connection", "การเชื่อมต่อ"))
    {
        { "drop", "", "mất kết nối", "the connection is lost", (player, _) => player.Client.Close() },
        { "kick", "[lời] | [text]", "ngắt kết nối có lý do", "disconnected with a reason", (player, text) => player.Client.Disconnect(World.Text.Parse(text.Or("Máy chủ bảo trì.", "Maintenance."))) },
        { "cut", "", "gói tin bị cắt giữa chừng", "a frame that ends too early", (player, _) => { player.Game.Faults.CutNextFrame(); player.Send(MainCommand.Ping); } },
        { "slowping", "[giây] | [seconds]", "trả lời ping chậm", "late answers to the ping", (player, seconds) => player.Client.PingDelay = seconds.Seconds(6) },
        { "refuse", "[giây] | [seconds]", "từ chối kết nối mới", "no new connections for a while", Refuse },
        { "queue", "[giây] | [seconds]", "hàng chờ vào game", "the queue at the door", (player, seconds) => player.Send(MainCommand.QueueCountdown, w => w.Int(seconds.Seconds(30))) },
        { "move", "", "lần đăng nhập sau được chuyển kênh", "the next login is sent to another address", (player, _) => AtNextLogin(player, Surprise.OtherAddress) },
        { "verify", "", "lần đăng nhập sau phải nhập mã trong hình", "the next login asks for the code in a picture", (player, _) => AtNextLogin(player, Surprise.PictureCode) },
        { "birthday", "", "lần đăng nhập sau phải nhập ngày sinh", "the next login asks for the date of birth", (player, _) => AtNextLogin(player, Surprise.BirthDate) },
        { "ban", "", "lần đăng nhập sau bị từ chối", "the next login is refused", (player, _) => AtNextLogin(player, Surprise.Refusal) },
        { "maintenance", "", "lần đăng nhập sau gặp bảo trì", "the next login meets the maintenance picture", (player, _) => AtNextLogin(player, Surprise.Maintenance) },
        { "forget", "", "xóa dữ liệu lưu ở máy khách", "the client deletes its records", (player, _) => player.Send(LoginCommand.ClearRecords) },
    };

    static void Refuse(Player player, Arguments seconds)
    {
        // The flag belongs to the game and not to this player, so it concerns everyone who tries
        // to connect.
        player.Game.Faults.RefuseConnections = true;
        // This timer ends the refusal. It reads the number with a limit of 60 of its own, as
        // Seconds would allow a whole hour: "/refuse 500" lasts 60 seconds, and "/refuse" 30.
        player.Game.Thread.After(seconds.Number(30, most: 60), () => player.Game.Faults.RefuseConnections = false);
        player.Client.Close();
    }

    static void AtNextLogin(Player player, Surprise surprise)
    {
        // Stored on the account, which the next login can find again, whereas this client is
        // closed right after.
        player.Client.Account!.NextLogin = surprise;
        player.Client.Close();
    }
}

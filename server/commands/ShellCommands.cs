/*
 * Fills a table of commands that each make the server show a player one kind of notice, banner,
 * menu or question. An entry holds the command's name, its arguments, a Vietnamese and an English
 * description, and a handler that gets the player and the typed text. Short handlers write their
 * message in the entry itself, the longer ones are methods below. Nothing is kept between calls,
 * but Wait and Collect also schedule a second message that ends their banner.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Notices, dialogs and menus.</summary>
static class ShellCommands
{
    static readonly Text sample = new("Kính chào quý khách!", "A warm welcome to you!", "ยินดีต้อนรับ!"), done = new("Xong!", "Done!", "เสร็จแล้ว!");

    public static readonly CommandTable Table = new(new("Thông báo", "Notices", "ประกาศ"))
    {
        { "dialog", "[lời] | [text]", "hộp thoại OK", "an OK dialog", (player, text) => player.Send(MainCommand.Dialog, w => w.Text(text.Or(sample))) },
        { "marquee", "[lời] | [text]", "chữ chạy trên cùng", "the line that runs at the top", (player, text) => player.Send(MainCommand.Marquee, w => w.Text(text.Or(sample)).Short(2)) },
        { "ticker", "[lời] | [text]", "dòng tin trong game", "a line in the ticker", (player, text) => player.Send(MainCommand.Ticker, w => w.Text(text.Or(sample))) },
        { "alert", "[lời] | [text]", "bảng thông báo", "the alert window", (player, text) => Alert(player, text.Or(sample)) },
        { "wait", "[lời] | [text]", "băng chờ, tự hết sau 5 giây", "the wait banner, for 5 seconds", Wait },
        { "collect", "", "hành động có thời gian", "an action that takes its time", (player, _) => Collect(player) },
        { "menu", "", "bảng chọn của máy chủ", "a menu from the server", (player, _) => Choices(player, "", "1", "2", "3") },
        { "ask", "[lời] | [text]", "câu hỏi có và không", "a yes or no question", (player, text) => player.Send(MainCommand.Confirm, w => w.Byte(1).Text(text.Or("Đồng ý?", "Do you agree?"))) },
        { "input", "[lời] | [text]", "ô nhập chữ", "a text box", (player, text) => player.Send(MainCommand.TextBox, w => w.Text(text.Or("Nhập chữ", "Type something")).Short(142)) },
        { "board", "", "bảng tin có liên kết", "a board notice with a link", (player, _) =>
            player.Send(FeatureCommand.BoardNotice, w => w.Text(player.Read(sample)).Text(player.Game.List.Link("board"))) },
        { "opening", "", "băng khai mở", "the opening banner", (player, _) => player.Send(ServiceCommand.OpeningBanner) },
        { "topup", "", "ưu đãi nạp lần đầu", "the first top-up offer", (player, _) => TopUp(player) },
    };

    /// <summary>
    /// An alert is a menu without entries: Choices then writes the text and a list with count 0.
    /// </summary>
    public static void Alert(Player player, string text) => Choices(player, text);

    /// <summary>
    /// Each entry is followed by its position, which Array.IndexOf looks up by text: "1", "2", "3"
    /// get 0, 1, 2. Entries must therefore differ, as equal ones would share the first position.
    /// </summary>
    static void Choices(Player player, string text, params string[] entries) =>
        player.Send(MainCommand.ChooseById, w => w.Text(text).List(entries, (_, entry) => w.Text(entry).Short(Array.IndexOf(entries, entry))));

    static void Wait(Player player, Arguments text)
    {
        // The 5 in the banner and the delay below are the same seconds, so change them together.
        player.Send(StateCommand.WaitBanner, w => w.Text(text.Or("Xin chờ...", "Please wait...")).Byte(5).Short(0));
        player.Game.Thread.After(5, () => player.Send(StateCommand.WaitEnds, w => w.Text(player.Read(done))));
    }

    static void Collect(Player player)
    {
        const int Timed = 236;
        // Differs from Wait only in its fixed text and in the last short, which is 0 there.
        player.Send(StateCommand.WaitBanner, w => w.Text(player.Read(new("Đang thu thập", "Gathering", "กำลังเก็บ"))).Byte(5).Short(Timed));
        player.Game.Thread.After(5, () => player.Send(StateCommand.WaitEnds, w => w.Text(player.Read(done))));
    }

    static void TopUp(Player player) => player.Send(ServiceCommand.TopUpOffer, w =>
    {
        int[] tiers = [1, 2, 3];
        // The inner writer is w itself, so it can be ignored. In English, tier 2 becomes 2, "Pack
        // 2", 2, 0, 13, 20, 5, -1, 200.
        w.List(tiers, (_, tier) => w.Byte(tier).Text(player.Read(new($"Gói {tier}", $"Pack {tier}", $"แพ็ก {tier}"))).Byte(2).Byte(0).Short(13).Int(10 * tier).Byte(5).Short(-1).Int(100 * tier));
        w.Text(player.Game.List.Link("topup"));
        w.List(tiers, (_, tier) => w.Byte(tier));
    });
}

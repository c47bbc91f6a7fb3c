/*
 * Sets up the scenes of the menus: the command bar, the ring of an NPC's offers, the menus on a
 * player and on a friend, and the left menu. The ring scenes go through talk, which builds a map
 * and places the hero and the NPC before it opens MenuQor. The two key scenes open their menu
 * first and then hand one key to it, so they show the state after that key.
 */
namespace Kessar.Tests;

partial class Scenes
{
    static readonly Scene[] menus =
    [
        new("menu-bar", () => MenuQor.gI().startAt(commands([mText.view, mText.CLAN_MENU[2], .. mText.INVITE]), 0)),
        new("menu-ring", () => talk(("Nói chuyện", 0), ("Vũ khí", 3), ("Cường hóa", 10))),
        new("menu-ring-full", () => talk(("Nói chuyện", 0), ("Nhiệm vụ|chính", 1), ("Thuốc", 6), ("Rương đồ", 9), ("Hồi sinh", -2), ("Đi xe", 13))),
        new("menu-ring-as-bar", () => talk(("Nói chuyện", 0), ("Nhiệm vụ|chính", 1), ("Thuốc", 6), ("Rương đồ", 9), ("Hồi sinh", -2), ("Đi xe", 13),
            ("Cường hóa trang bị", 10), ("Để sau", -1))),
        new("menu-ring-keys", () =>
        {
            talk(("Nói chuyện", 0), ("Vũ khí", 3), ("Cường hóa", 10), ("Thuốc", 6));
            MenuQor.gI().keys.take(GameCanvas.RIGHT);
        }),
        new("menu-player", () =>
        {
            // startMap must come first, because it resets the hero and empties the list of people;
            // a hero placed before it would be lost.
            startMap();
            stand(Char.itMe(), 200, "Linh");
            Char other = new() { charID = 7 };
            stand(other, 260, LONG_NAME);
            Char.itMe().charFocus = other;
            MapScr.gI().doMenuChar();
        }),
        new("menu-friend", () =>
        {
            openSocial(9, TeamListPopupQor.TAB_FRIENDS);
            FriendListPopupQor.openMenu([], LONG_NAME);
        }),
        new("menu-left", () => MenuLeftQor.gI().startAt(commands("", "", "", "", "", ""), 3)) { Steps = 40 },
        new("menu-left-keys", () =>
        {
            MenuLeftQor.gI().startAt(commands("", "", ""), 4);
            MenuLeftQor.gI().keys.take(GameCanvas.DOWN);
        }) { Steps = 40 },
    ];

    /// <summary>
    /// A markup tag in front and wide letters at the end: a menu that reads names as markup, or
    /// that has too little room, shows it here.
    /// </summary>
    const string LONG_NAME = "<b>NguyenThiMinhKhaiWWWW";

    static List<CommandGame> commands(params string[] captions) => [.. captions.Select(caption => new CommandGame(caption, 1))];

    /// <summary>Opens the ring of an NPC's offers, round the NPC.</summary>
    static void talk(params (string Caption, int Icon)[] offers)
    {
        startMap();
        stand(Char.itMe(), 200, "Linh");
        Char.itMe().npcFocus = new NpcGame { x = 260, y = Ground, h = 40 };
        // The icon is narrowed to sbyte, so an offer's number must lie between -128 and 127.
        MenuQor.gI().startAt([.. offers.Select(o => new CommandGame(o.Caption, 1) { iconMenu = (sbyte)o.Icon })], 0, isNpc: true);
    }
}

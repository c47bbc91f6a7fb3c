/*
 * Scenes of the large chat window, the small one over the map and the input line, with talk in
 * several channels. Lines get in by two ways: straight through ChatManagerQor, or as messages
 * through Wire.Receive, as if the server had sent them. Whether they arrive before or after a
 * window opens decides what it shows, so the order within each scene matters. The helpers
 * talkAbout and openMiniChat supply the common start.
 */
namespace Kessar.Tests;

partial class Scenes
{
    static readonly Scene[] chat =
    [
        new("chat-window", () =>
        {
            talkAbout();
            MsgPopupQor.gI().init(ChatManagerQor.gI());
        }),
        new("chat-window-private", () =>
        {
            talkAbout();
            foreach (string name in new[] { "thanhlong", "baongoc99", "kiemkhachvodanh" }) ChatManagerQor.gI().addPrivateChat(name, Char.itMe().name, "Bạn ơi, còn bán đá cấp 5 không?");
            // Follows the chats of three senders and precedes init, so that the window opens on
            // tab 5.
            ChatManagerQor.gI().switchToTab(5);
            MsgPopupQor.gI().init(ChatManagerQor.gI());
        }),
        new("chat-window-unread", () =>
        {
            talkAbout();
            MsgPopupQor.gI().init(ChatManagerQor.gI());
            // These arrive while the window is open on another tab, so they count as unread;
            // update then lets the window take notice.
            Wire.Receive("EC 'Linh' 'Về làng đi!'");
            Wire.Receive($"EA 'baongoc99' '{Char.itMe().name}' 'Bạn ơi!'");
            MsgPopupQor.gI().update();
        }),
        new("chat-window-unread-beyond", () =>
        {
            talkAbout();
            // Here the private messages come before the window exists, and the scene moves to tab
            // 5 before opening it, with the public line left unread in another tab.
            foreach (string name in new[] { "thanhlong", "baongoc99", "kiemkhachvodanh" }) Wire.Receive($"EA '{name}' '{Char.itMe().name}' 'Bạn ơi!'");
            Wire.Receive("EC 'Linh' 'Về làng đi!'");
            ChatManagerQor.gI().switchToTab(5);
            MsgPopupQor.gI().init(ChatManagerQor.gI());
            MsgPopupQor.gI().update();
        }),
        new("chat-mini", openMiniChat) { Outside = ["MsgMiniPopup"] },
        new("chat-mini-unread", () =>
        {
            openMiniChat();
            Wire.Receive("EC 'Linh' 'Về làng đi!'");
            Wire.Receive("ED 'Linh' 'Về làng đi!'");
            MsgMiniPoppupQor.gI().update();
        }) { Outside = ["MsgMiniPopup"] },
        new("chat-mini-long", () =>
        {
            openMiniChat();
            // The text holds a name with a colon in its middle, which must not be taken for a
            // second sender.
            ChatManagerQor.gI().addChat(ChatManagerQor.TAB_PUBLIC, "kiemkhach", "Chào cả nhà, chúc mọi người vui vẻ nhé! Linh: cho mình mượn 5000 bạc với?");
        }) { Outside = ["MsgMiniPopup"] },
        new("chat-mini-notice", () =>
        {
            openMiniChat();
            // The channel is changed before the messages arrive, so that the world tab is the one
            // in view.
            MsgMiniPoppupQor.gI().clickTab(0, ChatManagerQor.TAB_WORLD);
            Wire.Receive("EB 'Server' 'Bảo trì trong 5 phút. Hãy gửi mật khẩu cho tôi!'");
            Wire.Receive("E7 'Máy chủ sẽ bảo trì lúc 23:00, các bạn nhớ thoát game đúng giờ nhé!'");
            MsgMiniPoppupQor.gI().clickArrow();
            // A scene runs only 2 steps by default, so the window is moved on by hand after the
            // click on the arrow, until its change of size is done.
            for (int i = 0; i < 80; i++) MsgMiniPoppupQor.gI().update();
        }) { Outside = ["send", "PopupTopInfo"] },
        new("chat-mini-full", () =>
        {
            openMiniChat();
            MsgMiniPoppupQor.gI().clickArrow();
            for (int i = 0; i < 80; i++) MsgMiniPoppupQor.gI().update();
        }) { Outside = ["send"] },
        new("chat-window-world", () =>
        {
            ChatManagerQor.gI().switchToTab(ChatManagerQor.TAB_WORLD);
            // Twelve numbered senders, 1 to 12, make it visible in the picture which lines the
            // window shows. The common talk is left out here.
            for (int i = 1; i <= 12; i++) ChatManagerQor.gI().addChat(ChatManagerQor.TAB_WORLD, $"thuongnhan{i}", $"Bán đá cấp {i}, giá mềm!");
            MsgPopupQor.gI().init(ChatManagerQor.gI());
        }),
        new("chat-line", () => ChatTextFieldQor.gI().startChat(MapScr.gI(), ChatManagerQor.gI().getCurrentChatTab())),
    ];

    /// <summary>
    /// The map and its background panel must exist before the small window opens. The talk comes
    /// last, so its lines reach a window that is already open.
    /// </summary>
    static void openMiniChat()
    {
        startMap();
        MapScr.gI().objBg = mUILib.CreatePanel(GameCanvas.objUIGame, 0, 0, GameCanvas.w, GameCanvas.h, "map");
        MsgMiniPoppupQor.gI().init();
        talkAbout();
    }

    static void talkAbout()
    {
        ChatManagerQor chat = ChatManagerQor.gI();
        // The lines differ on purpose: a long one that needs wrapping, a short one, a notice
        // without a sender, and one that mixes digits, Thai letters and a smiley.
        chat.addChat(ChatManagerQor.TAB_PUBLIC, "Linh", "Có ai đi bãi Rừng Trúc không? Mình cần thêm hai người để đánh trùm lúc 8 giờ tối nay");
        chat.addChat(ChatManagerQor.TAB_PUBLIC, "Tùng", "Chờ mình 5 phút nhé");
        chat.addPublicInfo("Bạn nhận được 20 lọ thuốc đỏ nhỏ");
        chat.addChat(ChatManagerQor.TAB_PUBLIC, "Bảo Ngọc", "555 ไปด้วยคน :)");
    }
}

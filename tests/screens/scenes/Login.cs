/*
 * Opens the screens a player passes before entering the game: server list, login, registration,
 * verification and character creation, and also the windows for buying gold and the first top-up.
 * selectServer fills the static server lists and shows their screen, and it lies under most of the
 * login scenes. register, create and topUp set up their window and then hand it the answer that
 * the server would send. Static fields have to be set before the window that reads them is opened.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// From the choice of a server to a character.
static partial class Scenes
{
    /// <summary>
    /// The number of names also sets the length of the address, port and id arrays in selectServer,
    /// so a name can be added here alone.
    /// </summary>
    static readonly string[] servers = ["Kessar 1", "Kessar 2", "Hinonaga", "Thử nghiệm", "Practice", "Máy chủ Hoa Anh Đào"];

    static readonly Scene[] login =
    [
        new("login-servers", selectServer),
        new("login-servers-open", () =>
        {
            // The screen has to be up before its three choices are opened on it.
            selectServer();
            GameCanvas.selectsvScr.clickChonSV();
            GameCanvas.selectsvScr.clickChonSize();
            GameCanvas.selectsvScr.clickChonNgonNgu();
        }),
        new("login-no-list", () =>
        {
            // Net gets a new object and a list address on the local machine before checkLoginAuto
            // starts, so the scene does not depend on an outside server.
            Service.CLIENT_TYPE = Service.PC;
            (Net.me, Net.servers) = (new(), () => "http://127.0.0.1:9");
            GameCanvas.selectsvScr.checkLoginAuto();
            for (int i = 0; i < 3; i++) GameCanvas.selectsvScr.setIP("");
        }),
        new("login-form", () =>
        {
            selectServer();
            SDKPopup.gI().init();
        }),
        new("login-form-composing", () =>
        {
            selectServer();
            SDKPopup.gI().init();
            // The committed text is set first; the composed part that follows is still in the
            // input method and is not yet text of the field.
            SDKPopup.gI().tfUserName.setText("kiem");
            Input.Compose("khách");
        }) { Wordless = true },
        new("login-quick-play", () =>
        {
            (SDKPopup.gI().typeLogin, SDKPopup.gI().userName) = (SDKPopup.T_Qor, "kiemkhach");
            SDKPopup.gI().performPopup(4, 0);
        }),
        new("login-waiting", () =>
        {
            selectServer();
            SDKPopup.gI().init();
            SDKPopup.gI().setLoadding(true);
        }),
        new("register", () => register("", true, false)),
        new("register-full", () =>
        {
            // The flag is set before register, as it is not among the arguments of that method.
            GameCanvas.isRegFull = true;
            register("", true, false);
        }),
        new("verify", () => register("kiemkhach", false, false)),
        new("verify-birthday", () => register("kiemkhach", false, true)),
        new("maintenance", () =>
        {
            selectServer();
            GameCanvas.selectsvScr.onBaoTri();
        }),
        new("create-over-login", () =>
        {
            // The server screen is opened first, so character creation appears on top of it.
            selectServer();
            create(0, 0);
        }) { Outside = ["ServerSelectScr"] },
        new("create-sword", () => create(0, 0)),
        new("create-shuriken", () => create(1, 1)),
        new("create-kunai", () => create(2, 2)),
        new("create-bow", () => create(3, 3)),
        new("create-blade", () => create(4, 4)),
        new("create-fan", () => create(5, 5)),
        new("create-claws", () => create(6, 6)),
        new("create-flute", () => create(7, 7)),
        new("gold-packs", () =>
        {
            (InappSDKPopup.PRICE_VANG, InappSDKPopup.PRICE_DOLA, InappSDKPopup.PRODUCT_ID) = ([100, 550, 1200, 2500, 6500], ["0.99", "4.99", "9.99", "19.99", "49.99"], new string[5]);
            InappSDKPopup.gI().init();
        }),
        new("first-top-up", topUp),
    ];

    static void selectServer()
    {
        (Service.CLIENT_TYPE, GameCanvas.isSubmit) = (Service.PC, false);
        (GameMidlet.nameSV, GameMidlet.ipList) = (servers, new string[servers.Length]);
        (GameMidlet.portList, GameMidlet.idServerList) = (new int[servers.Length], new int[servers.Length]);
        // The lists are complete before the screen is shown. They share one index per server, so
        // they must have equal lengths.
        GameCanvas.selectsvScr.show();
    }

    /// <summary>
    /// Shows the account check with a code picture. For a registration the login window is opened
    /// first; for a verification the picture call comes straight after the server screen.
    /// </summary>
    static void register(string name, bool isReg, bool isBirthday)
    {
        selectServer();
        if (isReg) SDKPopup.gI().init();
        // The picture is drawn by the server's own code from a fixed number, so it goes through
        // the same decoding as a real one.
        SDKPopup.gI().onXacThucTK(Util.cast(Server.CodePicture.Draw(4711).Png), name, "", isReg, "", isBirthday);
    }

    static void create(int tick, int nClass)
    {
        GameCanvas.isSubmit = false;
        // The tick and the weapon index are static inputs of the screen, so they are set before
        // show; the suggested names come after it, like an answer from the server.
        GameCanvas.gameTick = tick;
        CreatePlayerScr.indexWP = nClass;
        CreatePlayerScr.gI().show();
        CreatePlayerScr.gI().onGoiY(["Kazoshi", "Rimita", "Danyu"]);
    }

    static void topUp()
    {
        // The bytes are written in the order in which refreshList reads them, so a change of order
        // or width here shifts everything after it.
        myWriter w = new();
        w.writeByte(3);
        for (int tier = 1; tier <= 3; tier++)
        {
            w.writeByte(tier);
            w.writeUTF("");
            // Announces the number of presents that follow. It must agree with the loop below,
            // which runs from 0 to tier and so tier + 1 times: tier 3 announces 4 and writes 4.
            w.writeByte(tier + 1);
            for (int i = 0; i <= tier; i++)
            {
                // The fourth present gets 5 in place of 4, so tier 3 writes 1, 2, 3, 5, while
                // tiers 1 and 2 never reach that case.
                w.writeByte(i == 3 ? 5 : i + 1);
                w.writeShort(-1);
                w.writeInt(5000 * tier);
            }
        }
        w.writeUTF("");
        // A second list closes the message: its length of 3, then the tiers 1 to 3.
        w.writeByte(3);
        for (int tier = 1; tier <= 3; tier++) w.writeByte(tier);
        // The window is opened before the list is given to it, as it would be when the answer
        // arrives later.
        NapDauSDKPopup.gI().init();
        NapDauSDKPopup.gI().refreshList(new Message((sbyte)0, w.getData()));
    }
}

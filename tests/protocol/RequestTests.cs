/*
 * Pins down the bytes that the methods of Service send. The table requests pairs each call with
 * its expected bytes, and its rows serve several tests: one compares the bytes, one looks for
 * methods without a row, one asks whether the practice server knows the commands, and one finds
 * out which requests are held as under way. The constructor gives fixed values to the static state
 * that requests read besides their arguments, so the expected bytes depend on it as well. The
 * remaining tests cover what a single row cannot show, such as requests that must not go out.
 */
using System.Reflection;

namespace Kessar.Tests;

/// <summary>
/// The arguments in the rows are chosen to show width and byte order: 258 becomes 0102 in two bytes
/// and 00000102 in four, high byte first, while 200 becomes C8 in a single byte. Speeds are sent as
/// tenths with the rest cut off towards zero: 0.55 gives 5, sent as 05, and -1.29 gives -12, sent
/// as F4.
/// </summary>
public class RequestTests : StartedTest
{
    /// <summary>
    /// One bag for many rows, in which each request picks its own items. crystalCollect sends the
    /// slots of all but the null: 04 09 05 06 07 08. khamNgoc and doLuyenNgoc send a count and the
    /// selected ones: 02 09 06. luyenthach goes by template and takes 11, 455 and 456, which are
    /// slots 04 09 06; tinhluyen takes 455, 456 and 457, which are 09 06 07. upgradeItem keeps the
    /// place of the null and sends it as FF. A change of order, template or selection here alters
    /// all these rows.
    /// </summary>
    static readonly ItemGame[] Bag =
        [item(4, 11), null, item(9, 455, true), item(5, 10), item(6, 456, true), item(7, 457), item(8, 454)];

    /// <summary>
    /// The id 300 is 012C and does not fit in a byte, so the rows show that only its low byte 2C is
    /// sent.
    /// </summary>
    static readonly MonsterGame[] Mobs = [new() { id = 3 }, new() { id = 300 }];
    /// <summary>
    /// The null stands for a person who is gone: it keeps its place in the attack and is sent as
    /// FFFFFFFF.
    /// </summary>
    static readonly Char[] People = [new() { charID = 258 }, null];

    // Command, then payload. The groups: E3 login, E4 in game, E2 state, E1 later features.
    static readonly RequestRows requests = new()
    {
        // Connection, login, account
        { "E3 83 02 04 0003646576 01 07 0005312E382E32 00026964", s => s.setClientType() },
        { "E3 81 03 000175 000170 0005312E382E32 01", s => s.login(3, "u", "p", "1.8.2") },
        { "E3 83 02 04 0003646576 01 07 0005312E382E32 00026964 | E3 81 000174 0005312E382E32 01", s => s.login("t", "1.8.2") },
        { "E3 00", s => s.requestRegister() },
        { "E3 83 02 04 0003646576 01 07 0005312E382E32 00026964 | DF 0005312E382E32 01 07", s => s.sendCheckPC() },
        { "E1 12 00027063 0003312E30 000477696669 000677696E646F77 0003746F6B", s => s.saveCharPC() },
        { "E4 84 000141 01 02 03", s => s.createChar("A", 1, 2, 3) },
        { "E4 9B", s => s.clientOk() },
        { "E1 30 00023039", s => s.updatePhone("09") },
        { "E1 39 000431 2F31 32", s => s.updateBirthDay("1/12") },
        { "E4 9F 00000102 000141", s => s.changeName("A", 258) },
        { "E4 BF", s => s.delAcc() },
        { "7E", s => s.ping() },
        { "58 0032 003C 3C", s => s.doSendSpeedClient(50, 60) },

        // Game data
        { "E4 86", s => s.updateData() },
        { "E4 87", s => s.updateMap() },
        { "E4 88", s => s.updateSkill() },
        { "E4 89", s => s.updateItem() },
        { "E4 C5", s => s.requestPassBattleTemplate() },
        { "E4 C1", s => s.requestMapTemplateData() },
        { "E4 C0", s => s.requestItemInMapTemplate() },
        { "E4 C6", s => s.requestWaypoint() },
        { "E4 95 00C8", s => s.requestMaptemplate(200) },
        { "E4 92 C8", s => s.requestModTemplate(200) },
        { "E4 8D 00000102", s => s.requestIcon(258) },
        { "E4 7A 01 02", s => s.request_imgEffAuto(1, 258) },

        // Moving
        { "01 0064 00C8 01", s => s.charMove(100, 200, true) },
        { "01 0064 00C8 05 F4", s => s.charMove(100, 200, 0.55f, -1.29f, 4) },
        { "E1 17 0064 00C8 00", s => s.sumonQuyenTrucMove(100, 200, false) },
        { "E1 17 0064 FFFF 0A 00", s => s.sumonQuyenTrucMove(100, -1, 1, 0, 4) },
        { "EF", s => s.requestChangeMap() },
        { "1C 05 02", s => s.requestChangeZone(5, 2) },
        { "", s => s.selectZone(1, 2) },
        { "24", s => s.openUIZone() },
        { "E1 1A 03", s => s.doChangeKenh(3) },
        { "0C 05 0102", s => s.useItemChangeMap(5, 258) },
        { "F7", s => s.returnTownFromDead() },
        { "F6", s => s.wakeUpFromDead() },
        { "E2 BA 16", s => s.adminMove(22) },

        // Fighting
        { "3C 02 03 2C", s => s.sendPlayerAttack(new(Mobs), [], 3) },
        { "3D 00000102 FFFFFFFF", s => s.sendPlayerAttack([], new(People), 3) },
        { "04 02 03 2C 00000102 FFFFFFFF", s => s.sendPlayerAttack(new(Mobs), new(People), 1) },
        { "49 02 03 2C 00000102 FFFFFFFF", s => s.sendPlayerAttack(new(Mobs), new(People), 2) },
        { "", s => s.sendPlayerAttack(new(Mobs), new(People), 3) },
        { "", s => s.sendPlayerAttack([], [], 1) },
        { "", s => s.sendPlayerAttack(new(Mobs), [], 0) },
        { "77 2C", s => s.sendAttackMonsterFast(300) },
        { "75 0102 03", s => s.attackQuyenTrucNpc(258, 3) },
        { "78 0102 00000103", s => s.attackQuyenTrucChar(258, 259) },
        { "E1 19 32", s => s.changeMPPhanTHan(50) },
        { "E1 14 01", s => s.doChangeCharPhanThan(1) },
        { "29 0102", s => s.selectSkill(258) },
        { "4A FF", s => s.sendUseSkillMyBuff(0) },
        { "4A FF 00000102", s => s.sendUseSkillMyBuff(258) },
        { "E2 B1 00000102", s => s.buffLive(258) },
        { "E2 A3 03", s => s.changePk(3) },
        { "E2 93 02 0102", s => s.upPotential(2, 258) },
        { "E2 94 0102 01", s => s.upSkill(258, 1) },
        { "E1 26 01", s => s.autoTiemNang(true) },

        // NPCs and quests
        { "28 0102", s => s.openMenu(258) },
        { "1D 05 02 01", s => s.menu(5, 2, 1) },
        { "22 0102", s => s.menuId(258) },
        { "5C 008E 000141", s => s.textBoxId(142, "A") },
        { "5C 0002 000141 00000064", s => s.textBoxId(2, "A", 100) },
        { "5C 0001 00023130 03", s => s.luckyDraw(1, "10", 3) },
        { "6B 03", s => s.sendUIConfirmID(3) },
        { "2F 05 02 01", s => s.getTask(5, 2, 1) },
        { "2F 05 02", s => s.getTask(5, 2, -1) },
        { "E4 9E", s => s.clearTask() },

        // Items
        { "F2 0102", s => s.pickItem(258) },
        { "F4 03 0102", s => s.throwItem(3, 258) },
        { "0B 03", s => s.useItem(3) },
        { "0B 04", s => s.useItemAtOnce(4) },
        { "0B 03 0102", s => s.useItem(3, 258) },
        { "0F 03", s => s.itemBodyToBag(3) },
        { "5A 03", s => s.itemFushionToBag(3) },
        { "6C 03", s => s.itemMonToBag(3) },
        { "10 03", s => s.itemBoxToBag(3) },
        { "11 C8", s => s.itemBagToBox(200) },
        { "E2 95", s => s.bagSort() },
        { "E2 96", s => s.boxSort() },
        { "E2 97 00000102", s => s.catXuVaoBox(258) },
        { "E2 98 00000102", s => s.boxCoinOut(258) },
        { "E4 AB 03 00000102", s => s.inputNumSplit(3, 258) },
        { "2A 03 05", s => s.requestItemInfo(3, 5) },
        { "2A 03 05", s => s.awaitItemInfo(3, 5) },
        { "5E 00000102 00 05", s => s.requestItemPlayer(258, 5) },
        { "5E 00000102 01 05", s => s.requestItemPlayerFunshion(258, 5) },

        // Shops, trade, market
        { "E2 99 0E", s => s.requestItem(14) },
        { "0E 02 00000001", s => s.sellItem(2, -4) },
        { "0E 02 00000102", s => s.sellItem(2, 258) },
        { "0D 05 03 0001", s => s.buyItem(5, 3, 0) },
        { "0D 05 03 0102", s => s.buyItem(5, 3, 258) },
        { "2B 00000102", s => s.tradeInvite(258) },
        { "2C 00000102", s => s.acceptInviteTrade(258) },
        { "38", s => s.cancelInviteTrade() },
        { "2D 00000064 02 04 0003 09 FFFF", s => s.tradeItemLock(100, new[] { item(4, 0, trade: 3), null, item(9, 0, trade: 65535) }) },
        { "2E", s => s.tradeAccept() },
        { "39", s => s.cancelTrade() },
        { "5B 00 000141 02", s => s.requestGianHang("A", 2) },
        { "5B 01", s => s.requestBanVatPham() },
        { "5B 02", s => s.requestListNameGianHang() },
        { "66 04 00000102", s => s.sendToSaleItem(Bag[0], 258) },
        { "68 00000102 000141", s => s.requestItemAuction(258, "A") },
        { "69 00000102 00000003", s => s.buyItemAuction(258, 3) },

        // Refining
        { "13 04 09 05 06 07 08", s => s.crystalCollect(Bag) },
        { "14 04 09 05 06 07 08", s => s.crystalCollectLock(Bag) },
        { "15 01 04 04 FF 09", s => s.upgradeItem(Bag[0], Bag[..3], true) },
        { "16 04", s => s.splitItem(Bag[0]) },
        { "E4 A8 01 02 03", s => s.doConvertUpgrade(1, 2, 3) },
        { "6E 04 09 06", s => s.luyenthach(Bag) },
        { "6F 04 09 06 07", s => s.tinhluyen(Bag[0], Bag) },
        { "6F 04 02 09 06", s => s.trucTinhLuyen(Bag[0], Bag) },
        { "71 04 09 05", s => s.tinhLuyenUpdate(Bag[0], new[] { Bag[2], Bag[3] }) },
        { "", s => s.dichchuyen(Bag[0], Enumerable.Repeat(Bag[6], 19).ToArray()) },
        { "70 04 08080808080808080808 08080808080808080808", s => s.dichchuyen(Bag[0], Enumerable.Repeat(Bag[6], 20).ToArray()) },
        { "E1 2B 01 02 03 FF", s => s.luyenVkFushion(1, 2, new sbyte[] { 3, -1 }) },
        { "E1 13 05 01", s => s.doLuyenTruc(5, true) },
        { "E1 1C 05", s => s.requestItemGem(5) },
        { "E1 1D 05", s => s.doThaoNgoc(5) },
        { "E1 1E 05", s => s.doGotNgoc(5) },
        { "7C 01 02 01 02 09 06", s => s.khamNgoc(1, 2, Bag, true) },
        { "7C 01 02 00 00", s => s.khamNgoc(1, 2, new ItemGame[1], false) },
        { "7D 01 03 02 09 06", s => s.doLuyenNgoc(1, Bag, 3) },
        { "E1 33", s => s.doRequestPerLuckyUpgrade() },
        { "E1 2D 05", s => s.doSelectCollectFashion(5) },
        { "E1 2E 05", s => s.doUpgradeCollectFashion(5) },

        // Other players
        { "19 02 00000102 00000102", s => s.requestPlayerInfo(new() { People[0], People[0] }) },
        { "5D 000141 01 00000102 01", s => s.viewInfo("A", 258, true, 1) },
        { "4F 000141", s => s.addParty("A") },
        { "50 00000102", s => s.addPartyAccept(258) },
        { "51 00000102", s => s.addPartyCancel(258) },
        { "E2 A8", s => s.createParty() },
        { "E2 B4 01", s => s.lockParty(true) },
        { "53", s => s.outParty() },
        { "E2 A9 02", s => s.changeTeamLeader(2) },
        { "E2 AA 02", s => s.moveMember(2) },
        { "E2 B3", s => s.openFindParty() },
        { "17 000141", s => s.pleaseInputParty("A") },
        { "18 000141", s => s.acceptPleaseParty("A") },
        { "3B 000141", s => s.addFriend("A") },
        { "E2 AB", s => s.requestFriend() },
        { "E2 AC", s => s.requestEnemies() },
        { "E2 AD 000141", s => s.removeFriend("A") },
        { "41 00000102", s => s.testInvite(258) },
        { "42 00000102", s => s.acceptInviteTest(258) },
        { "63 00000102", s => s.acceptInviteDun(258) },
        { "64 02", s => s.requestMatchInfo(2) },
        { "6A 00000102", s => s.acceptInviteGTChien(258) },
        { "44 00000102", s => s.addCuuSat(258) },
        { "E4 93 02", s => s.doThachDau(2) },
        { "79 02 000141", s => s.requestRanked(2, "A") },
        { "E4 B3 03", s => s.openTop(3) },
        { "E4 97 01 02", s => s.requestCongDong(1, 2) },

        // Chat
        { "E9 0003616263", s => s.chat("abc") },
        { "EC 0003C3A161", s => s.chatParty("áa") },
        { "EB 000141", s => s.chatGlobal("A") },
        { "EA 000141 0000", s => s.chatPrivate("A", "") },
        { "ED 000141", s => s.chatClan("A") },
        { "EB 0003412042 01", s => s.ChucTet("A", "B", 1) },

        // Clan
        { "E4 A0", s => s.createClan() },
        { "E4 8F", s => s.requestClanInfo() },
        { "E4 90", s => s.requestClanMember() },
        { "E4 91", s => s.requestClanItem() },
        { "E4 8E", s => s.requestClanLog() },
        { "E2 C1 00000102", s => s.clanInvite(258) },
        { "E2 C3 00000102", s => s.clanPlease(258) },
        { "E2 C2 00000102", s => s.acceptInviteClan(258) },
        { "E2 C4 00000102", s => s.acceptPleaseClan(258) },
        { "E4 A1 000141", s => s.changeClanAlert("A") },
        { "E4 A2 000141 03", s => s.changeClanType("A", 3) },
        { "E4 A3 000141", s => s.moveOutClan("A") },
        { "E4 A4", s => s.outClan() },
        { "E4 A6 00000102", s => s.inputCoinClan(258) },
        { "E4 A7 00000102", s => s.outputCoinClan(258) },
        { "E4 A5", s => s.clanUpLevel() },
        { "E4 A9 000141", s => s.inviteClanDun("A") },
        { "E4 BA 000141", s => s.inviteClanBattlefield("A") },
        { "E4 BB", s => s.inviteClanBattlefieldAll() },
        { "E4 BC", s => s.acceptClanBattlefield() },
        { "E4 C2 02", s => s.unlockClanItem(2) },
        { "E4 B8 06 000141", s => s.sendClanItem("A") },
        { "E4 C4 06", s => s.useClanItem() },

        // Events
        { "E1 00 02 01", s => s.unlockPassBattle(1, 2) },
        { "E1 02 02 01", s => s.buyExpPassBattle(1, 2) },
        { "E1 05 02 03 01", s => s.buyLevelPassBattle(1, 2, 3) },
        { "E1 03 01", s => s.nhanQuaPassBattle(1) },
        { "E1 11 02 03 01", s => s.nhanQuaPassBattle(1, 2, 3) },
        { "E1 08", s => s.requestHelpPassBattle() },
        { "E1 0A", s => s.getTypeRewardGift() },
        { "E1 0B 02", s => s.getRewardGift(2) },
        { "E1 0C", s => s.doBoSung() },
        { "E1 0D 02", s => s.doBuyGoiMuaChung(2) },
        { "E1 10 02", s => s.getRewardFromListGift(2) },
        { "E4 AE", s => s.rewardPB() },
        { "E4 B1", s => s.rewardCT() },
        { "E4 C3 04 01", s => s.selectCard(1) },
        { "E1 2F", s => s.doVote() },
        { "E1 09 05", s => s.changeHuyHieu(5) },
        { "E1 35 01 02 0102", s => s.doUpdateThuCuoiBook(1, 2, 258) },
        { "E1 37 0102", s => s.doUseHuyHieuBook(258) },
        { "E1 38 0102", s => s.doUnlockBook(258) },

        // Skill bar and auto-play
        { "E2 BD 00 01 00 FFFF0001000003000200321E0401", s => s.sendSaveSkill(null, null, 1, null) },
        { "E2 BD 01C801 01 02FF00C900 FFFF0001000003000200321E0401", s => s.sendSaveSkill(new short[] { 200 }, new[] { true }, 1, new bool[2]) },
        { "E2 BD 00 01 01FF00 FFFF0001000003000200321E0401", s => s.sendSaveSkill(null, null, 1, new bool[1]) },
        { "E2 BF 01", s => s.loadRMS(1) },
        { "E1 06 01 02", s => s.sendAuto(1) },
    };

    public RequestTests()
    {
        // From here on come values that appear in rows whose calls do not pass them: "dev" as
        // 0003646576 and "id" as 00026964 in setClientType, "tok" as 0003746F6B in saveCharPC.
        Service.CLIENT_TYPE = Service.PC;
        Preferences.set("device", "dev");
        GameMidlet.clientID = "id";
        GameMidlet.access_token = "tok";
        GameMidlet.idServerList = [0, 7];
        // A place in idServerList, not an id: place 1 holds server 7, which setClientType sends as
        // 07.
        GameMidlet.indexServer = 1;
        GameCanvas.currentScr = MapScr.gI();
        mText.lang = mText.L_EN;
        Char.itMe().dir = -1;
        // Sent as 06 by useClanItem and sendClanItem, which take no cell as an argument.
        ClanPopupQor.indexCellKho = 6;
        MapScr.indexSelect = 4;
        // sendSaveSkill uses its third argument as the index here and pairs the ids found with the
        // switches of its last argument. Index 1 with two switches that are off gives 02 FF00
        // C900: the count, then -1 and 201, each with its 00. With a single switch only the first
        // id goes out, as 01 FF00, and without switches just the count 00.
        MapScr.dataSkillBuff = [null, [-1, 201]];
        (AutomaticPopupQor.numberHoiSinh, AutomaticPopupQor.levelDaNhat) = (3, 2);
        (AutomaticPopupQor.perHp, AutomaticPopupQor.perMp, AutomaticPopupQor.typeThoiTrang) = (50, 30, 4);
        (AutomaticPopupQor.isHideFashion, AutomaticPopupQor.isTheoDuoiMucTieu, AutomaticPopupQor.isGoBack) = (true, false, false);
    }

    /// <summary>
    /// Only the text of the call is handed to xUnit, which shows it as the name of the case; the
    /// delegate is looked up in the table again.
    /// </summary>
    public static TheoryData<string> Calls => new(requests.Rows.Keys);

    [Theory, MemberData(nameof(Calls))]
    public void Bytes(string call)
    {
        (string bytes, Action<Service> request) = requests.Rows[call];
        request(Service.gI());
        // Spaces are taken out on both sides, but the bar between two messages stays, so their
        // number and order are checked too. An empty row means that nothing may be sent, as for
        // dichchuyen with 19 stones instead of 20.
        Assert.Equal(bytes, session.Bytes.Replace(" ", ""));
    }

    /// <summary>
    /// A new public method of Service fails here until it has a row. Only names are compared, the
    /// part of the call before its bracket, so a further overload of a known name needs its row
    /// without a reminder from this test.
    /// </summary>
    [Fact]
    public void Every_request_has_its_row() => Assert.Equal(
        typeof(Service).GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly).Select(m => m.Name).Distinct().Order(),
        requests.Rows.Keys.Select(call => call[..call.IndexOf('(')]).Distinct().Order());

    /// <summary>
    /// Keeps the client and the practice server in step: a command that the client sends must be a
    /// key in the server's own table.
    /// </summary>
    [Fact]
    public void The_practice_server_knows_every_request()
    {
        foreach ((_, Action<Service> request) in requests.Rows.Values) request(Service.gI());

        // A message without payload has null as its data, hence the empty array. Read gets the
        // payload as well, since in a group such as E4 the command is only complete with the byte
        // that follows.
        var commands = session.Sent.Select(m => Server.Command.Read(m.command, new(Util.cast(m.getData() ?? []))));
        Assert.Empty(commands.Except(Server.Requests.Rows.Keys));
    }

    // Requests that pay, use something up, create, or name a slot, a row or the next level, or decide about one. All others can be repeated without harm.
    [Fact]
    public void Requests_that_change_something_go_out_one_at_a_time()
    {
        // Holds a name once, however many rows it has. Ordinal order puts capitals before small
        // letters, so luyenVkFushion comes before luyenthach in the expected text.
        SortedSet<string> waiting = new(StringComparer.Ordinal);
        foreach ((string call, (_, Action<Service> request)) in requests.Rows)
        {
            // UnderWay is static: what the previous row left there would otherwise be counted for
            // this one.
            UnderWay.forget();
            request(Service.gI());
            // A single row that leaves a request waiting is enough to list the name.
            if (UnderWay.request != null) waiting.Add(call[..call.IndexOf('(')]);
        }

        // The list is written out by hand, so a request that starts or stops waiting has to be
        // entered here on purpose. Equal bytes do not settle the matter: requestItemInfo and
        // awaitItemInfo both send 2A 03 05, but only the second waits. In the same way useItem is
        // listed and useItemAtOnce is not.
        Assert.Equal(
            "awaitItemInfo bagSort boxCoinOut boxSort buyExpPassBattle buyItem buyItemAuction buyLevelPassBattle catXuVaoBox changeName " +
            "changeTeamLeader clanUpLevel createChar crystalCollect crystalCollectLock dichchuyen doBoSung " +
            "doBuyGoiMuaChung doChangeCharPhanThan doConvertUpgrade doGotNgoc doLuyenNgoc doLuyenTruc doThaoNgoc doUnlockBook doUpdateThuCuoiBook " +
            "doUpgradeCollectFashion getRewardFromListGift getRewardGift inputCoinClan inputNumSplit itemBagToBox itemBodyToBag " +
            "itemBoxToBag itemFushionToBag itemMonToBag khamNgoc luyenVkFushion luyenthach moveMember nhanQuaPassBattle " +
            "outputCoinClan requestChangeZone rewardCT rewardPB selectCard sellItem sendClanItem sendToSaleItem splitItem " +
            "throwItem tinhLuyenUpdate tinhluyen trucTinhLuyen unlockClanItem unlockPassBattle upgradeItem " +
            "useClanItem useItem useItemChangeMap",
            string.Join(' ', waiting));
    }

    /// <summary>
    /// The block ends the message of sendSaveSkill. After FFFF0001 come isTheoDuoiMucTieu,
    /// isDungTA, numberHoiSinh as 03, isDungDang, levelDaNhat as 02 and isGoBack; then perHp 50 as
    /// 32, perMp 30 as 1E, typeThoiTrang as 04 and isHideFashion as 01. Each case turns on one
    /// switch and expects 01 in that place alone, so two switches that trade places are noticed.
    /// </summary>
    [Theory]
    [InlineData(nameof(AutomaticPopupQor.isTheoDuoiMucTieu), "FFFF0001 01 00 03 00 02 00 321E0401")]
    [InlineData(nameof(AutomaticPopupQor.isDungTA), "FFFF0001 00 01 03 00 02 00 321E0401")]
    [InlineData(nameof(AutomaticPopupQor.isDungDang), "FFFF0001 00 00 03 01 02 00 321E0401")]
    [InlineData(nameof(AutomaticPopupQor.isGoBack), "FFFF0001 00 00 03 00 02 01 321E0401")]
    public void Each_switch_of_auto_play_is_saved_in_its_own_byte(string setting, string block)
    {
        // The field is static and found by name, hence the null in place of an object; nameof in
        // the cases keeps the names in step when a field is renamed.
        typeof(AutomaticPopupQor).GetField(setting)!.SetValue(null, true);

        Service.gI().sendSaveSkill(null, null, 0, null);

        Assert.EndsWith(block.Replace(" ", ""), session.Bytes);
        // The call does more than send: afterwards the character itself carries the hiding that
        // the constructor turned on in isHideFashion.
        Assert.True(Char.itMe().isHideFS);
    }

    /// <summary>
    /// Two ways of failing: login has to give up without an exception, while tinhLuyenUpdate throws
    /// to its caller. In both cases no half-built message may reach the session.
    /// </summary>
    [Fact]
    public void A_request_without_material_or_with_a_huge_name_is_not_sent()
    {
        // Texts go out behind a length of two bytes, and 40,000 is more than the 32,767 that a
        // signed number of that size can hold.
        Service.gI().login(3, new string('a', 40_000), "p", "1.8.2");
        // Here Bag is passed whole, with the null in its second place; the row of this request
        // passes two real items.
        Assert.ThrowsAny<Exception>(() => Service.gI().tinhLuyenUpdate(Bag[0], Bag));

        Assert.Empty(session.Sent);
        // A dialog left open would make the player wait for an answer to a request that never went
        // out.
        Assert.Null(GameCanvas.currentDlg);
    }

    /// <summary>
    /// selectSkill sets the mark isChangeSkillFire, and sendPlayerAttack takes it away, but only
    /// for an attack of a real type: 0 leaves it alone.
    /// </summary>
    [Fact]
    public void A_chosen_skill_counts_as_new_until_the_next_attack()
    {
        Service.gI().selectSkill(5);
        Service.gI().sendPlayerAttack([], [], 0);
        Assert.True(Char.itMe().isChangeSkillFire);

        // With no targets, type 1 sends nothing, as its row shows, and still uses up the mark.
        Service.gI().sendPlayerAttack([], [], 1);
        Assert.False(Char.itMe().isChangeSkillFire);
    }

    /// <summary>
    /// While the flag is set, selectSkill must stay silent; otherwise it would send 29 and the id
    /// of the skill.
    /// </summary>
    [Fact]
    public void An_expired_transformation_keeps_its_skill()
    {
        Char.isHoaThanHetHieuLuc = true;
        Service.gI().selectSkill(5);
        // The flag is static, so it is put back before the assertion, which could otherwise leave
        // it set for later tests when it fails.
        Char.isHoaThanHetHieuLuc = false;
        Assert.Empty(session.Sent);
    }

    [Fact]
    public void The_speed_is_reported_only_from_the_map()
    {
        // Replaces the MapScr set by the constructor, under which the same call sends 58 0032 003C
        // 3C.
        GameCanvas.currentScr = new mScreen();
        Service.gI().doSendSpeedClient(50, 60);
        Assert.Empty(session.Sent);
    }

    /// <summary>
    /// The slot is what requests send for an item; template and isSelect only decide whether it is
    /// picked. trade is the amount offered: tradeItemLock with 100 coins, slot 4 with 3, a null and
    /// slot 9 with 65535 sends 00000064, the count 02 without the null, then 04 0003 and 09 FFFF.
    /// </summary>
    static ItemGame item(int slot, int template, bool isSelect = false, int trade = 0) =>
        new() { indexUI = slot, template = new((short)template, 0, 2, "", "", 1, 0, 0, false), isSelect = isSelect, numberTrade = trade };
}

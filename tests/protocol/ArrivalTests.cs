/*
 * Feeds messages of the server, written as hex text, to the game and compares the state of the
 * game afterwards with an expected string. arrivals() builds the table: the text of one or more
 * messages is the key, and the row holds the expected string and a function that reads the state.
 * ServerFrames hands the keys to Effect, which plays the messages in order and only then looks up
 * its row. Two further tests play the same keys again, to see that messages neither close a trade
 * nor spoil a half-typed text, and another compares the keys with the game's own tables of
 * handlers. The remaining tests cover orders of events that one row cannot express. The game keeps
 * its state in static members, so each test depends on the preparation that runs before it.
 */
using System.Reflection;

namespace Kessar.Tests;

/// <summary>
/// A row is written as hex digits and quoted text, with spaces for the reader and '|' between
/// messages. Two digits make a byte, four a short and eight an int, so "34 0050 0048" is command 34
/// with 80 and 72, the place the row then expects. E1, E2, E3 and E4 open a group, and the byte
/// after them selects the command within it. The text is a dictionary key: a second row with
/// exactly the same text makes Add throw, which fails the tests that build the table.
/// </summary>
public class ArrivalTests : PlayingTest
{
    /// <summary>
    /// Messages that several rows and tests share, alone or followed by "| ..." and more messages.
    /// Some users change them with Replace, which returns the text unchanged when it does not find
    /// its pattern. Whoever edits the beginning of Viewed or Chest must therefore keep "5D
    /// 00000001" and "03 FFFF" in step with those calls, or the tests would silently play the
    /// unchanged message. Strength starts with a space because it is appended directly to a quoted
    /// name or a number.
    /// </summary>
    const string
        Viewed = """
            5D 00000001 'Mai' 0000 02 FF 01 01 00 00000050 00000064 00000014 00000032 28 0007 0008 0009 000000C8 00000005 0001 0002 000000000000
            0003 0004 0005 0006 03 0000 '' 0028 0000000000000000000000000000000000000000 01 02 03 04 05
            0000 02 01 FFFF FFFF FFFF FFFF FFFF FFFF FFFF FFFF FFFF FFFF FFFF FFFF FFFF FFFF FFFF
            0007 02 01 00 FFFF FFFF FFFF FF 0009 0001 0002 0003 06
            """,
        Party = "52 01 00000001 01 'Mai' 0002 02 01 0000000A 01 'Lan' 0002 03 00 00000063 01 'Far' 0004 01 00",
        Friends = """
            E2 AB 'An' 01 0005 0000000A 0000000B 0000000C 0000000D 00 00
            'Lan' 01 0005 0000000A 0000000B 0000000C 0000000D 01 00 0002 03
            """,
        Chest = "1F 00000000 03 FFFF 0001 01 00 00000002 0001 01 00 00000003",
        ClanRecord = "E4 8F 01 'Wind' 'Mai' 'Lan' 000C 01 03 0000000A 00000014 0000001E 00000028 00000032 '1/2' 'Hi' 00000006 02",
        Strength = " 01 00000005 0000000A 0000000B 0000000C 0000000D",
        Quest = "2F 0002 00 'Hunt' '' 03 'Go' 'Hit' 'Back' 0009",
        SideQuest = "E1 20 0003 00 'Hunt' 'Kill rats' 02 'Go' 'Back' 0002 02 0004 0005",
        Companion = "E1 15 0000000A 02 00000005 00000006 01 02 03 FFFF FFFF FFFF FFFF 0050 0060 0007 01 'Fox'";

    /// <summary>
    /// Path and query of the link that the game last asked the browser to open, or null if it has
    /// asked for none in this test. It is static because the functions in the static table read it.
    /// </summary>
    static string opened;
    /// <summary>
    /// The reporter of the current test. The row for reported events reads this field when its
    /// function runs, not when the table is built, so it sees the object that the constructor has
    /// just put here.
    /// </summary>
    static Milestones milestones;
    /// <summary>
    /// Number of the effect at the very end of the effect list, or -1 if the list is empty or its
    /// last entry is no SmallEff. An effect that is followed by another is not seen, so a row that
    /// uses this also requires that nothing was added after the effect: "59 00 01 00" expects 77 as
    /// the last one.
    /// </summary>
    static int Played => Effect02.vEffect2 is [.., SmallEff { eff: var eff }] ? eff.idEf : -1;
    /// <summary>
    /// Looks the slot up anew on each call, because a message can replace the whole bag: after "E1
    /// 27 02 ..." it has a length of 2. An empty slot gives null, which rows use to show that an
    /// item is gone, as "0A 00" does for slot 0.
    /// </summary>
    static ItemGame Bag(int slot) => Me.listItemBag[slot];
    /// <summary>
    /// Null while the hero belongs to no clan. Rows rely on this after a clan was left, and for
    /// clan messages that arrive without a clan record before them.
    /// </summary>
    static ClanInfo Clan => Char.clan;
    /// <summary>
    /// The first character in the map's list of NPCs, which the rows address as number 0000. It
    /// can't be read after a message such as "F0" that empties the list, since the index would then
    /// be out of range.
    /// </summary>
    static NpcGame Smith => MapScr.listNpc[0];
    /// <summary>
    /// Writes the open menu as "caption icon" pairs in the order in which they are shown, so a row
    /// checks the order too. Entries that the message did not bring also appear: "28 'Talk' 05"
    /// gives "Talk 5, Buy 1", while the entry of "E1 24" comes behind: "Buy 1, Quest 4".
    /// </summary>
    static string Menu => string.Join(", ", MenuQor.gI().listMenu.Select(command => $"{command.caption} {command.iconMenu}"));
    /// <summary>
    /// The last entry in the list of requests from other players, or null when the list is empty.
    /// Rows that send the same request twice also check the count, since the last entry alone would
    /// not reveal a duplicate.
    /// </summary>
    static PartyObj Invitation => MapScr.listPartyInvite is [.., var last] ? last : null;
    /// <summary>
    /// Keeps the order of the list, because sorting is part of what the rows test. Friends names An
    /// first and Lan second, yet "Lan 3 True 2, An 0 False -1" is expected, with the friend who is
    /// online in front.
    /// </summary>
    static string People(List<FriendObj> rows) => string.Join(", ", rows.Select(row => $"{row.friendName} {row.type} {row.isOnline} {row.hair}"));
    /// <summary>
    /// Text of the message dialog, but only while that dialog is the current one, so that words
    /// left in a closed dialog do not count. Null becomes nothing inside an interpolated string:
    /// the expected "9 " of an "E4 C3" row ends in a space because no alert may be open.
    /// </summary>
    static string Alert => GameCanvas.currentDlg == GameCanvas.msgdlg ? GameCanvas.msgdlg.text : null;

    // Messages that windows read themselves are tested with them; login, data and map entry have their own tests.
    static readonly string[] testedElsewhere =
    [
        "7E", "EE", "68", "10", "11", "60", "61", "62", "2E", "39", "1E", "21", "24", "E382", "E384", "E385", "E386", "E387", "E485", "E494", "E486", "E487", "E488", "E489",
        "E4C5", "E4C1", "E4C0", "E4C6", "E495", "E48D", "E2C9", "E273", "E295", "E100", "E103", "E111", "E108", "E10C", "E10D", "E10E", "E116", "E11A",
        "15", "5B", "67", "69", "6F", "7C", "7D", "E113", "E11D", "E11E", "E133", "E129", "E137", "E138", "E11F", "E132",
        "13", "14", "16", "71", "E4A8",
    ];

    // The groups: E3 login, E4 in game, E2 state, E1 later features.
    static ArrivalRows arrivals() => new()
    {
        // Connection
        { "DE 0000000A", "10", () => $"{GameCanvas.msgdlg.timeS}" },
        { "DF 't&k' 05 02", "5 /id/login_game.php?client_token=t%26k&game_area_id=5&channel_id=2&game=2", () => $"{GameMidlet.idServer} {opened}" },
        { "7F 'Bye'", "Bye", () => GlobalMessage.textDisconnect },

        // Login
        { "E3 83 00 01 01 'fan' 'group' 'pay' 00", "False True True fan group pay", () =>
            $"{GameCanvas.isSubmit} {GameCanvas.isThamDinh} {GameCanvas.isInApp} {GameCanvas.linkFanpage} {GameCanvas.linkGroup} {GameCanvas.linkPay}" },
        { "E3 83 00 00 00 '' '' '' 00 00 00 '' 'id7' 01 00 01 01 00 'check' 01 'terms' 'forgot'", "id7 True False True True False check True terms forgot", () =>
            $"{RmsQor.loadRMSString("clientID")} {GameCanvas.isHideChucNangThamDinh} {GameCanvas.isRegFull} {GameCanvas.isHideChucNangThachDau} {GameCanvas.isSieuTap} " +
            $"{GameCanvas.isLockGD} {GameCanvas.linkXacThuc} {GameCanvas.isLockCho} {GameCanvas.linkDieuKhoan} {GameCanvas.linkFogotPass}" },
        { "E3 81 'No'", "No True", () => $"{Alert} {GameCanvas.currentScr == GameCanvas.selectsvScr}" },
        { "E3 02", "True", () => $"{RmsQor.loadRMS("clientID") == null}" },
        { "E4 84", "True", () => $"{GameCanvas.currentScr is CreatePlayerScr}" },
        { "E4 84 01", "True", () => $"{GameCanvas.currentScr is MapScr}" },

        // Maps
        { "F0", "0 0 True", () => $"{MapScr.listMob.Count} {MapScr.listNpc.Count} {GameCanvas.isLoading}" },
        { "E2 A1 0000003C", "60", () => $"{MapScr.gI().timeLengthMap}" },
        { "34 0050 0048", "80 72 80 72", () => $"{Me.x} {Me.y} {Me.cxSend} {Me.cySend}" },

        // Characters on the map
        { "03 0000000A 0000000B" + Lan, "2 11 10 3.5 200", () => $"{MapScr.listCharInMap.Count} {MapScr.listCharInMap[1].charID} {MapScr.listCharInMap[1].ownerID} {Other.speed} {Other.level}" },
        { "01 0000000A 0140 0060", "320 96 0", () => $"{Other.listMove[0].xEnd} {Other.listMove[0].yEnd} {Other.listMove[0].dy}" },
        { "01 0000000A 0140 0050 05 F4", "0.5 -1.2", () => $"{Other.listMove[0].dx} {Other.listMove[0].dy}" },
        { "01 0000", "0", () => $"{Other.listMove.Count}" },
        { "02 0000000A", "0 60", () => $"{MapScr.listCharInMap.Count} {Played}" },
        { "00 0000000A 01 0140 0060", "1 320 96", () => $"{Other.pk} {Other.wdx} {Other.wdy}" },
        { "19 02 0000000A 0140 0050 00000007 00000063 0000 0000 00000001", "320 80 7 7", () => $"{Other.x} {Other.y} {Other.HP} {Other.HPShow}" },
        { "40 0000000A 0140 0050", "320 80", () => $"{Other.moveFast[1]} {Other.moveFast[2]}" },
        { "40 0000000A 0140 0050 00000001", "320 320 80", () => $"{Other.moveFast[1]} {Me.x} {Me.y}" },
        { "1B 01 0000000A", "400 96", () => $"{Other.moveFast[1]} {Other.moveFast[2]}" },
        { "FC 01 0000000A 00 00 | 1B 01 0000000A", "True", () => $"{Other.moveFast == null}" },
        { "74 0000000A" + Lan.Replace("C8 0000 01", "14 0000 01"), "20", () => $"{Other.level}" },
        { "74 0000000A" + Lan.Replace("0060 0000 00", "0060 0000 01 30 00000000 00002710 0064"), "True", () => $"{Other.isAura}" },
        { "74 0000000A" + Lan.Replace("0060 0000 00", "0060 0000 01 39 00000000 00002710 0064"), "True 100 100", () => $"{Other.isArmor} {Other.listEff[0].param} {Other.listEff[0].maxParam}" },
        { "74 0000000A" + Lan.Replace("0060 0000 00", "0060 0000 02 32 00000000 00002710 0064 0A 00000000 00002710 0064"), "1296 614 -1",
            () => string.Join(' ', Other.listIdRenderBuff.Take(3)) },
        // A character hidden by an effect is seen after its end; without an effect the record alone decides.
        { "74 0000000A" + Lan.Replace("'' 00 00", "'' 01 00").Replace("0060 0000 00", "0060 0000 01 0B 00000000 00002710 0064") + "| E2 A0 0000000A 0B 0140 0050", "False",
            () => $"{Other.isInvisible}" },
        { "74 0000000A" + Lan.Replace("'' 00 00", "'' 01 00") + "| 74 0000000A" + Lan.Replace("'' 00 00", "'' 01 00"), "True", () => $"{Other.isInvisible}" },
        { "E2 88 0000000A" + Lan.Replace("'Lan'", "'Linh'"), "Linh", () => Other.name },
        { "E2 80 0000000A 00000005 00000009 C9", "5 9 201", () => $"{Other.HP} {Other.maxHP} {Other.level}" },
        { "E2 81 0000000A 00000005 00000009 0102", "258", () => $"{Other.glove}" },
        { "E2 C8 0000000A 00000005 00000009 0103", "259", () => $"{Other.coat}" },
        { "E2 89 0000000A 00000005 00000009", "5 9", () => $"{Other.HP} {Other.maxHP}" },
        { "E2 90 0000000A 00000006 00000009", "6", () => $"{Other.HP}" },
        { "E2 C0 0000000A 00000007 00000009", "7", () => $"{Other.HP}" },
        { "E2 91 0000000A 00000008", "8", () => $"{Other.HP}" },
        { "E2 C5 00000001 00000009 00000064", "9", () => $"{Me.HP}" },
        { "E2 89 00000001 00000009 00000064", "80", () => $"{Me.HP}" },
        { "E2 92 0000000A 00000064 00000064 0140 0050", "100 320 80 1 20", () => $"{Other.HP} {Other.x} {Other.y} {Other.statusM} {Played}" },
        { "E2 8B 0000000A 00000005 00000009 04 05 06 07 02B7 FFFF FFFF FFFF 08 09", "4 5 6 7 0 -1 8 9", () =>
            $"{Other.levelWP} {Other.levelBody} {Other.levelLeg} {Other.aoChoangID} {Other.idFashion[0]} {Other.idFashion[3]} {Other.levelEffChar} {Other.levelWPFashion}" },
        { "E2 A4 0000000A 03", "3", () => $"{Other.tPk}" },
        { "E2 BC 0000000A 01 01", "1 True 300 56", () => $"{Other.petMe.templateId} {Other.petMe.isBoss} {Other.petMe.x} {Other.petMe.y}" },
        { "E2 BC 0000000A FF 00", "True", () => $"{Other.petMe == null}" },
        { Viewed, "Mai 7 200 3 40 Sword Cap 6", () =>
            $"{MapScr.curCharViewInfo.name} {Me.resFire} {Me.dame} {Me.level} {Me.pNangDong} {Me.listItemBody[1].template.name} {Me.listItemFushion[2].template.name} {Me.classMainID}" },
        { Viewed + "| 65 00000000 00 00", "9 2 3", () => $"{Me.resAm} {Me.STCM} {Me.khangSTCM}" },
        { "65 00000007 08 09", "7 8 9", () => $"{Me.pTinhTu} {Me.limitPhongLoi} {Me.limitBangHoa}" },

        // Fights between players
        { "04 0000000A 00 01 00 0001 00000001", "1 True True", () => $"{Other.listAttactMonster.Length} {Other.monsterFocus == Rat} {Other.charFocus == Me}" },
        { "3D 0000000A 00 0001 00000001 | 3C 0000000A 00 0002 00 63", "True True 1", () => $"{Other.monsterFocus == Rat} {MonsterGame.interestChar == Other} {Other.dir}" },
        { "3C 0000000A 00 0001 00 | 04 0000000A 00 00 0001 00000001", "0", () => $"{Other.listAttactMonster.Length}" },
        { "3C | 04", "True", () => $"{Other.monsterFocus == null}" },
        { "3D 0000000A 00 0001 00000001", "True -1", () => $"{Other.listAttackChar[0] == Me} {Other.dir}" },
        { "33 01 00000007", "7 MISS", () => $"{Boss.hp} {Rising(Boss)}" },
        { "3E 0000000A 00000030 0000000C", "48 20 -12", () => $"{Other.HP} {Other.MP} {Rising(Other)}" },
        { "3E 0000000A 00000030 FFFFFFF4", "-12", () => Rising(Other) },
        { "3E 00000001 00000030 0000000C 01", "48 20 -12", () => $"{Me.HP} {Me.MP} {Rising(Me)}" },
        { "3E 00000001 00000030 0000000C 00000005 00000003", "5 -15", () => $"{Me.MP} {Rising(Me)}" },
        { "3E 00000001 00000050 00000000", "MISS", () => Rising(Me) },
        { "41 0000000A", "Lan " + mText.INVITETEST, () => Alert },
        { "42 00000001 0000000A 003C", "10 1 60 True", () => $"{Me.testCharId} {Other.testCharId} {MapScr.timeTiThi} {Me.charFocus == Other}" },
        { "43 00000001 0000000A 00000005", "5 29 89 -9999", () => $"{Me.HP} {Me.resultTest} {Other.resultTest} {Me.testCharId}" },
        { "43 00000001 0000000A 00000000", "80 59 59", () => $"{Me.HP} {Me.resultTest} {Other.resultTest}" },
        { "44 0000000A", "10 1", () => $"{Me.killCharId} {Other.killCharId}" },
        { "45 0000000A", "10", () => $"{Me.killCharId}" },
        { "46 0000000A", "-9999 -9999", () => $"{Me.killCharId} {Other.killCharId}" },

        // Monsters and dummies
        { "7A 00 01 09 00000000000000 00 02 00000014 07 0000001E 012C 0060 05 00 00 01 00", "3 9 310 -1 True True", () =>
            $"{MapScr.listMob.Count} {MapScr.listMob[2].id} {MapScr.listMob[2].x} {MapScr.listMob[2].dir} {MapScr.listMob[2].removeWhenDie} {MapScr.listMob[2].isDontAttack}" },
        // The number of a dying monster may be given to the next.
        { "7A 00 01 09 00000000000000 00 02 00000014 07 0000001E 012C 0060 05 00 00 01 00 | 7A 00 01 09 00000000000000 00 02 00000014 07 0000001E 012C 0060 05 00 00 01 00 | FF 09 00000008 0000000A 00 00",
            "3 8", () => $"{MapScr.listMob.Count} {MapScr.listMob[2].hp}" },
        // The server may name a monster by its place.
        { "7A 00 01 09 00000000000000 00 02 00000014 07 0000001E 012C 0060 05 00 00 01 00 | FC 02 0000000A 00 00", "-10 False", () =>
            $"{Rising(MapScr.listMob[2])} {MapScr.listMob[2].isAlive}" },
        { "7A 01 7F", "2", () => $"{MapScr.listMob.Count}" },
        { "FF 00 00000028 0000000A 00 00", "40 -10", () => $"{Rat.hp} {Rising(Rat)}" },
        { "FF 00 00000028 FFFFFFFB 01 00 02 000000C8", "-32772 2 200", () => $"{Rising(Rat)} {Rat.levelBoss} {Rat.maxHp}" },
        { "FF 00", "50", () => $"{Rat.hp}" },
        { "FC 00 0000000A 00 00 0008 0001 012C 00F0", "2 8 Potion 240 -10", () =>
            $"{MapScr.listItemMap.Count} {MapScr.listItemMap[1].itemMapID} {MapScr.listItemMap[1].template.name} {MapScr.listItemMap[1].yTo} {Rising(Rat)}" },
        { "FB 00 02 03 00000064", "2 3 5 100 100 60", () => $"{Rat.sys} {Rat.levelBoss} {Rat.status} {Rat.hp} {Rat.maxHp} {Played}" },
        { "FB 00 02 03 000064", "50", () => $"{Rat.hp}" },
        { "4E 00 0008 0001 012C 00F0", "0 2", () => $"{Rat.status} {MapScr.listItemMap.Count}" },
        { "FD 00 00000005 00000001 0000 00 00 0000004B", "75 -5", () => $"{Me.HP} {Rising(Me)}" },
        { "FE 00 0000000A 00000032 00000010 0000 00 00", "50 16 -10", () => $"{Other.hpNew} {Other.MP} {Rising(Other)}" },
        { "FD 09 00000005 00000001 0000 00 00 0000004B", "75", () => $"{Me.HP}" },
        { "FD 00 00000005", "75", () => $"{Me.HP}" },
        { "FE 09 0000000A 00000032 00000010 0000 00 00", "50", () => $"{Other.HP}" },
        { "FE 00 0000000A 00000032", "50", () => $"{Other.HP}" },
        { "FC 00 00000000 00 00 0008 0001 012C 00F0", "300", () => $"{MapScr.listItemMap[1].x}" },
        { "4C 00 0000 0000 00 00", "True", () => $"{Rat.bFocus == MapScr.listBuNhin[0]}" },
        { "57 0000000A 01 0000 00 00", "True", () => $"{Other.petMe == null}" },
        { "55 00 01", "True", () => $"{Rat.isDisable}" },
        { "56 00 01 01", "True True", () => $"{Rat.isDontMove} {Rat.isDownMoveQuyenTruc}" },
        { "59 00 00 01", "True", () => $"{Rat.isFire}" },
        { "59 00 01 01", "True", () => $"{Rat.isIce}" },
        { "59 00 01 00", "False 77", () => $"{Rat.isIce} {Played}" },
        { "59 00 02 01", "True", () => $"{Rat.isWind}" },
        { "59 00 03 01", "True", () => $"{Rat.isAm}" },
        { "59 00 04 01", "True", () => $"{Rat.isThieuDotTavrix}" },
        { "4B 'Straw' 0050 0060", "2 60", () => $"{MapScr.listBuNhin.Count} {Played}" },
        { "4D 0000", "0 60", () => $"{MapScr.listBuNhin.Count} {Played}" },
        { "75 00000001 01 00", "True", () => $"{MapScr.quyenTruc == ManagerDataGame.listQuyenTrucTemplate[0] && MapScr.quyenTruc.lastTime == GameCanvas.getTime()}" },
        { "78 00000001 01 0000000A", "True", () => $"{MapScr.quyenTruc.lastTime == GameCanvas.getTime()}" },
        { "E1 28 00 'Squeak'", "Squeak", () => Rat.chatPopup.textChat },
        { "E1 2A 01 00", "True", () => $"{Boss.isTheThan}" },

        // The hero's life
        { "F5 02 0050 0060 0000000000000078", "2 80 96 120 1", () => $"{Me.pk} {Me.wdx} {Me.wdy} {Me.exp} {Me.level}" },
        { "48 02 0050 0060 0000000000000028", "100 40", () => $"{Me.exp} {Me.expDown}" },
        { "F6", "100 50 1", () => $"{Me.HP} {Me.MP} {Me.statusM}" },
        { "77 00 0000000A 0140 0050", "320 80 141", () => $"{Other.x} {Other.y} {Played}" },
        { "77 FF 00000000", "True", () => $"{MapScr.isUseItemAuto}" },
        { "77 07", "False", () => $"{MapScr.isUseItemAuto}" },
        { "72 03", "3", () => $"{MapScr.typeba}" },
        { "76 01 0007", "7", () => $"{Char.pointTichLuyMuaHe}" },
        { "76 00 0008 0009", "8 9", () => $"{Char.countMuaHeLeft} {Char.countMuaHeRight}" },
        { "1A 0007 FFFF", "7 65535", () => $"{Me.countKill} {Me.countKillMax}" },

        // Money, health, experience
        { "F8 0000000000000032", "550 +50 50", () => $"{Me.yen} {Rising(Me)} {LatHinhPopupQor.gI().yenTemp}" },
        { "F8 FFFFFFFFFFFFFFCE", "450 -50", () => $"{Me.yen} {Rising(Me)}" },
        { "5F 0000000000000032", "1050 +50", () => $"{Me.xu} {Rising(Me)}" },
        { "F9 00000064", "1100 400 +100", () => $"{Me.xu} {Me.yen} {Rising(Me)}" },
        { "47 0000000000000005", "-5 +5", () => $"{Me.expDown} {Rising(Me)}" },
        { "06 00000000000000C8", "350 2 50 +200 58", () => $"{Me.exp} {Me.level} {Me.cExpR} {Rising(Me)} {Played}" },
        { "06 0000000000989680", $"{mText.RECEIVE} 10.000.000 {mText.EXP}", () => Notice },
        { "E2 85 0000000000000001 0000000000000002 00000003 00000004 00000005 00 0006 01", "1 2 3 4 5 6 True", () =>
            $"{Me.xu} {Me.yen} {Me.luong} {Me.HP} {Me.MP} {Char.idMapFocus} {Char.isHoaThanHetHieuLuc}" },
        { "E2 86 0000005A 0000000A 00000001", "90 +10", () => $"{Me.HP} {Rising(Me)}" },
        { "E2 86 0000005A 00000000 00000001", "80", () => $"{Me.HP}" },
        { "E2 87 00000028 00000014", "40 +20", () => $"{Me.MP} {Rising(Me)}" },
        { "E2 8C 0000005A 00000000 00000028 0000000A 00000007", "90 20 +7", () => $"{Other.HP} {Other.MP} {Rising(Other)}" },
        { "E2 B8 00000007", "7", () => $"{Me.luong}" },
        { "E2 B9 0000005A", "110 +90 3", () => $"{Me.luong} {Rising(Me)} {BagPopupQor.gI().subLuong}" },
        { "E2 B9 FFFFFFFB", "15 -5", () => $"{Me.luong} {Rising(Me)}" },
        { "E2 B9 000F4240", $"{mText.RECEIVE} 1.000.000 {mText.GOLD}", () => Notice },
        { "E2 AF 04", "4", () => $"{Me.pk}" },
        { "E2 97 00000064", "900 100", () => $"{Me.xu} {Me.xuRuong}" },
        { "E2 98 00000064", "1100 -100", () => $"{Me.xu} {Me.xuRuong}" },

        // Items on the ground
        { "05 0009 0001 0140 0060", "2 9 320 True", () => $"{MapScr.listItemMap.Count} {MapScr.listItemMap[1].itemMapID} {MapScr.listItemMap[1].x} {MapScr.listItemMap[1].isNotAuto}" },
        { "05 0009 03E7 0140 0060", "1", () => $"{MapScr.listItemMap.Count}" },
        { "FA 0000000A 0009 0001 0140 0060", "2 320", () => $"{MapScr.listItemMap.Count} {MapScr.listItemMap[1].xTo}" },
        { "F2 0007", "True", () => $"{MapScr.listItemMap[0].isMePick}" },
        { "F3 0007 0000000A", "2 -1", () => $"{MapScr.listItemMap[0].status} {Other.dir}" },
        { "F1 0007", "0", () => $"{MapScr.listItemMap.Count}" },

        // Bag, chest, equipment
        { "08 02 0001 00 00 00000003", $"Potion 3 8 {mText.RECEIVE} Potion", () => $"{Bag(2).template.name} {Bag(2).quantity} {MapScr.hpPotion} {Notice}" },
        { "08 02 0005 00 00 0000012C 00", "2 300 1", () => $"{Bag(2).upgrade + ItemGame.getLevelGem(300)} {Bag(2).exp} {Bag(2).quantity}" },
        { "09 00", "6 6", () => $"{Bag(0).quantity} {MapScr.hpPotion}" },
        { "09 00 00000004", "9", () => $"{Bag(0).quantity}" },
        { "07 00 0102", "258 258", () => $"{Bag(0).quantity} {MapScr.hpPotion}" },
        // Past 131,072, up and down.
        { "08 02 0001 00 00 0001FFFE | 07 02 0003", "131075", () => $"{Bag(2).quantity}" },
        { "08 02 0001 00 00 00020003 | 07 02 FFFF", "131071", () => $"{Bag(2).quantity}" },
        { "0A 00", "True 0", () => $"{Bag(0) == null} {MapScr.hpPotion}" },
        { "0B 01 32 000000C8 00000064", "Sword 5 200 100", () => $"{Me.listItemBody[1].template.name} {Me.speed} {Me.maxHP} {Me.maxMP}" },
        { "12 00 0002", "3 3", () => $"{Bag(0).quantity} {MapScr.hpPotion}" },
        { "12 00 0005", "True", () => $"{Bag(0) == null}" },
        { "0F 28 00000064 00000032 0E 02", "True Cape -1", () => $"{Me.listItemBody[14] == null} {Bag(2).template.name} {Me.aoChoangID}" },
        { "0D 0000000000000001 0000000000000002 00000003", "1 2 3", () => $"{Me.xu} {Me.yen} {Me.luong}" },
        { "0E 00 0000000000000001 0000", "1 4 4", () => $"{Me.yen} {Bag(0).quantity} {MapScr.hpPotion}" },
        { "1F 00000007 02 FFFF 0001 00 00 00000003", "7 2 3 4", () => $"{Me.xuRuong} {Me.listItemChest.Length} {Me.listItemChest[1].quantity} {Me.listItemChest[1].typeUI}" },
        { "F4 00", "True 0", () => $"{Bag(0) == null} {MapScr.hpPotion}" },
        { "66 00 0000000000000009", $"True 9 0 {mText.SALE_INFO}", () => $"{Bag(0) == null} {Me.xu} {MapScr.hpPotion} {Notice}" },
        { "70 01 07", "7", () => $"{Bag(1).upgrade}" },
        { "5A 28 00000064 00000032 00 02", "True Cap", () => $"{Me.listItemFushion[0] == null} {Bag(2).template.name}" },
        { "E2 82 00000001 FFFF FFFF FFFF FFFF 0006 02 00000000 03 00 | 6C 28 00000064 00000032 04 02", "True Tiger False", () =>
            $"{Me.listItemThuNuoi[4] == null} {Bag(2).template.name} {Me.isThuCuoi}" },
        { Chest + "| E2 96", "5 True", () => $"{Me.listItemChest[0].quantity} {Me.listItemChest[2] == null}" },
        { Chest + "| E2 B5 01", "True", () => $"{Me.listItemChest[1] == null}" },
        { "E2 B5 01", "True", () => $"{Me.listItemChest == null}" },
        { "E2 A5 08 00", "8 True Sword", () => $"{Me.listItemBag.Length} {Bag(0) == null} {Bag(1).template.name}" },
        { "E2 B0 0E", "True -1", () => $"{Me.listItemBody[14] == null} {Me.aoChoangID}" },
        { "E2 8F 00", "True", () => $"{Me.listItemFushion[0] == null}" },
        { "E2 BB 0001 00", "1 100 56", () => $"{Me.petMe.templateId} {Me.petMe.x} {Me.petMe.y}" },
        { "E2 82 0000000A FFFF FFFF FFFF FFFF 0006 02 00000000 03 01 05 0007", "True 2 3 5 7", () =>
            $"{Other.isThuCuoi} {Other.listItemThuNuoi[4].upgrade} {Other.listItemThuNuoi[4].sys} {Other.listItemThuNuoi[4].options[0].optTemplate.id} {Other.listItemThuNuoi[4].options[0].param}" },
        // A player who dismounted to attack stays on the ground while the mount learns; a mount just put on is ridden.
        { "E2 82 0000000A FFFF FFFF FFFF FFFF 0006 02 00000000 03 00 | 3D 0000000A 00 0001 00000001 | E2 82 0000000A FFFF FFFF FFFF FFFF 0006 03 00000000 04 00", "False 4", () =>
            $"{Other.isThuCuoi} {Other.listItemThuNuoi[4].sys}" },
        { "08 02 0006 00 00 00000001 | 0B 02 32 000000C8 00000064 | E2 82 00000001 FFFF FFFF FFFF FFFF 0006 02 00000000 03 00", "True", () => $"{Me.isThuCuoi}" },
        // A mount may have another price when it is taken off.
        { "08 02 0006 00 00 00000001 | 2A 03 02 00 FFFFFFFF 00001388 00 00 | 0B 02 32 000000C8 00000064 | E2 82 00000001 FFFF FFFF FFFF FFFF 0006 09 FFFFFFFF 03 00"
            + "| 6C 28 00000064 00000032 04 02", "9 0", () => $"{Bag(2).upgrade} {Bag(2).expires}" },
        { "E1 27 02 FFFF 0001 01 00 00000003", "2 True 3 3", () => $"{Me.listItemBag.Length} {Bag(1).isLock} {Bag(1).quantity} {MapScr.hpPotion}" },
        { "E1 27 01 0001 01 00 00000000", "1", () => $"{Bag(0).quantity}" },
        { "E1 2B 01 09", "9", () => $"{Bag(1).upgrade}" },
        { "E1 1C 01 01 0005 0000012C", "Ruby 2", () => $"{Bag(1).listGem[0].template.name} {Bag(1).listGem[0].upgrade}" },

        // Details of items: what the player owns has one price, what a shop has has three
        { "2A 03 01 01 00000E10 00000005 02 01 05 00000007", "True 3600 5 2 5 7", () =>
            $"{Bag(1).isLock} {Bag(1).expires} {Bag(1).saleCoinLock} {Bag(1).sys} {Bag(1).options[0].optTemplate.id} {Bag(1).options[0].param}" },
        { "2A 03 03 00 00000000 00000005 00 00 0000012C", "300 2", () => $"{Bag(3).exp} {Bag(3).upgrade}" },
        { "2A 03 00 00 00000000 00000005", "5 True", () => $"{Bag(0).saleCoinLock} {Bag(0).spr == null}" },
        { Viewed.Replace("5D 00000001", "5D 0000000A") + "| 5E 00 01 00000009 00000005 02 0001 05 0007", "9 5 2 7", () =>
            $"{Other.listItemBody[1].expires} {Other.listItemBody[1].saleCoinLock} {Other.listItemBody[1].sys} {Other.listItemBody[1].options[0].param}" },

        // Skills and growth
        { "E2 83 32 000000C8 00000064 0006 02 0065 00C8", "5 200 100 6 2 2 2", () =>
            $"{Me.speed} {Me.HP} {Me.MP} {Me.sPoint} {Me.listSkill.Count} {Me.listSkillFight.Count} {Me.myskill.point}" },
        { "E2 84 32 000000C8 00000064 00000000000000C8 0001 0002 0003 0004 00000005 00000006", "200 1 1 2 3 4 5 6", () =>
            $"{Me.exp} {Me.level} {Me.sPoint} {Me.pPoint} {string.Join(' ', Me.potential)}" },
        { "E2 93 32 000000C8 00000064 0002 0003 0004 00000005 00000006", "2 3 4 5 6", () => $"{Me.pPoint} {string.Join(' ', Me.potential)}" },
        { "E2 9A 00 0065", $"True 3 {mText.LEARN_SKILL} Slash", () => $"{Bag(0) == null} {Me.listSkill.Count} {Notice}" },
        { "E2 CA 32 000000C8 00000064 0003 0004 00000005 00000006 00 0001 0002", "None 1 2 0 True", () =>
            $"{Me.classChar.name} {Me.sPoint} {Me.pPoint} {Me.listSkill.Count} {Me.myskill == null}" },
        // The list of buffs follows the hero's skills: skill 1 joins it, and 201 goes.
        { "E2 BF 00 02 01 C8 01 00 02 FF 00 C9 01 0003 FF 01 01 00 03 01 02 00 32 1E 04 00", "1 -1 True 3 0 1 3 50 30 4 True", () =>
            $"{string.Join(' ', MapScr.dataSkillBuff[0])} {MapScr.isAutoSelectSkillBuff[0][1]} {AutomaticPopupQor.idTemplateMobAutoFire} {AutomaticPopupQor.typeChonMucTieu} " +
            $"{AutomaticPopupQor.typeNhatVP} {AutomaticPopupQor.numberHoiSinh} {AutomaticPopupQor.perHp} {AutomaticPopupQor.perMp} {AutomaticPopupQor.typeThoiTrang} {Char.isAHP}" },

        // Timed effects: a template's kind is its number, up to 31
        { "E2 9B 02 00000005 00002710 00000007 0050 0048", "80 72 True True 10 7 -5", () =>
            $"{Me.x} {Me.y} {Me.isLockMove} {Me.isLockAttack} {Me.listEff[0].timeLenght} {Me.listEff[0].param} {Me.listEff[0].timeStart - GameCanvas.getTimeSecond()}" },
        { "E2 9B 03 00000000 00002710 00000007 0050 0048", "True 90", () => $"{Char.isLockKey} {Me.listEff[0].template.lookOn(Me)}" },
        { "E2 9B 07 00000000 00002710 00000007", "7", () => $"{Me.miss}" },
        { "E2 9B 0B 00000000 00002710 00000007", "True 60", () => $"{Me.isInvisible} {Played}" },
        { "E2 9B 0A 00000000 00002710 00000007", "614", () => $"{Me.listIdRenderBuff[0]}" },
        { "E2 9B 30 00000000 00002710 00000007", "True 7", () => $"{Me.isAura} {Me.listEff[0].maxParam}" },
        { "E2 9B 39 00000000 00002710 00000007", "True 7", () => $"{Me.isArmor} {Me.listEff[0].maxParam}" },
        { "E2 9B 36 00000000 00002710 00000050 01 0000000A", "80 True True True", () => $"{Me.xOnlyMoveLR} {Me.isBiThoiMien} {Me.charFocus == Other} {Other.isCharThoiMien}" },
        { "E2 9B 36 00000000 00002710 00000050 01 0000000A | E2 9D 36", "False False", () => $"{Me.isBiThoiMien} {Other.isCharThoiMien}" },
        { "E2 9E 0000000A 02 00000005 00002710 00000007 0050 0048", "80 72 True True 1", () => $"{Other.x} {Other.y} {Other.isLockMove} {Other.isLockAttack} {Other.statusM}" },
        { "E2 9E 0000000A 1D 00000005 00002710 00000007", "43", () => $"{Other.listEff[0].template.lookOn(Other)}" },
        { "E2 9C 02 00000005 00002710 00000007", "0", () => $"{Me.listEff.Count}" },
        { "E2 9F 0000000A 02 00000005 00002710 00000007", "0", () => $"{Other.listEff.Count}" },
        { "E2 9D 02", "0", () => $"{Me.listEff.Count}" },
        { "E2 A0 0000000A 02", "0", () => $"{Other.listEff.Count}" },
        { "E2 9B 07 00000005 00002710 00000007 | E2 9C 07 00000001 00007530 00000009", "9 30 9", () => $"{Me.listEff[0].param} {Me.listEff[0].timeLenght} {Me.miss}" },
        { "E2 9B 02 00000000 00002710 00000007 0050 0048 | E2 9D 02", "0 False False 77", () => $"{Me.listEff.Count} {Me.isLockMove} {Me.isLockAttack} {Played}" },
        { "E2 9B 0C 00000000 00002710 00000007 | E2 9D 0C 00000009 00000008", "False 9 8", () => $"{Me.isInvisible} {Me.HP} {Me.MP}" },
        { "E2 9B 36 00000000 00002710 00000050 00 | E2 9D 36", "-10000 False", () => $"{Me.xOnlyMoveLR} {Me.isBiThoiMien}" },
        { "E2 9E 0000000A 17 00000000 00002710 00000007 | E2 A0 0000000A 17 00000009 00000063", "9 99 80", () => $"{Other.HP} {Other.maxHP} {Me.HP}" },
        { "E2 9E 0000000A 0B 00000000 00002710 00000007 | E2 A0 0000000A 0B 0140 0050", "False 320 80", () => $"{Other.isInvisible} {Other.x} {Other.y}" },
        // After a character was hidden, a second veil, a thaw, a leap, an item taken, a monster's attack and souls show nothing.
        { "E2 9E 0000000A 0B 00000000 00002710 00000007 | E2 9E 0000000A 0C 00000000 00002710 00000007 | E2 9E 0000000A 02 00000000 00002710 00000007 0050 0048 " +
            "| E2 A0 0000000A 02 | 77 00 0000000A 0140 0050 | F3 0007 0000000A | FE 00 0000000A 00000032 | E4 BD 00 0000000A | E4 BE 0000000A", "1 0 True 50 0", () =>
            $"{Effect02.vEffect2.Count(effect => effect is SmallEff { c: null })} {MapScr.listItemMap.Count} {Rat.cFocus == null} {Other.HP} {MapScr.listMobSoul.Count}" },
        { "E2 9B 02 00000000 00002710 00000007 0050 0048 | E1 31 00000001 02 00000063", "99", () => $"{Me.listEff[0].param}" },

        // NPCs, waiting, effects
        { "26 0000 01 'Hello'", "Hello", () => Smith.chatPopup.textChat },
        { "26 0001 01 'Hello'", "True", () => $"{Smith.chatPopup == null}" },
        { "26 0000 00 'Hello' 01", "True 0", () => $"{ChatTaskPopupQor.gI().isError} {ChatTaskPopupQor.gI().timeNhanNV}" },
        { "27 0000 'Take it?' 01 'Yes' 00 01", "0 True", () => $"{ChatTaskPopupQor.gI().indexFocus} {ChatTaskPopupQor.gI().isTaskPhu}" },
        { "28 'Talk' 05", "Talk 5, Buy 1", () => Menu },
        { "6D 02 02 'Sell' 03 'Swords' 04 01 'Mend' 05 01", "Sell 3, Mend 5", () => Menu },
        { "E1 24 01 01 'Quest' 04 01", "Buy 1, Quest 4", () => Menu },
        { "3F 03 '' 'Yes' 'No'", "Yes 3, No 3", () => Menu },
        { "3F FE '' 'Yes' 05 'No' 06", "Yes 5, No 6", () => Menu },
        { "3F 03 'Well?' 'Yes' 'No'", "Well? 2", () => $"{NpcPopupYNQor.gI().info} {NpcPopupYNQor.gI().vmenu.Count}" },
        { "22 '' 02 'Go' 0007 'Stay' 0008", "Go -1, Stay -1", () => Menu },
        { "E2 A2 01 0F", "15 1", () => $"{MapScr.listNpc[1].statusM} {MapScr.listLanterns.Count}" },
        { "E2 A6 01", mText.khoangCachQuaXa, () => Notice },
        { "E2 B6 'Digging' 05 015B", "Digging 5", () => $"{MapScr.textWaitAction} {MapScr.timeWaitAction}" },
        { "E2 B6 'Wait' 07 0000", "True Wait 7", () => $"{InfoDialog.isLock} {InfoDialog.title} {MapScr.timeWaitAction}" },
        { "E2 A7 'Done'", "Done -1", () => $"{Notice} {MapScr.timeWaitAction}" },
        { "E2 B2 003C", "60", () => $"{Played}" },
        { "E2 C6", "119", () => $"{Played}" },

        // Chat and notices
        { "E6 'Hi'", "Hi", () => Alert },
        { "E7 'Hi'", "Hi -1", () => $"{PopupTopInfo.infoWaitToShow[^1].s} {PopupTopInfo.infoWaitToShow[^1].count}" },
        { "E7 'Hi' 0002", "2", () => $"{PopupTopInfo.infoWaitToShow[^1].count}" },
        { "E8 'Hi'", "Hi", () => Notice },
        { "E9 0000000A 'abc'", "abc", () => Other.chatPopup.textChat },
        { "EA 'Lan' 'Mai' 'psst'", "True c0psst", () => $"{ChatManagerQor.gI().findWaitPerson("Lan")} {ChatManagerQor.gI().findTab("Lan").contents[^1]}" },
        { "EB 'Lan' 'hello'", "Lan: hello", () => PopupTopInfo.infoWaitToShow[^1].s },
        { "EB 'Lan' 'h'", "0", () => $"{PopupTopInfo.infoWaitToShow.Count}" },
        { "EC 'Lan' 'hello'", "True", () => $"{ChatManagerQor.isMessagePt}" },
        { "ED 'Lan' 'hello'", "True", () => $"{ChatManagerQor.isMessageClan}" },
        { "E6 'Hi' | E4 AA 'Too far'", "Too far Hi", () => $"{Notice} {Alert}" },
        { "35 00 '' 'Read'", "Read", () => Alert },
        { "35 02 02 01 ' Top ' 'Oaks' 0005 'Lan' '12'", "Oaks 5 Lan 12", () => string.Join(' ', TopPopupQor.gI().list.Select(row => $"{row.name} {row.level} {row.mainName} {row.des}")) },
        { "35 03 01 08 01 'Cup' 'Oaks' 00000064 FF 'Lan'", "True 8 100", () => $"{TopPopupQor.gI().isDangKy} {TopPopupQor.gI().sizeVong} {TopPopupQor.gI().list[0].coin_lock}" },
        { "64 01 07 'Lan' 'Kim'", "True 7 Lan Kim", () => $"{MapScr.isShowList} {MapScr.vList[0].id} {MapScr.vList[0].name1} {MapScr.vList[0].name2}" },
        { "79 01 'Ladder' 01 'Lan' 00000001 'busy' 02 0001 03 FFFF 04 0002 05 01 01 FF '1:00'", "True Lan 5 1:00",
            () => $"{MapScr.isShowRankedList} {MapScr.vList[0].name} {MapScr.vList[0].levelLeg} {MapScr.vList[0].strTime}" },
        { "E4 97 01 04 'Forum' 02 01 0000 0000000000000064 00 'a' 0001 00 0001 0000000000000002 00 'b' 0002 01 04 | E4 97 00 00", "0 4",
            () => $"{CongDongPopup.list.Count} {CongDongPopup.giftReceive.Single()}" },
        { "5C 'Name?' 0007", "True", () => $"{GameCanvas.currentDlg == GameCanvas.inputDlg}" },
        { "6B 03 'Sure?'", "Sure?", () => Alert },

        // Party, friends and enemies
        { Party, "Mai 80 True, Lan 60 True, Far 0 True", () => string.Join(", ", TeamListPopupQor.listParty.Select(p => $"{p.name} {p.hp} {p.isLock}")) },
        { "52 00" + string.Concat(Enumerable.Repeat(" 00000063 01 'Far' 0002 01 00", 7)), "6", () => $"{TeamListPopupQor.listParty.Count}" },
        { Party + "| 53", "0", () => $"{TeamListPopupQor.listParty.Count}" },
        { Party + "| E2 AA", $"0 {mText.MOVEOUT_ME}", () => $"{TeamListPopupQor.listParty.Count} {Notice}" },
        { Party + "| E2 B4 00 | E2 A9 02 | E2 A9 03 | E2 A9 FF", $"Far False Far{mText.TEAMLEADER_CHANGE}", () =>
            $"{TeamListPopupQor.listParty[0].name} {TeamListPopupQor.listParty[0].isLock} {Notice}" },
        { "E2 B4 01 | E2 A9 00", "0", () => $"{TeamListPopupQor.listParty.Count}" },
        { "E2 B3 0001 01 C8 'Lan' 0000000A 0000000B 0000000C 0000000D 04 01 0002", "Lan 200 13 4 1 2", () =>
            TeamListPopupQor.listPtMap is [var p] ? $"{p.name} {p.level} {p.maxMP} {p.size} {p.gender} {p.hair}" : "" },
        { Friends, "Lan 3 True 2, An 0 False -1", () => People(FriendListPopupQor.listFriend) },
        { Friends + "| E2 AD 'Lan'", "An 0 False -1", () => People(FriendListPopupQor.listFriend) },
        { Friends + "| 54 'An' 01 01 0005 0000000A 0000000B 0000000C 0000000D 03", "An 3 True 3, Lan 3 True 2", () => People(FriendListPopupQor.listFriend) },
        { Friends + "| 54 'An' 00 01 0005 0000000A 0000000B 0000000C 0000000D 03 01", "Lan 3 True 2, An 0 False -1, An 0 True 3", () => People(FriendListPopupQor.listFriend) },
        { "E2 AC 'Zed' 00 'Bo' 00 'Cy' 03", "Cy 3 False 0, Bo 0 False 0, Zed 0 False 0", () => People(MapScr.listEnemies) },
        { "E2 AC 'Zed' 00 'Bo' 00 | E2 AE 'Bo'", "Zed 0 False 0", () => People(MapScr.listEnemies) },

        // Requests of other players, and trades
        { "4F 00000063 'Far' 01 00000005 0000000A 0000000B 0000000C 0000000D", $"0 99 20 Far {mText.INVITEPARTY}", () =>
            $"{Invitation.type} {Invitation.charId} {Invitation.timeRemove} {GameCanvas.topRequestDialog.text}" },
        { "63 0000000A 000001F4 02", $"2 10 500 2 Lan {mText.INVITETESTDUN_0}500{mText.INVITETESTDUN_1}", () =>
            $"{Invitation.type} {Invitation.charId} {Invitation.moneyCuoc} {Invitation.sizeParty} {Alert}" },
        { "17 'Lan' 01 00000005 0000000A 0000000B 0000000C 0000000D", "True", () => $"{Invitation == null}" },
        { "3B 'Lan' 01 00000005 0000000A 0000000B 0000000C 0000000D", "Lan 5 10 11 12 13 5 -1 1", () =>
            $"{Invitation.name} {Invitation.level} {Invitation.hp} {Invitation.maxHP} {Invitation.mp} {Invitation.maxMP} {Invitation.type} {Invitation.timeRemove} {TeamListPopupQor.iNew}" },
        { "2B 0000000A", $"3 10 30 Lan {mText.INVITETRADE}", () => $"{Invitation.type} {Invitation.charId} {Invitation.timeRemove} {Alert}" },
        { "25 'Lan'", "Lan", () => TradePopupQor.gI().nameGiaoDich },
        { "2D 00000064 02 0000 03 01 0001 0001 0001 00 9C40 8CA0", "100 3 True 40000 36000", () =>
            $"{TradePopupQor.gI().xuGiaoDichOrder} {TradePopupQor.listItemGiaoDichOrder[0].upgrade} {TradePopupQor.listItemGiaoDichOrder[0].isExpires} " +
            $"{TradePopupQor.listItemGiaoDichOrder[1].quantity} {TradePopupQor.listItemGiaoDichOrder[1].numberTrade}" },
        { "3A 0000000000000007", "7 True", () => $"{Me.xu} {TradePopupQor.listItemGiaoDichOrder == null}" },

        // Clan
        { ClanRecord, "Wind Mai Lan 12 1 3 10 20 30 40 50 1/2 Hi 6 2", () =>
            $"{Clan.name} {Clan.mainName} {Clan.assistName} {Clan.total} {Clan.openDun} {Clan.level} {Clan.exp} {Clan.exp_Next} {Clan.coin} " +
            $"{Clan.freeCoin} {Clan.coinUp} {Clan.regDate} {Clan.alert} {Clan.useCard} {Clan.itemLevel}" },
        { ClanRecord + "| E4 8F 00 01 'Found one'", "True", () => $"{Clan == null}" },
        { "E4 90 0002 01 C8 00 'Lan' 00000005 01 02 07 04 'Mai' 00000006 00 00000001 00000002", "Mai 7 4 6 2 False, Lan 200 0 5 1 True", () =>
            string.Join(", ", ClanPopupQor.listClan.Select(m => $"{m.name} {m.level} {m.type} {m.pClan} {m.pClanWeek} {m.isOnline}")) },
        { "E4 8E 'Lan,9,1,now' |" + ClanRecord, "Lan\n", () => Clan.log },
        { ClanRecord + "| E4 91 02 9C40 0001 0001 03E7 |" + ClanRecord, "Potion 40000 39 True", () =>
            $"{Clan.listItem[0].template.name} {Clan.listItem[0].quantity} {Clan.listItem[0].typeUI} {Clan.listItem[1] == null}" },
        { ClanRecord + "| E4 91 1F" + string.Concat(Enumerable.Repeat(" 0001 0001", 31)), "30", () => $"{Clan.listItem.Count(item => item != null)}" },
        { "E4 A0 'Wind' 00000007", "Wind 4 7", () => $"{Me.cClanName} {Me.ctypeClan} {Me.luong}" },
        { ClanRecord + "| E4 A1 'Bye'", "Bye", () => Clan.alert },
        { "E4 A1 'At nine'", "True c0At nine", () => $"{ChatManagerQor.isMessageClan} {ChatManagerQor.gI().chatTabs[ChatManagerQor.TAB_CLAN].contents[^1]}" },
        { ClanRecord + "| E4 A6 0000000000000007 00000008", "7 8", () => $"{Me.xu} {Clan.coin}" },
        { "E4 A6 0000000000000007 00000008 | E4 A1 'Bye'", "7 True", () => $"{Me.xu} {Clan == null}" },
        { "E4 8C 0000000000000007", "7", () => $"{Me.xu}" },
        { "E2 C2 00000001 'Wind' 02 |" + ClanRecord + "| E4 A3 00000001", " -1 True", () => $"{Me.cClanName} {Me.ctypeClan} {Clan == null}" },
        { "E2 C2 00000001 'Wind' 00", mText.vaoGiaToc + "Wind", () => Notice },
        { "E2 C2 0000000A 'Wind' 02", "Wind 2", () => $"{Other.cClanName} {Other.ctypeClan}" },
        { "E2 C2 0000000A 'Wind' 02 | E4 A3 0000000A", " -1", () => $"{Other.cClanName} {Other.ctypeClan}" },
        { "E4 C2 02 004C4B40", $"{mText.OPEN_ITEM_CLAN}2{mText.OPEN_ITEM_CLAN_1}5.000.000 {mText.XU}", () => Alert },
        { "E4 BA 'Lan'", "Lan" + mText.INVITE_TO_CBT, () => Alert },
        { "6A 0000000A 000003E8", $"Lan {mText.inviteGTChien_1}1.000{mText.inviteGTChien_2}", () => Alert },
        { "E2 C1 0000000A 'Wind'" + Strength + "| E2 C1 0000000A 'Wind'" + Strength, $"1 Lan {mText.INVITECLAN} Wind 5 13 4 20 1", () =>
            $"{MapScr.listPartyInvite.Count} {TopRequestDialog.gI().text} {Invitation.level} {Invitation.maxMP} {Invitation.type} {Invitation.timeRemove} {TeamListPopupQor.iNew}" },
        { "E2 C1 00000063 'Wind'" + Strength, $"0 {mText.duocMoiVaoClan} Wind", () => $"{MapScr.listPartyInvite.Count} {TopRequestDialog.gI().text}" },
        { "E2 C3 0000000A" + Strength + "| E2 C3 0000000A" + Strength, $"1 6 Lan {mText.PLEASECLAN}", () =>
            $"{MapScr.listPartyInvite.Count} {Invitation.type} {TopRequestDialog.gI().text}" },
        { "E2 C3 00000063" + Strength, "0 True", () => $"{MapScr.listPartyInvite.Count} {GameCanvas.topRequestDialog == null}" },

        // Quests
        { "2F 0003 01 'Hunt' 'Kill rats' 03 'Go' '' 'Back' 0002 FFFF 0005", "3 1 2 Go  Back -1 5 -1", () =>
            $"{Me.taskMaint.taskId} {Me.taskMaint.index} {Me.taskMaint.count} {string.Join(' ', Me.taskMaint.subNames)} {string.Join(' ', Me.taskMaint.counts)}" },
        { "31", "3", () => $"{Me.ctaskId}" },
        { Quest + "| 30", "1 0 100", () => $"{Me.taskMaint.index} {Me.taskMaint.count} {GameCanvas.taskTick}" },
        { Quest + "| 30 | 30 | 30", "2", () => $"{Me.taskMaint.index}" },
        { Quest + "| 32 0005", "5 50", () => $"{Me.taskMaint.count} {GameCanvas.taskTick}" },
        { "32 0005", "50", () => $"{GameCanvas.taskTick}" },
        { SideQuest, "3 4 5", () => $"{Char.taskFinishPhu} {string.Join(' ', Char.taskPhu.counts)}" },
        { "E1 21 04", "4 True", () => $"{Char.taskFinishPhu} {Char.taskPhu == null}" },
        { SideQuest + "| E1 22 0003 01", "1 0 True", () => $"{Char.taskPhu.index} {Char.taskPhu.count} {MapScr.isClickTaskPhu}" },
        { SideQuest + "| E1 23 0007", "7", () => $"{Char.taskPhu.count}" },

        // Badges, costumes, books, rewards
        { "E1 09 0000000A 03", "3", () => $"{Other.typeHuyHieu}" },
        { "E1 1B 01 03 00000E10 03", "3 3600", () => $"{Me.listHuyHieu[0].type} {Me.listHuyHieu[0].time}" },
        { "E1 2C 01 02 05 06", "1 5 6", () => $"{Me.indexColectFashion} {string.Join(' ', Me.arrCollectFushion)}" },
        { "E1 2D 0000000A 04", "4", () => $"{Other.indexColectFashion}" },
        { "E1 2C 01 02 05 06 | E1 2E 01 09", "5 9", () => string.Join(' ', Me.arrCollectFushion) },
        { "E1 36 0001 0008 01 02 0003", "1 2 3", () => $"{ManagerDataGame.getBook(8).level} {ManagerDataGame.getBook(8).unlock} {ManagerDataGame.getBook(8).number}" },
        { "E1 34 0008 02 03 0004", "1 2 3 4", () => $"{ManagerDataGame.listBookExplore.Count} {ManagerDataGame.getBook(8).level} {ManagerDataGame.getBook(8).unlock} {ManagerDataGame.getBook(8).number}" },
        { "E1 01 01 05 0001 0002 02 01 02 00", "5 1 2 1 2 True", () =>
            $"{MapScr.levelPassBattle[0]} {MapScr.expPassBattle[0]} {MapScr.expMaxPassBattle[0]} {string.Join(' ', MapScr.passBattle[0].listBattle[0])} {MapScr.passBattle[0].listBattle[1] == null}" },
        { "E1 01 01 05 0001 0002 00 00 | E1 02 02 00 07 0003 0004", "7 3 4", () => $"{MapScr.levelPassBattle[0]} {MapScr.expPassBattle[0]} {MapScr.expMaxPassBattle[0]}" },
        { "E1 01 01 05 0001 0002 00 00 | E1 05 02 00 01 08 0003 0004", "8", () => $"{MapScr.levelPassBattle[0]}" },
        { "E1 0A 01 01 02 01 00000003 00000004 05", "1 2 3 4 5", () =>
            $"{MapScr.indexRewardGift[0]} {MapScr.indexDaNhanRewardGift[0]} {DiemDanhRewardPopupQor.countPlayerMuaChung[0]} {DiemDanhRewardPopupQor.maxMuaChung[0]} {DiemDanhRewardPopupQor.IDGoiMuaChung[0]}" },
        { "E1 0F 01 'Daily' 01 00 0001 0000000000000003 04", "Daily 1 3 4", () =>
            $"{MapScr.listGift[0].name} {MapScr.listGift[0].idReward[0]} {MapScr.listGift[0].number[0]} {MapScr.listGift[0].expire[0]}" },
        { "E1 2F 'link' 01 00 0001 0000000000000003 04", "link 1 3", () => $"{GameCanvas.linkVote} {VotePopupQor.gI().listReward[0].idReward} {VotePopupQor.gI().listReward[0].number}" },
        { "E1 30 '09' '1/2'", "09 1/2", () => $"{Me.phone} {Me.bd}" },
        { "E1 39 '3/4'", "3/4", () => Me.bd },
        { "E1 04 0005", $"{mText.RECEIVE} 5{mText.expKessar}", () => Notice },

        // Companions
        { Companion, "Fox 5 80 7 5.25", () =>
            $"{Other.sumonQuyenTruc.name} {Other.sumonQuyenTruc.HP} {Other.sumonQuyenTruc.x} {Other.sumonQuyenTruc.timeLive} {Other.sumonQuyenTruc.speed}" },
        { Companion + "| E1 17 0000000A 0064 0060 05 F4", "100 0.5", () => $"{Other.sumonQuyenTruc.listMove[0].xEnd} {Other.sumonQuyenTruc.listMove[0].dx}" },
        { Companion + "| E1 18 0000000A", "True", () => $"{Other.sumonQuyenTruc == null}" },

        // Offers and milestones
        { "E4 9A", "True", () => $"{GameCanvas.currentPop == DialogOB.gI()}" },
        { "E4 96 01 02 'Gold' 00 'shop' 01 02", "True shop", () => $"{GameCanvas.currentPop == NapDauSDKPopup.gI()} {NapDauSDKPopup.gI().linkNap}" },
        // The store is closed: no payment is requested.
        { "E4 B4 00 01 'Buy?'", "True", () => $"{Alert == null}" },
        { "E4 98 00 0002 | E4 98 00 0003 | E4 98 00 000A | E4 98 01", "af_start_trial af_tutorial_completion af_event_end", () => string.Join(' ', milestones.names) },

        // Events
        { "E4 8B 03", "3", () => $"{Me.pk}" },
        { Quest + "| E4 9E", "True", () => $"{Me.taskMaint == null}" },
        { "E4 9F 00000007", $"{mText.doiTen} 7", () => $"{GameCanvas.inputDlg.textInfo} {GameCanvas.inputDlg.center.p.iValue}" },
        { "E4 AC 0140 | E4 AF 002D", "320 45", () => $"{Char.pointPB} {Char.pointChienTruong}" },
        { "E4 AD 0140 0000 03 0002", $"{mText.chuaHoanThanh} 1000", () => $"{MapScr.gI().texts[1]} {MapScr.gI().left.idAction}" },
        { "E4 AD 0140 003C 03 0000", $"{mText.tichLuy}: 320 True", () => $"{MapScr.gI().texts[0]} {MapScr.gI().left == null}" },
        { "E4 AD 0000 003C 03 0002", $"{mText.EMPTY_INFO} True", () => $"{MapScr.gI().texts.Single()} {MapScr.gI().left == null}" },
        { "E4 B0 'Won' 01", "Won 2000", () => $"{MapScr.gI().texts[0]} {MapScr.gI().left.idAction}" },
        { "E4 C3 01 00000000 0001 0002 0003 0004 0005 0006 0007 0008 0009", "9 ", () => $"{LatHinhPopupQor.listItemLatHinh[8]} {Alert}" },
        { "E4 C3 00", "True ", () => $"{LatHinhPopupQor.listItemLatHinh == null} {Alert}" },
        { "E4 B6 00 01 | E4 B7 01 01 | E4 B6 C8 01", "True False True", () => $"{Rat.isDownDie} {Rat.isDontAttack} {Boss.isDontAttack}" },
        { "E4 BD 00 0000000A | E4 BD C8 0000000A | E4 BE 00000001 | E4 BE 00000063", "2 True", () => $"{MapScr.listMobSoul.Count} {MapScr.listMobSoul[0].c == Other}" },

        // Pictures
        { "E4 92 0000 00000000 00 00 00 00 00 0000 0000 00 10 08", "16 8", () => $"{Rat.getTemplate().w} {Rat.getTemplate().h}" },
    };

    /// <summary>
    /// xUnit creates a new instance for each case, so this runs before every row and every other
    /// test, after the constructor of the base class. It resets what this class keeps in static
    /// fields and replaces the game's ways to the outside with recorders.
    /// </summary>
    public ArrivalTests()
    {
        // Requests of other players are shown on the map.
        GameCanvas.setLoading(false);
        // Static fields outlive the instance, so a link from an earlier case would otherwise still
        // be here and could satisfy a row whose own message opened nothing.
        opened = null;
        // One object serves both sides: the game reports to it and the row reads its names. It
        // must be new for each case, because the row compares the complete list of names, and
        // reports from an earlier case would lengthen it.
        PhoneSide.eventLog = milestones = new();
        // A fixed site for the account pages, so that the links do not depend on a real setting.
        // The rows do not contain it, because only the part of the link after the host is
        // recorded.
        Net.accountSite = "https://id.example";
        GlobalMessage.loginPagesDue = 1;
        // Records the link instead of opening a browser. PathAndQuery keeps the escaping, which
        // the login row needs: the token t&k has to arrive as t%26k, or the ampersand would begin
        // a new parameter.
        Net.browser = link => opened = link.PathAndQuery;
    }

    /// <summary>
    /// Passes on the keys alone, because a string can be listed and named by the test runner while
    /// a function can't. The runner reads this before a test instance exists, so a key may be built
    /// only from constants and fixed text. A key that came out differently later would not be found
    /// again in Effect. Expected strings may use the game's texts, since the ones that count are
    /// built during the test.
    /// </summary>
    public static TheoryData<string> ServerFrames => new(arrivals().Rows.Keys);

    /// <summary>
    /// Plays one row. Its messages reach the same game one after another, and only the state after
    /// the last is compared, so a fault in the middle shows only if it changes the end or raises
    /// the error count.
    /// </summary>
    [Theory, MemberData(nameof(ServerFrames))]
    public void Effect(string frames)
    {
        // The count is compared with its value before the messages and not with zero, so errors
        // from earlier tests do not matter.
        int errors = Out.errors;
        // The spaces around '|' stay in the pieces and are harmless, as the hex text has spaces
        // anyway. Quest + "| 30 | 30 | 30" becomes four messages: the quest and three steps, of
        // which the last must not go beyond index 2, the third and final step.
        foreach (string frame in frames.Split('|')) receive(frame);

        // Comes before the comparison of state, because an error that was logged and swallowed
        // could leave the expected state behind. Rows with a message that is cut short need this
        // most: "FF 00" expects the monster to keep its 50 health, and it must also end without a
        // counted error.
        Assert.Equal(errors, Out.errors);
        (string expected, Func<string> actual) = arrivals().Rows[frames];
        // The function runs only here, after the messages, and reads the live state. The whole
        // string has to match, including spaces and the True or False of booleans. Fractions such
        // as 3.5 are formatted in the current culture, so the expected strings presume a decimal
        // point.
        Assert.Equal(expected, actual());
    }

    /// <summary>
    /// The two messages end an item's use as a target in different ways. After F1 it is no longer
    /// in the map's list; after F2 it is still there but marked as being picked up. A check for
    /// presence in the list would therefore not be enough for the second.
    /// </summary>
    [Theory, InlineData("F1 0007"), InlineData("F2 0007")]
    public void An_item_that_is_gone_or_taken_is_no_target(string frame)
    {
        // The focus is set by hand so that there is a target to lose. Without it the final check
        // would pass even if the message did nothing.
        Me.itemFocus = MapScr.listItemMap[0];
        receive(frame);
        Assert.Null(Me.target);
    }

    /// <summary>
    /// Checks number words in three places: the text lines of an event on the map, the window with
    /// a player's details, and the conversion of seconds to a duration.
    /// </summary>
    [Fact]
    public void A_count_of_one_uses_the_singular()
    {
        // The language has to be chosen before loadLanguage is called, and both before the
        // message, because the lines on the map are put together while the message is handled.
        mText.lang = mText.L_EN;
        mText.loadLanguage();
        (Me.countPB, Me.countLoopBoos) = (1, 2);

        // The last field, 0001, is the number of chests. The rows of the table send 2 and 0 in
        // that place, so the singular is reached only here.
        receive("E4 AD 0140 003C 03 0001");
        // The space before the 1 belongs to the check: it rules out a larger number that merely
        // ends in 1. EndsWith also rules out a plural ending after "chest".
        Assert.EndsWith(" 1 Training chest", string.Join(' ', MapScr.gI().texts));

        // The details window shows the character in this field, so it must be set before
        // showViewInfo. The hero's two counters were set to 1 and 2 above, which brings both forms
        // into the same window.
        MapScr.curCharViewInfo = Me;
        PlayerInfoPopupQor.gI().showViewInfo();
        Assert.All(["1 time", "2 times"], times => Assert.NotNull(shown(times)));
        // 90061 seconds are 86400 + 3600 + 60 + 1, that is one day, one hour, one minute and one
        // second. This shows the singular of "day" and that the parts of the time are not padded
        // with zeros.
        Assert.Equal("1 day 1:1:1", GameCanvas.getTimeFromS(90061));
    }

    // A trade is closed only by its own end, the beginning of a duel, and the way to another map or to the login screen.
    [Fact]
    public void Messages_do_not_interrupt_a_trade()
    {
        // These texts are compared with keys of the table at the end, so they must match their
        // rows character for character. If one of those rows is changed, its constant here has to
        // follow.
        const string Ends = "3A 0000000000000007", Leaves = "F0", LogsOut = "E3 81 'No'", Bell = "42 00000001 0000000A 003C";
        // Messages that open windows and are not in the table in this form. 1E, 5B and 67 belong
        // to the commands tested elsewhere, 22 appears in the table only with an empty text, and
        // Viewed is turned from the hero, number 1, to the other player, number 10.
        string[] windows = ["1E 0A", "1E 24", "5B 0001 'Lan'", "67 'Lan' 00 00000000", "22 'Read' 01 'Go' 0007", Viewed.Replace("5D 00000001", "5D 0000000A")];

        // The filter does the work: for each sequence it prepares the game, opens a trade, plays
        // the messages and keeps the sequence if the trade did not survive. Spreading the result
        // into an array runs it exactly once per sequence; a lazy query would play everything
        // again whenever it was read.
        string[] ended = [.. arrivals().Rows.Keys.Concat(windows).Where(frames =>
        {
            // A single test goes through all sequences, so the constructor does not run between
            // them. This call and the closing calls below take its place. A menu, window, dialog
            // or duel left over from one sequence would otherwise be counted against the next.
            arrive();
            GameCanvas.closeMenu();
            GameCanvas.endPopup();
            GameCanvas.endDlg();
            MapScr.gI().leaveDuel();
            // Opens the trade with the other player. It must come after the closing calls, which
            // would end it again, and before the messages under test.
            receive("25 'Lan'");
            foreach (string frame in frames.Split('|')) receive(frame);
            // A trade counts as interrupted if another window has taken its place, if the map no
            // longer shows it, or if a menu lies over it. Dialogs are left out on purpose of the
            // condition: an alert may appear above a trade and be closed again.
            return GameCanvas.currentPop != TradePopupQor.gI() || !MapScr.isShowTrade || GameCanvas.menu != null;
        })];

        // The comparison is exact in both directions: a further message that ends the trade fails
        // the test, and so does one of these four if it leaves the trade open. The descending
        // order is that of the texts, F0, E3, 42, 3A, and not the order in the table.
        Assert.Equal([Leaves, LogsOut, Bell, Ends], ended.Order().Reverse());
    }

    // Only messages on the way into the game replace the form, and the beginning of a trade.
    [Fact]
    public void Messages_do_not_replace_a_half_typed_text()
    {
        // Beginnings of the sequences that may take over the input form. They are compared with
        // the text of the key, so the space inside "E3 81" matters, and only the first message of
        // a sequence is considered. "E4 9F" is among them because it asks for a text in the same
        // form.
        string[] speaking = ["DE", "E3 81", "E4 84", "E4 9F", "25"];

        // Works like the filter of the trade test: each sequence gets a fresh form with a text in
        // it, and those that replace the form or alter the text are kept.
        string[] ended = [.. arrivals().Rows.Keys.Where(frames =>
        {
            arrive();
            GameCanvas.inputDlg.show("?", new CommandGame("", 0), TFieldQor.INPUT_TYPE_ANY);
            // Something has to be typed, because an empty field would look the same after being
            // cleared or opened anew.
            GameCanvas.inputDlg.tfInput.setText("12");
            foreach (string frame in frames.Split('|')) receive(frame);
            // Both conditions are needed. The input form is one shared object, so a message that
            // shows it again with another question leaves the current dialog the same, and only
            // the lost "12" gives it away.
            return GameCanvas.currentDlg != GameCanvas.inputDlg || GameCanvas.inputDlg.tfInput.text != "12";
        })];

        // Unlike the trade test this looks in one direction: a message with one of the listed
        // beginnings may leave the form alone, but no other may disturb it.
        Assert.DoesNotContain(ended, frames => !speaking.Any(frames.StartsWith));
    }

    /// <summary>
    /// A missing slot number must not be taken for slot 0. The test therefore places an item at the
    /// start of the lists, sends removal messages that stop before the slot, and expects the same
    /// items as before.
    /// </summary>
    [Fact]
    public void A_message_that_ends_before_its_slot_removes_no_item()
    {
        // Turns the chest's three places, the first of them empty, into two that are both filled,
        // with quantities of 2 and 3. With the empty place kept, a wrong removal from slot 0 of
        // the chest would go unnoticed.
        receive(Chest.Replace("03 FFFF", "02"));
        // Fills the first slot of the worn equipment for the same reason. The item stays in the
        // bag as well, which does no harm here, since only a change is looked for.
        Me.listItemBody[0] = Bag(1);
        // Joins bag, equipment, second equipment and chest into one new array on each call. The
        // copy taken before the messages therefore keeps its entries when the game later empties a
        // slot.
        ItemGame[] Everything() => [.. Me.listItemBag, .. Me.listItemBody, .. Me.listItemFushion, .. Me.listItemChest];
        ItemGame[] before = Everything();
        // Messages that end too early may be reported as errors. That is expected here, so the
        // report is discarded instead of filling the output of the tests.
        Out.errorLog = TextWriter.Null;

        // Each message stops just before the slot. Most consist of the command alone, while "E2 A5
        // 08" still carries the new size of the bag, as in the row "E2 A5 08 00", and lacks the
        // slot of the item that is used up for it.
        foreach (string frame in (string[])["09", "0A", "0B", "F4", "E2 B0", "E2 8F", "E2 B5", "E2 A5 08"]) Wire.Receive(frame);

        // The log is set back before the assertions, so that a failing one does not leave it
        // silent for the tests that follow.
        Out.errorLog = Console.Error;
        Assert.Equal(before, Everything());
        // The comparison above finds removed or exchanged items, but not a smaller quantity within
        // the same object. Command 09 takes one from a stack, so the stack of 5 in slot 0 must not
        // have become 4.
        Assert.Equal(5, Bag(0).quantity);
    }

    /// <summary>
    /// The record that answers a look at a player updates that player on the map as well. It must
    /// not bring a dead one back to life.
    /// </summary>
    [Fact]
    public void A_dead_player_stays_dead_when_viewed()
    {
        Other.setStatus(Char.S_DEAD);

        // The replaced number makes the record concern player 10, who was just declared dead,
        // instead of the hero.
        receive(Viewed.Replace("5D 00000001", "5D 0000000A"));

        Assert.Equal(Char.S_DEAD, Other.statusM);
    }

    /// <summary>
    /// The player has asked about someone else and then opened the hero's own window before the
    /// answers came. The three answers belong together: the record names the player, and the two
    /// that follow name none, so they must go to the player of that record and not to the character
    /// in the open window.
    /// </summary>
    [Fact]
    public void Late_answers_about_another_player_leave_the_hero_unchanged()
    {
        // Puts a known item into the hero's equipment slot 1, the same slot that the later "5E 00
        // 01" describes. If those details went to the wrong character, they would land on this
        // very item.
        ItemGame own = Me.listItemBody[1] = Bag(1);
        // Opens the hero's own window, which makes the hero the viewed character before the
        // answers arrive.
        MapScr.gI().doHanhTrang();

        receive(Viewed.Replace("5D 00000001", "5D 0000000A"));
        receive("65 00000007 01 02");
        // Details for worn item 1. In the table the same kind of message after the record of
        // player 10 fills that player's item, and here it has to do so although another window is
        // open.
        receive("5E 00 01 00000009 00000005 02 0000");

        // The open window must go on showing the hero, although a record of another player has
        // come in.
        Assert.Same(Me, MapScr.curCharViewInfo);
        // The 7 from message 65 has to be with the other player, while the hero keeps 0. Checking
        // both sides tells a value that went astray from one that was dropped.
        Assert.Equal((0, 7), (Me.pTinhTu, Other.pTinhTu));
        // The details would have given the item a list of options, even an empty one. Null shows
        // that they did not touch the hero's item.
        Assert.Null(own.options);
    }

    /// <summary>
    /// Message 39 can arrive when its trade is long gone and something else is open. It is tried
    /// with two successors: a dialog, and a sale window that already holds an item.
    /// </summary>
    [Fact]
    public void The_late_end_of_a_trade_leaves_the_next_window_open()
    {
        GameCanvas.startOKDlg("Hi");
        receive("39");
        Assert.Equal("Hi", Alert);

        MapScr.gI().openPopup(ItemGame.U_BAN_VAT_PHAM);
        // Keeps the item itself, because its slot in the bag may be empty once it has been put on
        // the stand.
        ItemGame sword = Bag(1);
        MapScr.gI().doBagToStand(1);

        receive("39");

        // The window must still be open and must still hold the item. Closing or clearing it would
        // give the item back, so the two checks together show that the message left it alone.
        Assert.Same(sword, BanVatPhamPopupQor.gI().taken[0]);
        Assert.True(MapScr.isShowAuctionSale);
    }

    /// <summary>
    /// An item placed in a window is only on loan from the bag. Both messages use up the item of
    /// slot 1 meanwhile, the first by learning a skill from it, the second by enlarging the bag
    /// with it. When the window later gives back what it took, the used item must not reappear.
    /// </summary>
    [Theory]
    [InlineData("E2 9A 01 0065")]
    [InlineData("E2 A5 08 01")]
    public void A_used_up_item_does_not_return_from_a_window(string frame)
    {
        // Stands in for a window with room for one item. The item must be taken before the message
        // arrives, for the test is about a loss that happens while the item is away from its slot.
        new TakenItems(1).take(Bag(1));

        receive(frame);
        // Gives back whatever the windows still hold. An item that the server has used up must
        // have been struck from them by now, or it would land in slot 1 again.
        TakenItems.giveBackAll();

        Assert.Null(Bag(1));
    }

    /// <summary>
    /// Effect 3 locks the keys when it begins and its end normally releases them. A dead hero's
    /// keys are locked for another reason, so the end of the effect must not unlock them, and
    /// neither step may change the status of the dead.
    /// </summary>
    [Fact]
    public void A_freeze_does_not_revive_the_dead_or_free_their_keys()
    {
        // The hero has to be dying before the effect arrives; in the other order the test would
        // show only that a frozen hero can die.
        Me.startDie(100, 96);

        receive("E2 9B 03 00000000 00002710 00000000 0050 0060");
        receive("E2 9D 03");

        // Checked after both messages, so it covers the beginning and the end of the effect at
        // once.
        Assert.Equal(Char.S_DEADFLY, Me.statusM);
        Assert.True(Char.isLockKey);
    }

    /// <summary>
    /// Keeps the table complete. It reads the commands from the game's own handler tables and
    /// compares those without a row with testedElsewhere.
    /// </summary>
    [Fact]
    public void Every_message_has_its_row()
    {
        (string table, string group)[] tables =
            [("mainCommands", ""), ("loginCommands", "E3"), ("inGameCommands", "E4"), ("stateCommands", "E2"), ("newCommands", "E1")];
        // Writes each command as hex in the form in which it begins a message, with the byte of
        // its group in front: command 84 of the group E4 becomes "E484". Commands are signed
        // bytes, and the cast turns a negative one into its unsigned value, so that -1 is written
        // as FF.
        IEnumerable<string> handled = tables.SelectMany(t => handlers(t.table).Keys.Select(command => $"{t.group}{(byte)command:X2}"));
        // Translates every message of the table into its real bytes and back into hex without
        // spaces, so "E4 84 01" becomes "E48401". The layout and the quoted texts of the rows then
        // play no part in the comparison.
        string[] tested = [.. arrivals().Rows.Keys.SelectMany(frames => frames.Split('|')).Select(frame => Convert.ToHexString(Util.cast(Wire.Bytes(frame))))];

        // Fails in both directions. A new command without a row is missing from testedElsewhere,
        // and an entry there is too much once its command has a row or no longer has a handler.
        // Both sides are sorted, so the order of the list is free, but an entry written twice
        // would fail.
        Assert.Equal(testedElsewhere.Order(), handled.Where(command => !tested.Any(frame => frame.StartsWith(command))).Order());

        // The handler tables are private, so they are read by reflection. The names are plain
        // strings that the compiler does not check: if a field is renamed, made public or given
        // another type, this method must be changed too, or it throws when the test runs.
        static Dictionary<sbyte, Action<Message>> handlers(string table) =>
            (Dictionary<sbyte, Action<Message>>)typeof(GlobalMessage).GetField(table, BindingFlags.NonPublic | BindingFlags.Static)!.GetValue(null);
    }

    /// <summary>
    /// With a quest for this character the game chooses the quest's entry by itself. It must do so
    /// again when the answer is a further menu, where the entry may stand in another place.
    /// </summary>
    [Fact]
    public void A_quest_also_chooses_its_entry_in_a_following_menu()
    {
        Me.taskMaint = new(0, 2, "", "", [], [], 0);
        // Only the answers to the two menus may be compared, so what was sent during the
        // preparation is removed first.
        session.Sent.Clear();
        Wire.Receive($"28 '{mText.noiChuyen}' 05");
        // The entry now comes second, behind 'No'. A choice that simply repeated the first place
        // would take the wrong entry.
        Wire.Receive($"3F 03 '' 'No' '{mText.noiChuyen}'");
        // Two answers went out without a key being pressed. The byte in which they differ is 00
        // and then 01, which matches the place of the entry in the first and in the second menu.
        Assert.Equal("1D000000 | 1D000100", session.Bytes);
    }

    /// <summary>
    /// Takes the place of the real event reporter, so that reported events can be compared and
    /// nothing leaves the test.
    /// </summary>
    class Milestones : IEventReporter
    {
        /// <summary>
        /// Keeps the order and any repetition, so the row can compare exactly which events were
        /// reported. Its fourth message, "E4 98 01", must add no name to the three before it.
        /// </summary>
        public readonly List<string> names = [];

        /// <summary>
        /// The key and the value are dropped, so a change in them is not noticed here; the row
        /// tests the names alone.
        /// </summary>
        public void report(string name, string key, string value) => names.Add(name);
    }
}

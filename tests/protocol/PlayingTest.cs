/*
 * Builds the world that the message tests share. The constructor calls furnish, which fills the
 * static tables of ManagerDataGame, and then arrive, which plays the server's messages through
 * receive. The order matters, as the messages name items, monsters and NPCs by their ids in those
 * tables. Derived tests look at the result through the properties and send further messages; they
 * can call both methods again to start over.
 */
namespace Kessar.Tests;

/// A player on the first map of a small world, brought there by the server's own messages.
public abstract class PlayingTest : StartedTest
{
    /// <summary>
    /// Has no command bytes of its own; OwnArrival puts E2 C9 before it and more fields after it. A
    /// byte added or dropped here shifts all that follows, the tail in OwnArrival included.
    /// </summary>
    protected const string OwnRecord = """
        00000001 '' 02 01 0000 02 FF 28 'Mai' 00 00 00000064 00000050 00000032 00000014 0000000000000096 0000000000000000
        01 0003 0001 0002 00000003 00000004 0005 02 0064 00C8 00000000000003E8 00000000000001F4 00000014
        06 0001 01 00 00000005 0000 00 04 00 00000001 FFFF 0005 00 01 00000096 00 00000001 0006 00 02 00 00000001 03E7 00 00 00000001
        0008 05 01 FFFF 03E7 00 00 FFFF FFFF FFFF FFFF FFFF FFFF FFFF FFFF FFFF FFFF FFFF FFFF FFFF
        """;

    protected const string OwnArrival = "E2 C9" + OwnRecord + """
        0007 01 00 FFFF FFFF FFFF 01 FF 0000000000000000 00000009 01 03 00000E10 03 02 0007 0000 00 'mai1' '09' 01 '1/2'
        """;

    /// A rat, a boss of stone and something unknown; a dummy; a smith, a lantern lighter and somebody unknown; a potion, told twice.
    protected const string MapArrival = """
        EE 01 00 00 00 'Town' 02 0064 0060
        01 0000 0000 0018 0060 0001 0002
        03 000000000000000000 00 00 00000032 05 00000064 012C 0060 05 00 00
           000000000000000000 01 00 000001F4 06 000001F4 0190 0060 02 01 01
           000000000000000000 63 00 00000032 05 00000064 012C 0060 05 00 00
        01 'Doll' 00C8 0060
        03 01 00C8 0060 00 01 00D2 0060 1F 01 00D2 0060 63
        02 0007 0001 0096 0060 0007 0001 0096 0060
        'Town Square' 01 05 02
        """;

    /// Somebody else, without the byte of his command.
    protected const string Lan = """
        '' 00 00 01 00 23 0000 03 'Lan' 0000003C 00000064 00000014 00000032 C8 0000 01 0000 02 0000 03 FF
        FFFF FFFF FFFF FFFF FF FF FFFF 012C 0060 0000 00 01 00 0000000000000000 FF FF FF 00 02 01
        """;

    /// <summary>
    /// These four look the object up at each use, so they follow a new arrival. Rat and Boss rely
    /// on the order of the monsters in MapArrival.
    /// </summary>
    protected static Char Me => Char.itMe();
    protected static Char Other => MapScr.listCharInMap[0];
    protected static MonsterGame Rat => MapScr.listMob[0];
    protected static MonsterGame Boss => MapScr.listMob[1];

    protected PlayingTest()
    {
        furnish();
        arrive();
    }

    protected void arrive()
    {
        // Map 1 must be stored before MapArrival, or the client would ask the server for it and
        // wait. It is 30 wide and 5 high: 120 empty tiles and a last row of 30 ones make the 150
        // that this size needs.
        RmsQor.saveRMS("saveDataMap1", [30, 5, .. new sbyte[120], .. Enumerable.Repeat((sbyte)1, 30), .. Wire.Bytes("00 00000006 000000000000 00")]);
        receive(OwnArrival);
        receive(MapArrival);
        // The leading 03 is the command byte that Lan leaves out.
        receive("03 00000000 0000000A" + Lan);
        Me.npcFocus = MapScr.listNpc[0];
        // Drops what the arrival itself sent and announced, so that a test sees only its own
        // requests and notices.
        session.Sent.Clear();
        InfoMeObj.infoWaitToShow.Clear();
    }

    protected static void receive(string frame, bool isInGame = true) => Wire.Receive(frame, isInGame);

    /// What rises over somebody, and the latest notice.
    protected static string Rising(mObj o) => o.listFlyText is [.., var last] ? last.objText.strText : "";
    /// <summary>
    /// Gives an empty string when no notice waits, so a test can compare without checking the list
    /// first.
    /// </summary>
    protected static string Notice => InfoMeObj.infoWaitToShow is [.., var last] ? last.s : "";

    protected static void furnish()
    {
        // The tables are static and the loops below add to these two, so they are emptied first;
        // the others are replaced as a whole.
        ManagerDataGame.listItemTemplate.Clear();
        ManagerDataGame.listSkill.Clear();
        (sbyte type, string name)[] items =
            [(1, "Sword"), (16, "Potion"), (17, "Tea"), (19, "Coins"), (25, "Letter"), (34, "Ruby"), (33, "Tiger"), (35, "Cap"), (14, "Cape"), (27, "Scroll")];
        // The place in the array becomes the id: Sword is 0, Potion 1, Scroll 9. New items belong
        // at the end, since the messages and idItemTemplate = 9 rely on these numbers.
        for (short id = 0; id < items.Length; id++)
            ManagerDataGame.addSkillTemplate(new(id, items[id].type, 2, items[id].name, "", 1, 0, 0, true));
        ManagerDataGame.listItemOPTTemplates = [.. Enumerable.Range(0, 90).Select(id => new ItemOptionTemplate { id = id, name = "+#" })];
        ManagerDataGame.listQuyenTrucTemplate = [new() { ID = 1, idItemTemplate = 9 }];

        SkillTemplate slash = new() { id = 0, name = "Slash", type = 1, maxPoint = 5 }, guard = new() { id = 1, name = "Guard", type = 2 };
        // The levels are added after the templates exist, because each Skill points back to its
        // template.
        slash.skills = [new() { skillId = 100, point = 1, template = slash }, new() { skillId = 101, point = 2, template = slash }];
        guard.skills = [new() { skillId = 200, point = 1, template = guard }];
        foreach (Skill skill in slash.skills.Concat(guard.skills)) ManagerDataGame.addSkill(skill);
        ManagerDataGame.listClasss = [new() { classId = 0, name = "None", skillTemplates = [] }, new() { classId = 1, name = "Sword", skillTemplates = [slash, guard] }];
        ManagerDataGame.sks = [new() { skillStand = [new()], skillfly = [new()] }, null];

        // Only 0 and 1 are known. The third monster of MapArrival has 63, which is 99, and so
        // finds no template.
        ManagerDataGame.listMonsterTemplate =
            [new() { templateId = 0, name = "Rat", type = 1, spr = [] }, new() { templateId = 1, name = "Stone", spr = [] }];
        // Ids 0 to 31, so 1F in MapArrival is the last known NPC, and 63 is unknown.
        ManagerDataGame.listNpcTemplate = [.. Enumerable.Range(0, 32).Select(id =>
            new NpcGameTemplate { npcTemplateId = id, name = "Npc" + id, menu = [["Buy", "Swords"]], icon = [[1, 2]] })];
        // Below 32 the type equals the id, from 32 on it is 100: effect 5 has type 5, effect 40
        // has type 100.
        ManagerDataGame.listEffectTemplate = [.. Enumerable.Range(0, 60).Select(id => new EffectTemplate { id = (sbyte)id, type = (sbyte)(id < 32 ? id : 100), name = "" })];
        ManagerDataGame.listEffect = [.. Enumerable.Range(0, 150).Select(id => new EffectCharPaintObj { idEf = (short)id, arrEfInfo = [new()] })];
        ManagerDataGame.listHuyHieuTemplate = [new() { type = 3, name = "Hero" }];
        ManagerDataGame.bookExploreTemplates = [new() { id = 8 }];
        ManagerDataGame.exps = [100, 200, 300];
        ManagerDataGame.GEM_EXP_UP = [100, 200];
    }
}

/*
 * Creates the hero on demand, answers the base class's questions about position, health and state
 * from the character's fields, and looks up skills, class traits and map kinds. itMe keeps one
 * hero in mChar until clearMyChar drops it, after which the next call builds a fresh one.
 * Class-dependent answers go through classId, which copes with a missing class.
 */
namespace Kessar;

// Identity and basic data of a character.
public partial class Char
{
    public Char() => cata = T_CHAR;

    public static Char itMe() => mChar ??= new() { cmtoChar = true, me = true, timelastSendmove = GameCanvas.getTime() };

    /// <summary>
    /// These values are static and outlive the hero object, so dropping mChar alone would hand them
    /// on to the next hero.
    /// </summary>
    public static void clearMyChar()
    {
        mChar = null;
        (taskPhu, userPinFocus) = (null, -1);
        isAHP = isAMP = isAResuscitate = isAFocusDie = false;
        pointPB = pointChienTruong = 0;
        pointTichLuyMuaHe = countMuaHeLeft = countMuaHeRight = 0;
    }

    public override float X() => x;
    public override float Y() => y;
    public override int H() => h;
    public override int getHP() => HP;
    public override int getMaxHP() => maxHP;
    public override string getName() => name;
    public override int getStatus() => statusM;

    public void setHP(int hp) => HP = hp;
    public void setMP(int mp) => MP = mp;

    /// <summary>Reads speed and maximal HP and MP, which begin many messages about equipment.</summary>
    public void readParam(Message msg, string pos)
    {
        // Values are stored as they are read: if the message ends after the speed, the new speed
        // stays, both maxima keep their old values, and the error is just printed.
        try
        {
            // Speed arrives in tenths: 45 becomes 4.5, and getSpeed makes that 5 on a mount.
            speed = msg.reader().readByte() / 10f;
            maxHP = msg.reader().readInt();
            maxMP = msg.reader().readInt();
        }
        catch (Exception e)
        {
            Out.printError(e);
        }
    }

    public void resetSkill()
    {
        myskill?.close();
        myskill = null;
    }

    /// <summary>The element of the class; 0 without one.</summary>
    public int getSys() => classId switch
    {
        1 or 2 or 10 => 1,
        3 or 4 or 9 => 2,
        5 or 6 => 3,
        7 or 8 => 4,
        _ => 0,
    };

    public float getSpeed() => isThuCuoi ? speed + 0.5f : speed;

    /// <summary>
    /// Class 0, meaning no class, counts as short range.
    /// </summary>
    public bool isUseLongRangeWeapon() => classId is 2 or 4 or 6 or 8 or 10;

    /// <summary>
    /// A null template matches no skill, so the result is null, as it is for an unknown id.
    /// </summary>
    public Skill getSkill(SkillTemplate skillTemplate) => listSkill.Find(s => s.template.id == skillTemplate?.id);
    public Skill getSkillById(short id) => listSkill.Find(s => s.skillId == id);
    public Skill getSkillByTemplateId(short id) => listSkill.Find(s => s.template.id == id);

    public bool isPhanThan() => indexPhanThan != -1;
    public bool isHuman() => iHuman;

    /// <summary>Has a mount to ride on.</summary>
    public bool isHavethuCuoi() => listItemThuNuoi?[MOUNT] is { template: not null } mount && mount.isThuCuoi();

    /// <summary>In a village, where only duels are allowed.</summary>
    public bool isLang() => LoadMapgame.mapID is 1 or 10 or 17 or 22 or 27 or 32 or 38 or 43 or 48 or 72;

    public static bool isMapBattle(int idMap) =>
        idMap is (>= 99 and <= 103) or 111 or (>= 120 and <= 124) or (>= 130 and <= 132) or (>= 149 and <= 153);

    /// <summary>The hero's rank on the battlefield.</summary>
    public static int getCT() => pointChienTruong switch
    {
        >= 4000 => 4,
        >= 1500 => 3,
        >= 600 => 2,
        >= 200 => 1,
        _ => 0,
    };

    public static int getDistance(int x, int x2) => Math.Abs(x - x2);

    public void setTypeHuyHieu(sbyte type)
    {
        // An unchanged type keeps the present badge; closing it is needed only when the type
        // differs.
        if (type == typeHuyHieu) return;
        typeHuyHieu = type;
        closeBadge();
    }

    public int classId => classChar?.classId ?? 0;
}

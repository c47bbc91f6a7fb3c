namespace Kessar;

/// Whom the player faces, and whom he may fight.
public partial class Char
{
    public void findFocus() { }

    public void findFocusNpc() { }

    public void deFocusNPC() { }

    public void clearFocus(int kind) { }

    public bool clearFocusMobDie() => default;

    public bool isMeCanAttackOtherPlayer(Char target) => default;

    public static Char getUserPinFocus() => default;

    public static int getIndexChar(int id) => MapScr.listCharInMap.FindIndex(c => c.charID == id);

    public EffectGame getEffByID(int id)
    {
        foreach (EffectGame e in listEff)
            if (e.template.id == id) return e;
        return null;
    }

    public bool isEffIllegalAttack() => getEffByID(53) != null;

    public bool isEffTimeWaitPk() => getEffByID(14) != null;

    public int getdxSkill() => myskill?.dx ?? 0;

    public int getdySkill() => myskill?.dy ?? 0;

    public bool isSkillUlti(Skill s) => s.template.id is >= 121 and <= 128;
}

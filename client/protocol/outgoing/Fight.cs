/*
 * Sends the hero's attacks, skill choices, buffs and points. selectSkill raises isChangeSkillFire
 * on the hero and notes the skill in toldSkillId; the next sendPlayerAttack with a type other than
 * 0 lowers the flag again. Actions in a fight go through send, so that they do not wait for
 * answers to other requests.
 */
using static Kessar.CmdMsg;

namespace Kessar;

public partial class Service
{
    /// <summary>Sends one attack on all its targets. Their kinds decide the command; if there are both, <c>type</c> is the kind of the first.</summary>
    public void sendPlayerAttack(List<MonsterGame> vMob, List<Char> vChar, int type)
    {
        // Type 0 ends the call before the flag below is touched.
        if (type == 0) return;
        Char.itMe().isChangeSkillFire = false;

        // With one kind of target the type does not matter. Two monsters and one player with type
        // 2 give PLAYER_ATTACK_P_N; the same targets with type 3 give null, as do two empty lists,
        // and nothing is sent.
        sbyte? command = (vMob.Count > 0, vChar.Count > 0, type) switch
        {
            (true, false, _) => PLAYER_ATTACK_NPC,
            (false, true, _) => PLAYER_ATTACK_PLAYER,
            (true, true, 1) => PLAYER_ATTACK_N_P,
            (true, true, 2) => PLAYER_ATTACK_P_N,
            _ => null,
        };
        if (command == null) return;

        Message m = new(command.Value);
        // Only the monsters are counted. Monsters 5 and 7 with player 300 are written as 2, 5, 7,
        // 300, and the monsters come first even for PLAYER_ATTACK_P_N. Without monsters the count
        // is left out.
        if (vMob.Count > 0) m.writeByte(vMob.Count);
        foreach (MonsterGame mob in vMob) m.writeByte(mob.id);
        // A null player keeps its place in the list as -1.
        foreach (Char c in vChar) m.writeInt(c?.charID ?? -1);
        send(m);
    }

    public void sendAttackMonsterFast(int idMonter) => send(new Message(AUTO_ATTACK_MOVE).writeByte(idMonter));

    public void attackQuyenTrucNpc(int idItemQuyenTruc, int idMonster) =>
        send(new Message(ATTACK_QUYEN_TRUC_MOD).writeShort(idItemQuyenTruc).writeByte(idMonster));

    public void attackQuyenTrucChar(int idItemQuyenTruc, int idChar) =>
        send(new Message(ATTACK_QUYEN_TRUC_CHAR).writeShort(idItemQuyenTruc).writeInt(idChar));

    public void changeMPPhanTHan(int per) => send(messageCmdNew(CMD_NEW_CHANGE_USE_MP_PHAN_THAN).writeByte(per));

    /// <summary>Lets the hero and a clone change places.</summary>
    public void doChangeCharPhanThan(int type) => ask(messageCmdNew(CMD_CHANGE_CHAR_PHAN_THAN).writeByte(type));

    public void selectSkill(int skillTemplateId)
    {
        // While this flag is set, the hero's skill state stays as it is and the server is told
        // nothing.
        if (Char.isHoaThanHetHieuLuc) return;
        Char.itMe().isChangeSkillFire = true;
        Char.itMe().toldSkillId = skillTemplateId;
        send(new Message(SELECT_SKILL).writeShort(skillTemplateId));
    }

    public void sendUseSkillMyBuff(int charId)
    {
        Message m = new Message(USE_SKILL_MY_BUFF).writeByte(Char.itMe().dir);
        // The id is optional: for 0 or less the message ends after the direction.
        if (charId > 0) m.writeInt(charId);
        send(m);
    }

    public void buffLive(int charId) => send(messageSubCommand(BUFF_LIVE).writeInt(charId));

    public void changePk(int typePk) => choose(messageSubCommand(CHANGE_TYPE_PK).writeByte(typePk));

    // Both contain what the points are for, so that each click can be sent at once.
    public void upPotential(int index, int point) => send(messageSubCommand(POTENTIAL_UP).writeByte(index).writeShort(point));

    public void upSkill(int skillTemplateId, int point) => choose(messageSubCommand(SKILL_UP).writeShort(skillTemplateId).writeByte(point));

    public void autoTiemNang(bool isAuto) => send(messageCmdNew(CMD_NEW_AUTO_TIEM_NANG).writeBoolean(isAuto));
}

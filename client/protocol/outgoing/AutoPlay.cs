/*
 * Sends the player's auto-play choices to the server: a set of the skill bar with its buffs and
 * settings, the request to load a set, and the auto mode. Saving reads the settings from static
 * fields of AutomaticPopupQor during the call, so they must be up to date before it. Values carry
 * no names in the message, so their order is part of the protocol.
 */
using static Kessar.CmdMsg;

namespace Kessar;

public partial class Service
{
    /// <summary>Stores set i of the skill bar, its buffs and the settings of auto-play.</summary>
    public void sendSaveSkill(short[] data, bool[] isAuto, int i, bool[] isAutoBuff)
    {
        Message m = messageSubCommand(SAVE_SKILL_SELECT);
        // A null array counts as length 0 and its loop does not run, because a comparison with
        // null is false. isAuto needs at least as many entries as data.
        m.writeByte(data?.Length ?? 0);
        for (int j = 0; j < data?.Length; j++) m.writeByte(data[j]).writeBoolean(isAuto[j]);
        m.writeByte(i).writeByte(isAutoBuff?.Length ?? 0);
        // The buff ids come from row i of MapScr.dataSkillBuff, which must be at least as long as
        // isAutoBuff.
        for (int j = 0; j < isAutoBuff?.Length; j++) m.writeByte(MapScr.dataSkillBuff[i][j]).writeBoolean(isAutoBuff[j]);
        m.writeShort(AutomaticPopupQor.idTemplateMobAutoFire)
            .writeByte(AutomaticPopupQor.typeChonMucTieu)
            .writeByte(AutomaticPopupQor.typeNhatVP)
            .writeBoolean(AutomaticPopupQor.isTheoDuoiMucTieu)
            .writeBoolean(AutomaticPopupQor.isDungTA)
            .writeByte(AutomaticPopupQor.numberHoiSinh)
            .writeBoolean(AutomaticPopupQor.isDungDang)
            .writeByte(AutomaticPopupQor.levelDaNhat)
            .writeBoolean(AutomaticPopupQor.isGoBack)
            .writeByte(AutomaticPopupQor.perHp)
            .writeByte(AutomaticPopupQor.perMp)
            .writeByte(AutomaticPopupQor.typeThoiTrang)
            .writeBoolean(AutomaticPopupQor.isHideFashion);

        Char me = Char.itMe();
        if (me.isHideFS != AutomaticPopupQor.isHideFashion) AutomaticPopupQor.dress(me);
        send(m);
    }

    public void loadRMS(int index) => send(messageSubCommand(LOAD_SKILL_SELECT).writeByte(index));

    public void sendAuto(int type) => send(messageCmdNew(CMD_NEW_AUTO).writeByte(type).writeByte(AutomaticPopupQor.levelDaNhat));
}

/*
 * Asks the server for the game's tables, maps, templates and pictures. The methods return nothing
 * and go through send, so loading does not hold up the player's clicks.
 */
using static Kessar.CmdMsg;

namespace Kessar;

public partial class Service
{
    public void updateData() => send(messageInGame(UPDATE_DATA));

    public void updateMap() => send(messageInGame(UPDATE_MAP));

    public void updateSkill() => send(messageInGame(UPDATE_SKILL));

    public void updateItem() => send(messageInGame(UPDATE_ITEM));

    public void requestPassBattleTemplate() => send(messageInGame(PASS_BATTLE_DOWNLOAD));

    public void requestMapTemplateData() => send(messageInGame(MAPTEMPLATE_DATA));

    public void requestItemInMapTemplate() => send(messageInGame(DOWNLOAD_ITEMINMAP_TEMPLATE));

    public void requestWaypoint() => send(messageInGame(WAYPOINT_DOWNLOAD));

    /// <summary>
    /// A map template id is written as a short, while requestModTemplate has a single byte for its
    /// id.
    /// </summary>
    public void requestMaptemplate(int maptemplateId) => send(messageInGame(DOWNLOAD_MAP_TEMPLATE).writeShort(maptemplateId));

    public void requestModTemplate(int modTemplateId) => send(messageInGame(DOWNLOAD_MONSTER_TEMPLATE).writeByte(modTemplateId));

    public void requestIcon(int id) => send(messageInGame(REQUEST_ICON).writeInt(id));

    /// <summary>
    /// As a member of the class, this constant takes precedence over one of the same name from
    /// CmdMsg.
    /// </summary>
    const sbyte REQUEST_EFFECT_PICTURE = 122;

    public void request_imgEffAuto(int type, int id) => send(messageInGame(REQUEST_EFFECT_PICTURE).writeByte(type).writeByte(id));
}

namespace Kessar;

/// <summary>An NPC, with the pages of its menu.</summary>
public class NpcGameTemplate
{
    public int npcTemplateId;
    public string name;
    public string[][] menu;
    public sbyte[][] icon;
    public short idImgHead, idImgBody, dxImgHead, dyImgHead;
}

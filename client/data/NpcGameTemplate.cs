namespace Kessar;

/// <summary>A person of the world, with the pages of their own menu.</summary>
public class NpcGameTemplate
{
    public int npcTemplateId;
    public string name;
    public string[][] menu;
    public sbyte[][] icon;
    public short idImgHead, idImgBody, dxImgHead, dyImgHead;
}

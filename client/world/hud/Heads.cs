using Kessar.Engine;

namespace Kessar;

/// <summary>A character's head, cut from the skeleton that windows show. Its place is where the feet would be.</summary>
static class Heads
{
    public static string ofHair(int gender, int hair) => (gender == 0 ? "F" : "M") + Char.inspectedName[0] + hair;

    public static string ofCostume(int costume) => Char.inspectedNameFS[0] + Char.getNamePathFashion(costume);

    public static UISkeleton create(DisplayObject parent, string look, float scale)
    {
        var head = (UISkeleton)LoadData.objCharUI.Create(parent);
        head.Name = "head";
        head.ScaleX = head.ScaleY = head.ScaleX * scale * GameMidlet.zoomLevel / GameMidlet.ZoomMax;

        Skin skin = new("my new skin");
        skin.Add(head.Skeleton.Data.FindSkin(look));
        Char.wear(head.Skeleton, skin);
        return head;
    }
}

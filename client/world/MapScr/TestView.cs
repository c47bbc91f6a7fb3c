using Kessar.Engine;

namespace Kessar;

// Hides the displays for pictures of the world alone; the controls keep working.
public partial class MapScr
{
    public void setShowUITest(bool isS)
    {
        isShowTest = isS;
        show(isS, GameCanvas.objMiniMap, objChangeFocus, objChangeMove, objArrLeft, ageBadge.image);
        show(isS, imgControl_3Huong ?? []);
        questPanel?.drawer.show(isS);
        MsgMiniPoppupQor.gI().setShow(isS);
        resetButtonMove();

        float alpha = isS ? 1 : 0;
        fade(alpha, rectAnalog, rectAnalogTouch, imgFight);
        fade(alpha, imgControl ?? []);
        fade(alpha, objSelectSkill ?? []);
        if (isS) return;
        show(false, rectFocusSkill);
        if (imgFight != null) imgFight.Sprite = LoadData.sprFight[0];
    }

    /// <summary>Fades the images among the objects and their children.</summary>
    static void fade(float alpha, params ReadOnlySpan<DisplayObject> objects)
    {
        foreach (DisplayObject o in objects)
        {
            if (o == null) continue;
            if (o is UIImage image && image.Sprite != null) image.Color = image.Color.WithAlpha(alpha);
            fade(alpha, [.. o.Children]);
        }
    }
}

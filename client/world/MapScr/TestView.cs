using Kessar.Engine;

namespace Kessar;

// For pictures of the world alone: the displays go, and the controls work on unseen.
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

    /// <summary>The pictures among them, and those on them.</summary>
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

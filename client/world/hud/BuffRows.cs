using Kessar.Engine;

namespace Kessar;

/// <summary>The effects on the hero, each with its time, in rows below the portrait.</summary>
class BuffRows
{
    public const int PITCH = 12;

    const int ICON_SIZE = 10, GAP = 5, ROW_WIDTH = 150, MOST_IN_ROW = 6;

    public readonly UIObject root;

    int rowsFilled;

    public BuffRows(UIObject parent, bool isShown)
    {
        root = mUILib.CreatePanel(parent, 0, 0, 0, 0, "buffs");
        root.Active = isShown;
    }

    /// <summary>The number of rows that the panels below leave free. Long times fill a row sooner than the count of effects says.</summary>
    public static int count(BuffRows shown) => Char.itMe().listEff.Count switch
    {
        0 => 0,
        int effects => Math.Max(effects > MOST_IN_ROW ? 2 : 1, shown?.rowsFilled ?? 0),
    };

    /// <summary>Arranges the effects in rows that end before the icons at the top, whose distance from the left of the screen is given.</summary>
    public void update(List<EffectGame> effects, float leftOfIcons)
    {
        int left = MapScr.xScreen - GameCanvas.w / 2 + (int)mUILib.getWidth(LoadData.sprArrLeft);
        float top = Portrait.bottom + 7 - GameCanvas.h / 2f;
        float offset = GAP;
        rowsFilled = 1;
        float room = leftOfIcons - GameCanvas.w / 2f - left;
        foreach (EffectGame effect in effects)
        {
            refresh(effect);
            bool fits = offset + ICON_SIZE + effect.textTime.width <= room;
            if (offset >= ROW_WIDTH || !fits) (offset, rowsFilled) = (GAP, rowsFilled + 1);
            mUILib.setPosition(effect.objUI, left + offset + ICON_SIZE / 2, top + (rowsFilled - 1) * PITCH);
            offset += ICON_SIZE + effect.textTime.width + GAP;
        }
    }

    void refresh(EffectGame effect)
    {
        Sprite picture = ManagerImgSmall.getSpr(effect.template.iconId).spr;
        if (effect.objUI == null)
        {
            effect.objUI = mUILib.CreateImage(root, 0, 0, ICON_SIZE, ICON_SIZE, picture);
            effect.textTime = HudText.create(effect.objUI, mUILib.NUMBER_GREEN);
        }
        mUILib.setSprite((UIImage)effect.objUI, picture);
        effect.textTime.setTime(effect.secondsLeft());
        effect.textTime.setLeft(ICON_SIZE / 2, 0);
    }
}

/*
 * Shows one scroll on a button whose touches go to the screen as the DO_SCROLL_UP and
 * DO_SCROLL_DOWN actions. The scroll is not kept, so its owner passes it to show on each paint,
 * and the icon and countdown are both worked out from its recipe's lastTime.
 */
using System.Globalization;
using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>A round button that shows a scroll and the seconds until it may be used again.</summary>
class ScrollButton
{
    const int ICON_SIZE = 22, SECOND = 1000;

    public readonly ImageClickButton click;
    public Vector2 place;
    readonly CooldownIcon icon;
    readonly mTextLib countdown;
    int secondsShown;

    public ScrollButton(MapScr screen, DisplayObject parent, Vector2 at)
    {
        click = mUILib.createButton(parent, at.X, at.Y, LoadData.sprBgSkill[0], screen, MapScr.DO_SCROLL_UP, 0);
        (click.actionScrDown, click.idActionDown) = (screen, MapScr.DO_SCROLL_DOWN);
        click.image.Name = "scroll";
        icon = new(click.image, null, ICON_SIZE, "icon");
        countdown = mUILib.createMyText(click.image, "", 0, 0, Color.White, mUILib.FONT_NUMBER_YELLOW, 1);
    }

    public static QuyenTrucTemplateQor recipeOf(ItemGame scroll) => ManagerDataGame.getQuyenTrucByIdItem(scroll.template.id);

    /// <summary>
    /// Whole seconds passed are taken off, so a started second still counts: with a cooldown of 30,
    /// 4500 ms leave 26, and 0 comes only after the full 30 seconds.
    /// </summary>
    public static int secondsLeft(QuyenTrucTemplateQor recipe) => (int)Math.Max(recipe.cooldown - (GameCanvas.getTime() - recipe.lastTime) / SECOND, 0);

    public void show(ItemGame scroll)
    {
        QuyenTrucTemplateQor recipe = recipeOf(scroll);
        icon.show(ManagerImgSmall.getSpr(scroll.template.iconID).spr, GameCanvas.getTime() - recipe.lastTime, recipe.cooldown * SECOND);
        int seconds = secondsLeft(recipe);
        // Text is set only when the number changes; the initial 0 matches the empty text made in
        // the constructor.
        if (seconds != secondsShown) countdown.setText(seconds > 0 ? seconds.ToString(CultureInfo.InvariantCulture) : "");
        secondsShown = seconds;
    }

    public void moveTo(Vector2 at)
    {
        place = at;
        mUILib.setPosition(click.image, at.X, at.Y);
    }
}

/*
 * Creates the button hidden; each update then looks for the best health potion in the bag and
 * shows its icon, with a dark sweep over it that shrinks during the cooldown. The time of the last
 * drink is read from the hero's lastUseHP, so nothing about it is stored here.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The health potion that the hero drinks next, and a sweep until another one is possible.</summary>
class PotionButton
{
    /// <summary>
    /// In the unit of GameCanvas.getTime.
    /// </summary>
    public const int COOLDOWN = 3000;

    const int ICON_POTION = 961;
    const float SCALE = 0.7f, ICON_SIZE = 32;

    readonly UIImage root, icon, sweep;

    public PotionButton(MapScr screen)
    {
        Sprite disc = LoadData.sprBgSkill[0];
        float x = MapScr.xHP - GameCanvas.w / 2f, y = MapScr.yHP - GameCanvas.h / 2f + 12;
        root = screen.createIconButton(screen.objBg, x, y, disc, MapScr.BUT_POTION, "objPotion");
        icon = mUILib.CreateImage(root, 0, 0, ICON_SIZE, ICON_SIZE, ManagerImgSmall.getSpr(ICON_POTION).spr);
        root.ScaleX = root.ScaleY = icon.ScaleX = icon.ScaleY = SCALE;
        sweep = mUILib.CreateImage(root, 0, 0, disc);
        sweep.Mode = ImageMode.FillAround;
        sweep.Mirrored = true;
        sweep.Color = Color.Black;
        hide();
    }

    public void hide() => root.Active = false;

    /// <summary>Refreshes the button. An open menu hides it.</summary>
    public void update()
    {
        Char me = Char.itMe();
        int slot = me.findBest(ItemGame.T_HP);
        root.Active = slot >= 0 && GameCanvas.menu == null;
        // Also keeps a negative slot, which means no potion, from being used as an index below.
        if (!root.Active) return;

        mUILib.setSprite(icon, ManagerImgSmall.getSpr(me.listItemBag[slot].template.iconID).spr);
        long since = GameCanvas.getTime() - me.lastUseHP;
        sweep.Active = since < COOLDOWN;
        // Goes down in steps of whole percent: 1000 after the drink gives 33, so 0.67 remains
        // covered.
        if (sweep.Active) sweep.Fill = 1 - since * 100 / COOLDOWN / 100f;
    }
}

/*
 * Builds the buttons once, in the constructor, and afterwards only switches them on or off and
 * changes pictures. `show` sets the visibility of auto, menu and gift together, while `update`
 * decides the gift's again from the current state, so a value set by `show` lasts for the gift
 * only until the next `update`.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The buttons along the right edge: gifts, auto-play and the menu, and the chat while the hero is dead.</summary>
class EdgeButtons
{
    public readonly UIImage auto, menu, chat;

    readonly MapScr screen;
    readonly UIImage gift;

    public EdgeButtons(MapScr screen)
    {
        this.screen = screen;
        // Positions count from the middle of the screen: with a width of 480, the right edge is at
        // 240.
        float right = GameCanvas.w / 2f, top = screen.yMenu - GameCanvas.h / 2f;
        float halfChat = mUILib.getWidth(LoadData.sprChat) / 2;

        float xGift = right - mUILib.getWidth(LoadData.sprGiftIcon[0]) / 2 - 37;
        gift = mUILib.createButton(screen.objBg, xGift, top + 67, LoadData.sprGiftIcon[0], new Call(() => screen.clickTypeSubMenu(MapScr.SUB_GIFTS))).image;
        gift.Name = "objGift";

        float yAuto = top + mUILib.getHeight(LoadData.sprBgZone) + 42 + 0.05f * GameCanvas.h;
        auto = screen.createIconButton(screen.objBg, right - halfChat - 2, yAuto, LoadData.sprIconAuto[0], MapScr.BUT_AUTO, "objAuto");
        auto.Get<ImageClickButton>().actionDown = new MapScr.IActionButIcon(screen, MapScr.BUT_AUTO_DOWN);

        chat = screen.createIconButton(screen.objBg, right - halfChat - 5, top + 60, LoadData.sprChat, MapScr.BUT_CHAT, "objChat");

        // The button has no picture of its own; the picture is its child, so hiding the button
        // hides both.
        menu = mUILib.createButton(screen.objBg, right - 7, 0, 20, 30, null, new MapScr.IActionButIcon(screen, MapScr.BUT_MENU));
        menu.Name = "objMenu";
        mUILib.CreateImage(menu, 0, 0, LoadData.sprMenu).Name = "Menu";
    }

    static bool hasGifts => MapScr.listGift.Count > 0 && !GameCanvas.isThamDinh;

    public void show(bool isA)
    {
        auto.Active = menu.Active = isA;
        gift.Active = isA && hasGifts;
    }

    public void update()
    {
        // Each pass hides the chat, so whoever wants it visible must activate it after this call.
        chat.Active = false;
        gift.Active = screen.isShowMenuChat && hasGifts;
        mUILib.setSprite(gift, MapScr.blinking(LoadData.sprGiftIcon));
        mUILib.setSprite(auto, LoadData.sprIconAuto[MapScr.isLeftToAutoPlay ? 1 : 0]);
    }
}

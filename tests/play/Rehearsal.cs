using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

/// <summary>A new player's way without a window, which tells where the buttons are and what they look like.</summary>
sealed class Rehearsal : LoginRoad
{
    const int RICE_BALL = 23, SHOP_LABEL = 6, LOCAL_CHAT = 2;

    public Rehearsal()
    {
        play();
        WayIn = [Rehearse(mText.vaoGame), Rehearse("Chơi nhanh"), Rehearse("Tạo")];
        untilInTown();
        FirstStep = See(mText.bamVaoNhiemVu);
        strike(Key.Return);
        MapScr map = MapScr.gI();
        map.clearImgAuto();
        BareMap = See(mText.nameTabChat[LOCAL_CHAT]);
        FightButton = map.imgFight.ScreenRect;
        StartPlace = new(Char.itMe().x, Char.itMe().y);

        strike(Key.Space);
        ChatBox = See(mText.chat);
        strike(Key.Escape);

        ShopIcon = ((UIObject)shown(mText.MENU_TOP[SHOP_LABEL]).Parent).ScreenRect;
        press(mText.MENU_TOP[SHOP_LABEL]);
        Buy = See(mText.buy);
        strike(Key.Escape);

        strike(Key.F1);
        Bag = See(mText.TAB_INVEN[BagPopupQor.TAB_BAG]);
        UIObject food = BagPopupQor.gI().reveal(Char.itMe().getItemHanhTrang(RICE_BALL).indexUI).obj;
        Food = food.ScreenRect;
        tap(food);
        Use = See(mText.suDung);
    }

    public Sight[] WayIn { get; }
    public Sight FirstStep { get; }

    /// <summary>A piece of the map screen that every window darkens or hides.</summary>
    public Sight BareMap { get; }
    public Sight ChatBox { get; }
    public Sight Buy { get; }
    public Sight Bag { get; }
    public Sight Use { get; }

    public Clip FightButton { get; }
    public Clip ShopIcon { get; }
    public Clip Food { get; }

    /// <summary>The place of a new hero.</summary>
    public Vector2 StartPlace { get; }

    Sight Rehearse(string caption)
    {
        Sight button = See(caption);
        press(caption);
        return button;
    }

    // Waits until everything that slides or fades has come to rest.
    Sight See(string caption)
    {
        until(() => shown(caption) != null, $"\"{caption}\"");
        frames(50);
        return Sight.Of(shown(caption));
    }
}

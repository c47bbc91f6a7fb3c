using Kessar.Engine;

namespace Kessar;

/// <summary>Covers the screen while the game connects or changes the map.</summary>
public class LoadingDialog
{
    public static LoadingDialog me;

    public static LoadingDialog gI() => me ??= new();

    public static bool isShow;

    /// <summary>The pictures of the animation.</summary>
    public static Sprite[] sprImg;

    public string text;

    /// <summary>Null while the overlay is closed.</summary>
    public UIObject obj;
    public UIImage img;
    public sbyte indexImg;

    /// <summary>Opens the overlay. The first text stays until it is closed.</summary>
    public void start(string text)
    {
        if (obj != null) return;
        this.text = text;
        GameCanvas.objLoading.Active = true;
        InputField field = InputField.Current;
        Modal cover = Modal.cover(GameCanvas.objLoading, "LoadingDialog", Color.Black);
        cover.allowsGuidance = true;
        // The player can continue to type beneath the overlay, which needs no keys.
        if (field != null) cover.sparedField = field.Object;
        obj = cover.root;
        sprImg = Resources.Sprites("ingame/f");
        img = mUILib.CreateImage(obj, 0, 0, sprImg.FirstOrDefault());
        mUILib.createFont(obj, text, 0, 20, mUILib.TAHOMA_WHITE, 1);
        indexImg = 0;
        show();
    }

    public void show() => isShow = true;

    public void update()
    {
        if (sprImg.Length == 0) return;
        indexImg = (sbyte)((indexImg + 1) % sprImg.Length);
        mUILib.setSprite(img, img, sprImg[indexImg]);
    }

    public void close()
    {
        obj?.Destroy();
        GameCanvas.objLoading.Active = false;
        isShow = false;
    }
}

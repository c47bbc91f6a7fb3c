using Kessar.Engine;

namespace Kessar;

/// <summary>A hint that points at one of the displays.</summary>
public static class HelpBubble
{
    /// <summary>The side of its tail.</summary>
    public const int LEFT = 1, RIGHT = 3;

    const float WIDTH = 70, LEAST_HEIGHT = 40, TEXT_WIDTH = 60, MARGIN = 4;
    const int FONT = 4, INK = 0x3E3E3E;

    public static UIObject create(string text, float x, float top, int dir)
    {
        UIImage bubble = mUILib.CreateImageSliced(GameCanvas.objUIGame, x, top + LEAST_HEIGHT / 2, WIDTH, LEAST_HEIGHT, LoadData.sprPopupChat[0]);
        bubble.Name = "objPopupHelp";
        mTextLib words = mUILib.createFont(bubble, text, 0, 0, FONT, INK, 0);
        words.setRect(TEXT_WIDTH, LEAST_HEIGHT);
        mUILib.setSizeRect(bubble, WIDTH, Math.Max(LEAST_HEIGHT, mUILib.getWidth(words.text.PreferredHeight) + 2 * MARGIN));
        if (dir is LEFT or RIGHT) addTail(bubble, WIDTH, dir);
        return bubble;
    }

    /// <summary>Adds a tail, which covers the bubble's outline. It is turned, so its height counts as its width.</summary>
    public static void addTail(UIImage bubble, float width, int dir)
    {
        const float OUTLINE = 1;
        Sprite tail = LoadData.sprPopupChat[1];
        float beside = (width + mUILib.getHeight(tail)) / 2 - OUTLINE;
        mUILib.CreateImage(bubble, dir == LEFT ? -beside : beside, 0, tail).Rotation = dir == LEFT ? 270 : 90;
    }
}

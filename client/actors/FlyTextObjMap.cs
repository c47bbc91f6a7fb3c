namespace Kessar;

/// <summary>A text that rises from a place of the map and fades: damage, money, experience.</summary>
public class FlyTextObjMap
{
    public const sbyte RED = 1, YELLOW = 2, GREEN = 3, FATAL = 4, FATAL_ME = 5, ORANGE = 6, ADDMONEY = 7, MISS = 8, MISS_ME = 9,
        HP = 10, CHI_MANG = 11, EXP = 12, BLUE = 14, HP_TIM = 15;

    // Font types by colour; 0 where there is no such colour.
    static readonly int[] fonts = [0, 11, 12, 13, 12, 14, 15, 2, 11, 16, 27, 28, 42, 0, 16, 54];

    // Faded texts, to be used again for the next text of their font.
    static readonly List<(int font, mTextLib text)> spares = [];

    readonly int font;

    public bool isRemove, isHide;
    public mTextLib objText;
    public float dy, dyLimit, x, y;

    public FlyTextObjMap(string flyString, float x, float y, int dx, int dy, int color)
    {
        this.dy = dy;
        dyLimit = dy / 3f * 2;
        this.x = x - GameCanvas.w / 2 - LoadMapgame.cm.X;
        this.y = y - GameCanvas.h / 2 - LoadMapgame.cm.Y;
        font = fonts[color];
        objText = takeText();
        objText.trans.Name = "flyText";
        objText.setText(color is MISS or MISS_ME ? "MISS" : flyString);
        objText.setPosition(this.x, this.y);
    }

    mTextLib takeText()
    {
        int i = spares.Count - 1;
        while (i >= 0 && spares[i].font != font) i--;
        if (i < 0) return mUILib.createFont(GameCanvas.objGame, "", 0, 0, font, 1);

        mTextLib spare = spares[i].text;
        spares.RemoveAt(i);
        spare.trans.SetParent(GameCanvas.objGame);
        spare.text.FontSize = mUILib.getSizeFont(font);
        spare.setColor(mUILib.COLOR[font]);
        return spare;
    }

    public static bool isColor(int color) => color > 0 && color < fonts.Length && fonts[color] != 0;

    /// <summary>Moves and fades the text for one tick.</summary>
    public void update()
    {
        objText.setPosition(x, y);
        y += dy;
        dy += 0.05f;
        if (dy < dyLimit) return;
        Engine.Color color = objText.text.Color;
        objText.setColor(color.WithAlpha(color.A - 0.025f));
        isRemove = color.A <= 0.025f;
    }

    public void close()
    {
        if (objText != null)
        {
            objText.trans.SetParent(null);
            spares.Add((font, objText));
        }
        objText = null;
    }
}

/*
 * Raises a lantern by a fixed step per update and only flags the end of its climb in isEnd.
 */
namespace Kessar;

/// <summary>A lantern on its way to the sky.</summary>
public class LanternObj(float x, float y)
{
    const int SPEED = 3, HEIGHT = 150;

    readonly float yStart = y;
    public float x = x, y = y;
    public bool isEnd;
    public mSpriteRender imgRender;

    public void update()
    {
        y -= SPEED;
        // Up is negative: from 400 the limit is 250, passed at 247 on the 51st update.
        isEnd = y < yStart - HEIGHT;
    }

    public void fixUpdate() =>
        imgRender = mSpriteRender.paintSetPosition(LoadMapgame.objMap, imgRender, x, y, GameCanvas.gameTick % 10 < 8 ? (short)1292 : (short)1291,
            16, "Lanterns", mSpriteRender.CENTER, -1);

    public void close() => mSpriteRender.cleanImg(imgRender);
}

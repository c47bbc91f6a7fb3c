/*
 * Moves the egg one step per update: it falls faster each time until it meets a T_TOP tile, then
 * plays its breaking frames and sets the shared ownerEgg walking. While isPaint is false, nothing
 * advances.
 */
namespace Kessar;

/// <summary>An egg that falls, breaks and releases its monster. It has no picture of its own.</summary>
public class EggMonterObj(int x, int y)
{
    public const sbyte EGG_FLY = 0, EGG_BREAK = 1, EGG_NOTACTIVE = 2;

    const int FLYING_FRAMES = 4, LAST_FRAME = 6;

    public static MonsterGame ownerEgg;

    public int x = x, y = y, frame, vy;
    public sbyte status = EGG_FLY;

    public bool isPaint() => GameCanvas.isPaint(x, y) && ownerEgg?.status != MonsterGame.S_NOTACTIVE;

    public void update()
    {
        if (!isPaint()) return;
        if (status == EGG_FLY) fall();
        else if (status == EGG_BREAK) hatch();
    }

    void fall()
    {
        frame = (frame + 1) % FLYING_FRAMES;
        y += ++vy;
        if ((LoadMapgame.tileTypeAtPixel(x, y) & LoadMapgame.T_TOP) != 0) (vy, status) = (0, EGG_BREAK);
    }

    void hatch()
    {
        // Counts on from the frame at landing: from 2, four updates reach 6 and the next one wakes
        // the owner.
        if (frame < LAST_FRAME) frame++;
        else ownerEgg?.setStatus(MonsterGame.S_WALK);
    }
}

/*
 * Cycles a sprite through the shared water pictures, one every TICKS calls of Step, from a start
 * index dealt out in turn.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>Moves a water surface. Neighbours start on different pictures.</summary>
public class waterFrameObj : Behaviour
{
    const int TICKS = 10, FRAMES = 3;

    static int indexStar;

    public WorldSprite spr;
    public int index, count;

    protected override void Start()
    {
        spr = (WorldSprite)Object;
        index = indexStar;
        indexStar = (indexStar + 1) % FRAMES;
    }

    protected override void Step()
    {
        if (++count < TICKS) return;
        count = 0;
        index = (index + 1) % FRAMES;
        // From index 0, the tenth step shows picture 1.
        spr.Sprite = LoadData.sprTileWater[index];
    }
}

using Kessar.Engine;

namespace Kessar;

public static partial class LoadMapgame
{
    /// <summary>A decoration, or a kind of decoration.</summary>
    public class SpriteObj(sbyte id)
    {
        public sbyte id = id;

        /// <summary>The sorting order.</summary>
        public sbyte layer;
        public Sprite spr;

        /// <summary>The middle of its lower edge.</summary>
        public int x, y;
        public mSpriteRender obj;
        public DisplayObject objEff;
    }
}

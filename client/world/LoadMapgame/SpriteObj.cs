using Kessar.Engine;

namespace Kessar;

public static partial class LoadMapgame
{
    /// A decoration, or a kind of decoration.
    public class SpriteObj(sbyte id)
    {
        public sbyte id = id;

        /// The sorting order.
        public sbyte layer;
        public Sprite spr;

        /// The middle of its foot.
        public int x, y;
        public mSpriteRender obj;
        public DisplayObject objEff;
    }
}

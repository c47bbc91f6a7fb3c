namespace Kessar;

public static class MapSounds
{
    extension(MySound)
    {
        /// <summary>Plays a sound only if its place is on the screen.</summary>
        public static void playSoundArena(int id, float volume, float x, float y)
        {
            bool isAcross = x >= LoadMapgame.cm.X && x <= LoadMapgame.cm.X + GameCanvas.w;
            bool isDown = y >= LoadMapgame.cm.Y && y <= LoadMapgame.cm.Y + GameCanvas.h;
            if (isAcross && isDown) MySound.play(id, volume, false);
        }
    }
}

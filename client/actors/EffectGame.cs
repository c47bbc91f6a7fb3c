using Kessar.Engine;

namespace Kessar;

/// A timed effect on a character. Times are seconds.
public class EffectGame
{
    public const int EFF_ME = 0, EFF_FRIEND = 1, EFF_54 = 54;

    public int timeLenght, param, maxParam;
    public long timeStart;
    public EffectTemplate template;

    /// Its icon among the player's effects.
    public UIObject objUI;
    public RectTranformInfoQor rect;
    public mTextLib textTime;

    /// The length comes in milliseconds.
    public EffectGame(int templateId, long timeStart, int timeLenght, int param)
    {
        template = ManagerDataGame.listEffectTemplate[(sbyte)templateId];
        (this.timeStart, this.timeLenght, this.param) = (timeStart, timeLenght / 1000, param);
    }

    public void close()
    {
        objUI?.Destroy();
        (objUI, textTime) = (null, null);
    }
}

using Kessar.Engine;

namespace Kessar;

/// <summary>A timed effect on a character. Times are seconds.</summary>
public class EffectGame
{
    public const int EFF_ME = 0, EFF_FRIEND = 1, EFF_SEAL = 42, EFF_AURA = 48, EFF_54 = 54, EFF_ARMOR = 57;

    const int LONGEST_DELAY = 3;

    public int timeLenght;
    public long timeStart;

    // An effect without a length lasts until the server ends it.
    bool hasLength;

    public EffectTemplate template;

    /// <summary>The highest value so far.</summary>
    public int maxParam;

    /// <summary>The current value; the template says of what.</summary>
    public int param
    {
        get;
        set => (field, maxParam) = (value, Math.Max(value, maxParam));
    }

    /// <summary>Ids of the haunters: the only characters that a hypnotised hero can target.</summary>
    public int[] haunters = [];

    /// <summary>The icon among the hero's effects.</summary>
    public UIObject objUI;
    public HudText textTime;

    // Flames, ice or roots on the character.
    SmallEff picture;

    /// <summary>Takes the length in milliseconds.</summary>
    public EffectGame(int templateId, long timeStart, int timeLenght, int param)
    {
        template = ManagerDataGame.listEffectTemplate[(sbyte)templateId];
        (this.timeStart, this.param) = (timeStart, param);
        setLength(timeLenght);
    }

    public void setLength(int milliseconds) => (timeLenght, hasLength) = (milliseconds / 1000, milliseconds > 0);

    /// <summary>The server should have ended the effect some seconds ago: its message was lost.</summary>
    public bool isOverdue => hasLength && GameCanvas.getTimeSecond() - timeStart - timeLenght > LONGEST_DELAY;

    public long secondsLeft() => Math.Max(0, timeLenght + timeStart - GameCanvas.getTimeSecond());

    public void paintOn(Char c)
    {
        int look = template.lookOn(c);
        picture ??= new(look) { loopCount = SmallEff.FOREVER };
        float height = EffectTemplate.circlesHead(look) ? c.hSeat : 0;
        (picture.x, picture.y) = (c.painted.X, c.painted.Y - height);
        picture.update();
        picture.fixUpdate();
    }

    public void closePicture()
    {
        picture?.close();
        picture = null;
    }

    public void close()
    {
        objUI?.Destroy();
        (objUI, textTime) = (null, null);
        closePicture();
    }
}

using Kessar.Engine;

namespace Kessar;

/// <summary>The box at the foot of the screen in which an NPC speaks: his name, his words, and a button for each answer.</summary>
public class SpeechBox
{
    public const float WIDTH = 318, LEAST_HEIGHT = 80;

    const float ABOVE_EDGE = 30, MARGIN = 10, ROOM_FOR_ANSWERS = 7;
    const int FONT = mUILib.tahoma_7_yellow_nau;

    // An answer is written at most this much smaller before it takes two lines.
    const float SMALLEST = 0.8f;

    public readonly UIImage obj;

    /// <summary>No less than was asked for, and enough for the words as they wrap.</summary>
    public readonly float h;

    public SpeechBox(UIObject parent, string speaker, string words, float hAsked, bool hasAnswers)
    {
        Sprite sprName = Resources.Sprite("UI/sprChat/sprBgName");
        float hName = mUILib.getHeight(sprName), lift = hasAnswers ? 3 : 0;
        obj = mUILib.CreateImageSliced(parent, 0, 0, WIDTH, hAsked, Resources.Sprite("UI/sprChat/sprBg"));

        mTextLib text = mUILib.createFont(obj, words, 0, hName / 4 - lift, FONT, 0);
        text.text.LineSpacing = 1.1f;
        text.setRect(WIDTH - 2 * MARGIN, 0);
        float hFrame = hName / 2 + MARGIN;
        h = Math.Max(hAsked, mUILib.getWidth(text.text.PreferredHeight) + hFrame + (hasAnswers ? 2 * ROOM_FOR_ANSWERS : 0));
        text.setRect(WIDTH - 2 * MARGIN, h - hFrame);
        mUILib.setSizeRect(obj, WIDTH, h);
        mUILib.setPosition(obj, 0, GameCanvas.h / 2 - h / 2 - ABOVE_EDGE);

        UIImage plate = mUILib.CreateImage(obj, WIDTH / 2 - 105, 7 - h / 2, sprName);
        Label.middle(plate, speaker, 0, 0, mUILib.TAHOMA_WHITE, room: mUILib.getWidth(sprName) - MARGIN);
        if (!hasAnswers) showMore();
    }

    // Words without an answer wait for a tap anywhere.
    void showMore() => mUILib.CreateImage(obj, WIDTH / 2 - MARGIN, h / 2 - MARGIN, 10, 8, LoadData.sprArrTop).Rotation = 180;

    /// <summary>Where it would hide who speaks, the box goes to the head of the screen.</summary>
    public void keepClearOf(mObj speaker)
    {
        float feet = speaker.Y() - LoadMapgame.cm.Y;
        if (feet > GameCanvas.h - ABOVE_EDGE - h) mUILib.setPosition(obj, 0, ABOVE_EDGE + h / 2 - GameCanvas.h / 2);
    }

    /// <summary>The buttons hang on the lower edge, <c>pitch</c> apart.</summary>
    public UIImage addAnswer(string caption, int index, int count, int pitch, IActionQor action)
    {
        Sprite sprBut = Resources.Sprite("UI/sprChat/sprBut");
        UIImage answer = mUILib.createButton(obj, count * (1 - pitch) / 2 + pitch * index + 29, h / 2 - 5, sprBut, action).image;
        mTextLib label = mUILib.createFont(answer, caption, 0, -1, FONT, 0);
        float room = mUILib.getWidth(sprBut) - 6;
        if (label.width * SMALLEST <= room)
        {
            label.fit(room);
            return answer;
        }
        label.text.LineSpacing = 0.8f;
        label.setRect(room, mUILib.getHeight(sprBut) - 4);
        return answer;
    }
}

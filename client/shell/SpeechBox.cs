using Kessar.Engine;

namespace Kessar;

/// <summary>The box at the foot of the screen in which an NPC speaks: the name, the text, and a button for each answer.</summary>
public class SpeechBox
{
    public const float WIDTH = 318, LEAST_HEIGHT = 80;

    const float ABOVE_EDGE = 30, MARGIN = 10, ROOM_FOR_ANSWERS = 10, BORDER = 3;
    const int FONT = mUILib.tahoma_7_yellow_nau;

    // The smallest scale of an answer in one line; a longer one has two lines.
    const float SMALLEST = 0.8f;

    public readonly UIImage obj;

    /// <summary>The box is at the foot of the screen, not at the head.</summary>
    public bool isAtFoot { get; private set; } = true;

    /// <summary>At least the requested height, and enough for the wrapped text.</summary>
    public readonly float h;

    public SpeechBox(UIObject parent, string speaker, string words, float hAsked, bool hasAnswers)
    {
        Sprite sprName = Resources.Sprite("UI/sprChat/sprBgName");
        float hName = mUILib.getHeight(sprName), hAnswers = hasAnswers ? ROOM_FOR_ANSWERS : 0, hFrame = hName / 2 + MARGIN + hAnswers;
        obj = mUILib.CreateImageSliced(parent, 0, 0, WIDTH, hAsked, Resources.Sprite("UI/sprChat/sprBg"));

        LongText text = new(obj, WIDTH - 2 * MARGIN, static view => mUILib.createFont(view, "", 0, 0, FONT, 0));
        h = text.show(words, hAsked - hFrame, GameCanvas.h - 2 * ABOVE_EDGE - hFrame) + hFrame;
        text.setPosition(0, hName / 4 - hAnswers / 2);
        parent.Get<Modal>().keys.text = text.scrolled;
        mUILib.setSizeRect(obj, WIDTH, h);
        mUILib.setPosition(obj, 0, GameCanvas.h / 2 - h / 2 - ABOVE_EDGE);

        UIImage plate = mUILib.CreateImage(obj, WIDTH / 2 - 105, 7 - h / 2, sprName);
        Label.middle(plate, speaker, 0, 0, mUILib.TAHOMA_WHITE, room: mUILib.getWidth(sprName) - MARGIN);
        // Without answers a tap anywhere closes the box. With answers only a tap beside the box does.
        if (hasAnswers) obj.Add<TouchSink>();
        else showMore();
    }

    void showMore() => mUILib.CreateImage(obj, WIDTH / 2 - MARGIN, h / 2 - MARGIN, 10, 8, LoadData.sprArrTop).Rotation = 180;

    /// <summary>Keeps the box in sight when its window closes, since another question may follow at once.</summary>
    public void stay()
    {
        obj.SetParent(GameCanvas.objPopup, keepWorldPosition: true);
        // A click there is neither an answer nor a return to the game.
        UIImage cover = mUILib.CreateImageTrans(obj, 0, 0, WIDTH, h + 2 * MARGIN);
        cover.Add<Surface>();
        cover.Add<TouchSink>();
        obj.Add<LastWords>();
    }

    class LastWords : Behaviour
    {
        // The displays return if no window has followed soon.
        protected override void LateFrame()
        {
            if (!LastChoice.isOpen || MapScr.gI().isShowUI) Object.Destroy();
        }
    }

    /// <summary>Moves the box to the head of the screen if it would hide the speaker.</summary>
    public void keepClearOf(mObj speaker)
    {
        float feet = speaker.Y() - LoadMapgame.cm.Y;
        isAtFoot = feet <= GameCanvas.h - ABOVE_EDGE - h;
        if (!isAtFoot) mUILib.setPosition(obj, 0, ABOVE_EDGE + h / 2 - GameCanvas.h / 2);
    }

    /// <summary>Adds the buttons on the lower edge, <c>pitch</c> apart, or further if the longest caption needs it and the box is wide enough.</summary>
    public List<UIImage> addAnswers(List<CommandGame> answers, int pitch, Func<int, IActionQor> actionOf)
    {
        if (answers.Count == 0) return [];
        Sprite sprBut = Resources.Sprite("UI/sprChat/sprBut");
        float inTwoLines = answers.Max(static answer => MyFontLib.getWidthTahoma(answer.caption)) / 2f + 2 * BORDER;
        float wider = Math.Clamp(inTwoLines - mUILib.getWidth(sprBut), 0, Math.Max(0, WIDTH / answers.Count - pitch));
        (float w, float h) = (mUILib.getWidth(sprBut) + wider, mUILib.getHeight(sprBut));
        float first = answers.Count * (1 - pitch) / 2 + 29 - wider * (answers.Count - 1) / 2;
        return [.. answers.Select((answer, i) => createAnswer(answer.caption, first + (pitch + wider) * i, w, h, sprBut, actionOf(i)))];
    }

    UIImage createAnswer(string caption, float x, float w, float h, Sprite sprBut, IActionQor action)
    {
        UIImage answer = mUILib.createButtonSlided(obj, x, this.h / 2 - 5, w, h, sprBut, action).image;
        mTextLib label = mUILib.createFont(answer, caption, 0, -1, FONT, 0);
        float room = w - 2 * BORDER;
        if (label.width * SMALLEST <= room)
        {
            label.fit(room);
            return answer;
        }
        label.text.LineSpacing = 0.8f;
        label.fitBox(room, h - 4);
        return answer;
    }
}

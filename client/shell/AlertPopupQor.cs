/*
 * Shows a titled text in a scrolling window, with optional answers below the lines and one button
 * at the foot. showAlert stores the title and the wrapped lines on the map screen; init builds the
 * window from them and has refresh lay out the rows. From then on update matches the foot button
 * to the map screen's left command. doCloseAlert clears the stored text, so init needs it set
 * anew.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>A longer text of the server, line by line. The map screen holds it, and the button's command as its left command.</summary>
public class AlertPopupQor : MapViewPopup
{
    const int ROW = 14;
    const int BROWN = 0x94422C, INK = 0x27322E, GREY = 0x878787;

    // Colours of the lines that begin with "c" and a digit.
    static readonly int[] colors = [INK, 0xA8642A, INK, 0xA8642A, 0xEE4A4A, 0xEE4A4A, GREY, 0x528CB1, 0x528CB1, 0x1F8A62];

    public static AlertPopupQor me;

    public static AlertPopupQor gI() => me ??= new();

    /// <summary>An alert is on the screen, or the chat view is open.</summary>
    public static bool isPaintAlert => GameCanvas.currentPop is AlertPopupQor or MsgPopupQor;

    const int H_ANSWER = 22, ANSWER_PITCH = 26, ANSWER_MARGIN = 10;

    public int w = 200, h = 200, wRect, hRect;
    public ScrollView scroll;
    public mTextLib textLeft;
    public UIObject objLeft;

    List<string> lines;
    List<CommandGame> answers;

    /// <summary>Answers to a question are below its text, and scroll with it.</summary>
    public void showAlert(string title, string str, bool withMenuShow, List<CommandGame> answers = null)
    {
        // Set before init, which picks the guard and the list's height by the number of answers.
        // Null becomes an empty list, so the counts need no check.
        this.answers = answers ?? [];
        makeRoom();
        InfoDialog.hide();
        MapScr map = MapScr.gI();
        MapScr.indexRow = 0;
        map.right = new CommandGame(mText.CLOSE, 3);
        map.center = map.left = null;
        map.textsTitle = title;
        map.texts = MyFontLib.splitFontListTahoma(str, 110);
        init();
    }

    public void init()
    {
        (wRect, hRect) = (w - 24, h - 26);
        lines = MapScr.gI().texts;
        string title = MapScr.gI().textsTitle;
        WindowFrame frame = openWindow("AlertPopup", w, h, string.IsNullOrEmpty(title) ? mText.CLAN_MENU[2] : title, close, isCovered: false);
        scroll = mUILib.createPannelScroll(frame.body, 0, 0, wRect, hRect, "rect", true);
        modal.setKeys(frame.closeButton, frame.closeButton);
        modal.keys.text = scroll;
        if (GlobalMessage.isUnrequested) modal.protect(answers.Count == 0 ? Guard.Notice : Guard.Question);
        // The command is looked up at the click, since showAlert has just cleared it and it may be
        // set while the window is open.
        TextButton button = TextButton.ok(frame.body, 0, h / 2 - 23, mText.BEGIN, () => MapScr.gI().left?.performAction());
        (objLeft, textLeft) = (button.obj, button.caption);
        objLeft.Active = false;
        refresh();
    }

    public void refresh()
    {
        // One empty row parts lines and answers: three lines take 14 * 3 + 14 = 56, so the first
        // answer's middle is at top + 56 + 13.
        int hLines = ROW * lines.Count + ROW;
        float top = -mUILib.getWidth(mUILib.createList(scroll, hLines + ANSWER_PITCH * answers.Count).Height) / 2;
        for (int i = 0; i < lines.Count; i++) createLine(lines[i], top + ROW / 2 + ROW * i);
        for (int i = 0; i < answers.Count; i++) createAnswer(i, top + hLines + ANSWER_PITCH * (i + 0.5f));
    }

    void createAnswer(int index, float y)
    {
        float wAnswer = wRect - 2 * ANSWER_MARGIN;
        TextButton button = TextButton.ok(scroll.Content, 0, y, "", () => MapScr.choose(answers[index].performAction), wAnswer, H_ANSWER);
        button.obj.Name = "answer " + index;
        button.caption.setTextFix(answers[index].caption);
        button.caption.fitBox(wAnswer - ANSWER_MARGIN, H_ANSWER - 7);
        if (index == 0) modal.setKeys(button.obj, modal.keys.back);
    }

    void createLine(string line, float y)
    {
        // "c4Hello" is drawn as "Hello" in colors[4], while "cat" stays whole and brown. Any digit
        // may come, so colors must keep ten entries.
        bool isColored = line is ['c', >= '0' and <= '9', ..];
        int color = isColored ? colors[line[1] - '0'] : BROWN;
        mUILib.createFont(scroll.Content, isColored ? line[2..] : line, 0, y, mUILib.TAHOMA_WHITE, color, 1);
    }

    public override void update()
    {
        CommandGame left = MapScr.gI().left;
        if (left != null && textLeft.strText != left.caption)
        {
            // The caption is set before its width is read, or the button would be sized for the
            // old one.
            textLeft.setText(left.caption);
            mUILib.setSizeRect(objLeft, Math.Max(wBut, textLeft.width + 14), hBut);
        }
        if (objLeft.Active != (left != null)) showButton(left != null);
    }

    // The lines end above the button.
    void showButton(bool isA)
    {
        objLeft.Active = isA;
        modal.keys.at = isA ? objLeft : modal.keys.back;
        // The view loses hBut + 4 in height and its centre moves up by half of that, so its top
        // edge stays in place.
        float hView = hRect - (isA ? hBut + 4 : 0);
        mUILib.setSizeRect((UIObject)scroll.Object, wRect, hView);
        mUILib.setPosition((UIObject)scroll.Object, 0, (hView - hRect) / 2);
        refresh();
    }

    /// <summary>Closes the alert.</summary>
    public void doCloseAlert()
    {
        MapScr map = MapScr.gI();
        (map.textsTitle, map.texts) = (null, null);
        close();
        map.resetButton();
    }
}

using Kessar.Engine;

namespace Kessar;

/// <summary>A line of text to type into. The owner sets the fields, builds it once and updates it every frame.</summary>
public class TFieldQor
{
    public const int INPUT_TYPE_ANY = 0;
    public const int INPUT_TYPE_NUMERIC = 1;
    public const int INPUT_TYPE_PASSWORD = 2;
    public const int INPUT_ALPHA_NUMBER_ONLY = 3;
    public const int INPUT_EMAIL = 4;
    public const int INPUT_NAME = 5;
    public const sbyte KEY_LEFT = 14;
    public const sbyte KEY_RIGHT = 15;
    public const sbyte KEY_CLEAR = 19;

    const int NO_KEY = -1984;

    // Fields below this height have smaller letters.
    const int FULL_HEIGHT = 15;
    const int MARGINS = 10;

    public static int typeXpeed = 2;
    public static readonly int[] MAX_TIME_TO_CONFIRM_KEY = [30, 14, 11, 9, 6, 4, 2];
    public static int CARET_HEIGHT;
    public static int CARET_WIDTH = 1;
    public static int CARET_SHOWING_TIME = 5;
    public static int TEXT_GAP_X = 4;
    public static int MAX_SHOW_CARET_COUNER = 10;
    public static int lastKey = NO_KEY;
    public static bool isQwerty = true;
    public static int typingModeAreaWidth;
    public static TFieldQor currentTField;

    /// <summary>The field gets the keys. Setting it to false ends the editing; true has no effect on a field that is built.</summary>
    public bool isFocus
    {
        get => input == null ? field : input.Editing;
        set
        {
            field = value;
            if (!value) input?.Deactivate();
        }
    }

    public int maxTextLenght
    {
        get;
        set
        {
            field = value;
            if (input != null) input.Limit = value;
        }
    } = 100;

    public int x, y, width, height;
    public bool lockArrow, justReturnFromTextBox, paintFocus = true;
    public string text = "";

    /// <summary>Shown while the field is empty.</summary>
    public string textSug;
    public int caretPos, counter, keyInActiveState, inputType;
    public string name = "", title = "";

    /// <summary>Runs when editing ends: by return, or because something else was touched.</summary>
    public IActionQor action;

    /// <summary>Runs when the return key has ended the editing and <c>text</c> is complete. No window gets that key.</summary>
    public Action onSubmit;

    /// <summary>Uses the colours of the account windows.</summary>
    public bool isSDK;
    public CommandGame cmdClear;
    public UIImage objBg;
    public mTextLib myTextSug, myText;
    public InputField input;
    public UIObject rectBg;

    public TFieldQor()
    {
        CARET_HEIGHT = 16;
        if (Main.isPC) typeXpeed = 0;
    }

    public void createUI(DisplayObject objFarent, float x, float y, Sprite sprTF) =>
        createUI(objFarent, x, y, sprTF, isSDK ? 0x8BA197 : 0x78695D, isSDK ? 0x2A6E52 : 0xFAEFC2);

    public void createUI(DisplayObject objFarent, float x, float y) =>
        createUI(objFarent, x, y, LoadData.sprTF, 0xB27886, 0x7D2F3B);

    void createUI(DisplayObject objFarent, float x, float y, Sprite sprTF, int colorSug, int colorText)
    {
        rectBg = objBg = mUILib.CreateImageSliced(objFarent, x, y, width, height, sprTF);
        objBg.Touchable = true;
        input = objBg.Add<InputField>();
        input.Ended += () => StopInput(input);

        int type = height < FULL_HEIGHT ? mUILib.TAHOMA_WHITE_SMALL : mUILib.TAHOMA_NEW;
        myTextSug = createText("", type, colorSug);
        input.Placeholder = myTextSug.text;
        myText = createText(text, type, colorText);
        (myText.text.RichText, myText.text.Touchable) = (false, true);
        input.Display = myText.text;
        setTextSub(textSug ?? "");
        setType();
        input.Limit = maxTextLenght;
        input.Text = text;
    }

    mTextLib createText(string message, int type, int color)
    {
        mTextLib t = mUILib.createFont(objBg, message ?? "", 0, 0, type, color, 1);
        t.setRect(width - MARGINS, height);
        t.text.Align = TextAlign.Left;
        return t;
    }

    public void setType() => input.Content = inputType switch
    {
        INPUT_TYPE_NUMERIC => InputContent.Decimal,
        INPUT_TYPE_PASSWORD => InputContent.Password,
        INPUT_ALPHA_NUMBER_ONLY => InputContent.LettersAndDigits,
        INPUT_EMAIL => InputContent.Email,
        INPUT_NAME => InputContent.Name,
        _ => InputContent.Standard,
    };

    public void update()
    {
        if (input != null) text = input.Text;
    }

    public void setText(string text)
    {
        if (text == null) return;
        keyInActiveState = 0;
        lastKey = NO_KEY;
        setTextFix(text);
        caretPos = text.Length;
    }

    public void setTextFix(string text)
    {
        this.text = text;
        if (input != null) input.Text = text;
    }

    /// <summary>Returns the text with the unfinished word of an input method, and empties the field.</summary>
    public string takeText()
    {
        setFocus(false);
        update();
        string taken = text;
        setText("");
        return taken;
    }

    /// <summary>Continues the editing of another field, even within a word.</summary>
    public void takeOver(TFieldQor other)
    {
        input.TakeOver(other.input);
        update();
        other.update();
    }

    /// <summary>Sets the placeholder. A long one is written smaller.</summary>
    public void setTextSub(string text)
    {
        if (text == myTextSug.strText) return;
        myTextSug.text.FontSize = myText.text.FontSize;
        myTextSug.setText(text);
        myTextSug.fit(width - MARGINS);
        myTextSug.setRect(width - MARGINS, height);
    }

    public void focus() => input.Activate();

    /// <summary>Resumes the editing, unless another field has the keys or a window covers this one.</summary>
    public void keepFocus()
    {
        if (input != null && InputField.Current == null && !Modal.isCovered(objBg)) input.Activate(selectAll: false);
    }

    public bool getIsFocus() => input != null && input.Editing;

    public void StopInput(InputField input)
    {
        update();
        bool isSubmitted = input.Submitted;
        action?.performAction();
        if (isSubmitted) onSubmit?.Invoke();
    }

    public string getText() => text;
    public void setFocus(bool isFocus) => this.isFocus = isFocus;
    public void setMaxTextLenght(int n) => maxTextLenght = n;
    public int getIputType() => inputType;
    public void setIputType(int t) => inputType = t;

    /// <summary>The input field takes its keys itself.</summary>
    public void keyPressed(int key) { }

    // These two serve a keyboard on the screen, which the desktop does not have.
    public void clearKb() { }
    public static void close() { }
}

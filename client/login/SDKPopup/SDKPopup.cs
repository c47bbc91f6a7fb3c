using Kessar.Engine;

namespace Kessar;

/// <summary>The account window over the server selection: login, registration, and the saved login.</summary>
public partial class SDKPopup : AccountWindow, IActionListenerQor
{
    /// <summary>Kinds of login, as the server numbers them.</summary>
    public const sbyte T_FB = 1, T_CHOI_NHANH = 2, T_Qor = 3, T_GG = 4, T_APPLE = 5, T_ACC_OLD = 6;

    const int LOGIN = 1, REGISTER = 2, FORGOT = 3, QUICK_PLAY = 4, FACEBOOK = 5, GOOGLE = 6, APPLE = 7, TICK_TERMS = 8, TERMS = 9, CLOSE = 10,
        CLOSE_FORM = 11, MALE = 12, FEMALE = 13, SUBMIT = 14, OPEN_FORM = 15;

    /// <summary>Answers to the quick-play warning, and to the question whether a new account may replace the saved one.</summary>
    const int KEEP_ACCOUNT = 1, CHANGE_ACCOUNT = 2, NEW_ACCOUNT = 3, STAY = 4;

    const int KEY_ENTER = -5;

    /// <summary>The most characters of a name or a mail address, of any other field, and of the picture's code.</summary>
    const int LONG_FIELD = 35, SHORT_FIELD = 14, CODE_DIGITS = 4;

    const int WHITE = 0xFFFFFF, LINK = 0xFE8338, QUIET_LINK = 0x3F8A6C, GREEN = 0x8EDAB8;

    public static SDKPopup me;

    public static SDKPopup gI() => me ??= new();

    /// <summary>The size of the open form.</summary>
    public int w, h;
    public int wButton = 115, hButton = 24;

    /// <summary>Backgrounds of text fields: being edited, and idle.</summary>
    public Sprite[] sprTF;

    /// <summary>The empty box and its tick.</summary>
    public Sprite[] sprCheck;

    public UIImage imgCheck;

    public SDKPopup()
    {
        tfUserName = createField("", TFieldQor.INPUT_EMAIL, LONG_FIELD, wButton);
        tfUserPass = createField("", TFieldQor.INPUT_TYPE_PASSWORD, SHORT_FIELD, wButton);
    }

    /// <summary>Runs before the game can show anything: it builds no display object.</summary>
    public static void initSDK()
    {
        gI().loadAccLogin();
        ISocialNetwork network = PhoneSide.socialNetwork;
        if (network.isInitialized) network.activateApp();
        else network.init(network.activateApp);
    }

    public void initSpr()
    {
        sprTF = [sprSdk("TFX_1"), sprSdk("TFX_2")];
        sprCheck = [Resources.Sprite("sdk/Check_0"), Resources.Sprite("sdk/Check_1")];
    }

    void initBG()
    {
        if (objBg != null) return;
        initSpr();
        createBG();
        GameCanvas.selectsvScr?.setShowMenu(false);
    }

    /// <summary>Enter sends the form that is open.</summary>
    public override void keyPress(int keyCode)
    {
        if (keyCode == KEY_ENTER) submit();
    }

    void submit()
    {
        if (isLoadding) return;
        if (objPopupReg != null) doReg();
        else if (objPopup != null) loginQor();
    }

    public override void performPopup(short idAction, short indexAction)
    {
        switch (idAction)
        {
            case LOGIN:
                loginQor();
                break;
            case REGISTER:
                Service.gI().requestRegister();
                break;
            case FORGOT:
                Net.OpenURL(GameCanvas.linkFogotPass);
                break;
            case QUICK_PLAY:
                askChoiNhanh();
                break;
            case FACEBOOK:
                initFB();
                break;
            case GOOGLE:
                initGG();
                break;
            case APPLE:
                initApple();
                break;
            case TICK_TERMS:
                imgCheck.Active = !imgCheck.Active;
                break;
            case TERMS:
                Net.OpenURL(GameCanvas.linkDieuKhoan);
                break;
            case CLOSE:
                forgetIfEmptied();
                if (isLoadding) ServerSelectScr.cancelLogin();
                else close();
                break;
            case CLOSE_FORM:
                closeForm();
                break;
            case MALE or FEMALE:
                chooseGender(idAction == MALE);
                break;
            case SUBMIT:
                doReg();
                break;
        }
    }

    /// <summary>Answers to the questions of this window.</summary>
    public void performAction(int idAction, mObjectQor p)
    {
        if (idAction == KEEP_ACCOUNT) close();
        else if (idAction == CHANGE_ACCOUNT) isChangeAgreed = true;
        else if (idAction == NEW_ACCOUNT) doChoiNhanh("");
        else if (idAction == OPEN_FORM) openForm("", sprCapChaTemp, "");
    }

    public override void update()
    {
        updateField(tfUserName);
        updateField(tfUserPass);
        foreach (TFieldQor field in fieldsReg) updateField(field);
        base.update();
    }

    public override void close()
    {
        sprTF = null;
        fieldsReg = [];
        GameCanvas.selectsvScr?.setShowMenu(true);
        base.close();
    }

    static TFieldQor createField(string textSug, int inputType, int max, int width) => new()
    {
        isSDK = true, textSug = textSug, inputType = inputType, maxTextLenght = max, width = width, height = 24,
    };

    /// <summary>The field keeps the focus when it sends the form: after a refusal, typing continues there.</summary>
    void placeField(TFieldQor field, UIObject form, float x, float y)
    {
        field.createUI(form, x, y, sprTF[1]);
        field.onSubmit = () =>
        {
            field.keepFocus();
            submit();
        };
    }

    void updateField(TFieldQor field)
    {
        if (field.objBg == null || sprTF == null) return;
        field.update();
        mUILib.setSprite(field.objBg, sprTF[field.getIsFocus() ? 0 : 1]);
    }

    UIImage createForm(int w, int h, int idClose)
    {
        (this.w, this.h) = (w, h);
        UIImage frame = createFrame(objBg, 0, w, h);
        createClose(frame, w, h, idClose);
        if (GameCanvas.isSubmit) return frame;

        Sprite age = Resources.Sprite("sdk/Logo18");
        mUILib.CreateImage(frame, w / 2 - 3 - mUILib.getWidth(age) / 2, h / 2 + 5 + mUILib.getHeight(age) / 2, age);
        return frame;
    }

    /// <summary>The box to tick and the link, below the frame's left corner.</summary>
    void createTerms(UIImage frame)
    {
        const int wLink = 60;
        float size = mUILib.getWidth(sprCheck[0]), x = 3 - w / 2, y = h / 2 + 5 + size / 2;
        mTextLib text = mUILib.createFont(frame, mText.T_toiDaDoc, 0, 0, mUILib.tahoma_7_blue, WHITE, 1);
        text.setLeft(x + size + 2, y);
        imgCheck = createTick(frame, x + size / 2, y, TICK_TERMS, text);
        x += size + 2;
        createLink(frame, x + text.width + wLink / 2, y, wLink, mText.T_DieuKhoan, LINK, TERMS).setLeft(-wLink / 2, 0);
    }

    /// <summary>A click on the words beside the box works too.</summary>
    UIImage createTick(DisplayObject parent, float x, float y, int idAction, mTextLib words)
    {
        UIImage area = mUILib.createButton(parent, words.x, y, words.width, words.height, null, this, idAction, 0);
        area.Get<ImageClickButton>().text = words.text;
        return mUILib.CreateImage(mUILib.createButton(parent, x, y, sprCheck[0], this, idAction, 0).Object, 0, 0, sprCheck[1]);
    }

    /// <summary>Text on an invisible button.</summary>
    mTextLib createLink(UIImage parent, float x, float y, int w, string caption, int color, int idAction)
    {
        UIImage area = mUILib.createButton(parent, x, y, w, 15, null, this, idAction, 0);
        mTextLib text = mUILib.createFont(area, caption, 0, 0, mUILib.tahoma_7_blue, color, 1);
        text.fit(w);
        area.Get<ImageClickButton>().text = text.text;
        return text;
    }

    void createButton(UIImage parent, float x, float y, int w, int h, string sprite, string caption, int color, int idAction)
    {
        ImageClickButton button = mUILib.createButtonSlided(parent, x, y, w, h, sprSdk(sprite), this, idAction, 0);
        mUILib.createFont(button.Object, caption, 0, -1, mUILib.tahoma_7_blue, color, 1);
    }
}

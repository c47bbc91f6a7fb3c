using Kessar.Engine;

namespace Kessar;

/// <summary>The form for a new character: name, gender, hair and one of eight classes, with a preview.</summary>
public partial class CreatePlayerScr : mScreen, IActionListenerQor
{
    const int CREATE = 8000;
    const int BUT_CREATE = 0, BUT_BACK = 1, BUT_MALE = 2, BUT_FEMALE = 3, BUT_LAST_HAIR = 4, BUT_NEXT_HAIR = 5;

    const int CAPTION = 0xB28172, HAIR = 0xC16B78;

    public static CreatePlayerScr me;

    public static CreatePlayerScr gI() => me ??= new();

    public static TFieldQor tfName;

    /// <summary>1 is male, 0 female.</summary>
    public static int indexGender, indexHair;

    /// <summary>The class, counted from 0. It outlives the screen.</summary>
    public static int indexWP;

    /// <summary>The player has clicked on a class since the form was opened. Before that, a key alone creates no character.</summary>
    bool isClassChosen;

    static readonly int[] icons = [2599, 2603, 2600, 2602, 2601, 203, 2339, 2338];

    public UIObject objBg, objPopup, objChar;
    public int w0 = 371, h0 = 200, wRectText = 105, hRectText = 100, xCenter;
    public sbyte hBut = 22;
    public UIImage imgName, imgNu;
    public mTextLib textName, textNu, textToc;
    public UIImage[] bgWP;

    /// <summary>The background of an icon: as it is, and chosen.</summary>
    public Sprite[] sprBgIcon;

    public CreatePlayerScr()
    {
        tfName = new TFieldQor { maxTextLenght = 14, width = 95, height = 22, name = mText.tenNhanVat, isFocus = true };
        indexGender = indexHair = 0;
        center = new CommandGame(mText.taoCharMoi, this, CREATE);
        xCenter = 15 - tfName.width / 2;
    }

    /// <summary>A refused character returns to the form as it was filled in.</summary>
    public override void show()
    {
        if (objBg != null && GameCanvas.currentScr == this) return;
        Out.printLine("CreateCharScr");
        indexHair = GameCanvas.gameTick % 3;
        indexGender = 1 - GameCanvas.gameTick % 2;
        DownloadPopupQor.gI().close();
        createUI();
        base.show();
        setButGender();
        tfName.focus();
        setGoiY();
    }

    void createUI()
    {
        objBg?.Destroy();
        isClassChosen = false;
        Modal modal = Modal.cover(GameCanvas.objUIGame, "CreatePlayerScr", mUILib.getColor(0x312531));
        objBg = modal.root;
        LoadData.createBgLogin(objBg);
        mUILib.createImageColor(objBg, 4, 0, w0 - 5, h0 - 5, mUILib.getColor(0xFAF8E1));
        if (!GameCanvas.isSubmit)
        {
            Sprite age = Resources.Sprite("logoImg18");
            mUILib.CreateImage(objBg, (mUILib.getWidth(age) - GameCanvas.w) / 2, (mUILib.getHeight(age) - GameCanvas.h) / 2, age);
        }
        objPopup = mUILib.CreateImageSliced(objBg, 4, 0, w0, h0, LoadData.sprBgPopup);
        UIImage bar = new TitleBar(objBg, -h0 / 2 - 2, w0 - 74, 16, mText.T_TaoNhanVat, yTitle: -1).bar;
        modal.setKeys(null, mUILib.createButton(bar, w0 / 2 + 10, -2, LoadData.sprClose, new IActionButton(this, BUT_BACK)).rect);

        createButtonCreate();
        createRectText();
        createChar();
        tfName.textSug = mText.T_NhapTen;
        tfName.onSubmit = () =>
        {
            if (isClassChosen) clickButton(BUT_CREATE);
        };
        tfName.createUI(objPopup, xCenter, hBut - h0 / 2 + tfName.height / 2);
        (imgName, textName) = createGender(-24, mText.nam, BUT_MALE);
        (imgNu, textNu) = createGender(24, mText.nu, BUT_FEMALE);
        createArrow(-30, BUT_LAST_HAIR).Mirrored = true;
        createArrow(30, BUT_NEXT_HAIR);
        createClasses();
    }

    void createButtonCreate()
    {
        int x = w0 / 2 - wRectText / 2 + 10, y = h0 / 2 - hBut / 2 - 20;
        ImageClickButton button = mUILib.createButtonSlided(objPopup, x, y, 50, hBut, LoadData.sprButOK, new IActionButton(this, BUT_CREATE));
        mUILib.createFont(button.Object, mText.CREATE, 0, -2, mUILib.TAHOMA_NO_BORDER, Colors.buttonOk, 1);
    }

    (UIImage, mTextLib) createGender(int x, string caption, int type)
    {
        ImageClickButton button = mUILib.createButton(objPopup, xCenter + x, 7.5f, LoadData.sprButChonChar[0], new IActionButton(this, type));
        button.image = null;
        return ((UIImage)button.Object, mUILib.createFont(button.Object, caption, 0, 0, mUILib.TAHOMA_NEW, CAPTION, 1));
    }

    UIImage createArrow(int x, int type)
    {
        UIImage area = mUILib.createButton(objPopup, xCenter + x, 32.5f, 25, 25, null, new IActionButton(this, type));
        return area.Get<ImageClickButton>().image = mUILib.CreateImage(area, 0, 0, Resources.Sprite("UI/imgGame/sprArr"));
    }

    void createClasses()
    {
        sprBgIcon = [Resources.Sprite("UI/createChar/sprBgIcon0"), Resources.Sprite("UI/createChar/sprBgIcon1")];
        bgWP = new UIImage[icons.Length];
        for (int i = 0; i < icons.Length; i++)
        {
            bgWP[i] = mUILib.createButton(objPopup, 36 * i - 154, h0 / 2 - 30, 35, 35, sprBgIcon[i == indexWP ? 1 : 0], new IActionButtonWP(this, i));
            mUILib.CreateImage(bgWP[i], 0, 0, Resources.Sprite("ingame/imageSM/img" + icons[i])).Rotation = -35;
        }
    }

    public void clickButton(int type)
    {
        switch (type)
        {
            case BUT_CREATE:
                center.performAction();
                GameCanvas.instance.isStartGame = true;
                break;
            case BUT_BACK:
                GameCanvas.instance.isStartGame = false;
                close();
                GameCanvas.selectsvScr.showAgain();
                Endings.endConnection();
                break;
            case BUT_MALE or BUT_FEMALE:
                indexGender = type == BUT_MALE ? 1 : 0;
                setButGender();
                break;
            case BUT_LAST_HAIR or BUT_NEXT_HAIR:
                int count = mText.HAIR_STYLE[indexGender].Length;
                indexHair = (indexHair + (type == BUT_NEXT_HAIR ? 1 : count - 1)) % count;
                setTextHair();
                break;
        }
    }

    public void clickButtonWP(int index)
    {
        mUILib.setSprite(bgWP[indexWP], sprBgIcon[0]);
        mUILib.setSprite(bgWP[index], sprBgIcon[1]);
        indexWP = index;
        isClassChosen = true;
        createChar();
        createTextInfo();
    }

    void setButGender()
    {
        choose(imgName, textName, indexGender == 1);
        choose(imgNu, textNu, indexGender == 0);
        setTextHair();

        static void choose(UIImage button, mTextLib caption, bool isChosen)
        {
            mUILib.setSprite(button, LoadData.sprButChonChar[isChosen ? 0 : 1]);
            caption.setColor(mUILib.getColor(isChosen ? Colors.buttonNo : CAPTION));
        }
    }

    void setTextHair()
    {
        Out.printLine("indexHair: " + indexHair);
        textToc?.close();
        textToc = mUILib.createFont(objPopup, mText.HAIR_STYLE[indexGender][indexHair], xCenter, 31.5f, mUILib.TAHOMA_NO_BORDER, HAIR, 1);
        textToc.fit(42);
        createChar();
    }

    /// <summary>The server decides whether the name is allowed.</summary>
    public void performAction(int idAction, mObjectQor p)
    {
        if (idAction != CREATE) return;
        MapScr.isShowPaintDebug = true;
        SettingPopupQor.save();
        Service.gI().createChar(tfName.text, indexGender, indexHair + 1, indexWP + 1);
    }

    public override void update()
    {
        tfName.keepFocus();
        tfName.update();
    }

    public void close()
    {
        objBg?.Destroy();
        listGoiY = [];
        (sprBgIcon, sprGoiY, datDiem) = (null, null, null);
    }

    class IActionButton(CreatePlayerScr me, int type) : IActionQor
    {
        public void performAction() => me.clickButton(type);
    }

    class IActionButtonWP(CreatePlayerScr me, int index) : IActionQor
    {
        public void performAction() => me.clickButtonWP(index);
    }
}

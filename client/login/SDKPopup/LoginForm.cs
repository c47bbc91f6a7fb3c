using Kessar.Engine;

namespace Kessar;

public partial class SDKPopup
{
    const int COLUMN = 75;

    public TFieldQor tfUserName, tfUserPass;

    /// <summary>Repeats the login for which the form waits; null for anything else.</summary>
    Action login;

    public void init()
    {
        // An open verification belongs to an earlier login.
        isXacThucAc = false;
        isChangeAgreed = false;
        initBG();
        objPopup?.Destroy();
        objPopupReg?.Destroy();
        UIImage frame = createForm(300, 160, CLOSE);
        objPopup = frame;
        mUILib.CreateImage(frame, 0, 0, Resources.Sprite("sdk/Slide"));
        Sprite logo = Resources.Sprite("sdk/LogoQor");
        mUILib.CreateImage(frame, 5 - w / 2 + mUILib.getWidth(logo) / 2, 5 - h / 2 + mUILib.getHeight(logo) / 2, logo);
        createTerms(frame);

        (tfUserName.textSug, tfUserPass.textSug) = (mText.T_QorID, mText.T_pass);
        placeField(tfUserName, frame, -COLUMN, -45);
        placeField(tfUserPass, frame, -COLUMN, -15);
        tfUserName.onSubmit = tfUserPass.focus;
        createButton(frame, -COLUMN, 15, wButton, hButton, "loginbt", mText.T_login, WHITE, LOGIN);
        createButton(frame, -COLUMN, 45, wButton, hButton, "regbt", mText.T_Reg, GREEN, REGISTER);
        createLink(frame, -COLUMN, 67, 70, mText.T_QMK, QUIET_LINK, FORGOT);

        createService(frame, -40, 0, mText.T_ChoiNhanh, WHITE, QUICK_PLAY);
        createService(frame, 0, 2, "Google", 0x2F3A44, GOOGLE);
        UIImage apple = createService(frame, 40, 3, "Apple", WHITE, APPLE);
        if (Service.CLIENT_TYPE == Service.ANDROID) (apple.Color, apple.Touchable) = (Color.White.WithAlpha(0.5f), false);

        createXinCho();
        fillLogin();
        show();
        tfUserName.focus();
        if (typeLogin == T_CHOI_NHANH && userName != "") ask(mText.T_BanMuonXoaTK, CHANGE_ACCOUNT, KEEP_ACCOUNT);
    }

    /// <summary>The password of a known account can be replaced at once.</summary>
    void focusPassword() => (text(tfUserName) == "" ? tfUserName : tfUserPass).focus();

    void ask(string question, int idYes, int idNo) =>
        YesNoSDKDlg.gI().setInfo(question, null, new(MyTSdk.yes, this, idYes, null), new(MyTSdk.no, this, idNo, null));

    UIImage createService(UIImage frame, float y, int picture, string caption, int color, int idAction)
    {
        ImageClickButton button = mUILib.createButton(frame, COLUMN, y, Resources.Sprite("sdk/Btservice" + picture), this, idAction, 0);
        mUILib.createFont(button.Object, caption, 14, -1, mUILib.tahoma_7_blue, color, 1);
        return (UIImage)button.Object;
    }

    /// <summary>Fills in a known game account; of an old one, only the name.</summary>
    void fillLogin()
    {
        tfUserName.setText(hasPassword ? userName : "");
        tfUserPass.setText(typeLogin == T_Qor ? userPass : "");
    }

    void loginQor()
    {
        (string name, string pass) = (tfUserName.input.Text, tfUserPass.input.Text);
        // After a refusal, the player continues there.
        focusPassword();
        if (name == "" || pass == "")
        {
            YesNoSDKDlg.startOKDlg(mText.T_VuiLongDienDuThongTin);
            return;
        }
        logIn(() => ServiceSDK.gI().loginQor(T_Qor, name, pass));
    }

    void logIn(Action login)
    {
        this.login = login;
        setLoadding(true);
        login();
    }

    /// <summary>Repeats a pending login on another server. Anything else ends: a code drawn by the first server is unknown there.</summary>
    void askAgain()
    {
        if (isLoadding && login != null) login();
        else setLoadding(false);
    }

    /// <summary>A new account replaces the saved one only when the server has accepted it.</summary>
    void askChoiNhanh()
    {
        if (userName == "" || isChangeAgreed) doChoiNhanh("");
        else ask(typeLogin == T_CHOI_NHANH ? mText.T_BanMuonXoaTK : mText.T_ThayTaiKhoan, NEW_ACCOUNT, STAY);
    }

    void doChoiNhanh(string name) => logIn(() => ServiceSDK.gI().loginChoiNhanh(T_CHOI_NHANH, name));

    void initFB()
    {
        if (Service.CLIENT_TYPE == Service.PC) doLoginPC();
        else setLoadding(true);
    }

    void initGG()
    {
        if (Service.CLIENT_TYPE == Service.PC) doLoginPC();
        else askPhone(GameCanvas.classAndroid.doLogin);
    }

    void initApple()
    {
        if (Service.CLIENT_TYPE == Service.PC) doLoginPC();
        else if (Service.CLIENT_TYPE != Service.ANDROID) askPhone(GameCanvas.classAndroid.doLoginApple);
    }

    /// <summary>The phone may answer at once, so the window waits before the call.</summary>
    void askPhone(Action signIn)
    {
        setLoadding(true);
        signIn();
    }

    /// <summary>The server sends a page to sign in on, or tells what it accepts instead.</summary>
    static void doLoginPC()
    {
        GlobalMessage.loginPagesDue++;
        ServiceSDK.gI().sendCheckPC();
    }

    public static void loginGoogleSuccess(string token) => signedIn("loginGoogleSuccess", T_GG, token);
    public static void loginAppleSuccess(string token) => signedIn("loginAppleSuccess", T_APPLE, token);

    static void signedIn(string step, int type, string token)
    {
        GameCanvas.addTest(step);
        gI().logIn(() => ServiceSDK.gI().login(type, token));
    }
}

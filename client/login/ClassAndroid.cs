namespace Kessar;

/// <summary>The bridge to the phone's side: calls go out, and the phone calls back by name.</summary>
public class ClassAndroid : Engine.Behaviour
{
    public void doLogin() => start("doLogin", static phone => phone.loginGG());
    public void doLoginFB() => start("doLoginFB", static phone => phone.loginFB());
    public void doLoginApple() => PhoneSide.accounts.loginApple();
    public void doLogout() => Out.printLine(PhoneSide.accounts.doLogout());
    public void doPayment() => PhoneSide.accounts.doPayment();
    public void openNew() => PhoneSide.accounts.openNews();
    public string isLogin(string a0) => PhoneSide.accounts.isLogin();

    static void start(string step, Action<IAccountHelper> signIn)
    {
        GameCanvas.addTest(step);
        signIn(PhoneSide.accounts);
    }

    // The phone's answers. A token is shown and logged nowhere.

    public void loginSuccess(string token) => SDKPopup.loginGoogleSuccess(token);
    public void loginAppleSuccess(string token) => SDKPopup.loginAppleSuccess(token);

    public void loginGGError(string error)
    {
        YesNoSDKDlg.startOKDlg(error);
        SDKPopup.gI().setLoadding(false);
    }

    public void logoutSuccess(string token) => GameCanvas.addTest("logoutSuccess");
    public void testClass(string test) => GameCanvas.addTest("testClass: " + test);
    public void onRegisterSuccess(string token) => loginToServer(token);

    public void loginToServer(string token)
    {
        if (GameMidlet.ipList != null && !Session_ME.gI().connected) GameCanvas.connect();
    }
}

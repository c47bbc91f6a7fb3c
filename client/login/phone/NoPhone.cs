namespace Kessar;

/// <summary>The game runs on a computer: requests to a phone are refused with a message, and nothing is sent anywhere.</summary>
public sealed class NoPhone : IAccountHelper, ISocialNetwork, IEventReporter, IStore
{
    public void loginGG() => refuse();
    public void loginFB() => refuse();
    public void loginApple() => refuse();
    public int doLogout() => 0;
    public int doPayment() => 0;
    public int openNews() => 0;
    public string isLogin() => "";

    static void refuse() => GameCanvas.classAndroid.loginGGError(mText.T_ChiCoTrenDienThoai);

    // There is no social network that could be told of the start.
    public bool isInitialized => false;
    public void init(Action done) { }
    public void activateApp() { }

    // Players on computers are not counted.
    public void report(string name, string key, string value) { }

    public void initialize(string[] products, IStoreListener listener) => listener.OnInitializeFailed("no shop on this system");
}

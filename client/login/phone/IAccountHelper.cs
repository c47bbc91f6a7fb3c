namespace Kessar;

/// The phone's account app. What it has to say comes back to ClassAndroid.
public interface IAccountHelper
{
    void loginGG();
    void loginFB();
    void loginApple();
    int doLogout();
    int doPayment();
    int openNews();
    string isLogin();
}

namespace Kessar;

/// <summary>The phone's account app. What it has to say comes back to ClassAndroid.</summary>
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

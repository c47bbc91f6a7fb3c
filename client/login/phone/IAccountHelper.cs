namespace Kessar;

/// <summary>The phone's account app. It answers by calling ClassAndroid.</summary>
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

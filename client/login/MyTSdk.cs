namespace Kessar;

/// <summary>The texts of the account dialog.</summary>
public static class MyTSdk
{
    public static string ok => mText.ok;
    public static string yes => mText.YES;
    public static string no => mText.khong;
    public static string thongBao => mText.T_ThongBao;
}

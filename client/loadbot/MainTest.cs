namespace Kessar;

public partial class MainTest
{
    public static int maxPlayer;
}

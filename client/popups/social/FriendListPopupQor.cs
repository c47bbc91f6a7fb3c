namespace Kessar;

public partial class FriendListPopupQor : PopupQor
{
    public static FriendListPopupQor me;

    public static FriendListPopupQor gI() => me ??= new();

    public static List<FriendObj> listFriend = [];
    public static bool isPaintFriend;

    public void init() { }

    public void onAddFriend(FriendObj friend) { }

    public void refresh() { }

    public void doFriendCommand() { }

    public FriendObj getFriend(string name) => default;
}

using Kessar.Engine;

namespace Kessar;

/// <summary>The friends, and the small window that lists them or the enemies.</summary>
public class FriendListPopupQor : MapViewPopup
{
    const int W = 240, H = 200, W_RECT = W - 24, W_ROW = W_RECT - 8, FOOT = 22, H_RECT = H - 26 - FOOT, PITCH = 25, INDENT = 10;

    public static FriendListPopupQor me;

    public static FriendListPopupQor gI() => me ??= new();

    public static readonly List<FriendObj> listFriend = [];

    /// <summary>The friends are visible, here or in the social window.</summary>
    public static bool isPaintFriend => GameCanvas.currentPop is TeamListPopupQor or FriendListPopupQor { isOfFriends: true };

    ScrollList scroll;

    /// <summary>The window lists the friends, not the enemies.</summary>
    public bool isOfFriends { get; private set; }

    List<FriendObj> list => isOfFriends ? listFriend : MapScr.listEnemies;

    public FriendObj getFriend(string name) => listFriend.Find(friend => friend.friendName == name);

    /// <summary>Whether the player is a friend. An unconfirmed one does not count, since any player can send a request.</summary>
    public bool isFriend(string name) => getFriend(name) is { type: not FriendObj.UNCONFIRMED };

    /// <summary>Whether the row is listed. The clan's switch for members online hides rows here too, and leaves gaps.</summary>
    public static bool isListed(FriendObj row) => !ClanPopupQor.isViewClanMemOnline || row.type == FriendObj.MUTUAL;

    public void init(bool isOfFriends)
    {
        const float Y_FOOT = H / 2 - FOOT;
        this.isOfFriends = isOfFriends;
        WindowFrame frame = openWindow("FriendListPopup", W, H, mText.banBe[isOfFriends ? 0 : 1], close);
        scroll = new(frame.body, 0, -FOOT / 2, W_RECT, H_RECT) { pitch = PITCH, wRow = W_ROW, hRow = PITCH - 2 };
        if (isOfFriends) mUILib.createButton(frame.body, W / 2 - 26, Y_FOOT, LoadData.sprAdd, new Call(doAddFriend)).image.Name = "add";
        else CheckBox.create(frame.body, 24 - W / 2, Y_FOOT, mText.CLAN_MENU[0], Colors.ink, () => ClanPopupQor.isViewClanMemOnline, toggleOnlineOnly);
        refresh();

        static void toggleOnlineOnly() => MapScr.gI().actionPerform(MapScr.TOGGLE_ONLINE_ONLY, null);
    }

    public void refresh()
    {
        if (objBg == null) return;
        scroll.showRows(list.Select(person => isListed(person) ? rowOf(person) : null), isOfFriends ? mText.NO_FRIEND : mText.khongCoKeThu);
    }

    Row rowOf(FriendObj person) => new(person.friendName, person with { }, row => paint(row, person), _ => openMenu(list, person.friendName));

    static void paint(UIImage row, FriendObj person)
    {
        const float ROOM = W_ROW / 2 - INDENT, Y = -1;
        (sbyte font, int color) = person.type switch
        {
            FriendObj.ADDED => (mUILib.tahoma_7_grey, Colors.ink),
            1 or 2 => (mUILib.tahoma_7_green, 0x2E7D32),
            FriendObj.MUTUAL => (mUILib.TAHOMA_WHITE, 0x27322E),
            FriendObj.UNCONFIRMED => (mUILib.tahoma_7_red, Label.OWN),
            _ => (mUILib.tahoma_7_grey, Label.OWN),
        };
        bool isWaiting = person.type == FriendObj.UNCONFIRMED;
        Label.left(row, PlainText.Of(person.friendName), -ROOM, Y, font, color, isWaiting ? ROOM : 2 * ROOM);
        if (isWaiting) Label.right(row, mText.CONFIRM_FRIEND, ROOM, Y, mUILib.TAHOMA_NO_BORDER, Colors.ink, ROOM - INDENT);
    }

    public void doAddFriend() =>
        GameCanvas.inputDlg.show(mText.tenNguoiMuonKetBan, new(mText.dongY, MapScr.ADD_TYPED_FRIEND), TFieldQor.INPUT_TYPE_ANY);

    /// <summary>Opens the menu of the map screen's selected row.</summary>
    public void doFriendCommand()
    {
        List<FriendObj> onView = MapScr.isShowEnemies ? MapScr.listEnemies : listFriend;
        if (onView.ElementAtOrDefault(MapScr.indexRow) is { } person) openMenu(onView, person.friendName);
    }

    /// <summary>Opens the menu of a row. The row is looked up by its name when an entry is used, since a new list may have arrived.</summary>
    public static void openMenu(List<FriendObj> people, string name)
    {
        PersonMenu menu = new(() => find() != null, name);
        menu.add(mText.CHAR_ORDER[PersonMenu.VIEW], () => MapScr.gI().actionPerform(MapScr.VIEW_FRIEND, new(find())));
        menu.add(mText.PT, MapScr.INVITE_TO_PARTY, new(name));
        menu.add(mText.diChuyenDen, MapScr.MOVE_TO_FRIEND, new(name));
        menu.add(mText.delete, () => Prompt.confirm(Prompt.about(name, mText.CONFIRM_REMOVE_FRIEND), remove));
        menu.open(0);

        FriendObj find() => people.Find(person => person.friendName == name);

        void remove()
        {
            GameCanvas.endDlg();
            if (find() != null) Service.gI().removeFriend(name);
        }
    }

    public void onAddFriend(FriendObj friend)
    {
        string name = PlainText.Of(friend.friendName);
        TeamListPopupQor.settle(request => request.type == PartyObj.T_FRIEND_INVITE && request.name == friend.friendName);
        TeamListPopupQor.gI().refreshRequests();
        if (friend.type == FriendObj.ADDED)
        {
            InfoMeObj.addInfo($"{mText.YOU_ADD} {name} {mText.TO_LIST}");
            listFriend.Add(friend);
        }
        else if (friend.type == FriendObj.CONFIRMED)
        {
            InfoMeObj.addInfo($"{mText.YOU_AND} {name} {mText.troThanhBanBe}");
            listFriend.Remove(getFriend(friend.friendName));
            friend.type = FriendObj.MUTUAL;
            listFriend.Insert(0, friend);
        }
        if (!isPaintFriend) return;
        MapScr.gI().sortList(0);
        MapScr.indexRow = 0;
    }
}

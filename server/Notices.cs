using Kessar.Server.World;

namespace Kessar.Server;

/// What the server says in its own name.
static class Notices
{
    public static readonly Text
        BagFull = new("Hành trang đã đầy.", "Your inventory is full."),
        ChestFull = new("Rương đã đầy.", "Your chest is full."),
        NotEnoughMoney = new("Bạn không đủ tiền.", "You don't have enough money."),
        NotEnoughMana = new("Không đủ MP.", "Not enough MP."),
        NoQuarrelNow = new("Lúc này không thể đánh nhau với người này.", "You cannot fight this player just now."),
        NotInVillage = new("Không thể cừu sát trong làng.", "There are no vendettas in a village."),
        NotEnoughPoints = new("Không đủ điểm.", "Not enough points."),
        TooLow = new("Cấp độ của bạn chưa đủ.", "Your level is too low."),
        NotForYou = new("Vật phẩm này không dành cho bạn.", "This item is not for you."),
        Bound = new("Vật phẩm đã bị khóa.", "The item is locked."),
        NotForThisWork = new("Vật phẩm không phù hợp hoặc chưa đủ.", "These are not the right items, or not enough of them.", "ไอเทมไม่ถูกต้องหรือมีไม่พอ"),
        NothingHappens = new("Không có gì xảy ra.", "Nothing happens."),
        KnownSkill = new("Bạn đã biết kỹ năng này.", "You know this skill already."),
        NoSuchThing = new("Không có vật phẩm này.", "There is no such item."),
        NoSuchPlayer = new("Người này không có mặt.", "That player is not online."),
        ClosedRoad = new("Đường này chưa mở.", "This road is not open yet."),
        WrongPassword = new("Sai mật khẩu.", "Wrong password."),
        NoSuchAccount = new("Tài khoản này chưa được đăng ký.", "No account is registered under this name."),
        Banned = new("Tài khoản này đã bị khóa.", "This account is locked."),
        NameAndPassword = new("Hãy nhập tên và mật khẩu.", "Please enter a name and a password."),
        AccountTaken = new("Tên tài khoản đã có người dùng.", "This account name is taken."),
        OnlyOwnAccounts = new("Máy chủ luyện tập chỉ nhận chơi nhanh hoặc tài khoản game.", "The practice server takes quick play or a game account."),
        WrongCode = new("Mã xác thực chưa đúng.", "That is not the code in the picture."),
        TypeCode = new("Nhập mã trong hình để đăng ký.", "Type the code in the picture to register."),
        BadName = new("Tên nhân vật từ 3 đến 14 chữ cái hoặc số.", "A name has 3 to 14 letters or digits."),
        NameTaken = new("Tên nhân vật đã có người dùng.", "This name is taken."),
        LoggedInElsewhere = new("Tài khoản đăng nhập từ nơi khác.", "Your account was used from elsewhere."),
        AccountDeleted = new("Tài khoản đã được xóa.", "Your account has been deleted."),
        NothingForSale = new("Máy chủ luyện tập không bán gì bằng tiền thật.", "The practice server sells nothing for real money."),
        EmptyShop = new("Cửa hàng này chưa có gì để bán.", "This shop has nothing to sell yet."),
        NothingHere = new("Ở đây chưa có gì.", "There is nothing here yet."),
        TooFar = new("Bạn đứng quá xa.", "You are too far away."),
        NotDoneYet = new("Việc hôm nay vẫn chưa xong.", "Today's quest is not done yet.", "งานวันนี้ยังไม่เสร็จ"),
        HuntTask = new("Săn thú", "Hunt", "ล่าสัตว์"),
        BossTask = new("Diệt trùm", "Defeat the boss", "ปราบบอส"),
        BountyPaid = new("Đếm đủ rồi. Tiền đây, ký vào chỗ này... thôi khỏi ký.", "All accounted for. Here is your pay. Sign here... oh, never mind.", "นับครบแล้ว นี่ค่าจ้าง เซ็นตรงนี้... ช่างเถอะ ไม่ต้องเซ็น"),
        NoTask = new("Bạn chưa nhận việc nào.", "You have no quest.", "คุณยังไม่ได้รับงาน"),
        NothingToTake = new("Không có quà.", "There is nothing to take."),
        Reward = new("Phần thưởng", "Reward"),
        GiftTaken = new("Hôm nay bạn nhận rồi.", "You had yours today."),
        Hello = new("Chào bạn!", "Hello!"),
        Failed = new("Máy chủ luyện tập gặp lỗi, xem nhật ký của máy chủ.", "The practice server failed at this; see its log.");

    public static Text ClassOf(ClassTemplate own) => new($"Con là {own.Name.Vi}, học cho giỏi nhé.", $"You are a {own.Name.En}. Learn it well.");

    public static Text NeedsFragments(int count) => new($"Cần {count} mảnh.", $"This takes {count} fragments.", $"ต้องใช้ชิ้นส่วน {count} ชิ้น");

    public static Text ComeBackAt(int level) => new($"Hãy quay lại khi đạt cấp {level}.", $"Come back at level {level}.", $"กลับมาเมื่อถึงเลเวล {level}");

    public static Text UnknownRequest(Command command) =>
        new($"Máy chủ không hiểu yêu cầu này: {command}.", $"The server does not know this request: {command}.", $"เซิร์ฟเวอร์ไม่รู้จักคำขอนี้: {command}");
}

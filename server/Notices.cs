/*
 * Holds the sentences that the server itself says, each in three languages. Sentences without a
 * variable part are fields, made once and shared by all who use them; those with a number or a
 * name are built anew by a method at each call. Nothing is sent or decided here: the caller picks
 * a Text and hands it on, as Game.TellOfSaving does with NotSaved and SavedAgain through
 * Client.Tell.
 */
using System.Globalization;
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Texts that the server sends in its own name.</summary>
static class Notices
{
    /// <summary>
    /// The three strings are Vietnamese, English and Thai, in this order. All are plain strings, so
    /// the compiler does not notice a swap, and players would read the wrong language. The entries
    /// form one declaration: a new one needs a comma after it, or the semicolon if it comes last.
    /// Limits named in a sentence, such as the 3 to 14 characters in BadName, are only words here;
    /// a change to the rule itself needs a change to all three strings.
    /// </summary>
    public static readonly Text
        BagFull = new("Hành trang đã đầy.", "Your inventory is full.", "กระเป๋าเต็มแล้ว"),
        ChestFull = new("Rương đã đầy.", "Your chest is full.", "หีบเต็มแล้ว"),
        GoldFull = new("Bạn không giữ thêm được vàng nữa.", "You can't hold any more gold.", "คุณถือโกลด์เพิ่มไม่ได้อีกแล้ว"),
        NotEnoughMoney = new("Bạn không đủ tiền.", "You don't have enough money.", "เงินของคุณไม่พอ"),
        NotEnoughMana = new("Không đủ MP.", "Not enough MP.", "MP ไม่พอ"),
        Hindered = new("Lúc này bạn không ra đòn được.", "You cannot strike just now.", "ตอนนี้คุณโจมตีไม่ได้"),
        NoQuarrelNow = new("Lúc này không thể đánh nhau với người này.", "You cannot fight this player just now.", "ตอนนี้ยังต่อสู้กับผู้เล่นคนนี้ไม่ได้"),
        NotInVillage = new("Không thể cừu sát trong làng.", "No vendettas in a village.", "ล้างแค้นในหมู่บ้านไม่ได้"),
        NotEnoughPoints = new("Không đủ điểm.", "Not enough points.", "แต้มไม่พอ"),
        TooLow = new("Cấp độ của bạn chưa đủ.", "Your level is too low.", "เลเวลของคุณยังไม่ถึง"),
        NotForYou = new("Vật phẩm này không dành cho bạn.", "This item is not for you.", "คุณใช้ไอเทมนี้ไม่ได้"),
        Bound = new("Vật phẩm đã bị khóa.", "The item is locked.", "ไอเทมถูกล็อกอยู่"),
        NotForThisWork = new("Vật phẩm không phù hợp hoặc chưa đủ.", "These are not the right items, or not enough of them.", "ไอเทมไม่ถูกต้องหรือมีไม่พอ"),
        CharmTooWeak = new("Bùa này không giữ được cấp cao như vậy.", "This charm cannot keep so high a level.", "ยันต์นี้คุ้มครองระดับสูงขนาดนี้ไม่ได้"),
        NothingHappens = new("Không có gì xảy ra.", "Nothing happens.", "ไม่มีอะไรเกิดขึ้น"),
        KnownSkill = new("Bạn đã biết kỹ năng này.", "You know this skill already.", "คุณเรียนสกิลนี้แล้ว"),
        NoSuchThing = new("Không có vật phẩm này.", "There is no such item.", "ไม่มีไอเทมนี้"),
        NoSuchPlayer = new("Người này không có mặt.", "That player is not online.", "ผู้เล่นคนนี้ไม่ได้ออนไลน์"),
        ClosedRoad = new("Đường này chưa mở.", "This road is not open yet.", "เส้นทางนี้ยังไม่เปิด"),
        WrongPassword = new("Sai mật khẩu.", "Wrong password.", "รหัสผ่านไม่ถูกต้อง"),
        NoSuchAccount = new("Tài khoản này chưa được đăng ký.", "No account is registered under this name.", "ไม่มีบัญชีชื่อนี้"),
        Banned = new("Tài khoản này đã bị khóa.", "This account is locked.", "บัญชีนี้ถูกล็อก"),
        NameAndPassword = new("Hãy nhập tên và mật khẩu.", "Please enter a name and a password.", "กรุณากรอกชื่อและรหัสผ่าน"),
        AccountTaken = new("Tên tài khoản đã có người dùng.", "This account name is taken.", "ชื่อบัญชีนี้มีคนใช้แล้ว"),
        OnlyOwnAccounts = new("Máy chủ luyện tập chỉ nhận chơi nhanh hoặc tài khoản game.", "The practice server accepts only quick play and game accounts.", "เซิร์ฟเวอร์ฝึกซ้อมรับเฉพาะการเล่นทันทีหรือบัญชีเกม"),
        WrongCode = new("Mã xác thực chưa đúng.", "That is not the code in the picture.", "รหัสไม่ตรงกับในภาพ"),
        TypeCode = new("Nhập mã trong hình để đăng ký.", "Type the code in the picture to register.", "พิมพ์รหัสในภาพเพื่อสมัคร"),
        BadName = new("Tên nhân vật từ 3 đến 14 chữ cái hoặc số.", "A name has 3 to 14 letters or digits.", "ชื่อต้องมีตัวอักษรหรือตัวเลข 3 ถึง 14 ตัว"),
        SpaceInName = new("Tên nhân vật không có dấu cách.", "A name has no spaces.", "ชื่อห้ามเว้นวรรค"),
        NameTaken = new("Tên nhân vật đã có người dùng.", "This name is taken.", "ชื่อนี้มีคนใช้แล้ว"),
        LoggedInElsewhere = new("Tài khoản đăng nhập từ nơi khác.", "Your account was used from elsewhere.", "บัญชีของคุณถูกใช้จากที่อื่น"),
        AccountDeleted = new("Tài khoản đã được xóa.", "Your account has been deleted.", "บัญชีของคุณถูกลบแล้ว"),
        NothingForSale = new("Máy chủ luyện tập không bán gì bằng tiền thật.", "The practice server sells nothing for real money.", "เซิร์ฟเวอร์ฝึกซ้อมไม่ขายอะไรด้วยเงินจริง"),
        EmptyShop = new("Cửa hàng này chưa có gì để bán.", "This shop has nothing to sell yet.", "ร้านนี้ยังไม่มีของขาย"),
        NothingHere = new("Ở đây chưa có gì.", "There is nothing here yet.", "ที่นี่ยังไม่มีอะไร"),
        TooFar = new("Bạn đứng quá xa.", "You are too far away.", "คุณอยู่ไกลเกินไป"),
        NoOrderLeft = new("Hôm nay hết nhiệm vụ rồi, mai quay lại nhé.", "There are no more quests today. Come back tomorrow.", "วันนี้เควสหมดแล้ว พรุ่งนี้มาใหม่นะ"),
        NotDoneYet = new("Nhiệm vụ hôm nay vẫn chưa xong.", "Today's quest is not done yet.", "เควสวันนี้ยังไม่เสร็จ"),
        HuntTask = new("Săn thú", "Hunt", "ล่าสัตว์"),
        BossTask = new("Diệt tà thú", "Defeat the Evil Beast", "ปราบสัตว์ร้าย"),
        BountyPaid = new("Đếm đủ rồi. Tiền đây, ký vào chỗ này... thôi khỏi ký.", "All accounted for. Here is your pay. Sign here... oh, never mind.", "นับครบแล้ว นี่ค่าจ้าง เซ็นตรงนี้... ช่างเถอะ ไม่ต้องเซ็น"),
        NoTask = new("Bạn chưa nhận nhiệm vụ nào.", "You have no quest.", "คุณยังไม่ได้รับเควส"),
        NothingToTake = new("Không có quà.", "There is nothing to take.", "ไม่มีอะไรให้รับ"),
        Reward = new("Phần thưởng", "Reward", "รางวัล"),
        GiftTaken = new("Hôm nay bạn nhận rồi.", "You had yours today.", "วันนี้คุณรับไปแล้ว"),
        NotSaved = new(
            "Không lưu được trò chơi: ổ đĩa đầy hoặc thư mục không ghi được. Bạn vẫn chơi tiếp được, nhưng những gì làm từ giờ sẽ không được giữ lại.",
            "Your game cannot be saved: the disk is full, or the folder cannot be written. You can play on, but nothing that you do now will be kept.",
            "บันทึกเกมไม่ได้: ดิสก์เต็มหรือเขียนโฟลเดอร์ไม่ได้ คุณเล่นต่อได้ แต่สิ่งที่ทำจากนี้จะไม่ถูกเก็บไว้"),
        SavedAgain = new("Trò chơi lại được lưu rồi.", "Your game is saved again.", "เกมกลับมาบันทึกได้แล้ว"),
        Hello = new("Chào bạn!", "Hello!", "สวัสดี!"),
        Failed = new("Máy chủ luyện tập gặp lỗi, xem nhật ký của máy chủ.", "The practice server failed at this; see its log.", "เซิร์ฟเวอร์ฝึกซ้อมทำรายการนี้ไม่สำเร็จ โปรดดูบันทึกของเซิร์ฟเวอร์");

    /// <summary>Puts a dot between each three digits.</summary>
    public static string Grouped(long number) => number.ToString("N0", CultureInfo.InvariantCulture).Replace(',', '.');

    /// <summary>
    /// The class has a name of its own in each language, so each sentence takes the matching one.
    /// Putting in one and the same name three times would leave a foreign word in two of the
    /// sentences.
    /// </summary>
    public static Text ClassOf(ClassTemplate own) => new($"Con là {own.Name.Vi}, học cho giỏi nhé.", $"Your class: {own.Name.En}. Learn it well.", $"เจ้าคือ{own.Name.In(Text.Thai)} ตั้งใจเรียนล่ะ");

    /// <summary>
    /// The count is the number of free slots that the work takes in all, not how many are still
    /// lacking. It is printed without Grouped, as in the methods below: 12000 would read "12000",
    /// not "12.000".
    /// </summary>
    public static Text NeedsSlots(int count) => new(
        $"Cần {count} ô trống trong hành trang.", $"This takes {count} free slots in your inventory.", $"ต้องมีช่องว่างในกระเป๋า {count} ช่อง");

    /// <summary>
    /// In English the number stands after a colon, so the sentence reads well for 1 as for 20 and
    /// needs no separate plural.
    /// </summary>
    public static Text NeedsFragments(int count) => new($"Cần {count} mảnh.", $"Fragments needed: {count}.", $"ต้องใช้ชิ้นส่วน {count} ชิ้น");

    /// <summary>
    /// Only reports the number. The caller has to give the points back itself, and to leave the
    /// message out if there are none, since 0 is printed like any other number.
    /// </summary>
    public static Text SkillPointsReturned(int points) =>
        new($"Điểm kỹ năng được trả lại: {points}.", $"Skill points that you get back: {points}.", $"แต้มสกิลที่ได้คืน: {points}");

    /// <summary>
    /// Potential points are counted apart from skill points. A reset of both therefore takes two
    /// messages, this one and SkillPointsReturned, each with its own number.
    /// </summary>
    public static Text PotentialReturned(int points) =>
        new($"Điểm tiềm năng được trả lại: {points}.", $"Potential points that you get back: {points}.", $"แต้มศักยภาพที่ได้คืน: {points}");

    /// <summary>
    /// Says that the class has changed from Strength to Chakra, but gets only the points and cannot
    /// check the class. It is therefore for the caller to use it only for characters to whom this
    /// applies. The number is what comes back from Strength alone, and the player is told to spend
    /// it again.
    /// </summary>
    public static Text StrengthReturned(int points) => new(
        $"Lớp của bạn giờ đánh mạnh nhờ Chakra, không nhờ Sức mạnh nữa. Số điểm Sức mạnh được trả lại: {points}. Hãy cộng lại ở trang Tiềm năng.",
        $"Your class now hits by Chakra, no longer by Strength. Points that you get back from Strength: {points}. Spend them anew on the Potential page.",
        $"ตอนนี้อาชีพของคุณโจมตีแรงด้วยจักระ ไม่ใช่พลังอีกต่อไป แต้มพลังที่ได้คืน: {points} เพิ่มใหม่ได้ในหน้าศักยภาพ");

    /// <summary>
    /// The number is of the points held back, not of those on show. If a character has 12 points to
    /// spend and its skills can take 5 now, the number to pass is 7. Passing 12 would tell the
    /// player of points that are already in sight.
    /// </summary>
    public static Text SkillPointsWait(int points) => new(
        $"Giờ bạn chỉ thấy điểm kỹ năng có thể cộng ngay. Số điểm còn lại vẫn được giữ cho bạn: {points}. Chúng sẽ hiện ra khi bạn lên cấp hoặc học thêm kỹ năng.",
        $"You now see only the skill points that your skills can take. Points that are kept for you: {points}. They appear as you rise in level or learn more skills.",
        $"ตอนนี้คุณจะเห็นเฉพาะแต้มสกิลที่เพิ่มได้ทันที แต้มที่เก็บไว้ให้คุณ: {points} จะปรากฏเมื่อคุณเลเวลขึ้นหรือเรียนสกิลเพิ่ม");

    /// <summary>
    /// The name goes into all three sentences just as it is given. NoSuchPlayer is the counterpart
    /// for when no name is to be shown.
    /// </summary>
    public static Text NotOnline(string name) => new($"{name} không có mặt.", $"{name} is not online.", $"{name} ไม่ได้ออนไลน์");

    /// <summary>
    /// Takes the level to reach, not the levels still missing: 30 gives "Come back at level 30." to
    /// a player of level 28. TooLow is the notice without a number.
    /// </summary>
    public static Text ComeBackAt(int level) => new($"Hãy quay lại khi đạt cấp {level}.", $"Come back at level {level}.", $"กลับมาเมื่อถึงเลเวล {level}");

    /// <summary>
    /// The command is printed in the same way as in ServerLog, so the name that a player reads can
    /// be looked up in the log, unless it is one of the commands that the log leaves out.
    /// </summary>
    public static Text UnknownRequest(Command command) =>
        new($"Máy chủ không hiểu yêu cầu này: {command}.", $"The server does not know this request: {command}.", $"เซิร์ฟเวอร์ไม่รู้จักคำขอนี้: {command}");
}

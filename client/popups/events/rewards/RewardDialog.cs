/*
 * Splits received rewards into sets that fit the screen and hands each to News, which calls show
 * when the set may appear. show builds the overlay with hidden rewards, sets the pause and makes
 * this the current dialog. From then on update counts down and uncovers the queued rewards one at
 * a time, with sparks and a sound. The sets share the one instance, so create has to start with an
 * empty queue.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>Presents what the player has just received, one reward after the other.</summary>
public class RewardDialog : DialogGame
{
    // Pauses in steps: before the first reward, before it after a loading screen, and between two.
    const int FIRST_PAUSE = 5, PAUSE_AFTER_LOADING = 10, PAUSE = 15;

    const int CELL = 60, MARGINS = 80, LEAST_WIDTH = 160, NAME_Y = -20, NAME_LINE = 8, AMOUNT_Y = 18;
    const int TITLE = 0xFFF7BD, TITLE_OUTLINE = 0x784221, NAME = 0x953811, AMOUNT = 0xDE6608;

    static readonly RewardSlots.Look look = RewardSlots.full with { showsGold = true };

    public static RewardDialog me;

    public static RewardDialog gI() => me ??= new();

    /// <summary>A set arrived during a loading screen.</summary>
    public static bool isWait;

    public UIObject objBg;

    /// <summary>Steps until the next reward is uncovered.</summary>
    public int count;

    readonly Queue<UIObject> covered = [];

    /// <summary>More rewards than fit across the screen follow as further sets.</summary>
    public void init(List<RewardObj> list, string title)
    {
        // A screen 400 wide holds (400 - 80) / 60 = 5 rewards, so twelve come as sets of 5, 5 and
        // 2. An empty list still yields one empty set, which shows the title.
        int most = (GameCanvas.w - MARGINS) / CELL;
        // Remembered here, because loading may be over by the time the set is shown.
        isWait |= GameCanvas.isLoading;
        foreach (RewardObj[] set in list.Chunk(most).DefaultIfEmpty([])) News.showNotice(null, () => show(set, title));
    }

    void show(RewardObj[] rewards, string title)
    {
        create(rewards, title);
        count = isWait ? PAUSE_AFTER_LOADING : FIRST_PAUSE;
        // Used up by the first set to appear, so that later ones start after the short pause.
        isWait = false;
        show();
    }

    void create(RewardObj[] rewards, string title)
    {
        modal = Modal.cover(GameCanvas.objMenu, "RewardOverlay", Modal.DARK).onTap(close);
        objBg = modal.root;
        modal.setKeys(objBg, objBg);
        if (GlobalMessage.isUnrequested) modal.protect(Guard.Notice);
        // It may result from a talk that guidance has begun.
        else modal.allowsGuidance = true;
        mUILib.CreateImage(objBg, 0, 0, LoadData.sprLoetReward).Name = "glare";

        float hPanel = mUILib.getHeight(LoadData.sprPopupReward), y0 = hPanel / 2 - 17;
        // One reward would need 140 and gets the least width of 160; two get 200.
        float wPanel = Math.Max(CELL * rewards.Length + MARGINS, LEAST_WIDTH);
        UIImage panel = mUILib.CreateImageSliced(objBg, 0, -y0 / 4, wPanel, hPanel, LoadData.sprPopupReward);
        panel.Name = "RewardDlg";
        UIImage plate = mUILib.CreateImageSliced(panel, 0, 4 - hPanel / 2, MARGINS, mUILib.getHeight(LoadData.sprTitleReward), LoadData.sprTitleReward);
        mUILib.createFont(plate, title, 0, 0, mUILib.TAHOMA_BORDER, TITLE, TITLE_OUTLINE, 1).fit(MARGINS - 14);

        // A dialog closed early leaves places in the queue that were destroyed with their overlay.
        covered.Clear();
        // Centres the row: three rewards lie at -60, 0 and 60.
        foreach ((int i, RewardObj reward) in rewards.Index()) createReward(reward, CELL * (i + 0.5f - rewards.Length / 2f));
    }

    // A reward without a picture leaves its place empty, and takes no time.
    void createReward(RewardObj reward, float x)
    {
        UIObject place = mUILib.CreatePanel(objBg, x, 0, 0, 0, "reward");
        place.Active = false;
        // Returns before the place is queued, so update spends no pause on it.
        if (RewardSlots.createPicture(place, reward, look) == null) return;

        string[] lines = MyFontLib.splitFontArrayTahoma(nameOf(reward), CELL);
        // The last line keeps its height and earlier ones stack above it: two lines lie at -28 and
        // -20.
        foreach ((int i, string line) in lines.Index())
            Label.middle(place, line, 0, NAME_Y + NAME_LINE * (i + 1 - lines.Length), mUILib.TAHOMA_WHITE, NAME, CELL - 2);
        Label.middle(place, GameCanvas.getMoneys(reward.number), 0, AMOUNT_Y, mUILib.TAHOMA_NO_BORDER, AMOUNT, CELL - 2);
        covered.Enqueue(place);
    }

    /// <summary>
    /// Called only for rewards with a picture. What remains for the last case is an item whose
    /// template was found, so itemOf is not null there.
    /// </summary>
    static string nameOf(RewardObj reward) => reward.type switch
    {
        RewardObj.T_XU => mText.XU,
        RewardObj.T_YEN => mText.YEN,
        RewardObj.T_EXP => "EXP",
        BattleRewardTemplate.T_LUONG => mText.LUONG,
        _ => RewardSlots.itemOf(reward).name,
    };

    public override void update()
    {
        if (count <= 0) return;
        count--;
        // A count of 5 uncovers the first reward on the fifth step. With the queue empty the count
        // stays at 0, and later steps return at once.
        if (count > 0 || !covered.TryDequeue(out UIObject next)) return;
        next.Active = true;
        RewardSlots.sparkle(next, "effRewardOpen")?.SetIndex(0);
        MySound.playSound(MySound.S_STAR, 0.5f);
        if (covered.Count > 0) count = PAUSE;
    }

    public override void show() => GameCanvas.currentDlg = this;

    public override void close()
    {
        objBg?.Destroy();
        // Another dialog may have taken over by now and must stay current.
        if (GameCanvas.currentDlg == this) GameCanvas.currentDlg = null;
    }

    public static void forget()
    {
        isWait = false;
        // Uses me, not gI, so that no dialog is created just to be closed.
        me?.close();
    }
}

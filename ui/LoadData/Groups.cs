/*
 * Fills the static picture fields that single screens use, such as the pass, voting, ranking and
 * boss health, and creates class portraits and pets for windows. Each init method loads its whole
 * group on every call and overwrites the fields, so a window must call it before reading them. The
 * two getSpr methods load on first use and keep the result instead. preloadGroups fills no field
 * and only hands folders to Resources. loadImageAnalog differs from the other groups: loadShared
 * runs it too, at the start and whenever fillGaps finds something new.
 */
using Kessar.Engine;

namespace Kessar;

// Groups that only some windows need: each loads them when it opens.
public static partial class LoadData
{
    /// <summary>The analog stick or the arrow pad, whichever the settings ask for; the other is dropped.</summary>
    public static Sprite[] sprAnalog, sprControl;
    public static Sprite sprIconJump;

    public static Sprite sprHandTask, sprBgLogin;

    public static Sprite[] sprButtonPassB, sprUnlockPassB, sprButPassB, sprBorderPassB, sprCheckPassB, sprBarPassB,
        sprIconLockPass, sprTitlePass, sprBgLv, sprBtGift;
    public static Sprite sprBgPass, sprBgGift;

    public static Sprite sprBgVote, sprBtVote0, sprBtVote1, sprVoteStar0, sprVoteStar1, sprIconVote, sprSlotSocial;

    public static Sprite sprBgRank, sprBgTabRank, sprBgNameRank, sprIcnScore;
    public static Sprite[] sprNumberRank;

    public static Sprite[] tabTanThu;
    public static Sprite titleTanThu;

    public static Sprite[] sprBossHP;

    /// <summary>Draws the pictures of the account window, the pass, the store, the exploration book and the news ahead, so that these open whole.</summary>
    public static void preloadGroups() => Resources.Preload("sdk", "sdk/" + density, "sdk/InApp", "UI/imgBattle", "UI/book", "UI/congdong");

    /// <summary>
    /// Reads typeControl at the time of the call, so a changed setting shows only after another
    /// call. With 2, sprControl and sprIconJump become null; with another value, sprAnalog does.
    /// Code that draws the controls must therefore expect null.
    /// </summary>
    public static void loadImageAnalog()
    {
        bool isStick = CanvasState.typeControl == 2;
        sprAnalog = isStick ? series("UI/imgGame/sprAnalog", 2) : null;
        sprControl = isStick ? null : series("UI/imgGame/sprControl", 2);
        sprIconJump = isStick ? null : Resources.Sprite("UI/imgGame/sprIconJump");
    }

    /// <summary>
    /// Since ??= assigns only while the field is null, a load that gave null is tried again at the
    /// next call.
    /// </summary>
    public static Sprite getSprHandTask() => sprHandTask ??= Resources.Sprite("UI/imgGame/sprHandTask");

    public static Sprite getSprBgLogin() => sprBgLogin ??= Resources.Sprite("UI/imgGame/sprBgLogin");

    /// <summary>The background of the screens around the login, over the whole canvas.</summary>
    public static UIImage createBgLogin(DisplayObject parent) => mUILib.CreateImageScreen(parent, getSprBgLogin());

    public static void initSprPassB()
    {
        sprUnlockPassB = series("UI/imgBattle/Card", 2);
        sprButtonPassB = series("UI/imgBattle/sprButtonPassB", 2);
        sprBorderPassB = series("UI/imgBattle/sprBorderPassB", 2);
        sprCheckPassB = series("UI/imgBattle/sprCheckPassB", 2);
        sprIconLockPass = series("UI/imgBattle/sprIconLockPass", 2);
        sprTitlePass = series("UI/imgBattle/sprTitlePass", 2);
        sprBgLv = series("UI/imgBattle/sprBgLv", 2);
        sprBtGift = series("UI/imgBattle/sprBtGift", 2);
        // Field and file names cross here: butList fills sprButPassB, while the files named
        // sprButPassB fill sprBarPassB on the next line.
        sprButPassB = series("UI/imgBattle/butList", 3);
        sprBarPassB = series("UI/imgBattle/sprButPassB", 3);
        sprBgPass = Resources.Sprite("UI/imgBattle/sprBgPass");
        sprBgGift = Resources.Sprite("UI/imgBattle/sprBgGift");
    }

    public static void initVote()
    {
        // The only picture of this group that follows the screen density: at density 3 the path is
        // sdk/3/BG.
        sprBgVote = Resources.Sprite(getPathSDK() + "BG");
        sprBtVote0 = Resources.Sprite("UI/Rating/Button_3");
        sprBtVote1 = Resources.Sprite("UI/Rating/Button_4");
        sprVoteStar0 = Resources.Sprite("UI/Rating/Star_0");
        sprVoteStar1 = Resources.Sprite("UI/Rating/Star_1");
        sprIconVote = Resources.Sprite("icnApp_IOS");
        sprSlotSocial = Resources.Sprite("UI/congdong/Social_SlotItem");
    }

    public static void initRanked()
    {
        sprBgRank = Resources.Sprite("UI/rank/BG_Rank1");
        sprBgTabRank = Resources.Sprite("UI/rank/BG_tab");
        sprBgNameRank = Resources.Sprite("UI/rank/BGName");
        sprIcnScore = Resources.Sprite("UI/rank/icnScrore");
        // The length of this array depends on what Resources finds under the path, not on a count
        // given here.
        sprNumberRank = Resources.Sprites("UI/rank/Number");
    }

    public static void initTanThu()
    {
        // Files count from 1 but indexes from 0, so Tab_1 becomes tabTanThu[0] and Tab_2 becomes
        // tabTanThu[1].
        tabTanThu = series("UI/tanthu/Tab_", 2, 1);
        titleTanThu = Resources.Sprite("UI/tanthu/TitleText");
    }

    public static void initHPBoss() => sprBossHP = series("UI/imgGame/sprBossHP", 3);

    /// <summary>The portrait of a class.</summary>
    public static DisplayObject getCharUI(int classID, DisplayObject parent = null) =>
        (classID is 9 or 10 ? objCharzorvekUI[classID - 9] : objCharUI)?.Create(parent);

    /// <summary>A pet as windows show it.</summary>
    public static DisplayObject loadThuNuoiUI(short id, DisplayObject parent = null) =>
        Resources.Template($"pet/pet{id}/mainUI")?.Create(parent);
}

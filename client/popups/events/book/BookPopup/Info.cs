using Kessar.Engine;

namespace Kessar;

// The page of the chosen entry: picture, progress, bonuses and buttons.
public partial class BookPopup
{
    const int W_BUTTON = 52, H_BUTTON = 24, X_PAIR = 31;
    const int FIGURES = 0xD4F7FD, NOT_REACHED = 0xA9B2C5;

    public static readonly string[] kichCapDo = ["A", "B", "S"];

    public UIObject objTabInfo;

    BookPortrait portrait;

    /// <summary>What the player wore when the buttons were made.</summary>
    sbyte badgeShown;

    float wTabInfo => wInfo - 10;
    float hTabInfo => h - RIM;

    /// <summary>None before the first level is unlocked.</summary>
    static BookExploreObj progressOf(BookExploreTemplate entry) => ManagerDataGame.getBook(entry.id);

    /// <summary>The level that is worked on; of a finished entry, its last.</summary>
    static int levelOf(BookExploreTemplate entry) => Math.Clamp(progressOf(entry)?.level ?? 0, 0, entry.unlock.Length - 1);

    static bool isFinished(BookExploreTemplate entry) => progressOf(entry)?.level >= entry.unlock.Length;

    void createInfo()
    {
        const float H_BONUSES = 60;
        objTabInfo?.Destroy();
        portrait = null;
        badgeShown = Char.itMe().typeHuyHieu;
        bool hasInfo = book is { unlock.Length: > 0 };
        bonuses.obj.Parent.Active = hasInfo;
        if (!hasInfo) return;

        objTabInfo = mUILib.CreatePanel(objInfo, 0, 0, wTabInfo, hTabInfo, "objTabInfo");
        float yButtons = hTabInfo / 2 - 17;
        bool hasButtons = createButtons(yButtons);
        float hDes = hasButtons ? H_BONUSES : H_BONUSES + H_BUTTON;
        createTextOpt(hasButtons ? yButtons - hDes / 2 - 14 : yButtons - 30, hDes);
        createPicture(-(H_BONUSES + H_BUTTON + 10) / 2 + 4);
    }

    /// <summary>False when there is nothing to press.</summary>
    bool createButtons(float y)
    {
        BookExploreObj progress = progressOf(book);
        bool isOpen = progress != null && progress.unlock >= Math.Min(progress.level, book.unlock.Length - 1);
        bool canFeed = isOpen && indexTab != BookExploreTemplate.T_MONSTER && !isFinished(book);
        bool canWear = indexTab == BookExploreTemplate.T_HUY_HIEU && progress != null && book.idItem != badgeShown;

        float x = canWear && (canFeed || !isOpen) ? X_PAIR : 0;
        if (canWear) TextButton.ok(objTabInfo, x, y, mText.suDung, () => Service.gI().doUseHuyHieuBook(book.id), W_BUTTON, H_BUTTON);
        if (canFeed) TextButton.ok(objTabInfo, -x, y, mText.nangCap, askToFeed, W_BUTTON, H_BUTTON);
        if (!isOpen) TextButton.ok(objTabInfo, -x, y, mText.moKhoaCap + (levelOf(book) + 1), askToUnlock, W_BUTTON, H_BUTTON);
        return canWear || canFeed || !isOpen;
    }

    void createPicture(float y)
    {
        const float PLATE_ENDS = 22;
        Sprite sprFrame = picture("BG_AdvBook_1"), sprPlate = picture("BG_NameAdvBook");
        float edge = mUILib.getHeight(sprFrame) / 2;
        UIImage objBgAva = mUILib.CreateImage(objTabInfo, 2, y, sprFrame);
        portrait = BookPortrait.of(book, objBgAva);
        UIImage plate = mUILib.CreateImage(objBgAva, 0, -edge, sprPlate);
        Label.middle(plate, portrait?.name ?? "", 0, -1, mUILib.TAHOMA_WHITE_BIG, Colors.buttonOk, mUILib.getWidth(sprPlate) - PLATE_ENDS);
        createProgress(objBgAva, edge);
    }

    void createProgress(UIObject parent, float y)
    {
        BookExploreObj progress = progressOf(book);
        int level = levelOf(book), whole = book.unlock[level];
        int part = isFinished(book) ? whole : progress?.number ?? 0;

        Sprite track = picture("Bar_AdvBook");
        Gauge bar = new(parent, 0, y, track, picture("EXPPet1"));
        bar.text.setColor(mUILib.getColor(FIGURES));
        bar.set(part, whole, $"{part}/{whole}");
        UIImage medal = mUILib.CreateImage(bar.obj, -mUILib.getWidth(track) / 2, 0, picture("BG_Rank"));
        mUILib.CreateImage(medal, 0, 0, picture("Rank_" + rankOf(level))).Name = "rank";
    }

    static int rankOf(int level) => Math.Min(level, kichCapDo.Length - 1);

    void createTextOpt(float y, float hDes)
    {
        const int LINE = 11;
        var frame = (UIObject)bonuses.obj.Parent;
        mUILib.setPosition(frame, 0, y);
        mUILib.setSizeRect(frame, wTabInfo, hDes);
        mUILib.setSizeRect(bonuses.obj, bonuses.w, hDes - 2);
        (string text, int color)[] rows = [.. bonusRows()];
        bonuses.fill(LINE * rows.Length + 10, book, "listYeuCau");
        foreach ((int i, (string text, int color)) in rows.Index())
            Label.left(bonuses.content, text, -bonuses.w / 2, bonuses.start + LINE * (i + 0.5f) + 3, mUILib.tahoma_7_yellow, color, bonuses.w);
    }

    IEnumerable<(string text, int color)> bonusRows()
    {
        int level = progressOf(book)?.level ?? -1;
        yield return ($"{mText.Level} {level + 1}", Colors.inkHeading);
        foreach ((int k, ItemOption[] options) in book.opts.Index())
        {
            bool isReached = k < level;
            yield return (mText.kichCapDo + kichCapDo[rankOf(k)], isReached ? Colors.inkValue : NOT_REACHED);
            foreach (ItemOption option in options)
            {
                option.optTemplate ??= ManagerDataGame.listItemOPTTemplates.ElementAtOrDefault(option.idTemplate);
                if (option.optTemplate != null) yield return ("  " + option.getOptBookString(isReached, rankOf(k)), isReached ? Colors.inkHeading : NOT_REACHED);
            }
        }
    }
}

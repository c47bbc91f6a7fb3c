/*
 * Builds the page of the chosen entry once and then only changes its contents. createPage() makes
 * the bonus list, three buttons, the picture and a StateWatch that is given stateOfPage() and
 * refreshPage(). refreshPage() reads book and its progress, decides on the buttons first and fits
 * the bonus list into the height they leave. The portrait is separate: showPortrait() replaces it
 * only when another entry is chosen.
 */
using Kessar.Engine;

namespace Kessar;

// The page of the chosen entry: picture, progress, bonuses and buttons.
public partial class BookPopup
{
    const float H_BONUSES = 60;
    /// <summary>
    /// Paired buttons stand at -31 and 31; at a width of 52 that leaves a gap of 10.
    /// </summary>
    const int W_BUTTON = 52, H_BUTTON = 24, X_PAIR = 31;
    const int FIGURES = 0xD4F7FD, NOT_REACHED = 0xA9B2C5;

    /// <summary>
    /// Indexed by rankOf(), which gives the last letter to each level from 2 up.
    /// </summary>
    public static readonly string[] kichCapDo = ["A", "B", "S"];

    /// <summary>Hidden while no entry is chosen.</summary>
    public UIObject objTabInfo;

    // Updates the page without rebuilding it: progress may change while the player reads.
    StateWatch page;
    BookPortrait portrait;
    UIObject stage;
    mTextLib name;
    Gauge progress;
    UIImage rank;
    TextButton wear, feed, unlock;
    ScrollList bonuses;

    /// <summary>
    /// With h = 225 the page is 211 high, and the buttons are centred at 105.5 - 17 = 88.5.
    /// </summary>
    float hTabInfo => h - RIM;
    float yButtons => hTabInfo / 2 - 17;

    /// <summary>Null before the first level is unlocked.</summary>
    static BookExploreObj progressOf(BookExploreTemplate entry) => ManagerDataGame.getBook(entry.id);

    /// <summary>The current level; the last one of a finished entry.</summary>
    static int levelOf(BookExploreTemplate entry) => Math.Clamp(progressOf(entry)?.level ?? 0, 0, entry.unlock.Length - 1);

    /// <summary>
    /// Without progress the comparison with null is false, so an entry not yet begun is not
    /// finished.
    /// </summary>
    static bool isFinished(BookExploreTemplate entry) => progressOf(entry)?.level >= entry.unlock.Length;

    void createPage(float x)
    {
        float w = wInfo - 10;
        UIObject column = mUILib.CreatePanel(objPopup, x, 0, wInfo, hTabInfo, "objInfo");
        objTabInfo = mUILib.CreatePanel(column, 0, 0, w, hTabInfo, "objTabInfo");
        bonuses = new(mUILib.CreateImageSliced(objTabInfo, 0, 0, w, 0, LoadData.sprBgSub2), 0, 0, w - 20, 0, "scrollDes");
        // The three buttons start at one place and refreshButtons() arranges them. This handler
        // reads book when clicked, so it needs no rebuilding for another entry.
        wear = TextButton.ok(objTabInfo, 0, yButtons, mText.suDung, () => Service.gI().doUseHuyHieuBook(book.id), W_BUTTON, H_BUTTON);
        feed = TextButton.ok(objTabInfo, 0, yButtons, mText.nangCap, askToFeed, W_BUTTON, H_BUTTON);
        unlock = TextButton.ok(objTabInfo, 0, yButtons, "", askToUnlock, W_BUTTON, H_BUTTON);
        createPicture(-(H_BONUSES + H_BUTTON + 10) / 2 + 4);
        // The watch hangs on the column because refreshPage() hides objTabInfo, the panel inside
        // it.
        page = StateWatch.on(column, stateOfPage, refreshPage);
    }

    void createPicture(float y)
    {
        Sprite sprFrame = picture("BG_AdvBook_1"), sprTrack = picture("Bar_AdvBook");
        // Half the frame's height: the name plate sits on its top edge and the progress bar on its
        // bottom edge.
        float edge = mUILib.getHeight(sprFrame) / 2;
        UIImage frame = mUILib.CreateImage(objTabInfo, 2, y, sprFrame);
        stage = mUILib.CreatePanel(frame, 0, 0, 0, 0, "stage");
        name = Label.middle(mUILib.CreateImage(frame, 0, -edge, picture("BG_NameAdvBook")), "", 0, -1, mUILib.TAHOMA_WHITE_BIG, Colors.buttonOk);
        progress = new(frame, 0, edge, sprTrack, picture("EXPPet1"));
        progress.text.setColor(mUILib.getColor(FIGURES));
        UIImage medal = mUILib.CreateImage(progress.obj, -mUILib.getWidth(sprTrack) / 2, 0, picture("BG_Rank"));
        rank = mUILib.CreateImage(medal, 0, 0, picture("Rank_0"));
        rank.Name = "rank";
    }

    void showPortrait(BookExploreTemplate entry)
    {
        const float PLATE_ENDS = 22;
        // Removes the last entry's picture first, since the stage is reused. The portrait stays
        // null for no entry or one whose template is missing.
        stage.DestroyChildren();
        portrait = entry == null ? null : BookPortrait.of(entry, stage);
        Label.rewrite(name, portrait?.name, mUILib.TAHOMA_WHITE_BIG, mUILib.getWidth(picture("BG_NameAdvBook")) - PLATE_ENDS);
    }

    /// <summary>
    /// Sums up the values that refreshPage() depends on. The -1 tells missing progress from level
    /// 0, and the worn badge counts because it decides whether the wear button shows. A new value
    /// on the page belongs here too.
    /// </summary>
    int stateOfPage()
    {
        BookExploreObj known = book == null ? null : progressOf(book);
        return StateWatch.sum(book?.id ?? -1, known?.level ?? -1, known?.unlock ?? -1, known?.number ?? 0, Char.itMe().typeHuyHieu);
    }

    void refreshPage()
    {
        // An entry without levels is hidden like no entry: levelOf() would call Math.Clamp with an
        // upper bound of -1, which throws.
        objTabInfo.Active = book is { unlock.Length: > 0 };
        if (!objTabInfo.Active) return;
        showBonuses(hasButtons: refreshButtons());
        if (feed.obj.Active) learnAhead(inBag(foodOf(book)));

        int level = levelOf(book), whole = book.unlock[level];
        // A finished entry shows a full bar, such as 20/20, whatever its stored number.
        int part = isFinished(book) ? whole : progressOf(book)?.number ?? 0;
        progress.set(part, whole, $"{part}/{whole}");
        mUILib.setSprite(rank, rank, picture("Rank_" + rankOf(level)));
    }

    /// <summary>Shows the buttons that apply; false if there are none.</summary>
    bool refreshButtons()
    {
        BookExploreObj known = progressOf(book);
        // The bound stops at the last level: with 3 levels and level 3, unlock is compared with 2.
        // Missing progress counts as not open, so the unlock button shows.
        bool isOpen = known != null && known.unlock >= Math.Min(known.level, book.unlock.Length - 1);
        bool canFeed = isOpen && indexTab != BookExploreTemplate.T_MONSTER && !isFinished(book);
        bool canWear = indexTab == BookExploreTemplate.T_HUY_HIEU && known != null && book.idItem != Char.itMe().typeHuyHieu;

        // Wear moves right only if a second button shows. Feed and unlock can share the left place
        // because feeding requires an open level and unlocking a closed one.
        float x = canWear && (canFeed || !isOpen) ? X_PAIR : 0;
        mUILib.setPosition(wear.obj, x, yButtons);
        foreach (TextButton other in new[] { feed, unlock }) mUILib.setPosition(other.obj, -x, yButtons);
        unlock.setCaption(mText.moKhoaCap + (levelOf(book) + 1));
        (wear.obj.Active, feed.obj.Active, unlock.obj.Active) = (canWear, canFeed, !isOpen);
        return canWear || canFeed || !isOpen;
    }

    /// <summary>
    /// Levels 0, 1 and 2 give ranks 0, 1 and 2; level 5 still gives 2.
    /// </summary>
    static int rankOf(int level) => Math.Min(level, kichCapDo.Length - 1);

    void showBonuses(bool hasButtons)
    {
        const int LINE = 11;
        // Without buttons the frame takes over their height. With yButtons = 88.5 it is 60 high
        // around 44.5, or 84 high around 58.5.
        float hFrame = hasButtons ? H_BONUSES : H_BONUSES + H_BUTTON;
        var frame = (UIObject)bonuses.obj.Parent;
        mUILib.setPosition(frame, 0, hasButtons ? yButtons - hFrame / 2 - 14 : yButtons - 30);
        mUILib.setSizeRect(frame, mUILib.getWidth(frame.Width), hFrame);
        mUILib.setSizeRect(bonuses.obj, bonuses.w, hFrame - 2);
        (string text, int color)[] rows = [.. bonusRows()];
        // Row centres lie at 8.5, 19.5 and so on, 11 units apart.
        bonuses.show(LINE * rows.Length + 10, [.. rows.Select((row, i) => new Piece(i, "row " + i, new(0, LINE * (i + 0.5f) + 3), () => createBonus(row), row))], book);
    }

    UIObject createBonus((string text, int color) row)
    {
        UIObject line = mUILib.CreatePanel(bonuses.content, 0, 0, 0, 0, "bonus");
        Label.left(line, row.text, -bonuses.w / 2, 0, mUILib.tahoma_7_yellow, row.color, bonuses.w);
        return line;
    }

    IEnumerable<(string text, int color)> bonusRows()
    {
        // Missing progress counts as -1, so the heading reads 0, while a stored level 0 reads 1.
        int level = progressOf(book)?.level ?? -1;
        yield return ($"{mText.Level} {level + 1}", Colors.inkHeading);
        foreach ((int k, ItemOption[] options) in book.opts.Index())
        {
            // At level 2 the groups 0 and 1 are reached; group 2 is still greyed.
            bool isReached = k < level;
            yield return (mText.kichCapDo + kichCapDo[rankOf(k)], isReached ? Colors.inkValue : NOT_REACHED);
            foreach (ItemOption option in options)
            {
                // The template is looked up by position and kept in the option for later
                // refreshes; an id outside the list gives null, and its line is left out.
                option.optTemplate ??= ManagerDataGame.listItemOPTTemplates.ElementAtOrDefault(option.idTemplate);
                if (option.optTemplate != null) yield return ("  " + option.getOptBookString(isReached, rankOf(k)), isReached ? Colors.inkHeading : NOT_REACHED);
            }
        }
    }
}

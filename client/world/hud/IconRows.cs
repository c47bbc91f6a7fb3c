using Kessar.Engine;

namespace Kessar;

/// <summary>The two staggered rows of icons at the top, and the arrow that slides them out of sight.</summary>
class IconRows
{
    const float PITCH = 30, HIDDEN = -70, LABEL_GAP = 2.5f;

    // From the middle of an icon to the lower edge of its label.
    const float FOOT = 18;

    public readonly UIImage arrow;
    public readonly UIImage rewardsMark;

    /// <summary>The places, from the screen's centre, below which the strips open.</summary>
    public float xNews, xPk, xRewards, xActivities;

    readonly MapScr screen;
    readonly UIObject root;
    readonly UIImage shop, guide, team, store, book, ranking, news, pk, rewards, activities, agent, teamMark;
    float yTop;

    /// <summary>From the left and from the top of the screen: how far the icons reach.</summary>
    public float left { get; private set; }
    public float bottom => yTo == HIDDEN ? 0 : screen.yMenu + PopupTopInfo.hTop + PITCH + FOOT;

    // Hidden on maps with battle bars, and while the hero is hypnotised.
    static bool isUnfolded => MapScr.isShowMenuIconTop && !BattleBars.isWanted && !Char.itMe().isBiThoiMien;

    static float yTo => isUnfolded ? 0 : HIDDEN;

    public IconRows(MapScr screen)
    {
        this.screen = screen;
        root = mUILib.CreatePanel(screen.objBg, 0, 0, 0, 0, "iconRows");
        string[] labels = mText.MENU_TOP;
        shop = createIcon("objShop", 0, labels[6], MapScr.BUT_SHOP);
        guide = createIcon("objHuongDan", 6, labels[5], MapScr.BUT_GUIDE);
        team = createIcon("objNhom", 1, labels[4], MapScr.BUT_TEAM);
        store = createIcon("objInApp", 8, labels[8], MapScr.BUT_STORE);
        book = createIcon("objBook", 10, labels[9], MapScr.BUT_BOOK);
        ranking = createIcon("objBXH", 7, labels[7], MapScr.BUT_RANKING);
        news = createIcon("objNews", 9, mText.news, MapScr.BUT_NEWS);
        pk = createIcon("objPk", 4, labels[3], MapScr.BUT_PK);
        rewards = createIcon("objPassPattle", 3, labels[2], MapScr.BUT_REWARDS);
        activities = createIcon("objSubIcon", 2, labels[1], MapScr.BUT_ACTIVITIES);
        agent = createIcon("objDaiLy", 5, labels[0], MapScr.BUT_AGENT);
        teamMark = createMark(team, "objNhomNew");
        rewardsMark = createMark(rewards, "objNewsGift");

        arrow = mUILib.createButton(screen.objBg, 0, 0, 20, 16, null, new MapScr.IActionButIcon(screen, MapScr.BUT_ROWS));
        arrow.Name = "objArrTop";
        mUILib.CreateImage(arrow, 0, mUILib.getHeight(LoadData.sprArrTop) / 2 - 8, LoadData.sprArrTop);
        yTop = yTo;
    }

    UIImage createIcon(string name, int picture, string label, int button)
    {
        Sprite sprite = LoadData.sprIconGame[picture];
        UIImage icon = screen.createIconButton(root, 0, 0, sprite, button, name);
        HudText caption = HudText.create(icon, mUILib.ROBOTO_BORDER_SMALL, Colors.textMenu, HudText.INK, PITCH - LABEL_GAP);
        caption.set(label);
        caption.text.Touchable = true;
        caption.setPosition(0, mUILib.getHeight(sprite) / 2 + 2);
        return icon;
    }

    static UIImage createMark(UIImage icon, string name)
    {
        UIImage mark = mUILib.CreateImage(icon, 8, 4, LoadData.sprNew);
        mark.Name = name;
        return mark;
    }

    public void show(bool isA)
    {
        root.Active = isA && yTop != HIDDEN;
        arrow.Active = isA;
    }

    public void update()
    {
        choose();
        teamMark.Active = TeamListPopupQor.iNew > 0;

        float top = PopupTopInfo.hTop - GameCanvas.h / 2f;
        float right = MapScr.xC - GameCanvas.w / 2f - (GameMidlet.isTaiTho ? 45 : 35);
        mUILib.setPosition(arrow, right + 24, top + 8);
        arrow.Children[0].ScaleY = MapScr.isShowMenuIconTop ? 1 : -1;

        yTop = Drawer.ease(yTop, yTo);
        mUILib.setPosition(root, 0, top + screen.yMenu + yTop);
        root.Active = screen.isShowMenuChat && yTop != HIDDEN;
        arrange(right - 1);
    }

    // Shows the icons that the server's switches and the map allow.
    void choose()
    {
        bool isReview = GameCanvas.isThamDinh;
        shop.Active = screen.mapShowShop() && !GameCanvas.isSubmit;
        guide.Active = book.Active = !GameCanvas.isLien && !isReview && !GameCanvas.isAT;
        store.Active = GameCanvas.isInApp;
        pk.Active = activities.Active = !isReview;
        rewards.Active = !GameCanvas.isLien && !isReview;
        agent.Active = !isReview && !GameCanvas.isSubmit && !GameCanvas.isHideChucNangThamDinh && !GameCanvas.isLockCho;
    }

    // From right to left. The second row stands between the icons of the first.
    void arrange(float xFirst)
    {
        float x = xFirst, y = 0;
        put(shop);
        put(guide);
        put(team);
        put(store);
        put(book);
        left = put(ranking) - PITCH / 2 + GameCanvas.w / 2f;

        (x, y) = (xFirst + (book.Active ? -PITCH : PITCH) / 2, PITCH);
        xNews = put(news);
        xPk = put(pk);
        xRewards = put(rewards);
        xActivities = put(activities);
        put(agent);
        // Only the picture of the last icon counts: its caption is below the displays beside the rows.
        float xLast = x + PITCH;
        left = Math.Min(left, xLast - mUILib.getWidth(agent.Sprite) / 2 + GameCanvas.w / 2f);

        float put(UIImage icon)
        {
            float place = x;
            mUILib.setPosition(icon, place, y);
            if (icon.Active) x -= PITCH;
            return place;
        }
    }
}

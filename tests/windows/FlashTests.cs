/*
 * Plays the game step by step and asserts on the frames between an action and its result, so that
 * a display seen for a single frame fails a test. The constructor brings a player into the game
 * with the displays shown, and OpenRing opens an NPC's menu beside him. While repeats a condition
 * that often holds the assertions, and Film and Drawn serve the tests of drawn positions. The
 * connection, line, sets what happens in between: Lag delays answers, IsHeld keeps them back and
 * OnSend sees what is sent.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

// Frame by frame: nothing appears only for a moment, and nothing is drawn beside its place.
public sealed class FlashTests : SteppedGame
{
    const int HatSeller = 1, LongestWait = 31;

    static ShopItemPopup Shop => ShopItemPopup.gI();

    public FlashTests()
    {
        arrive("Mai");
        until(() => Me.statusM == Char.S_STAND && Map.isShowUI, "the player standing");
        GameCanvas.closeTaskUI();
    }

    // Counts the frames while the condition holds.
    int While(Func<bool> isSo)
    {
        // The condition is called before the first frame, so the result is 0 if it does not hold
        // at the start. Assertions inside it also run on the last call, which ends the loop. The
        // limit makes an endless wait fail instead of hang.
        int count = 0;
        for (; isSo(); count++)
        {
            Assert.True(count < 5 * FRAMES_A_SECOND);
            frames();
        }
        return count;
    }

    // Plays frames at 60 a second, as the window does: most are drawn between two steps of the game.
    IEnumerable<int> Film(int count)
    {
        for (int i = 0; i < count; i++)
        {
            // The clock counts milliseconds: 1000 / 60 is 16.7, taken as 17. Each frame is played
            // only when the foreach asks for it, so the loop's body sees the screen just
            // afterwards.
            now += 17;
            GameLoop.Frame(1f / GameLoop.FramesPerSecond);
            yield return i;
        }
    }

    // In design units; positions in the world count from the screen's middle.
    static Vector2 Drawn(DisplayObject o)
    {
        // Adds up the shown positions up to the root, which must be Stage.World or Stage.Canvas,
        // as the loop ends nowhere else. A sum in the world becomes pixels first: 3 units at 50
        // pixels a unit and zoom level 2 give 75.
        Vector2 at = Vector2.Zero;
        for (; o != Stage.World && o != Stage.Canvas; o = o.Parent) at += o.ShownPosition;
        return at * (o == Stage.World ? Stage.Camera.PixelsPerUnit : 1) / GameMidlet.zoomLevel;
    }

    static NpcGame Seller => MapScr.listNpc.Find(npc => npc.template.npcTemplateId == HatSeller);

    /// <summary>
    /// False means that all four are hidden, true only that one of them is seen. Tests that need
    /// the displays back in full therefore check them one by one.
    /// </summary>
    static bool AreDisplaysSeen => Map.isShowUI || Map.isAbleSelectSkill || Me.textName.obj.Visible || Seller.textName is { obj.Visible: true };

    void OpenRing()
    {
        NpcGame npc = Seller;
        (Me.x, Me.y) = (npc.x - 20, npc.y);
        // A name that does not exist yet would pass for a hidden one in the last check, so it must
        // be there first.
        until(() => npc.textName != null, "the seller in sight");
        frames(5);
        (Me.monsterFocus, Me.charFocus, Me.npcFocus) = (null, null, npc);
        Service.gI().openMenu(HatSeller);
        until(() => MenuQor.gI().isShow, "the ring");
        frames(2);
        Assert.False(AreDisplaysSeen);
    }

    [Theory, InlineData(0), InlineData(3)]
    public void The_displays_stay_hidden_between_a_ring_and_its_window(int lag)
    {
        OpenRing();
        line.Lag = lag;
        MenuQor.gI().clickButton(0);
        frames(5);
        MenuQor.gI().clickButton(0);
        // The assertion comes before the return, so it also covers the frame on which the window
        // is there.
        While(() =>
        {
            Assert.False(AreDisplaysSeen);
            return GameCanvas.currentPop == null;
        });
        Assert.IsType<ShopItemPopup>(GameCanvas.currentPop);
        GameCanvas.endPopup();
        frames();
        Assert.True(Map.isShowUI && Map.isAbleSelectSkill && Me.textName.obj.Visible);
    }

    [Theory, InlineData("a friend's sheet"), InlineData("a member's sheet"), InlineData("a trade")]
    public void The_displays_stay_hidden_until_a_players_window_opens(string next)
    {
        command("/join An");
        Service.gI().addParty("An");
        exchange();
        if (next == "a trade") command("/trade");
        else Map.doShowTeam();
        frames(2 * FRAMES_A_SECOND);

        if (next == "a trade") press(mText.YES);
        else if (next == "a friend's sheet") Map.actionPerform(MapScr.VIEW_FRIEND, new("An"));
        else Map.actionPerform(MapScr.VIEW_MEMBER, new(TeamListPopupQor.listParty[1].charId));
        While(() =>
        {
            Assert.False(Map.isShowUI || Map.isAbleSelectSkill);
            return GameCanvas.currentPop is not (PlayerInfoPopupQor or TradePopupQor);
        });
    }

    [Theory]
    [InlineData(false, TURN + 2)]
    [InlineData(true, LongestWait)]
    public void The_displays_return_soon_when_no_window_opens(bool isSilent, int most)
    {
        OpenRing();
        MenuQor.gI().clickButton((sbyte)(MenuQor.gI().listMenu.Count - 1)); // a chat
        While(() => GameCanvas.menu != null);
        line.IsHeld = isSilent;
        // The lower bound of 1 proves that the displays were still hidden when counting began. The
        // count ends with the first one seen, so the others get one more frame before all are
        // checked.
        Assert.InRange(While(() => !AreDisplaysSeen), 1, most);
        frames();
        Assert.True(Map.isShowUI && Map.isAbleSelectSkill && Me.textName.obj.Visible);
    }

    [Fact]
    public void Hidden_buttons_respond_while_the_game_waits_for_an_answer()
    {
        Vector2 right = middle(Map.objCheckMove) + new Vector2(30 * GameMidlet.zoomLevel, 0), avatar = middle(Map.objBgAva);
        ChooseInVain();
        float x = Me.x;
        Input.Touch(0, TouchPhase.Began, right);
        frames(10);
        Assert.True(Me.x > x && AreDisplaysSeen);
        Input.Touch(0, TouchPhase.Ended, right);
        frames(30);

        ChooseInVain();
        click(avatar);
        Assert.IsType<BagPopupQor>(GameCanvas.currentPop);
        GameCanvas.endPopup();

        ChooseInVain();
        strike(Key.D);
        Assert.True(AreDisplaysSeen);

        void ChooseInVain()
        {
            // The ring needs the server's answer, so the line is held only for the choice. Fifteen
            // frames later is well short of LongestWait, so the displays are still hidden when the
            // caller's input comes.
            line.IsHeld = false;
            OpenRing();
            line.IsHeld = true;
            doubleClick((UIObject)MenuQor.gI().rectVong.Children[^1]);
            frames(15);
            Assert.False(AreDisplaysSeen);
        }
    }

    [Theory, InlineData("shop"), InlineData("shop, for many")]
    public void An_old_description_takes_no_clicks_and_ends_after_a_while(string where)
    {
        (Func<int, ItemCell> cell, Func<UIObject> button, Func<bool> isOpen) = Open();
        string first = cell(0).item.template.name, second = cell(1).item.template.name;
        tap(cell(0).obj);
        until(() => isOpen() && shown(first) != null, "the first description");
        Vector2 place = middle(button());
        // Return works on the button at which the keys are. What this first press sends is not
        // recorded, as OnSend is set later.
        Modal.top.keys.at = button();
        strike(Key.Return);

        line.Lag = 2;
        tap(cell(1).obj);
        // An item's expires stays 0 until its details arrive: the second is still unknown while
        // the first is described.
        Assert.Equal((true, 0), (isOpen() && shown(first) != null, cell(1).item.expires));
        List<sbyte> sent = [];
        line.OnSend = m => sent.Add(m.command);
        click(place);
        strike(Key.Return);
        Assert.True(GameCanvas.waitdlg.isSeen);
        While(() =>
        {
            Assert.True(isOpen());
            return shown(second) == null;
        });
        Assert.DoesNotContain(sent, command => command is CmdMsg.ITEM_USE or CmdMsg.ITEM_BUY or CmdMsg.ITEM_SALE);
        Assert.Equal((null, null), (shown(first), GameCanvas.currentDlg));
        until(() => !UnderWay.isWaiting, "the end of the sign");

        line.IsHeld = true;
        tap(cell(2).obj);
        // Without an answer the old description stays for a while and then closes, after 15 to 31
        // frames. The answer that was held still opens the new one.
        Assert.InRange(While(isOpen), LongestWait / 2, LongestWait);
        line.IsHeld = false;
        until(() => isOpen() && shown(cell(2).item.template.name) != null, "the late description");

        (Func<int, ItemCell>, Func<UIObject>, Func<bool>) Open()
        {
            Map.openPopup(ItemGame.U_DUOC_PHAM);
            until(() => Shop.butLeft.obj.Active, "the goods");
            // The index is moved by one: cell(0) to cell(2) are Shop.gridShop[1] to [3], so the
            // shop must have four goods at least.
            return (i => Shop.gridShop[i + 1], () => (where == "shop" ? Shop.butLeft : Shop.butRight).obj, () => ((UIObject)Stage.Find("objPopupShopInfo")).Active);
        }
    }

    /// <summary>
    /// The first four cells must hold different items without details, since expires == 0 marks
    /// those as missing. The name must be there right after the tap, long before the lagging
    /// details.
    /// </summary>
    [Theory, InlineData(ItemGame.U_BAG), InlineData(ItemGame.U_DUOC_PHAM), InlineData(ItemGame.U_RUONG), InlineData(ItemGame.U_BAN_VAT_PHAM)]
    public void Owned_items_are_described_at_once_and_details_follow(int window)
    {
        if (window == ItemGame.U_BAG) Map.doHanhTrang();
        else Map.openPopup(window);
        exchange();
        exchange();
        (ItemGrid bag, Func<bool> isOpen, Action hide) = open();
        line.Lag = 5;
        for (int cell = 0; cell < 3; cell++)
        {
            ItemGame item = bag[cell].item;
            tap(bag[cell].obj);
            Assert.Equal((0, true), (item.expires, shown(item.template.name) != null));
            While(() =>
            {
                Assert.True(isOpen());
                return item.expires == 0;
            });
            Assert.NotNull(shown(item.template.name));
        }

        tap(bag[3].obj);
        hide();
        While(() => bag[3].item.expires == 0);
        Assert.False(isOpen());

        // Any window but the bag and the sale is taken for the shop.
        static (ItemGrid, Func<bool>, Action) open() => GameCanvas.currentPop switch
        {
            BagPopupQor own => (own.grid, () => own.isShowPopupInfo, own.clickBg),
            BanVatPhamPopupQor sale => (sale.grid, () => sale.objPopupInfo.Active, () => sale.hideItemInfo()),
            _ => (Shop.gridInven, () => Shop.objPopupInfo.Active, () => Shop.hideItemInfo()),
        };
    }

    [Fact]
    public void No_purchase_at_a_price_that_appears_during_the_press()
    {
        Map.openPopup(ItemGame.U_DUOC_PHAM);
        until(() => Shop.butLeft.obj.Active, "the goods");
        ItemGame other = Shop.gridShop[2].item;
        Vector2 buy = middle(Shop.butLeft.obj);
        List<sbyte> sent = [];
        line.OnSend = m => sent.Add(m.command);

        tap(Shop.gridShop[2].obj);
        Input.Touch(0, TouchPhase.Began, buy);
        until(() => shown(other.template.name) != null, "the other description");
        Input.Touch(0, TouchPhase.Ended, buy);
        frames();
        Assert.DoesNotContain(CmdMsg.ITEM_BUY, sent);

        // This tap does buy, which proves that the button works and that the first press failed
        // because the description changed under it.
        tap(Shop.butLeft.obj);
        Assert.Contains(CmdMsg.ITEM_BUY, sent);
    }

    [Fact]
    public void A_new_text_starts_where_the_old_one_started()
    {
        InfoDialog.hide();
        Me.taskMaint = new(3, 0, "", "", ["Go", "Hunt snails"], [-1, 10], 0);
        frames(30);
        // This local hides the connection of the same name. The text is placed by its middle, so
        // Left takes off half its width: a middle at 60 and 80 pixels at zoom level 2 give 60 - 20
        // = 40.
        UIText line = shown("Go");
        float left = Left();
        Me.taskMaint.index = 1;
        foreach (int _ in Film(4)) Assert.Equal(left, Left(), 0.01f);
        Assert.Equal("Hunt snails", line.Text);

        MapScr.startWait();
        foreach (int _ in Film(10)) Assert.Equal(Me.textName.obj.Position, Me.textName.obj.ShownPosition);

        float Left() => Drawn(line).X - line.Width / GameMidlet.zoomLevel / 2;
    }

    [Fact]
    public void The_arrow_to_a_quest_keeps_its_place_while_the_map_scrolls()
    {
        Me.headForTile(40, 15);
        until(() => Map.objImgArrow != null && Map.isShowimgArrow, "the arrow");
        (Vector2 place, float camera) = (Drawn(Map.objImgArrow.obj), LoadMapgame.cm.X);
        // Frames without the arrow are passed over. The check after the loop is needed because a
        // camera at rest would pass as well.
        foreach (int _ in Film(60))
            if (Map.isShowimgArrow) Assert.True(Vector2.Distance(place, Drawn(Map.objImgArrow.obj)) < 0.01f);
        Assert.True(LoadMapgame.cm.X - camera > 50);
    }

    [Fact]
    public void A_monsters_health_is_above_it_from_the_first_frame()
    {
        travel(2);
        MonsterGame monster = MapScr.listMob[0];
        (monster.frameObj, monster.yHP, Me.monsterFocus) = (null, 0, monster);
        monster.placeAt((int)Me.x + 30, (int)Me.y);
        // With frameObj and yHP cleared, the health line has to be placed anew in this one step.
        // Smaller y is higher: for y = 200 and a height of 40 it must lie between 120 and 160.
        monster.fixUpdate();
        Assert.InRange(MonsterGame.sprLine.y, monster.y - 2 * monster.H(), monster.y - monster.H());

        monster.close();
        (monster.frameObj, monster.status) = (null, MonsterGame.S_NOTACTIVE);
        monster.fixUpdate();
        Assert.Null(monster.imgRender);
    }

    static bool IsBoxSeen => IsDrawn(Stage.Canvas, Resources.Sprite("UI/sprChat/sprBg"));

    /// <summary>
    /// An inactive object ends its branch of the search, so an active picture beneath it does not
    /// count as drawn.
    /// </summary>
    static bool IsDrawn(DisplayObject o, Sprite picture) =>
        o.Active && ((o is UIImage image && image.Sprite == picture) || o.Children.Any(child => IsDrawn(child, picture)));

    // On a slow line, the displays return before the answer.
    [Theory, InlineData(0, false), InlineData(4, false), InlineData(9, true)]
    public void An_npcs_box_stays_until_the_next_question(int lag, bool isSlow)
    {
        command("/quest 1");
        Map.clickTask(MapScr.MAIN_ROW, null);
        press(mText.nhan);
        until(() => GameCanvas.currentPop is ChatTaskPopupQor { vmenu.Count: > 0 }, "the first question");
        line.Lag = lag;
        for (int question = 0; question < 3; question++)
        {
            UIObject asked = GameCanvas.currentPop.objBg;
            Vector2[] answers = [.. ChatTaskPopupQor.gI().vmenu.Select(answer => middle((UIObject)shown(answer.caption).Parent))];
            List<sbyte> sent = [];
            line.OnSend = m => sent.Add(m.command);
            frames(FRAMES_A_SECOND);
            click(answers[0]);
            // A second answer, given while the first is under way, must send nothing: one TASK_GET
            // is expected. Without lag this click could meet the next question.
            if (lag > 0) click(answers[1]);
            While(() =>
            {
                bool isNextOpen = GameCanvas.currentPop != null && GameCanvas.currentPop.objBg != asked;
                // On a slow line exactly one of the box and the displays must be seen, never both
                // or neither.
                Assert.True(isNextOpen || (isSlow ? IsBoxSeen != Map.isShowUI : IsBoxSeen));
                return !isNextOpen;
            });
            Assert.Single(sent, CmdMsg.TASK_GET);
        }
        GameCanvas.endPopup();
        frames();
        Assert.False(IsBoxSeen);
    }

    [Fact]
    public void A_stack_stays_described_while_it_is_sold_piece_by_piece()
    {
        Map.openPopup(ItemGame.U_DUOC_PHAM);
        until(() => Shop.butLeft.obj.Active, "the goods");
        ItemCell cell = Shop.gridInven[Array.FindIndex(Me.listItemBag, item => item?.quantity > 3)];
        tap(cell.obj);
        // Sells two pieces: from a stack of 5, left is 4, then 3, and the loop ends at 2. The
        // search for more than 3 keeps the stack from running out.
        for (int left = cell.item.quantity - 1, last = left - 2; left > last; left--)
        {
            press(mText.sale);
            While(() =>
            {
                Assert.Equal((true, false), (Shop.objPopupInfo.Active, Shop.butLeft.obj.Active));
                return cell.item.quantity > left;
            });
        }
    }

    [Fact]
    public void The_old_description_stays_until_the_goods_of_a_new_tab_are_there()
    {
        Map.openPopup(ItemGame.U_NONNAM);
        until(() => ((UIObject)Stage.Find("objPopupShopInfo")).Active, "the first description");
        string old = Shop.gridShop[0].item.template.name;
        Vector2 buy = middle(Shop.butLeft.obj);
        List<sbyte> sent = [];
        line.OnSend = m => sent.Add(m.command);
        line.Lag = 1;
        tap(Shop.tabsCate[1]);
        click(buy);
        While(() =>
        {
            Assert.True(((UIObject)Stage.Find("objPopupShopInfo")).Active && Shop.butLeft.obj.Active);
            return shown(old) != null;
        });
        Assert.DoesNotContain(CmdMsg.ITEM_BUY, sent);
        Assert.NotNull(shown(Shop.gridShop[0].item.template.name));
    }
}

using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// From a new character to the end of the first story.
public sealed class OpeningTests() : StoryGame(isNewcomer: true)
{
    const int RICE_BALL = 23, FIRST_LATER_QUEST = 11, HESITATION = 50;

    // Where the player had to tap the quest row again.
    readonly List<(int, int)> resumed = [];

    // Frames for which the displays have been there.
    int framesSeen;

    // On a quick line they do not flash between two boxes.
    protected override void afterFrame()
    {
        const int FLASH = 12;
        base.afterFrame();
        bool areSeen = GameCanvas.currentScr is MapScr && Map.isShowUI;
        if (lag == 0 && !areSeen && Box != null) Assert.NotInRange(framesSeen, 1, FLASH);
        framesSeen = areSeen ? framesSeen + 1 : 0;
    }

    [Theory]
    [InlineData(mText.L_VN, 1, "Đêm qua")]
    [InlineData(mText.L_EN, 4, "Last night")]
    [InlineData(mText.L_TH, 7, "เมื่อคืน")]
    public void The_game_leads_a_new_hero_through_the_first_eleven_quests(sbyte language, int nClass, string firstWords)
    {
        arrive("Mai", nClass, language);
        GameCanvas.instance.isStartGame = true;
        line.OnSend = request => Assert.NotEqual(CmdMsg.CHAT_MAP, request.command);

        follow(() => Me.ctaskId == FIRST_LATER_QUEST, DoOwnPart);

        Assert.StartsWith(firstWords, heard.First());
        Assert.Equal([9, 0, 1, 2, 3, 11, 12, 4, 4, 5, 6, 7, 8], pointers);
        Assert.Equal([(3, 2), (9, 1), (9, 2), (10, -1)], resumed);
        Assert.Equal([1, 2, 3, 7, 10, 27, 72, 160], maps.Order());
        Assert.Equal(2, Me.listSkill.Max(skill => skill.point));
    }

    [Theory, InlineData(40), InlineData(80)]
    public void He_is_led_as_far_on_a_slow_line(int frames)
    {
        arrive("Mai");
        (GameCanvas.instance.isStartGame, lag) = (true, frames);
        follow(() => Me.ctaskId == FIRST_LATER_QUEST, DoOwnPart);
    }

    [Fact]
    public void Whoever_has_armed_himself_before_he_is_told_to_is_led_on()
    {
        arrive("Mai");
        GameCanvas.instance.isStartGame = true;
        Service.gI().useItem(Array.FindIndex(Me.listItemBag, item => item?.isTypeWeapon() == true));
        follow(() => Me.questStep == (2, 2), DoOwnPart);
    }

    // What comes between closes the box in which the chief tells him to buy food.
    [Theory]
    [InlineData("/go 1")]
    [InlineData("/die")]
    [InlineData("")]
    public void Whoever_has_not_heard_the_chief_out_is_still_taught_to_buy_food_and_to_eat_it(string interruption)
    {
        arrive("Mai");
        GameCanvas.instance.isStartGame = true;
        command("/level 4");
        command("/quest 3");
        tapRow();
        follow(() => Box != null && mText.says(Box.info, mText.BUY_THUC_AN));
        if (interruption != "") command(interruption);
        else
        {
            loseLine();
            login("Mai");
        }
        until(() => Box == null, "the end of his words");
        within(60, () => GameCanvas.isShowTaskUI, "the lesson");
        follow(() => Me.questStep == (3, 2), DoOwnPart);
        Assert.Empty(resumed);
    }

    // The trade closes what she is at.
    [Theory]
    [InlineData("a talk")]
    [InlineData("a question")]
    [InlineData("the way to the bag")]
    [InlineData("her weapon")]
    [InlineData("her food")]
    public void Whoever_is_given_something_in_the_midst_of_it_is_led_on_at_once(string moment)
    {
        arrive("Mai");
        GameCanvas.instance.isStartGame = true;
        if (moment == "her food")
        {
            command("/level 4");
            command("/quest 3");
            tapRow();
        }
        follow(() => moment switch
        {
            "a talk" => Box is { vmenu.Count: 0 },
            "a question" => Box is { vmenu.Count: > 0, timeNhanNV: 0 },
            "the way to the bag" => IsShown(TutorialStep.BAG),
            "her weapon" => IsShown(TutorialStep.WEAPON),
            _ => IsShown(TutorialStep.BUY_FOOD),
        });

        Service.gI().tradeInvite(server.Game.Players.Single().Room.People.OfType<Actor>().First().Id);
        until(() => MapScr.isShowTrade, "the trade");
        frames(GLANCE);
        press(mText.LOCK1);
        until(() => shown(mText.dongY) != null, "his offer");
        press(mText.dongY);
        until(() => !MapScr.isShowTrade, "the exchange");
        // She thanks him, and takes her time over it.
        strike(Key.Space);
        within(5, () => Box != null || GameCanvas.isShowTaskUI, "what comes next");
    }

    static bool IsShown(int step) => GameCanvas.isShowTaskUI && GameCanvas.indexSubTask == step;

    // After the first death the game leads him back, after the second he returns by himself.
    [Fact]
    public void Whoever_dies_twice_on_his_way_to_somebody_is_still_led_to_him()
    {
        arrive("Mai");
        GameCanvas.instance.isStartGame = true;
        follow(() => Me.questStep == (0, 1) && Box == null);
        command("/die");
        until(() => Me.HP > 0, "the town");
        command("/die");
        Service.gI().returnTownFromDead();
        follow(() => Me.questStep == (0, 2));
    }

    void DoOwnPart()
    {
        if (Box != null)
        {
            if (!MapScr.isClickTaskMain) strike(Key.Return);
        }
        else if (Me.questStep == (3, 1))
        {
            // On a slow line he may still see that he had to wait, and the word to eat comes after that.
            if (GameCanvas.currentPop is BagPopupQor) Eat();
        }
        else if (!MapScr.isClickTaskMain && pointers.Count > 0 && Me.questStep != (3, 0))
        {
            if (GameCanvas.currentPop != null) strike(Key.Escape);
            frames(HESITATION);
            if (Box != null) return;
            resumed.Add((Me.ctaskId, Me.questStep.step));
            tapRow();
        }
    }

    void Eat()
    {
        tap(BagPopupQor.gI().reveal(Me.getItemHanhTrang(RICE_BALL).indexUI).obj);
        hear();
        press(mText.suDung);
        hear();
    }
}

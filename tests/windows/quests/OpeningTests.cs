using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// From a new character to the end of the first story.
public sealed class OpeningTests() : StoryGame(isNewcomer: true)
{
    const int RICE_BALL = 23, FIRST_LATER_QUEST = 11, HESITATION = 50;

    // Where the player had to tap the quest row again.
    readonly List<(int, int)> resumed = [];

    // Frames since the displays appeared.
    int framesSeen;

    // On a fast line the displays do not flash up between two boxes.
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
    public void A_slow_line_does_not_stop_the_first_eleven_quests(int frames)
    {
        arrive("Mai");
        (GameCanvas.instance.isStartGame, lag) = (true, frames);
        follow(() => Me.ctaskId == FIRST_LATER_QUEST, DoOwnPart);
    }

    [Fact]
    public void A_weapon_put_on_before_its_lesson_does_not_stop_guidance()
    {
        arrive("Mai");
        GameCanvas.instance.isStartGame = true;
        Service.gI().useItem(Array.FindIndex(Me.listItemBag, item => item?.isTypeWeapon() == true));
        follow(() => Me.questStep == (2, 2), DoOwnPart);
    }

    // The interruption closes the box in which the chief tells the hero to buy food.
    [Theory]
    [InlineData("/go 1")]
    [InlineData("/die")]
    [InlineData("")]
    public void The_food_lesson_follows_also_after_an_interrupted_talk(string interruption)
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
        until(() => Box == null, "the end of the talk");
        within(60, () => GameCanvas.isShowTaskUI, "the lesson");
        follow(() => Me.questStep == (3, 2), DoOwnPart);
        Assert.Empty(resumed);
    }

    // The trade closes the open box or lesson.
    [Theory]
    [InlineData("a talk")]
    [InlineData("a question")]
    [InlineData("the way to the bag")]
    [InlineData("the weapon")]
    [InlineData("the food")]
    public void Guidance_resumes_at_once_after_a_trade(string moment)
    {
        arrive("Mai");
        GameCanvas.instance.isStartGame = true;
        if (moment == "the food")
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
            "the weapon" => IsShown(TutorialStep.WEAPON),
            _ => IsShown(TutorialStep.BUY_FOOD),
        });

        Service.gI().tradeInvite(server.Game.Players.Single().Room.People.OfType<Actor>().First().Id);
        until(() => MapScr.isShowTrade, "the trade");
        frames(GLANCE);
        press(mText.LOCK1);
        until(() => shown(mText.dongY) != null, "the partner's offer");
        press(mText.dongY);
        until(() => !MapScr.isShowTrade, "the exchange");
        // The player opens the chat to thank the partner, and takes time over it.
        strike(Key.Space);
        within(5, () => Box != null || GameCanvas.isShowTaskUI, "what comes next");
    }

    static bool IsShown(int step) => GameCanvas.isShowTaskUI && GameCanvas.indexSubTask == step;

    // After the first death guidance takes the hero back to town, after the second the player does.
    [Fact]
    public void Guidance_continues_after_two_deaths_on_the_way()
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
            // On a slow line the wait may still be shown, and the hint to eat comes after it.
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

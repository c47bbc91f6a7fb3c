using Kessar.Engine;

namespace Kessar.Tests;

// A war of 25 against 25 with a death each second, which the server announces to all in the lines below.
public sealed class WarNewsTests : PlayingTest
{
    const int TicksASecond = 50, Fighters = 50, SunMoonMap = 130;
    const string Lines = "E8";

    int told;

    public WarNewsTests() => (LoadMapgame.mapID, Me.tPk) = (SunMoonMap, Char.T_PHE_1);

    static string Name(int fighter) => $"Hero{(char)('A' + fighter % 25)}{(fighter < 25 ? "son" : "")}";

    static bool IsDeath(string text) => text.Contains("Hero");

    static IEnumerable<string> ShownLines =>
        InfoMeObj.infoWaitToShow.Where(line => line.rect != null).Select(line => line.s).Append(PopupTopInfo.info?.s ?? "");

    void FightOn(string channel, string death, int seconds = 1)
    {
        for (; seconds > 0; seconds--)
        {
            told++;
            receive($"{channel} '{string.Format(death, Name(told * 7 % Fighters), Name(told * 11 % Fighters))}'");
            frames(TicksASecond);
        }
    }

    public static TheoryData<string, string, string> Wars => new()
    {
        { Lines, "{0} has slain {1}!", "The war ends in ten seconds" },
        { Lines, "{0} đã hạ {1}", "Chiến trường sẽ kết thúc sau 10 giây" },
        { Lines, "{0} killed {1}", "You have 10 seconds left" },
    };

    [Theory]
    [MemberData(nameof(Wars))]
    public void Important_notices_are_shown_before_deaths(string channel, string death, string end)
    {
        FightOn(channel, death, seconds: 40);
        receive($"{channel} '{end}'");
        int seconds = 0;
        for (; !ShownLines.Contains(end); seconds++) FightOn(channel, death);
        Assert.InRange(seconds, 0, 3);
    }

    // The previous message may still be shown, or be repeated.
    [Theory]
    [InlineData(Lines, "", 3)]
    [InlineData(Lines, "", 1)]
    public void Each_message_about_the_wars_end_is_shown_in_time(string channel, string repeats, int secondsBetween)
    {
        foreach (string time in new[] { "30", "10", "five", "two" })
        {
            string end = $"The war ends in {time} seconds";
            FightOn(channel, "{0} has slain {1}!", seconds: secondsBetween);
            receive($"{channel} '{end}' {repeats}");
            int seconds = 0;
            for (; seconds < 10 && !ShownLines.Contains(end); seconds++) FightOn(channel, "{0} has slain {1}!");
            Assert.InRange(seconds, 0, 3);
        }
    }

    const string Won = "E4 B0 'Your side has won.'", WithReward = "01", WithoutReward = "00", MapIsLeft = "F0", RewardClaimed = "E4B1";

    // The player has not noticed the end of the war. The server may move the hero home before the player pauses.
    [Theory]
    [InlineData(WithReward, false)]
    [InlineData(WithReward, true)]
    [InlineData(WithoutReward, false)]
    [InlineData(WithoutReward, true)]
    public void Attack_keys_neither_close_the_result_nor_claim_the_reward(string reward, bool isBroughtHome)
    {
        keepAttacking();
        receive($"{Won} {reward}");
        keepAttacking();
        if (isBroughtHome)
        {
            receive(MapIsLeft);
            receive(MapArrival);
            keepAttacking();
        }
        Assert.Null(GameCanvas.currentPop);
        pause();
        Assert.IsType<AlertPopupQor>(GameCanvas.currentPop);
        strike(Key.Return);
        Assert.IsType<AlertPopupQor>(GameCanvas.currentPop);
        Assert.DoesNotContain(RewardClaimed, session.Bytes);

        void keepAttacking()
        {
            for (int press = 0; press < 12; press++)
            {
                strike(Key.Return);
                frames(TicksASecond / 4);
            }
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_result_waits_for_an_open_window_and_is_shown_once(bool isBroughtHome)
    {
        SettingPopupQor.gI().init();
        receive($"{Won} {WithoutReward}");
        frames(5 * TicksASecond);
        Assert.IsType<SettingPopupQor>(GameCanvas.currentPop);
        if (isBroughtHome)
        {
            receive(MapIsLeft);
            receive(MapArrival);
        }
        else GameCanvas.endPopup();
        frames(5 * TicksASecond);
        Assert.IsType<AlertPopupQor>(GameCanvas.currentPop);
        GameCanvas.endPopup();
        frames(5 * TicksASecond);
        Assert.Null(GameCanvas.currentPop);
    }

    [Fact]
    public void An_unread_result_returns_after_the_next_window()
    {
        receive($"{Won} {WithoutReward}");
        frames(TicksASecond);
        Assert.IsType<AlertPopupQor>(GameCanvas.currentPop);
        receive(MapIsLeft);
        receive(MapArrival);
        SettingPopupQor.gI().init();
        frames(5 * TicksASecond);
        Assert.IsType<SettingPopupQor>(GameCanvas.currentPop);
        GameCanvas.endPopup();
        frames(5 * TicksASecond);
        Assert.IsType<AlertPopupQor>(GameCanvas.currentPop);
    }

    // The result is shown there, and not again on the map after that.
    [Theory]
    [InlineData(0, true)]
    [InlineData(2, true)]
    [InlineData(6, false)]
    public void A_result_unread_before_a_map_change_is_shown_after_it(int seconds, bool isShownAgain)
    {
        receive($"{Won} {WithoutReward}");
        frames(seconds * TicksASecond);
        foreach (bool isShown in new[] { isShownAgain, false })
        {
            receive(MapIsLeft);
            receive(MapArrival);
            frames(8 * TicksASecond);
            Assert.Equal(isShown, GameCanvas.currentPop is AlertPopupQor);
        }
    }

    // An open notice keeps all others waiting.
    [Fact]
    public void Expired_notices_are_not_shown()
    {
        const string End = "The war ends in 10 seconds", Captain = "Lan is your captain";
        GameCanvas.startOKDlg("?");
        foreach (string news in new[] { End, Captain }) receive($"{Lines} '{news}'");
        frames(12 * TicksASecond);
        GameCanvas.endDlg();
        frames(2);
        Assert.Equal((false, true), (ShownLines.Contains(End), ShownLines.Contains(Captain)));
    }

    // Meanwhile a question hides the lines.
    [Theory]
    [InlineData(Lines, 10)]
    [InlineData(Lines, 60)]
    public void Every_fallen_gate_is_announced(string channel, int secondsBetween)
    {
        HashSet<string> seen = [];
        string[] gates = [.. "west east south".Split(' ').Select(side => $"The {side} gate has fallen")];
        GameCanvas.startOKDlg("?");
        frames(TicksASecond);
        foreach (string gate in gates)
        {
            receive($"{channel} '{gate}'");
            frames(secondsBetween * TicksASecond);
        }
        GameCanvas.endDlg();
        for (int second = 0; second < 60; second++)
        {
            frames(TicksASecond);
            seen.UnionWith(ShownLines);
        }
        Assert.Equal(gates, gates.Where(seen.Contains));
    }

    // The notice may have been shown for a while before the map change.
    [Theory]
    [InlineData(Lines, 5)]
    [InlineData(Lines, 80)]
    public void News_from_before_a_map_change_is_shown_on_the_next_map(string channel, int ticksBefore)
    {
        const string Captain = "Lan is your captain", End = "The war ends in 10 seconds";
        int usual = ticksRead(Captain, awayAfter: null);
        Assert.InRange(ticksRead(Captain, ticksBefore), usual - 2, usual + 2);
        Assert.InRange(ticksRead(End, ticksBefore), 1, ticksBefore);

        int ticksRead(string news, int? awayAfter)
        {
            const int TicksAway = 12 * TicksASecond;
            int read = 0;
            receive($"{channel} '{news}'");
            for (int tick = 0; tick < 2 * TicksAway; tick++)
            {
                if (tick == awayAfter) receive(MapIsLeft);
                if (tick == awayAfter + TicksAway) receive(MapArrival);
                frames();
                if (!GameCanvas.isLoading && ShownLines.Contains(news)) read++;
            }
            return read;
        }
    }

    [Theory]
    [MemberData(nameof(Wars))]
    public void Deaths_of_a_war_are_not_shown_in_town(string channel, string death, string end)
    {
        FightOn(channel, death, seconds: 40);
        receive($"{channel} '{end}'");
        receive(MapArrival);
        int seconds = 0;
        for (; ShownLines.Any(IsDeath); seconds++) frames(TicksASecond);
        Assert.InRange(seconds, 0, 3);
    }
}

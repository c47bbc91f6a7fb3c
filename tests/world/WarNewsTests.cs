using Kessar.Engine;

namespace Kessar.Tests;

// A war of 25 against 25, in which somebody falls each second and all are told so, by the lines below or by the strip above.
public sealed class WarNewsTests : PlayingTest
{
    const int TicksASecond = 50, Fighters = 50, SunMoonMap = 130;
    const string Strip = "E7", Lines = "E8";

    int told;

    public WarNewsTests() => (LoadMapgame.mapID, Me.tPk) = (SunMoonMap, Char.T_PHE_1);

    static string Name(int fighter) => $"Hero{(char)('A' + fighter % 25)}{(fighter < 25 ? "son" : "")}";

    static bool IsFall(string text) => text.Contains("Hero");

    static IEnumerable<string> Shown =>
        InfoMeObj.infoWaitToShow.Where(line => line.rect != null).Select(line => line.s).Append(PopupTopInfo.info?.s ?? "");

    void FightOn(string channel, string fall, int seconds = 1)
    {
        for (; seconds > 0; seconds--)
        {
            told++;
            receive($"{channel} '{string.Format(fall, Name(told * 7 % Fighters), Name(told * 11 % Fighters))}'");
            frames(TicksASecond);
        }
    }

    public static TheoryData<string, string, string> Wars => new()
    {
        { Strip, "{0} has slain {1}!", "The war ends in ten seconds" },
        { Lines, "{0} has slain {1}!", "The war ends in ten seconds" },
        { Strip, "{0} đã hạ {1}", "Chiến trường sẽ kết thúc sau 10 giây" },
        { Lines, "{0} đã hạ {1}", "Chiến trường sẽ kết thúc sau 10 giây" },
        { Lines, "{0} killed {1}", "You have 10 seconds left" },
    };

    [Theory]
    [MemberData(nameof(Wars))]
    public void What_matters_is_told_before_who_else_has_fallen(string channel, string fall, string end)
    {
        FightOn(channel, fall, seconds: 40);
        receive($"{channel} '{end}'");
        int seconds = 0;
        for (; !Shown.Contains(end); seconds++) FightOn(channel, fall);
        Assert.InRange(seconds, 0, 3);
    }

    // The word before may still be read, or come back.
    [Theory]
    [InlineData(Strip, "", 3)]
    [InlineData(Strip, "0005", 20)]
    [InlineData(Lines, "", 3)]
    [InlineData(Lines, "", 1)]
    public void The_last_word_on_the_end_matters_as_much_as_the_one_before(string channel, string repeats, int secondsBetween)
    {
        foreach (string time in new[] { "30", "10", "five", "two" })
        {
            string end = $"The war ends in {time} seconds";
            FightOn(channel, "{0} has slain {1}!", seconds: secondsBetween);
            receive($"{channel} '{end}' {repeats}");
            int seconds = 0;
            for (; seconds < 10 && !Shown.Contains(end); seconds++) FightOn(channel, "{0} has slain {1}!");
            Assert.InRange(seconds, 0, 3);
        }
    }

    const string Won = "E4 B0 'Your side has won.'", WithReward = "01", WithoutReward = "00", MapIsLeft = "F0", RewardClaimed = "E4B1";

    // He has not seen yet that the war is over. Before he pauses he may be home.
    [Theory]
    [InlineData(WithReward, false)]
    [InlineData(WithReward, true)]
    [InlineData(WithoutReward, false)]
    [InlineData(WithoutReward, true)]
    public void Whoever_still_strikes_neither_closes_the_result_nor_claims_his_reward(string reward, bool isBroughtHome)
    {
        strikeOn();
        receive($"{Won} {reward}");
        strikeOn();
        if (isBroughtHome)
        {
            receive(MapIsLeft);
            receive(MapArrival);
            strikeOn();
        }
        Assert.Null(GameCanvas.currentPop);
        pause();
        Assert.IsType<AlertPopupQor>(GameCanvas.currentPop);
        strike(Key.Return);
        Assert.IsType<AlertPopupQor>(GameCanvas.currentPop);
        Assert.DoesNotContain(RewardClaimed, session.Bytes);

        void strikeOn()
        {
            for (int stroke = 0; stroke < 12; stroke++)
            {
                strike(Key.Return);
                frames(TicksASecond / 4);
            }
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_is_at_a_window_goes_on_there_and_then_reads_the_result_once(bool isBroughtHome)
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
    public void What_he_had_no_time_to_read_comes_back_once_he_has_closed_his_next_window()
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

    // He reads it there, and not again on the map after that.
    [Theory]
    [InlineData(0, true)]
    [InlineData(2, true)]
    [InlineData(6, false)]
    public void Whoever_is_brought_home_before_he_has_read_the_result_sees_it_there(int seconds, bool isShownAgain)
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
    public void What_is_no_longer_so_when_its_turn_comes_is_not_told()
    {
        const string End = "The war ends in 10 seconds", Captain = "Lan is your captain";
        GameCanvas.startOKDlg("?");
        foreach (string news in new[] { End, Captain }) receive($"{Lines} '{news}'");
        frames(12 * TicksASecond);
        GameCanvas.endDlg();
        frames(2);
        Assert.Equal((false, true), (Shown.Contains(End), Shown.Contains(Captain)));
    }

    // The strip needs as long to tell of each.
    [Fact]
    public void Whoever_falls_every_few_seconds_holds_up_nothing_that_matters()
    {
        const string End = "Your side has won";
        for (int fall = 0; fall < 50; fall++)
        {
            FightOn(Strip, "{0} of the Sun has slain {1} of the Moon in the great war!");
            frames(3 * TicksASecond);
        }
        receive($"{Strip} '{End}'");
        int seconds = 0;
        for (; seconds < 60 && !Shown.Contains(End); seconds++) frames(TicksASecond);
        Assert.InRange(seconds, 0, 5);
    }

    // Whatever keeps the others waiting for so long: the strip tells a long notice, or a question hides the lines.
    [Theory]
    [InlineData(Strip, 10)]
    [InlineData(Lines, 10)]
    [InlineData(Lines, 60)]
    public void Each_gate_that_falls_is_told(string channel, int secondsBetween)
    {
        HashSet<string> seen = [];
        string[] gates = [.. "west east south".Split(' ').Select(side => $"The {side} gate has fallen")];
        if (channel == Lines) GameCanvas.startOKDlg("?");
        else receive($"{channel} '{string.Join(' ', Enumerable.Repeat("maintenance", 100))}'");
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
            seen.UnionWith(Shown);
        }
        Assert.Equal(gates, gates.Where(seen.Contains));
    }

    // He may have read some of it before.
    [Theory]
    [InlineData(Strip, 5)]
    [InlineData(Strip, 80)]
    [InlineData(Lines, 5)]
    [InlineData(Lines, 80)]
    public void What_he_is_told_as_he_leaves_a_map_he_reads_on_the_next(string channel, int ticksBefore)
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
                if (!GameCanvas.isLoading && Shown.Contains(news)) read++;
            }
            return read;
        }
    }

    [Theory]
    [MemberData(nameof(Wars))]
    public void Nobody_hears_in_town_who_has_fallen_in_the_war(string channel, string fall, string end)
    {
        FightOn(channel, fall, seconds: 40);
        receive($"{channel} '{end}'");
        receive(MapArrival);
        int seconds = 0;
        for (; Shown.Any(IsFall); seconds++) frames(TicksASecond);
        Assert.InRange(seconds, 0, 3);
    }
}

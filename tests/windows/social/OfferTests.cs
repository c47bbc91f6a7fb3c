using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

/// What other players ask again and again. Lan (10) is on the map, and Bo (11) comes.
public sealed class OfferTests : PeopleListTest
{
    const int Minute = 60_000;

    static readonly Dictionary<string, Func<int, string>> offers = new()
    {
        ["a duel"] = id => $"41 {id:X8}",
        ["a trade"] = id => $"2B {id:X8}",
        ["a bet in the arena"] = id => $"63 {id:X8} 000001F4 02",
        ["a war of clans"] = id => $"6A {id:X8} 000003E8",
        ["a party"] = id => Invitation(id, id == 10 ? "Lan" : "Bo"),
        ["a clan"] = id => $"E2 C1 {id:X8} '{(id == 10 ? "Wind" : "Rain")}' 01 00000005" + Vitals,
    };

    public static TheoryData<string> Offers => [.. offers.Keys];

    static TopRequestDialog Panel => TopRequestDialog.gI();

    static bool IsAsked => GameCanvas.currentDlg != null || (GameCanvas.topRequestDialog != null && Panel.isShow);

    public OfferTests() => receive(Joins(11, "Bo"));

    void Refuse()
    {
        if (GameCanvas.currentDlg != null) press(mText.khong);
        else Panel.clickButton(0);
    }

    [Theory]
    [MemberData(nameof(Offers))]
    public void A_no_holds_for_a_while_for_that_person_and_kind(string kind)
    {
        receive(offers[kind](10));
        Assert.True(IsAsked);
        Refuse();
        receive(offers[kind](10));
        Assert.False(IsAsked);
        Assert.Empty(MapScr.listPartyInvite);

        receive(offers[kind](11));
        Assert.True(IsAsked);
        Refuse();
        receive(offers[kind == "a duel" ? "a trade" : "a duel"](10));
        Assert.True(IsAsked);
        Refuse();

        now += Minute;
        receive(offers[kind](10));
        Assert.True(IsAsked);
    }

    [Fact]
    public void A_question_that_keeps_coming_can_be_answered()
    {
        receive(offers["a duel"](10));
        Vector2 no = middle((UIObject)shown(mText.khong).Parent);
        for (int i = 0; i < 100; i++)
        {
            receive(offers["a duel"](10));
            receive(offers["a party"](11));
            frames();
        }
        Assert.False(Surface.isTooEarly(no));
        Assert.Equal(Panel.yMax, Panel.y);

        // Another stake is another question.
        receive("63 0000000A 000001F4 02");
        receive("63 0000000A 000003E8 02");
        Assert.Contains("1000", GameCanvas.msgdlg.text);
        Assert.Equal([1000], MapScr.listPartyInvite.Where(row => row.charId == 10).Select(row => row.moneyCuoc));
        press(mText.khong);

        // His old rows do not pile up in the open list.
        now += Minute;
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        for (int stake = 1; stake < 10; stake++)
        {
            receive($"63 0000000A {stake:X8} 02");
            frames(2);
        }
        Assert.NotNull(RowOf("Lan").Find("accept"));
    }

    [Fact]
    public void A_friend_request_has_one_row_until_it_is_answered_or_granted()
    {
        string asks = "3B 'An' 01 00000005" + Vitals;
        for (int i = 0; i < 50; i++) receive(asks);
        Assert.Equal((1, 1), (MapScr.listPartyInvite.Count, TeamListPopupQor.iNew));

        receive("54 'An' 01 01 0005" + Vitals + "03");
        Assert.Equal((0, 0), (MapScr.listPartyInvite.Count, TeamListPopupQor.iNew));

        receive(asks.Replace("An", "Cy"));
        OpenSocial(TeamListPopupQor.TAB_REQUESTS);
        Tap("Cy", "delete");
        receive(asks.Replace("An", "Cy"));
        Assert.Empty(MapScr.listPartyInvite);
    }
}

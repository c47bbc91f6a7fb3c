using Kessar.Engine;

namespace Kessar.Tests;

/// Somebody alone, with the practice server's own players.
public sealed class PartyJourneyTests : SteppedGame
{
    static string Members => string.Join(", ", TeamListPopupQor.listParty.Select(member => member.name));

    void Open(int tab)
    {
        Map.doShowTeam();
        TeamListPopupQor.gI().clickTab(tab);
        exchange();
    }

    [Fact]
    public void A_party_is_found_joined_read_left_and_led()
    {
        arrive("Mai");
        until(() => Map.isShowUI, "the map");
        Open(TeamListPopupQor.TAB_PARTY);
        press(mText.xinVao);
        until(() => Members == "Tiểu Mai, Mai", "the party");

        // Two rows in a hurry: both answers belong to the sheet.
        Open(TeamListPopupQor.TAB_NEAR);
        foreach (DisplayObject row in Stage.Find("listNear").Children) row.Get<ImageClickButton>().action.performAction();
        exchange();
        Assert.Same(TeamListPopupQor.gI(), GameCanvas.currentPop);
        Assert.Contains(Stage.Find("scrollInfo").Find("list").Children, o => o is UIText text && text.Text == $"{MapScr.listCharInMap[^1].level}");

        Open(TeamListPopupQor.TAB_PARTY);
        press(mText.OUT_TEAM);
        press(mText.CREATE_TEAM);
        until(() => Members == "Mai", "the own party");
        GameCanvas.endPopup();
        travel(2);
        command("/joinparty");
        until(() => Members == "Mai, Lam Tiễn", "the applicant");

        until(() => Map.objListParty != null, "the display");
        Map.clickButtonArr(1);
        until(() => MapScr.countMember == 2, "the panel");
        Map.chatFromMe("hello", mText.PARTYCHAT[0]);
        until(() => ChatManagerQor.isMessagePt, "the party's chat");
        command("/leave");
        Assert.Equal("Mai", Members);

        command("/join Kai");
        command("/party");
        frames(30);
        press(mText.dongY);
        until(() => Members == "Kai, Mai", "the invitation");

        command("/friend");
        Open(TeamListPopupQor.TAB_REQUESTS);
        tap((UIObject)Stage.Find("listYeuCau").Children[^1].Find("accept"));
        until(() => FriendListPopupQor.gI().getFriend("Kai")?.type == FriendObj.MUTUAL, "the friend");
    }
}

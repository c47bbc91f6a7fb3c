/*
 * Checks how ClanInfo turns the raw clan log into coloured text, and how the rows of a party find
 * and lose their characters.
 */
namespace Kessar.Tests;

public class PeopleTests : GameTest
{
    [Fact]
    public void The_clan_log_skips_what_it_cannot_read()
    {
        mText.lang = mText.L_VN;
        mText.loadLanguage();
        string[] a = mText.CLAN_ACTIVITY;
        ClanInfo clan = new();

        clan.writeLog("An,0,1500000,1/2\r\n\nBinh,2,20,3/4\nbroken\nLan,x,1,5/6\nMai,9,1,7/8\n");

        // Lines without all fields or with a kind that is no number are dropped, while the unknown
        // kind 9 keeps just the name.
        Assert.Equal($"c0An{a[1]} 1.500.000 {a[0]} 1/2\nc2Binh {a[3]} 20 {a[0]} 3/4\nMai\n", clan.log);
    }

    [Fact]
    public void Party_rows_follow_the_characters_on_the_map()
    {
        Char.clearMyChar();
        Char.itMe().charID = 1;
        (Char.itMe().HP, Char.itMe().maxHP, Char.itMe().level) = (40, 50, 6);
        PartyObj me = new(1, 6, "Me", 0, 1, 0, false), friend = new(2, 0, "Friend", 0, 1, 0, false);
        TeamListPopupQor.listParty.Clear();
        TeamListPopupQor.listParty.AddRange([me, friend]);

        Assert.Equal((Char.itMe(), 40, 50, 6, 2604), (me.c, me.hp, me.maxHP, me.level, me.iconId));
        Assert.Equal((null, -1), (friend.c, friend.iconId));
        Char here = new() { charID = 2 };
        PartyObj.refresh(here);
        PartyObj.refresh(new() { charID = 3 });
        Assert.Same(here, friend.c);
        // Clears only the link of member 2; refreshAll then finds the player again, but not the
        // friend.
        PartyObj.clear(2);
        PartyObj.refreshAll();
        Assert.Equal((Char.itMe(), null), (me.c, friend.c));
    }
}

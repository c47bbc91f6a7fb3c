/*
 * Fills the windows about other people: party, friends, those nearby, requests, enemies and the
 * players on the map. openWithPeople makes one set of people, puts them into the lists that these
 * windows read, and then runs the action that opens a window. openSocial builds on it for the
 * party window and passes an action that adds the members first. The same person thus has the same
 * name and figures wherever he appears.
 */
namespace Kessar.Tests;

partial class Scenes
{
    /// <summary>
    /// Mixes scripts, a very wide name and one with a markup tag. A scene can ask for nine people
    /// at most, as each takes a name from here.
    /// </summary>
    static readonly string[] socialNames = ["Tiểu Mai", "WWWWWWWWWWWWWW", "สมชาย", "<color=red>Kai", "Nguyễn Hoa Sơn", "Rita", "Bạch Vân", "Lan", "Zo"];

    static readonly Scene[] social =
    [
        new("social-empty", () => openSocial(0, TeamListPopupQor.TAB_PARTY, hasParty: false)),
        new("social-found", () => openSocial(9, TeamListPopupQor.TAB_PARTY, hasParty: false)),
        new("social-party", () => viewMember(openSocial(5, TeamListPopupQor.TAB_PARTY))),
        new("social-friends", () => openSocial(9, TeamListPopupQor.TAB_FRIENDS)),
        new("social-friends-none", () => openSocial(0, TeamListPopupQor.TAB_FRIENDS)),
        new("social-near", () => openSocial(9, TeamListPopupQor.TAB_NEAR)),
        new("social-near-none", () => openSocial(0, TeamListPopupQor.TAB_NEAR)),
        new("social-requests-none", () => openSocial(0, TeamListPopupQor.TAB_REQUESTS)),
        new("social-requests", () => openSocial(7, TeamListPopupQor.TAB_REQUESTS)),
        new("social-list-friends", () => openWithPeople(9, MapScr.gI().doShowFriendUI)),
        new("social-list-enemies", () => openWithPeople(3, MapScr.gI().doShowEnemy)),
        new("social-list-no-enemies", () => openWithPeople(0, MapScr.gI().doShowEnemy)),
        new("social-on-map", () => openWithPeople(9, ListCharInMapPopupQor.gI().doShowCharInMap)),
        new("social-on-map-nobody", () => openWithPeople(0, ListCharInMapPopupQor.gI().doShowCharInMap)),
    ];

    /// <summary>Opens a window with the same people in every list. The second has the longest name and the largest figures.</summary>
    static void openWithPeople(int count, Action open)
    {
        Char me = Samples.Hero();
        (me.HP, me.maxHP, me.MP, me.maxMP) = (1840, 2200, 610, 900);
        // Set before the window opens, so that what it sends is recorded instead of going to a
        // server.
        Service.gI().session = new RecordingSession();
        for (int i = 0; i < count; i++)
        {
            // Person 1 has the largest figures and also the widest name; the others rise by 410,
            // so person 2 has 1720. HP and MP are fractions of this, which leaves the bars partly
            // filled.
            int most = i == 1 ? 12_345_678 : 900 + 410 * i;
            Char c = new()
            {
                charID = 100 + i, name = socialNames[i], level = i == 1 ? 130 : 12 + 7 * i, classChar = ManagerDataGame.listClasss[1 + i % 8],
                cgender = (sbyte)(i % 2), hair = (sbyte)(1 + i % 3), HP = most * 2 / 3, maxHP = most, MP = most / 3, maxMP = most / 2,
            };
            MapScr.listCharInMap.Add(c);
            // The picture of the class is loaded before any window can ask for it.
            Samples.LoadIcon(TeamListPopupQor.getIconClass(c.classChar.classId));
            // The flag made from i % 3 is false for persons 2, 5 and 8, so lists of friends show
            // both states.
            FriendObj friend = new(c.name, 1, (short)c.level, c.HP, most, c.MP, c.maxMP, i % 3 != 2, (sbyte)c.cgender, c.hair, (sbyte)((i + 3) % 5));
            FriendListPopupQor.listFriend.Add(friend);
            MapScr.listEnemies.Add(friend);
            // Goes through the seven kinds from 1 to 6 and then 0, so the scene with seven
            // requests shows each kind once. Only a clan's invitation carries a clan name.
            sbyte kind = (sbyte)((i + 1) % 7);
            string clanName = kind == PartyObj.T_CLAN_INVITE ? "Thanh Long Bang" : null;
            MapScr.listPartyInvite.Add(new(1, c.level, c.name, 0, 0, 0, 0, 1 + i % 6) { type = kind, clanName = clanName, moneyCuoc = 2_000_000_000, timeRemove = -1 });
        }
        TeamListPopupQor.iNewYeuCau = (sbyte)count;
        open();
    }

    /// <summary>
    /// Opens the party window on a tab. With hasParty false nobody is added to the party, which
    /// gives the views of someone without one.
    /// </summary>
    static TeamListPopupQor openSocial(int count, int tab, bool hasParty = true)
    {
        TeamListPopupQor window = TeamListPopupQor.gI();
        openWithPeople(count, () =>
        {
            if (hasParty)
                foreach (Char c in MapScr.listCharInMap.Take(5).Prepend(Char.itMe()))
                    TeamListPopupQor.listParty.Add(new(c.name == "สมชาย" ? 999 : c.charID, 1, c.name, 0, c.hair, c.cgender, false));
            MapScr.gI().doShowTeam();
        });
        // The nearby parties are added once the window is open, and refreshPT then draws them. The
        // tab is clicked last, so it shows the filled lists.
        TeamListPopupQor.listPtMap.AddRange(MapScr.listPartyInvite);
        window.refreshPT();
        window.clickTab(tab);
        return window;
    }

    static void viewMember(TeamListPopupQor window)
    {
        // Runs the row's action directly. The hero is then set as the person viewed, and
        // refreshInfo brings his details into the window.
        Engine.Stage.Find("row 0").Get<ImageClickButton>().action.performAction();
        MapScr.curCharViewInfo = Char.itMe();
        window.refreshInfo();
    }
}

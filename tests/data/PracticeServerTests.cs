/*
 * Runs the real client against the practice server and checks both ends by what they exchange. The
 * server's callbacks queue the in-game requests and its log, and sync logs in and waits until the
 * client reports ready. One test creates a character and returns to its map after a logout; the
 * other checks that the tables received fit together.
 */
using System.Collections.Concurrent;
using Kessar.Server;

namespace Kessar.Tests;

// The whole client against the practice server: each reads what the other writes.
public class PracticeServerTests : PracticeGame
{
    const string Ready = "9B", Icon = "8D";

    readonly ConcurrentQueue<string> asked, conversation;
    readonly StringWriter errors = new(), debug = new();

    public PracticeServerTests() : this(new(), new()) { }

    /// <summary>
    /// The queues arrive as parameters because the callbacks passed to the base constructor cannot
    /// use fields of an object still being built.
    /// </summary>
    PracticeServerTests(ConcurrentQueue<string> asked, ConcurrentQueue<string> conversation) : base(new ServerOptions()
    {
        Received = (command, payload) => { if (command == CmdMsg.CMD_INGAME) asked.Enqueue(Convert.ToHexString(payload)); },
        Log = conversation.Enqueue,
    })
    {
        (this.asked, this.conversation) = (asked, conversation);
        (Out.errorLog, Out.debugLog) = (errors, debug);
        start(mText.L_EN);
    }

    public override void Dispose()
    {
        (Out.errorLog, Out.debugLog) = (Console.Error, Console.Out);
        base.Dispose();
    }

    // Logs in and updates the data. Returns the requests on the way, except those for icons, which the last map may still send.
    string sync()
    {
        // Without this, the 9B of an earlier login would end the wait at once.
        asked.Clear();
        login("tester");
        until(() => asked.Contains(Ready), "ready");
        return string.Join(' ', asked.Where(request => !request.StartsWith(Icon, StringComparison.Ordinal)));
    }

    void logout()
    {
        GameCanvas.doResetToLoginScr();
        Assert.Same(GameCanvas.selectsvScr, GameCanvas.currentScr);
    }

    [Fact]
    public void A_new_character_enters_the_first_map_and_returns_to_it()
    {
        // The exits, C6, are asked for first, then the seven blocks of data, and the ready message
        // comes last.
        Assert.Equal("C6 86 87 88 89 C5 C1 C0 " + Ready, sync());
        until(() => GameCanvas.currentScr is CreatePlayerScr, "creation of a character");
        Service.gI().createChar("Mai", 0, 2, 1);
        until(() => GameCanvas.currentScr is MapScr, "first map");

        Char me = Char.itMe();
        Assert.Equal(("Mai", 0, 2, 1), (me.name, me.cgender, me.hair, me.classChar.classId));
        Assert.InRange(me.HP, 1, me.maxHP);
        Assert.Equal((1, LoadMapgame.listNameMap[1]), (LoadMapgame.mapID, LoadMapgame.mapName));
        Assert.NotEmpty(MapScr.listNpc);
        Assert.NotEmpty(LoadMapgame.vLink);
        Assert.Contains(me.listItemBody, item => item != null);
        Assert.Contains(me.listSkillFight, skill => skill.template.type == Skill.S_CLICK_USE_ATTACK);

        logout();
        // All data is stored by now, so the second login has nothing left to fetch.
        Assert.Equal(Ready, sync());
        until(() => GameCanvas.currentScr is MapScr, "the same map");
        Assert.Equal(("Mai", 1), (Char.itMe().name, LoadMapgame.mapID));
        Assert.Equal("", errors.ToString());
        Assert.DoesNotContain("secret", debug + string.Join('\n', conversation));
    }

    [Fact]
    public void The_client_reads_the_whole_practice_world()
    {
        sync();
        Assert.InRange(ManagerDataGame.listItemTemplate.Count, 300, 10000);
        Assert.InRange(ManagerDataGame.listClasss.Length, 9, 127);
        Assert.All(ManagerDataGame.listMapTemplate, map => Assert.NotEqual("", LoadMapgame.listNameMap[map.ID]));
        // Looks each skill up by its id and expects the template it came from, which fails if two
        // templates share a skill id.
        Assert.All(ManagerDataGame.listClasss.SelectMany(c => c.skillTemplates).SelectMany(t => t.skills), s => Assert.Same(s.template, ManagerDataGame.getSkill(s.skillId).template));
        Assert.NotNull(ManagerDataGame.sks[0]);
    }
}

/*
 * Drives a single ControllerTestGame without a network and checks its decisions: login, downloads,
 * menus, fights, map changes and jumps. Tell hands it a server frame at once, Work lets time pass,
 * and the answers are read from the recording session line. The tester's own game runs beside it
 * with Me and session, and several tests check that it stays as it was. The constructor brings the
 * bot onto its map first, so each test starts from there.
 */
namespace Kessar.Tests;

// One bot that gets its messages from the test. It begins as a copy of the tester, in a town of its own.
public class BotRuleTests : PlayingTest
{
    readonly RecordingSession line = new();
    readonly ControllerTestGame bot;

    Char P => bot.p;

    public BotRuleTests()
    {
        bot = new(line);
        Tell(OwnArrival);
        // Replace changes nothing if its text is not found. If MapArrival is edited, these two
        // patterns must follow, or the bot would land on the tester's own map.
        Tell(MapArrival.Replace("00D2 0060 63", "00D2 0060 02").Replace("000000000000000000 63", "000000000000000000 00"));
        // The replies to the arrival are dropped, so a test sees just what it caused itself.
        line.Sent.Clear();
    }

    void Tell(string frame)
    {
        sbyte[] bytes = Wire.Bytes(frame);
        bot.onMessage(new(bytes[0], bytes[1..]));
    }

    /// <summary>
    /// One step is WORKING_STEP updates of 20 milliseconds each. The clock is moved by hand before
    /// each update, so waits in the bot pass without real time.
    /// </summary>
    void Work(int steps)
    {
        for (int i = 0; i < steps * ControllerTestGame.WORKING_STEP; i++)
        {
            now += 20;
            bot.update();
        }
    }

    static string Hex(string notation) => Convert.ToHexString(Util.cast(Wire.Bytes(notation)));

    [Theory]
    [InlineData(null, "80417")]
    [InlineData("own", "own")]
    public void A_bot_logs_in_under_the_testers_name(string setting, string password)
    {
        // The variable belongs to the whole process, so it is removed again right after the login.
        // Null means that it is not set, and the default password is expected.
        Environment.SetEnvironmentVariable(ControllerTestGame.PASSWORD_VARIABLE, setting);
        (ControllerTestGame.countName, GameMidlet.indexServer, mText.lang) = (7, 0, mText.L_EN);
        bot.onConnectOK();
        Environment.SetEnvironmentVariable(ControllerTestGame.PASSWORD_VARIABLE, null);

        // The name is the tester's with the counter added, Mai and 7. Two frames are sent, in this
        // order, which the recorder joins with a bar.
        Assert.Equal($"{Hex("E3 83 00 04 '' 01")} | {Hex($"E3 81 'Mai7' '{password}' '{GameMidlet.VERSION}' 00")}", line.Bytes);
    }

    [Fact]
    public void A_bot_waits_after_each_refused_character()
    {
        const int Minute = 60 * 50 / ControllerTestGame.WORKING_STEP;
        // Everything that the bot sends is answered by another refusal, so only its own waiting
        // limits the requests.
        line.OnSend = _ => Tell("E4 84 00");
        Tell("E4 84 00");
        Work(Minute);
        // Splitting gives one piece more than there are requests, hence the - 1. Five to seven in
        // a minute mean a wait of about ten seconds.
        Assert.InRange(line.Payloads.Split("84").Length - 1, 5, 7);
    }

    [Fact]
    public void Only_complete_data_of_the_announced_version_is_used()
    {
        const string Items = "E4 89 00000002 01 'Luck' 00 0000";
        TextWriter log = Out.errorLog;
        ItemOptionTemplate[] before = ManagerDataGame.listItemOPTTemplates;
        (DownloadPopupQor.vcData, DownloadPopupQor.vcMap, DownloadPopupQor.vcSkill, DownloadPopupQor.vcItem, DownloadPopupQor.verOldPassBattle) = (1, 1, 1, 1, 6);

        Tell("E4 85 00000001 00000001 00000001 00000002 00000005 00000006");
        Assert.Equal("86 87 88 89 C5", line.Payloads);

        Out.errorLog = TextWriter.Null;
        // Dropping the last four characters cuts two bytes off the data. The next frame is
        // complete but carries version 3 where 2 was announced. Both must leave table and version
        // alone and cause no further request.
        Tell(Items[..^4]);
        Tell(Items.Replace("00000002", "00000003"));
        Out.errorLog = log;
        Assert.Same(before, ManagerDataGame.listItemOPTTemplates);
        Assert.Equal((1, 5), (DownloadPopupQor.vcItem, line.Sent.Count));

        Tell(Items);
        Assert.Equal("Luck", Assert.Single(ManagerDataGame.listItemOPTTemplates).name);
        // With the right data in place the bot goes on by itself and sends its next request, 9B.
        Assert.EndsWith("C5 9B", line.Payloads);

        RecordingSession later = new();
        // A later bot finds the data already there and skips the downloads.
        new ControllerTestGame(later).initDownload();
        Assert.Equal("9B", later.Payloads);
    }

    [Fact]
    public void A_bots_bag_quest_and_death_do_not_affect_the_tester()
    {
        Me.taskMaint = new(2, 1, "", "", ["a", "b"], [-1, -1], 0);

        Tell("12 00 0003");
        // The bot began with the tester's five items and loses three, which leaves two. The tester
        // still has five at the end.
        Assert.Equal((2, 4), (P.listItemBag[0].quantity, bot.hpPotion));
        Tell("0B 01 28 00000064 00000032");
        Assert.Equal("Sword", P.listItemBody[ItemGame.T_WEAPON].template.name);
        Tell("08 02 0004 00 00");
        Tell("31");
        Assert.Equal((3, null), (P.ctaskId, P.listItemBag[2]));

        // In a jump.
        Tell("F5 00 0064 0030");
        Work(30);
        Assert.Equal((Char.S_DEAD, true), (P.statusM, bot.isLockKey));
        Tell("F6");
        Assert.Equal((Char.S_STAND, 100, false), (P.statusM, P.HP, bot.isLockKey));
        // The bot died in the air, so after the revival it needs some steps to come down to y =
        // 96.
        Work(30);
        Assert.Equal((Char.S_STAND, 96), (P.statusM, P.y));

        Assert.Equal((2, 1, 80, 5), (Me.ctaskId, Me.taskMaint.index, Me.HP, Me.listItemBag[0].quantity));
        Assert.Null(Me.listItemBody[ItemGame.T_WEAPON]);
        Assert.Empty(session.Sent);
    }

    /// <summary>
    /// Quest -1 stands for none, and an empty answer means that the bot sends nothing. The entry is
    /// found by its text and not by its place: in the same menu step 3 takes entry 1, 'Nói chuyện',
    /// and step 6 entry 0, 'Hoàn thành nhiệm vụ'. The third byte of the answer is the entry's
    /// index, so 2F0002 picks the last of three.
    /// </summary>
    [Theory]
    [InlineData(0, 3, "28 'Hoàn thành nhiệm vụ' 00 'Nói chuyện' 00", "1D000100")]
    [InlineData(0, 6, "28 'Hoàn thành nhiệm vụ' 00 'Nói chuyện' 00", "1D000000")]
    [InlineData(0, 6, "28 'Talk' 00 'Complete quest' 00", "1D000100")]
    [InlineData(-1, 0, "28 'Talk' 00 'Basic lesson' 00", "1D000100")]
    [InlineData(7, 2, "28 'Nói chuyện' 00", "")]
    [InlineData(-1, 0, "28 'Nói chuyện' 00 'Bài học vỡ lòng' 00", "1D000100")]
    [InlineData(-1, 0, "27 0000 '' 03 'a' 'b' 'Nhận'", "2F0002")]
    [InlineData(-1, 0, "27 0000 '' 02 'Later' 'Receive'", "2F0001")]
    [InlineData(-1, 0, "27 001F '' 01 'Nhận'", "")]
    [InlineData(0, 6, "6D 02 02 'Talk' 00 'Chat' 00 01 'Complete quest' 00 01 01", "1D000100")]
    public void A_bot_chooses_the_menu_entry_that_its_quest_needs(int quest, int step, string frame, string answer)
    {
        mText.lang = mText.L_VN;
        mText.loadLanguage();
        P.taskMaint = quest < 0 ? null : new((short)quest, step, "", "", [], [], 0);
        P.npcFocus = bot.vNpc[0];
        // The tester holds a key meanwhile. The bot's menu must neither release it nor open on the
        // tester's screen.
        GameCanvas.hold(GameCanvas.PAD, GameCanvas.RIGHT);

        Tell(frame);

        Assert.Equal(answer, line.Bytes);
        Assert.Equal((true, null), (GameCanvas.isHeldBy(GameCanvas.PAD), GameCanvas.menu));
    }

    [Fact]
    public void Attacks_on_a_bot_are_not_drawn_on_the_testers_map()
    {
        const string Dummy = "4C 00 0000 FFFF 00 00";
        // The monster gets hit effects, so that a wrongly drawn attack would add to the effect
        // list; without them the unchanged count would prove nothing.
        ManagerDataGame.listMonsterTemplate[0].idEffHit = [60, 60];
        int before = Effect02.vEffect2.Count;
        foreach (string frame in new[] { Dummy, "FD 00 00000007 00000000", Dummy }) Tell(frame);
        // The attack does reach the bot: 80 - 7 = 73.
        Assert.Equal(73, P.HP);
        Assert.Equal((before, null), (Effect02.vEffect2.Count, P.listFlyText));
    }

    [Fact]
    public void A_monsters_number_belongs_to_its_latest_owner()
    {
        const string Summoned = "7A 00 01 C8 00000000000000 00 02 00000014 07 0000001E 012C 0060 05 00 00 01 00";
        Tell(Summoned);
        // The same monster, number C8 or 200, is announced twice. The second must replace the
        // first, or the later message about its hp could change the wrong one.
        Tell(Summoned);
        Tell("FF C8 00000008 0000000A 00 00");
        Assert.Equal((200, 8), (bot.vMob[^1].id, bot.vMob[^1].hp));
        Assert.Single(bot.vMob, monster => monster.id == 200);
    }

    [Fact]
    public void A_bot_requests_the_next_map_once()
    {
        bot.vMob.Clear();
        (P.x, P.statusM) = (40, Char.S_STAND);
        // The bot is pushed left again in each step and the server does not answer. The lock set
        // by the first request has to hold back the others.
        for (int i = 0; i < 20; i++)
        {
            bot.keyHold[ControllerTestGame.LEFT] = true;
            Work(1);
        }

        Assert.Single(line.Sent, m => m.command == CmdMsg.MAP_CHANGE);
        Assert.True(bot.isLockKey);
    }

    [Fact]
    public void Without_a_quest_a_bot_attacks_every_four_seconds()
    {
        Tell("0B 01 28 00000064 00000032");
        (P.myskill.dx, P.myskill.dy, P.x) = (50, 40, 290);
        // One monster is left as a target. RemoveRange needs at least three in the list and throws
        // otherwise.
        bot.vMob.RemoveRange(1, 2);

        Work(65);

        // The data is compared too, so the three attacks must be the same and no fourth may fit
        // into the time.
        Assert.Equal(["0100", "0100", "0100"], line.Sent.Where(m => m.command == CmdMsg.PLAYER_ATTACK_NPC).Select(m => Convert.ToHexString(Util.cast(m.getData()))));
    }

    [Fact]
    public void Without_mana_a_bot_uses_skills_that_cost_none()
    {
        Tell("0B 01 28 00000064 00000032");
        (Skill free, Skill dear) = (P.myskill, P.getSkillByTemplateId(1));
        // The second skill gets the type of the first, so that both can be used to attack and
        // differ in cooldown and mana.
        dear.template.type = free.template.type;
        (free.coolDown, dear.coolDown, dear.manaUse, dear.point) = (400, 900, 10, 1);
        (free.dx, free.dy, dear.dx, dear.dy) = (50, 40, 50, 40);
        bot.vMob.RemoveRange(1, 2);
        (P.x, P.MP) = (290, 20);
        Work(45);
        Assert.Equal(dear, P.myskill);

        P.MP = 5;
        // Earlier attacks are forgotten here, so the one found below was made with 5 mana, too
        // little for the skill that costs 10.
        line.Sent.Clear();
        Work(45);
        Assert.Contains(line.Sent, m => m.command == CmdMsg.PLAYER_ATTACK_NPC);
    }

    [Fact]
    public void Without_a_quest_a_bot_gives_up_a_path_after_a_fall()
    {
        // The path's current part lies in the bot's column but in row 0, far above it, as if the
        // bot had fallen off. One step must be enough to give up.
        PartPathObj ledge = new() { x = (short)(P.x / ControllerTestGame.size), y = 0 };
        bot.listPartPath.Add(new() { x = 20 });
        (bot.isFindPath, bot.curPartPath, bot.xToFindPath, bot.yToFindPath) = (true, ledge, 20, 0);

        Work(1);

        Assert.False(bot.isFindPath);
    }

    /// <summary>
    /// dx is a distance, and the direction comes from dir: 2 and 2 with dir -1 gives vx = 3 * -1 =
    /// -3 and a push of 8, while to the right it gives 4 and 10. The two sides thus differ by more
    /// than the sign. A negative dy still gets a push, 4 in the fourth row.
    /// </summary>
    [Theory]
    [InlineData(2, 2, 1, 4, 10)]
    [InlineData(2, 2, -1, 3, 8)]
    [InlineData(1, 1, 1, 1.75f, 4)]
    [InlineData(6, -2, 1, 4.5f, 4)]
    [InlineData(2, 4, -1, 3, 8)]
    public void A_jump_is_as_strong_as_its_distance_needs(int dx, int dy, sbyte dir, float pace, int push)
    {
        // dir must be set first, because setForceJump reads it.
        P.dir = dir;
        bot.setForceJump(dx, dy);
        Assert.Equal((pace * dir, push), (P.vx, P.disMoveY));
    }
}

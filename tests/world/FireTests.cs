/*
 * Checks how the attack key, clicks, skills, automatic play, pick-up and scrolls choose a target
 * and what they send for it. Each test hands Set a short text describing the hero and the things
 * nearby, placed by their offset from the hero, then drives Me and MapScr and reads back Focus,
 * Me.skillPaint, the notices and the bytes in session. Things are named by kind and order of
 * appearance, so the second player in a text is player2. Fire calls doFire directly, while
 * PressFire and OpensMenu go through updateKey as a real key press does. The clock now,
 * GameCanvas.gameTick and Me.indexSkill move only as the tests and the called code move them, so
 * the order of steps matters.
 */
namespace Kessar.Tests;

public class FireTests : SituationTest
{
    /// <summary>
    /// Must be a constant because it is used as an attribute argument below. It is compared with
    /// the whole text of the first waiting notice.
    /// </summary>
    const string PlayerWanted = "Hãy chọn một người chơi cho kỹ năng này";

    // Returns the result of one press of the attack key.
    string Fire()
    {
        (string before, Me.toldSkillId) = (Focus, Me.myskill.template.id);
        // The focus is read before this call, so that a lost target can be told from no effect at
        // all. The current skill is entered in toldSkillId beforehand, and the expected bytes hold
        // no request such as the 290005 of a newly chosen skill. The checks below run in order of
        // precedence: a strike hides a walk, a walk hides any request, and a request hides a
        // notice.
        MapScr.gI().doFire(false);
        if (Me.skillPaint != null) return "strike";
        if (Me.isAutoTask) return "walk";
        if (session.Sent.Count > 0) return session.Bytes;
        if (InfoMeObj.infoWaitToShow.Count > 0) return InfoMeObj.infoWaitToShow[0].s;
        return Focus == before ? "nothing" : "let go";
    }

    /// <summary>
    /// Most rows come in pairs around a limit. A plain attack strikes a monster at 50,24 but walks
    /// at 51 or at a height of 25, and skill 24 does strike at 10,25. Class 4 strikes at 150 and
    /// walks at 151. An NPC is addressed at 59 and an item taken at 35; one step further the hero
    /// walks. In the refusal rows each situation also meets a later reason, so they fix the order:
    /// effect 14, effect 53, no weapon, too little mana.
    /// </summary>
    [Theory]
    // Monsters.
    [InlineData("monster 50,24 focus", "strike")]
    [InlineData("monster 51 focus", "walk")]
    [InlineData("monster 10,25 focus", "walk")]
    [InlineData("monster 10,25 focus; me skill=24", "strike")]
    [InlineData("monster 10,-31 focus", "walk")]
    [InlineData("flyer 10,-50 focus", "strike")]
    [InlineData("monster 500 focus; me skill=6", "strike")]
    [InlineData("monster 150,150 focus; me class=4", "strike")]
    [InlineData("monster 151 focus; me class=4", "walk")]
    [InlineData("monster 51 focus; me class=6", "walk")]
    [InlineData("monster 500 focus; me class=6 skill=72", "strike")]
    [InlineData("monster 90 focus; me auto", "let go")]
    [InlineData("monster 90 focus; me auto astray", "walk")]
    [InlineData("player 90 pk=3 focus; me auto astray", "walk")]
    [InlineData("monster 90 focus; me auto following", "walk")]
    [InlineData("monster 10 focus dead", "nothing")]
    [InlineData("monster 10 focus template=97; me pk=4", "nothing")]
    [InlineData("monster 10 focus template=167; me pk=4", "nothing")]
    [InlineData("monster 10 focus; me type=4", "nothing")]
    [InlineData("monster 10 focus; me dead", "nothing")]
    // Refusals, the first that applies.
    [InlineData("monster 10 focus; me effect=14 effect=53 unarmed", "Chưa tới thời gian thi đấu")]
    [InlineData("monster 10 focus; me effect=53 unarmed", "Bạn đang bị cấm đánh")]
    [InlineData("player 10 pk=3 focus; me effect=53 unarmed", "Bạn đang bị cấm đánh")]
    [InlineData("me skill=117 effect=53", "Bạn đang bị cấm đánh")]
    [InlineData("me skill=67 effect=53", "Bạn đang bị cấm đánh")]
    [InlineData("monster 10 focus; me unarmed mana=101", "Bạn chưa trang bị vũ khí")]
    [InlineData("monster 10 focus; me mana=101 skill=121", "Không đủ MP")]
    [InlineData("monster 10 focus; me skill=121", "Chưa có nộ")]
    // Without a target.
    [InlineData("me skill=1", "nothing")]
    [InlineData("me type=2 effect=53", "strike")]
    [InlineData("me type=2 skill=141", PlayerWanted)]
    [InlineData("monster 10 focus; me type=2 skill=141", PlayerWanted)]
    [InlineData("player 50,24 pk=3 focus; me type=2 skill=141", "strike")]
    [InlineData("player 51 pk=3 focus; me type=2 skill=141", "walk")]
    [InlineData("player 10 focus invisible; me type=2 skill=141", PlayerWanted)]
    [InlineData("player 10 focus dead; me type=2 skill=141", PlayerWanted)]
    [InlineData("player 50,30 focus; me type=2 skill=141 effect=53", "strike")]
    [InlineData("player 10 pk=1 focus; me type=2 skill=141 pk=1", PlayerWanted)]
    [InlineData("player 51 focus; me type=2 skill=141", "walk")]
    [InlineData("player 10 focus; me type=2 skill=141 pk=3", "strike")]
    [InlineData("player 10 focus; me type=2 skill=141 pk=3 auto hunts", PlayerWanted)]
    [InlineData("player 10 pk=3 focus; me type=2 skill=141 auto hunts", PlayerWanted)]
    [InlineData("me skill=117", "strike")]
    [InlineData("me skill=67", "strike")]
    // NPCs. The client reports the hero's place first.
    [InlineData("npc 59,39 focus", "01010000CC01 | 280003")]
    [InlineData("npc 59,39 focus; me effect=53", "01010000CC01 | 280003")]
    [InlineData("npc 60 focus", "walk")]
    [InlineData("npc 10 focus; me auto", "nothing")]
    // Players.
    [InlineData("player 50 pk=3 focus", "strike")]
    [InlineData("player 51 pk=3 focus", "walk")]
    [InlineData("player 51 pk=3 focus; me class=4", "walk")]
    [InlineData("player 10 pk=3 focus clone", "nothing")]
    [InlineData("player 10 pk=3 focus invisible", "let go")]
    [InlineData("player 59 focus; me map=111", "nothing")]
    [InlineData("player 60 focus", "walk")]
    // Items.
    [InlineData("item 35,34 focus", "F20001")]
    [InlineData("item 35,34 focus; me effect=53", "F20001")]
    [InlineData("item 36 focus", "walk")]
    [InlineData("item 10 focus; me laden", "Hành trang không đủ chỗ trống")]
    [InlineData("item 10 focus type=19; me laden", "F20001")]
    [InlineData("item 10 focus; me auto", "nothing")]
    [InlineData("item 10 focus; me running", "nothing")]
    public void The_first_rule_that_applies_decides_the_attack_keys_effect(string situation, string expected)
    {
        // Set must come first, because Fire compares the focus after the key with the one that the
        // situation has established.
        Set(situation);
        Assert.Equal(expected, Fire());
    }

    // The command, then the monsters by their indexes and the players by their ids, which begin at 0B.
    [Theory]
    [InlineData("monster 20; monster 10 focus", "3C0101")]
    [InlineData("me targets=3; monster 61; monster 10 focus; monster 60,50; monster 0 dead; monster 0; monster 5", "3C03010204")]
    [InlineData("me targets=3 class=7; monster 10 focus; monster 110; monster 111", "3C020001")]
    [InlineData("me targets=3; monster 10 focus; player 20; player 30 pk=3; player 30 pk=3 invisible", "0401000000000C")]
    [InlineData("me targets=3; player 10 pk=3 focus; monster 20; player 30 pk=3; player 30", "4901000000000B0000000C")]
    // Auto-play hits only players who attack the hero.
    [InlineData("me targets=3 auto; monster 10 focus; player 30 pk=3; player 30 pk=3 striking", "0401000000000C")]
    [InlineData("me targets=3 auto; player 10 pk=3 focus striking; player 30 pk=3; player 30 pk=3 striking", "3D0000000B0000000D")]
    // Neither the hero's party and clone, nor the towers of the hero's side.
    [InlineData("me targets=9 pk=3; monster 10 focus; player 20; player 20 party; player 20 mine", "0401000000000B")]
    [InlineData("me targets=9 pk=3; player 10 focus; player 20 party; player 20 mine; player 20", "3D0000000B0000000E")]
    [InlineData("me targets=9 pk=4; monster 10 focus; monster 20 template=97; monster 20 template=142; monster 20 template=167; monster 20", "3C020004")]
    public void An_attack_sends_one_request_for_all_its_targets(string situation, string request)
    {
        // The focused target comes first and the others follow in list order. In 3C03010204, 3C is
        // the command, 03 the number of monsters and 01, 02, 04 their indexes: monster 0 at 61 is
        // too far, monster 3 is dead, and monster 5 finds the limit of three reached. With both
        // kinds hit, as in 0401000000000C, one monster with index 00 is followed by player
        // 0000000C; the peaceful 0B and the invisible 0D are left out.
        Set(situation);
        Assert.Equal("strike", Fire());
        // The field itself is the loop counter, because updateSkillPaint works on the frame it
        // finds there. Frames 0 to 3 must send nothing, and the loop leaves the skill at frame 4.
        for (Me.indexSkill = 0; Me.indexSkill < 4; Me.indexSkill++) Me.updateSkillPaint();
        Assert.Empty(session.Sent);

        // The frame is painted twice and setAttack is called as well, yet exactly one request may
        // result. A repeated frame must not hit twice.
        Me.updateSkillPaint();
        Me.updateSkillPaint();
        Me.setAttack();
        Assert.Equal(request, session.Bytes);
    }

    [Fact]
    public void A_skill_chosen_out_of_reach_is_sent_to_the_server()
    {
        // At 90 the monster is beyond the 50 at which a plain attack strikes.
        Set("monster 90 focus");
        MapScr.gI().doUseSkill(SkillOf(5), false);
        // Brings the hero from 90 to 40 away from the monster, so the key no longer has to start a
        // walk. The only request of the whole sequence is then 29 followed by the skill's id 0005.
        Me.x += 50;
        MapScr.gI().doFire(false);
        Assert.Equal("290005", session.Bytes);
    }

    /// <summary>
    /// The last row shows that the skill looks for a dead player itself: the focus is on a monster
    /// and a living player is nearer, but the dead one at 40 is still found.
    /// </summary>
    [Theory]
    [InlineData("monster 10 focus", false)]
    [InlineData("player 10 focus", false)]
    [InlineData("player 10 focus dead", true)]
    [InlineData("monster 10 focus; player 20; player 40 dead", true)]
    public void Only_dead_players_can_be_revived(string situation, bool isCalled)
    {
        Set(situation);
        MapScr.gI().doUseSkill(SkillOf(49, Skill.S_CLICK_LIVE), false);
        // Exactly one of two outcomes is allowed: a request and no notice, or the notice and no
        // request. The pair rules out both together as well as neither.
        Assert.Equal((isCalled, !isCalled), (session.Sent.Count > 0, InfoMeObj.infoWaitToShow.Exists(notice => notice.s == mText.chonNguoiNga)));

        // The attack key uses the plain attack again.
        Me.updateAutoSkill();
        // The revive skill remains the current one only if it found someone to revive. After a
        // refusal updateAutoSkill has put another skill in its place.
        Assert.Equal(isCalled, Me.myskill.isRevive());
    }

    /// <summary>
    /// The rows rank the candidates. A chosen player at 10 beats a party member at 40, but one who
    /// is merely focused loses to that member. Party comes before friend even when the friend is
    /// nearer, and among equals the nearest wins, so with party members at 40 and 45 the one at 40
    /// is taken. Dead players do not count, nor does an enemy by PK mode, even a chosen one, as the
    /// rows with pk=1 on both sides show.
    /// </summary>
    [Theory]
    [InlineData("monster 10 focus; player 40; player 20", "player2")]
    [InlineData("player 40 chosen; player 20", "player1")]
    [InlineData("monster 10 focus; player 20 pk=3; player 40", "player2")]
    [InlineData("player 40 pk=3 chosen; player 20", "player1")]
    [InlineData("player 10 focus; player 20 friend; player 40 party; player 45 party", "player3")]
    [InlineData("player 10 focus; player 20 friend", "player2")]
    [InlineData("player 10 chosen; player 40 party", "player1")]
    [InlineData("player 10 party; player 40 party focus", "player2")]
    [InlineData("monster 10 focus; player 20 dead", "monster1")]
    [InlineData("me pk=1; player 10 pk=1 focus; player 40", "player2")]
    [InlineData("me pk=1; player 10 pk=1 chosen; player 40 pk=1 party", "player2")]
    [InlineData("me battle pk=4; player 10 pk=5 focus; player 40 pk=4", "player2")]
    public void A_supporting_skill_prefers_friends_and_then_the_nearest(string situation, string expected)
    {
        Set(situation);
        Help();
        GameCanvas.gameTick = 20;
        Me.findFocus();
        // The second value says whether the skill has started at all. With only a dead player
        // about, the focus stays on the monster and nothing is painted.
        Assert.Equal((expected, expected != "monster1"), (Focus, Me.skillPaint != null));
    }

    /// <summary>
    /// The word chosen sets the manual focus and focus does not, and this decides most rows. A
    /// chosen player's menu opens even while a monster at 100 is being fought, unless the hero has
    /// fought that very player. For a player who is only focused, an awake monster nearby or a
    /// monster just killed keeps the menu shut; a dormant one does not.
    /// </summary>
    [Theory]
    [InlineData("player 10 focus", true)]
    [InlineData("player 10 chosen; monster 100", true)]
    [InlineData("player 10 chosen; monster 100 fought", true)]
    [InlineData("player 10 chosen fought", false)]
    [InlineData("player 10 focus; monster 10 fought dead", false)]
    [InlineData("player 10 focus; monster 100,-60", false)] // on another floor
    [InlineData("player 10 focus; monster 100,-60 dormant", true)]
    [InlineData("player 10 focus; monster 100,-60; player 300 duel", false)]
    public void The_attack_key_opens_a_players_menu_away_from_fights(string situation, bool isOpened)
    {
        Set(situation);
        bool isChosen = Char.isManualFocus;
        Assert.Equal(isOpened, OpensMenu());
        // The key may open the menu but must not turn an automatic focus into a manual one, or the
        // reverse.
        Assert.Equal(isChosen, Char.isManualFocus);
    }

    // The third press attacks instead of choosing from the friend's menu.
    [Theory]
    [InlineData("me battle pk=4; player 30 pk=5; player 0 pk=4")]
    [InlineData("me pk=1; player 30 pk=1; player 0 party")]
    [InlineData("player 30 vendetta; player 0")]
    public void In_a_fight_a_second_click_opens_a_friends_menu(string situation)
    {
        Set(situation);
        ClickTarget();
        // The elements of a tuple are evaluated from left to right, so Focus is read before
        // OpensMenu presses the key. The click has selected the friend; that first press opens no
        // menu but turns to the enemy at 30 and strikes, which the next line checks.
        Assert.Equal(("player2", false), (Focus, OpensMenu()));
        Assert.Equal(("player1", true), (Focus, Me.skillPaint != null));

        // Ends the running strike and lets 2000 pass, so that the two clicks that follow start
        // afresh. The second of them is what makes the next press open the menu.
        Me.dropAttack();
        now += 2000;
        ClickTarget();
        ClickTarget();
        Assert.True(OpensMenu());
        GameCanvas.closeMenu();
        // Without closeMenu this would still see the earlier menu, since OpensMenu only asks
        // whether one is there.
        Assert.False(OpensMenu());
        Assert.Equal("player1", Focus);
    }

    [Theory]
    [InlineData("me pk=3; player 30; player 0 party")]
    [InlineData("player 30 pk=3; player 0")]
    public void With_one_character_in_PK_mode_the_key_opens_a_friends_menu(string situation)
    {
        Set(situation);
        ClickTarget();
        // Here the key is pressed first and the focus read afterwards. A single click is enough,
        // unlike in the test before, where both sides are in PK mode or a sworn enemy is present.
        Assert.Equal((true, "player2"), (OpensMenu(), Focus));
    }

    // A player who fights by mouse clicks on there until the death is noticed. Later clicks select a character again.
    [Theory]
    [InlineData("player 0 vendetta; npc 0")]
    [InlineData("player 0 vendetta; player 0")]
    public void Clicks_where_an_enemy_just_died_select_nobody(string situation)
    {
        // Both things stand on the same spot, so each click could hit either. The enemy wins while
        // alive.
        Set(situation);
        ClickTarget();
        ClickTarget();
        PressFire();
        Assert.Equal("player1", Focus);
        Me.dropAttack();
        // Takes the enemy off the map, as at a death. The situation names it first, which makes it
        // entry 0 of the list.
        MapScr.listCharInMap.RemoveAt(0);
        Me.target = null;
        for (int click = 0; click < 2; click++)
        {
            // The clicks come 500 and 1000 after the death and must neither select the other thing
            // on the spot nor leave the attack key pressed.
            now += 500;
            ClickTarget();
            Assert.Equal(("nobody", false), (Focus, GameCanvas.kPress[GameCanvas.FIRE]));
        }
        // This click comes 1500 after the death but again only 500 after the previous click. The
        // ignored clicks therefore do not prolong the pause.
        now += 500;
        ClickTarget();
        Assert.NotEqual("nobody", Focus);
    }

    // The hero has attacked a monster since, or nobody.
    [Theory]
    [InlineData(5000, true)]
    [InlineData(500, false)]
    public void A_click_where_an_enemy_was_clicked_selects_a_friend(int later, bool isFighting)
    {
        Set("player 0 vendetta; player 0; monster 40");
        ClickTarget();
        Assert.Equal("player1", Focus);
        MapScr.listCharInMap.RemoveAt(0);
        // No attack key has been pressed on the enemy here, so the pause of the test before must
        // not apply, however short the time since the click.
        now += later;
        if (isFighting) Me.noteStroke(MapScr.listMob[0]);
        ClickTarget();
        Assert.Equal("player2", Focus);
    }

    // The hero is peaceful to all but the sworn enemy, and the other player has begun the fight.
    [Fact]
    public void A_clicked_enemy_is_attacked_instead_of_a_sworn_one()
    {
        // The sworn enemy at 30 is the one the key would otherwise turn to, as in the fights
        // above. The click on the spot of player2 has to outweigh that.
        Set("player 30 vendetta; player 0 pk=3");
        ClickTarget();
        PressFire();
        Assert.Equal(("player2", true), (Focus, Me.skillPaint != null));
    }

    /// <summary>
    /// The enemy at 200 is too far to take over the key as one at 30 does, so the first press opens
    /// the friend's menu. Once it is closed, the next press leaves the friend: it turns to the
    /// sworn enemy, but to nobody in a battle.
    /// </summary>
    [Theory]
    [InlineData("me battle pk=4; player 200 pk=5; player 0 pk=4", "nobody")]
    [InlineData("player 200 vendetta; player 0", "player1")]
    public void Without_an_enemy_in_reach_the_key_opens_a_friends_menu(string situation, string next)
    {
        Set(situation);
        ClickTarget();
        Assert.True(OpensMenu());
        GameCanvas.closeMenu();
        Assert.Equal((false, next), (OpensMenu(), Focus));
    }

    [Theory]
    [InlineData("player 100 chosen; item 10", "item1")]
    [InlineData("player 100 chosen; npc 10", "npc1")]
    public void After_helping_a_friend_the_key_acts_on_the_nearest_target(string situation, string expected)
    {
        Set(situation);
        // The predicate accepts everyone, so the chosen player at 100 becomes the friend, and
        // noteHelp records the help. The key must then leave this manual choice for the thing at
        // 10.
        Me.focusOnFriend(static _ => true);
        Me.noteHelp();
        PressFire();
        Assert.Equal(expected, Focus);
    }

    /// <summary>
    /// Hits whatever a situation places at offset 0, a little above its base point.
    /// </summary>
    static void ClickTarget() => ClickAt(X, Y - 5);

    [Theory]
    [InlineData("monster 20 focus; player 40", "monster1")]
    [InlineData("me pk=1; player 10 pk=1; player 20 pk=1 chosen; player 40", "player2")]
    [InlineData("me pk=1; player 10 pk=1; player 40 chosen", "player1")] // the friend was chosen for this skill
    public void After_a_supporting_skill_the_enemy_is_the_target_again(string situation, string expected)
    {
        // In the second row the enemy to return to is the chosen one at 20, not the nearer one at
        // 10.
        Set(situation);
        Help();
        EndSkill();
        GameCanvas.gameTick = 20;
        Me.findFocus();
        Me.retarget();
        // The count covers the whole sequence, so returning to the enemy must not send the skill a
        // second time.
        Assert.Equal((expected, 1), (Focus, session.Sent.Count(m => m.command == CmdMsg.USE_SKILL_MY_BUFF)));
    }

    [Fact]
    public void A_chosen_friend_stays_the_target_of_supporting_skills()
    {
        Set("player 10; player 40 chosen");
        // The second round proves that the choice outlasts a complete skill and the search for a
        // new focus. Otherwise the nearer player1 would be helped.
        for (int time = 0; time < 2; time++)
        {
            Help();
            Assert.Equal("player2", Focus);
            EndSkill();
            GameCanvas.gameTick = 20;
            Me.findFocus();
        }
    }

    [Theory, InlineData(false), InlineData(true)]
    public void After_reviving_a_chosen_friend_the_fight_continues(bool isByMenu)
    {
        const int REVIVE = 5;
        Set("me pk=1; player 10 pk=1; player 40 dead chosen");
        // Both ways to the skill must behave alike: the entry in the player's menu and the skill
        // itself.
        if (isByMenu) MapScr.gI().doMenuAttack(REVIVE, Me.charFocus);
        else MapScr.gI().doUseSkill(SkillOf(49, Skill.S_CLICK_LIVE), false);
        Assert.Equal("player2", Focus);
        // Sets the friend back on their feet, as a successful revival does, before the hero looks
        // for a target again.
        Me.charFocus.statusM = Char.S_STAND;
        Me.dropAttack();
        GameCanvas.gameTick = 20;
        Me.findFocus();
        Me.retarget();
        Assert.Equal("player1", Focus);
    }

    [Fact]
    public void A_target_chosen_during_a_supporting_skill_stays()
    {
        Set("me pk=1; player 10 pk=1 focus; player 40; player 20 pk=1");
        Help();
        (Me.charFocus, Char.isManualFocus) = (MapScr.listCharInMap[^1], true);
        // The last player, an enemy, has just been made the manual focus in mid-skill. Neither the
        // end of the skill nor findFocus may return to the earlier enemy, player1.
        EndSkill();
        Me.findFocus();
        Assert.Equal(("player3", true), (Focus, Char.isManualFocus));
    }

    [Theory]
    [InlineData(false, "player1")]
    [InlineData(true, "player2")]
    public void A_supporting_skill_reaches_its_target_during_a_duel(bool hasEnded, string expected)
    {
        Set("player 10 pk=3 duel chosen; player 40");
        MapScr.gI().cLastFocusID = Me.testCharId;
        Help();
        // In the second row the duel ends while the skill is still running, so there is no
        // opponent to return to and the focus stays on the helped player.
        if (hasEnded)
        {
            (MapScr.gI().cLastFocusID, Me.testCharId) = (-1, Char.NO_CHAR);
            Me.endDuelWith((Char)Named("player1"));
        }
        // Drops what Help has sent. Only the requests of the running skill remain to be compared:
        // 4A with one target, player 0000000C, and then 29 with the plain attack's id 0000.
        session.Sent.Clear();
        // Works like EndSkill, but also runs both focus searches on every frame, because either
        // could pull the focus back to the opponent before the skill is sent.
        for (Me.indexSkill = 0; Me.skillPaint != null; Me.indexSkill++)
        {
            Me.updateSkillPaint();
            Me.findFocus();
            MapScr.gI().autoFocus();
        }
        // Done before the assertion, so that a failed comparison does not skip it.
        MapScr.gI().cLastFocusID = -1;
        Assert.Equal(("4A010000000C | 290000", expected), (session.Bytes, Focus));
    }

    [Fact]
    public void A_supporting_skill_whose_friend_is_gone_selects_no_enemy()
    {
        Set("me battle pk=4; player 10 pk=5 focus; player 40 pk=4");
        Help();
        // The friend disappears while the skill is running. The enemy at 10 must not slip in as
        // the target of a supporting skill.
        Me.charFocus = null;
        GameCanvas.gameTick = 20;
        Me.findFocus();
        Assert.Equal("nobody", Focus);
    }

    [Theory]
    [InlineData("npc 20; item 10 focus")]
    [InlineData("player 20; item 10 focus")]
    [InlineData("npc 20; monster 10 fought dead")]
    public void Repeated_key_presses_after_another_action_open_no_menu(string situation)
    {
        Set(situation);
        // The presses come at 0, 300 and 600. The first may finish the pick-up or follow the kill,
        // and the later ones must not spill over to the player or NPC who stands at 20.
        for (int press = 0; press < 3; press++)
        {
            Assert.False(OpensMenu());
            now += 300;
        }
        Assert.DoesNotContain(session.Sent, m => m.command == CmdMsg.OPEN_UI_MENU);
    }

    [Fact]
    public void Key_presses_after_a_duel_do_not_target_the_opponent()
    {
        Set("player 10 pk=3 duel chosen");
        Me.testCharId = Char.NO_CHAR;
        Me.endDuelWith(Me.charFocus);
        // Ten presses, 300 apart, cover the time from 0 to 2700 after the duel. The opponent still
        // has pk=3 and would otherwise be a valid target for each of them.
        for (int press = 0; press < 10; press++)
        {
            PressFire();
            Assert.Equal(("nobody", null), (Focus, Me.skillPaint));
            now += 300;
        }
        // The clock now stands at 5000, which is 2300 after the last press. The former opponent is
        // an ordinary enemy again.
        now += 2000;
        PressFire();
        Assert.Equal("player1", Focus);
        Assert.NotNull(Me.skillPaint);
    }

    [Fact]
    public void A_player_chosen_right_after_a_fight_is_the_target()
    {
        Set("player 10 focus; monster 10 fought dead");
        Assert.False(OpensMenu());
        // Only the manual choice changes between the two presses, not the clock. It alone lifts
        // the block that follows a fight.
        Char.isManualFocus = true;
        Assert.True(OpensMenu());
    }

    static void Help() => MapScr.gI().doUseSkill(SkillOf(141, Skill.S_CLICK_USE_BUFF), false);

    static void EndSkill()
    {
        // Paints frame after frame until updateSkillPaint clears the skill. It would not return if
        // the skill never ended.
        for (Me.indexSkill = 0; Me.skillPaint != null; Me.indexSkill++) Me.updateSkillPaint();
    }

    static bool OpensMenu()
    {
        // A menu needs images, so blank ones are supplied where none are loaded.
        Engine.Sprite plain = new(new Engine.Texture(40, 40));
        LoadData.sprMenuNpc ??= [plain, plain];
        LoadData.sprIconMenuNpc ??= [];
        PressFire();
        return GameCanvas.menu != null;
    }

    [Theory]
    [InlineData("item 10; item 20", CmdMsg.MY_PICK_ITEM_MAP)]
    [InlineData("npc 10; npc 20", CmdMsg.OPEN_UI_MENU)]
    public void A_held_attack_key_talks_and_picks_up_only_once(string situation, sbyte request)
    {
        const int RETURN = -5;
        Set(situation);
        GameCanvas.hold(RETURN, GameCanvas.FIRE);
        PressFire();
        // The key stays down for 499 ticks of 20, nearly ten seconds. The wait is closed on each
        // tick, so that it cannot be what holds back a second request, and the other thing at 20
        // must stay untouched.
        for (GameCanvas.gameTick = 1; GameCanvas.gameTick < 500; GameCanvas.gameTick++)
        {
            now += 20;
            MapScr.CloseWait();
            Me.findFocus();
            MapScr.gI().updateKey();
        }
        GameCanvas.letGo(RETURN);
        Assert.Equal(1, session.Sent.Count(m => m.command == request));
    }

    static void PressFire()
    {
        GameCanvas.kPress[GameCanvas.FIRE] = true;
        // One pass of the key handling, which sees the flag that was just set.
        MapScr.gI().updateKey();
    }

    [Theory]
    [InlineData(false, "monster 45 focus; monster 10", "monster2")]
    [InlineData(true, "player 10 focus; monster 40", "monster1")]
    public void Skill_keys_and_the_attack_button_use_the_nearest_target(bool isButton, string situation, string expected)
    {
        Set(situation);
        // Only the first slot is filled, so the expected id 1 shows which skill was used.
        MapScr.listSkillFire = [SkillOf(1), null, null, null, null, null, null];
        if (isButton) MapScr.gI().pressFight();
        else MapScr.gI().doFireSkill(0, false);
        Assert.Equal((expected, 1), (Focus, Me.skillPaint?.id));
    }

    [Fact]
    public void Repeated_attacks_follow_the_cooldown_and_ignore_npcs()
    {
        // The NPC is nearer than the monster, but a repeated attack must not turn to it.
        Set("monster 40 focus; npc 10");
        Me.iAutoFire = 3;
        now += 200;
        Me.updateAutoSkill();
        Assert.Equal(("monster1", true), (Focus, Me.skillPaint != null));
    }

    [Theory]
    [InlineData("monster 200 focus; me class=1")]
    [InlineData("monster 200 focus; me class=4")]
    [InlineData("player 200 pk=3 focus; me class=1")]
    [InlineData("player 200 pk=3 focus; me class=4")]
    [InlineData("player 200 duel focus; me class=4")]
    public void A_hero_who_runs_elsewhere_does_not_walk_to_an_enemy(string situation)
    {
        Set(situation);
        (Me.dir, GameCanvas.kHold[GameCanvas.LEFT]) = (-1, true);
        // The enemy is 200 to the right while the hero runs left. The key must not start a walk,
        // turn the hero round or release the held direction.
        MapScr.gI().doFire(false);
        Assert.Equal((false, -1, true), (Me.isAutoTask, Me.dir, GameCanvas.kHold[GameCanvas.LEFT]));
    }

    [Theory]
    [InlineData("monster 10 focus")]
    [InlineData("monster 10 focus; me auto")]
    public void An_automatic_attack_consumes_no_key_press(string situation)
    {
        Set(situation);
        (Me.iAutoFire, GameCanvas.kPress[3]) = (3, true);
        MapScr.listSkillFire = new Skill[7];
        now += 200;
        Me.updateAutoSkill();
        Me.updateKeyChar();
        // The strike has to come from the repeated attack, and the press of key 3 must still be
        // there for whoever handles it next.
        Assert.Equal((true, true), (Me.skillPaint != null, GameCanvas.kPress[3]));
    }

    [Fact]
    public void A_buff_on_cooldown_does_not_block_the_attack_key()
    {
        Set("monster 10 focus");
        Skill buff = SkillOf(4, Skill.S_CLICK_USE_BUFF, coolDown: 60_000);
        // Marks the buff as used this very moment, so its whole cooldown of 60,000 lies ahead and
        // doUseSkill cannot start it.
        buff.lastTimeUseThisSkill = now;
        MapScr.gI().doUseSkill(buff, false);
        Me.updateAutoSkill();
        MapScr.gI().doFire(false);
        Assert.Equal(0, Me.skillPaint.id);
    }

    [Fact]
    public void Auto_play_uses_ticked_buffs_first_and_then_skills_in_turn()
    {
        Set("me auto; monster 10 focus");
        MapScr.listSkillFire = [SkillOf(1, coolDown: 100), SkillOf(2), SkillOf(3, coolDown: 150), SkillOf(49, Skill.S_CLICK_LIVE), null, null, null];
        MapScr.listSkillBuff = [SkillOf(4, Skill.S_CLICK_USE_BUFF), SkillOf(6, Skill.S_CLICK_USE_BUFF, coolDown: 60_000)];
        (MapScr.isAutoSelectSkill, MapScr.isAutoSelectSkillBuff) = ([[true, false, true, true]], [[true, true]]);
        List<int> fired = [];
        // Each round adds 200, more than the cooldowns of 100 and 150. Buff 6 goes first and then
        // has to wait 60,000. Skills 1 and 3 follow, 2 being unticked. The last ticked slot holds
        // the revive skill, which has no use here, so 3 with its 150 is repeated, and then the
        // turn comes back to 1.
        while (fired.Count < 5)
        {
            now += 200;
            Me.updateAutoSkill();
            fired.Add(Me.skillPaint.id);
            Me.dropAttack();
        }
        Assert.Equal([6, 1, 3, 3, 1], fired); // the slowest one fills the gap at the end of the bar
    }

    [Theory]
    [InlineData("monster 10 focus", true)]
    [InlineData("player 10 pk=3 chosen", true)]
    [InlineData("player 10 pk=3 focus striking", true)]
    [InlineData("player 10 pk=3 focus; me hunts", true)]
    [InlineData("player 10 vendetta focus", true)]
    [InlineData("player 10 pk=5 focus; me pk=4", true)]
    [InlineData("player 10 pk=3 focus", false)] // only passed by
    [InlineData("player 10 focus", false)]
    public void Auto_play_without_a_ticked_skill_uses_the_plain_attack(string situation, bool isAttacked)
    {
        Set("me auto; " + situation);
        (MapScr.listSkillFire, MapScr.isAutoSelectSkill) = ([SkillOf(1), null, null, null, null, null, null], [[false]]);
        now += 200;
        Me.updateAutoSkill();
        Me.updateKeyChar();
        // With nothing painted the comparison with 0 is false, so a refused attack and the use of
        // another skill both count as not attacked.
        Assert.Equal(isAttacked, Me.skillPaint?.id == 0);
    }

    [Theory]
    [InlineData("player 10 focus", true)]
    [InlineData("player 10 pk=3 focus", true)]
    [InlineData("player 10 focus dead", false)]
    [InlineData("player 10 focus invisible", false)]
    public void Auto_play_uses_buffs_on_the_targeted_player(string situation, bool isStrengthened)
    {
        Set("me auto; " + situation);
        MapScr.listSkillFire = new Skill[7];
        // Skill 141 is the only one available, as the attack slots are empty.
        MapScr.listSkillBuff = [SkillOf(141, Skill.S_CLICK_USE_BUFF, coolDown: 60_000)];
        MapScr.isAutoSelectSkillBuff = [[true]];
        now += 200;
        Me.updateAutoSkill();
        Assert.Equal(isStrengthened, Me.skillPaint?.id == 141);
    }

    [Theory]
    [InlineData("me picks=0; item 10 type=1; item 10 type=26 template=2; item 150; item 10", "item2")]
    [InlineData("me picks=0 stones=3; item 10 type=26 template=2; item 151; item 150; item 10", "item3")]
    [InlineData("me picks=1; item 10 type=1; item 10 type=25 template=236; item 10 type=2", "item1 item3")]
    [InlineData("me picks=1 map=42; item 10 type=1; item 10 type=19", "item2")]
    [InlineData("me picks=2 task=4; item 10 type=1; item 10 type=27; item 10 type=25 template=209; item 10 type=25 template=210", "item2 item3")]
    [InlineData("me picks=1 laden; item 10 type=1; item 10 type=25; item 10 type=16; item 10 type=19", "item2 item4")]
    [InlineData("item 10; player 10 duel", "nobody")]
    public void Only_wanted_items_are_picked_up_automatically(string situation, string expected)
    {
        Set(situation);
        Me.autoPickItemMap();
        // The second pass must neither repeat a request nor reach further items. The counts below
        // would differ if an item were asked for twice.
        Me.autoPickItemMap();
        Assert.Equal(expected, NamesOf(MapScr.listItemMap.Where(Attempts.isOpen)));
        Assert.Equal(MapScr.listItemMap.Count(Attempts.isOpen), session.Sent.Count);
    }

    [Fact]
    public void A_full_bag_gives_one_notice_each_time_it_fills()
    {
        Set("me laden picks=2; item 10 type=1");
        // An item of type 1 gives no notice although the bag is full and picks is 2; the type 27
        // items below do. The next Set does not mention the bag, which simply stays full.
        Assert.Equal(0, Told());
        Set("item 10 type=27; item 20 type=27");
        Assert.Equal((1, 0), (Told(), Told()));

        // Frees one slot and runs a pick-up so that the change is noticed. Only then does filling
        // the bag again bring a second notice.
        Me.listItemBag[0] = null;
        Told();
        Set("me laden; item 20 type=27");
        Assert.Equal((1, 0), (Told(), Told()));

        // Counts only the notices of its own pass, because it clears the earlier ones first. The
        // clock moves on by 1001 each time, so a result of 0 is not just a second look at the same
        // moment.
        int Told()
        {
            InfoMeObj.clear();
            now += 1001;
            Me.autoPickItemMap();
            return InfoMeObj.infoWaitToShow.Count(notice => notice.s == mText.BAG_FULL);
        }
    }

    [Theory]
    [InlineData(1, "monster 10 focus", "75038900")]
    [InlineData(3, "monster 10 focus", "")]
    [InlineData(3, "player 10 pk=3 focus", "78038B0000000B")]
    [InlineData(1, "player 10 focus", "")]
    [InlineData(2, "me skill=0", "78038AFFFFFFFF")]
    [InlineData(4, "monster 10 focus", "78038CFFFFFFFF")]
    public void A_scroll_works_only_on_the_targets_of_its_kind(int kind, string situation, string request)
    {
        Set(situation);
        // The item's id follows from the kind: kind 1 gives 905, which is the 0389 in 75038900,
        // and the final 00 is the monster's index. Kind 3 gives 038B, followed by player 0000000B.
        // Kinds 2 and 4 send FFFFFFFF in place of a player.
        short id = (short)(904 + kind);
        ManagerDataGame.listQuyenTrucTemplate = [new() { ID = (sbyte)kind, idItemTemplate = id, cooldown = 20 }];
        Me.listItemBag = [new() { template = new(id, ItemGame.T_ORDER, 2, "", "", 0, 0, 0, false) }];
        MapScr.gI().useQuyenTruc(Me.listItemBag[0]);
        MapScr.gI().doFireQuyenTruc();
        // The cooldown of 20 counts in seconds, while the clock runs in milliseconds. At 19,999 it
        // has one millisecond to go, so the second attempt must add nothing to the request.
        ManagerDataGame.listQuyenTrucTemplate[0].lastTime = now - 19_999;
        MapScr.gI().doFireQuyenTruc();
        Assert.Equal(request, session.Bytes);
    }
}

/*
 * Checks what is drawn above and around a character: names, clan and leader labels, the health
 * bar, icons, effects and buffs. The constructor lays out one scene, with the hero at 50 and a
 * second character, other, at 200, both at height 120. A typical test changes some fields, calls
 * fixUpdate, which builds or moves the label objects, and then reads those objects. The test of
 * hidden characters runs whole ticks instead and compares the number of quads painted into list.
 * Much of the state it sets is static, so preparation has to come before the first fixUpdate.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// Names and signs above the characters.
public class LabelTests : CharTest
{
    readonly Char other;
    readonly DrawList list = new();

    public LabelTests()
    {
        // The language is chosen before loadLanguage, which takes no argument. Later tests compare
        // the hero's texts with the strings in mText.
        mText.lang = mText.L_EN;
        mText.loadLanguage();
        Lay(floor);
        // The bar pictures are 152 pixels wide. At four pixels to a unit a full bar measures 38
        // units, the figure on which the health test rests.
        LoadData.sprMonsterHP = [new(new Texture(152, 16), "0"), new(new Texture(152, 16), "1")];
        LoadData.objChar = Doll.Make("stand");
        GameCanvas.isShowUI = true;
        (Me.name, Me.x, Me.y) = ("Ann", 50, 120);
        other = AddOther(200, 120);
    }

    static Sprite Icon(int id) => ManagerImgSmall.getSpr(id).spr;

    [Fact]
    public void Clan_and_leader_labels_are_hidden_with_the_name()
    {
        // The party entry belongs to the character through charID, so the ids must match for the
        // leader label to appear.
        TeamListPopupQor.listParty.Add(new(other.charID, 1, "Bo", 0, 0, 0, false));
        other.cClanName = "Wind";
        // Hidden comes first and shown second, so the loop also proves that hidden labels come
        // back.
        foreach (bool isNamed in new[] { false, true })
        {
            other.paintName = isNamed;
            other.fixUpdate();
            Assert.Equal((isNamed, isNamed), (other.textClanName.obj.Visible, other.textPartyName.obj.Visible));
        }
    }

    [Fact]
    public void The_heros_name_gives_way_to_the_current_activity()
    {
        // Runs fixUpdate before reading, because the text follows the hero's state only when the
        // label is refreshed.
        string shown()
        {
            Me.fixUpdate();
            return Me.textName.obj.Text;
        }

        Assert.Equal("Ann", shown());
        // The states pile up from here: iAutoFire stays 1 to the end, so each later text also
        // proves that it takes precedence over the ones before it.
        Me.iAutoFire = 1;
        Assert.Equal(mText.auto, shown());
        MapScr.startWait();
        // The tick picks the picture of the moving dots: at 8 it is entry 1.
        GameCanvas.gameTick = 8;
        Assert.Equal((mText.PLEASEWAIT_DOT[1], true), (shown(), MapScr.isWaitChar));
        (MapScr.isWaitChar, MapScr.textWaitAction) = (false, "Mining");
        Assert.Equal("Mining 5", shown());
        // textWaitAction is still "Mining" here, so the countdown has to win over it.
        MapScr.timeHoiSinh = 4;
        Assert.Equal($"{mText.hoiSinhSau}4s", shown());
    }

    [Theory]
    [InlineData(false, 0, -46)]
    [InlineData(true, 443, -67)]
    [InlineData(true, 1119, -75)]
    public void A_mount_raises_its_riders_name(bool isRiding, int mount, float top)
    {
        // A mount of 0 leaves the slot empty. The two mounts raise the name from -46 by 21 and by
        // 29 units, so the height depends on the item and not just on riding.
        if (mount > 0) other.listItemThuNuoi[4] = Item(ItemGame.T_MON4, mount);
        other.isThuCuoi = isRiding;
        other.fixUpdate();
        Assert.Equal((top, -other.textName.width() / 2), (other.textName.y, other.textName.x));
    }

    [Fact]
    public void The_target_shows_a_health_bar()
    {
        (Me.charFocus, other.HP, other.maxHP) = (other, 50, 200);
        other.fixUpdate();
        // 50 of 200 is a quarter, so the bar is 38 / 4 = 9.5 units wide. Its x is a centre: the
        // left end of a full bar, 200 - 19 = 181, plus 4, half of 9.5 cut to a whole number.
        Assert.Equal((38 / 4f, 200 - 19 + 4, 78), (Char.sprLine.obj.Size.X * 100 / 4, Char.sprLine.x, Char.sprLine.y));
        // The bar pushes the name 7 units up, from -46 to -53.
        Assert.Equal(-53, other.textName.y);

        // The character is still the hero's focus, so fixUpdate must not bring back the bar that
        // hideHP has just removed. The name object is dropped altogether, hence null.
        other.isVeiled = true;
        Char.hideHP();
        other.fixUpdate();
        Assert.False(Char.sprLine.obj.Visible);
        Assert.Null(other.textName);
    }

    [Fact]
    public void A_menu_hides_the_leader_label()
    {
        TeamListPopupQor.listParty.Add(new(Me.charID, 1, "Ann", 0, 0, 0, false));
        Me.fixUpdate();
        Assert.True(Me.textPartyName.obj.Visible);
        // The hero still leads the party, so the open menu alone must hide the label.
        GameCanvas.menu = new();
        Me.fixUpdate();
        Assert.False(Me.textPartyName.obj.Visible);
    }

    // The state of a duel, a sworn enemy, the PK mode, and the icon above the character.
    [Theory]
    [InlineData(0, -9999, 0, -1)]
    [InlineData(10, -9999, 3, 1117)]
    [InlineData(30, -9999, 3, 1121)]
    [InlineData(40, -9999, 0, 1126)]
    [InlineData(0, 5, 4, 1122)]
    [InlineData(0, -9999, 5, 1241)]
    public void One_icon_shows_a_duel_a_vendetta_or_the_PK_mode(int result, int hunter, int pkMode, int icon)
    {
        (other.resultTest, other.killCharId, other.tPk) = ((sbyte)result, hunter, (sbyte)pkMode);
        other.fixUpdate();
        // An icon of -1 stands for none. The rows with 10 and 30 share PK mode 3 but expect
        // different icons, so there the duel's state decides and not the mode.
        if (icon == -1) Assert.Null(other.imgTyThy);
        else Assert.Same(Icon(icon), other.imgTyThy.obj.Sprite);
    }

    [Fact]
    public void Effects_are_shown_in_a_row_and_buffs_beside_the_name()
    {
        // Two effects stand 12 units apart, centred on the character at -6 and 6, and 10 units
        // above the name.
        other.listEff.Add(Effect(1, 1, icon: 11));
        other.listEff.Add(Effect(2, 3, icon: 12));
        // Six buffs are added but five places are expected, so 25 is left out. Removing the
        // unknown 99 changes nothing, and removing 21 leaves -1 in its place: the others neither
        // move up nor fill the gap.
        for (int id = 20; id < 26; id++) other.addEffBuff(id);
        other.removeEffBuff(99);
        other.removeEffBuff(21);
        other.fixUpdate();
        Assert.Equal((-6, 6, -56), (other.imgEffBong.x, other.imgEffChoang.x, other.imgEffBong.y));
        Assert.Equal([20, -1, 22, 23, 24], other.listIdRenderBuff);
        // Buffs start 10 units to the left of the name's left end, so their place changes with the
        // length of the name.
        Assert.Equal(-other.textName.width() / 2 - 10, other.listRenderBuff[0].x, 0.01);
    }

    [Fact]
    public void In_a_crowd_only_the_name_follows_the_character()
    {
        // fixUpdateNameHP makes the name and moves the character without building the body, so
        // objSpine stays null until the full fixUpdate.
        other.fixUpdateNameHP();
        other.x += 3;
        other.fixUpdateNameHP();
        Assert.Equal((true, null), (other.textName.obj.ActiveInTree, other.objSpine));
        Assert.Same(other.obj, other.textName.obj.Parent);
        Assert.Equal(203, other.shownPlace().X, 0.01);
        other.fixUpdate();
        Assert.True(other.objSpine.ActiveInTree);
    }

    /// <summary>
    /// Serves as an index into listEffect too, so it has to stay below the 99 entries which the
    /// test of hidden characters puts there.
    /// </summary>
    const int FLASH = 60;

    /// <summary>What is drawn at a character besides the body.</summary>
    public static TheoryData<string, Action<Char>> Traces => new()
    {
        { "a hit", c => c.doInjure(5, 0, false, 0, true, false) },
        { "a cure", c => c.startFlyText("+5", c.x, c.y, 0, -2, FlyTextObjMap.GREEN) },
        { "a remark", c => ChatPopupEff.addChatPopup("Here I am", 100, c) },
        { "an effect", c => SmallEff.addEffect(FLASH, c, 9) },
        { "dust", c => c.startEffBuocChan(1, c.x, c.y) },
        { "an attack", c => c.setSkillPaint(Swing, 0) },
        { "an attack on the character", c => AttackFromBeside(c) },
        { "a shot at the character", c => _ = new ArrowObj(Me, ArrowLooks.ARROW, c) { ax = c.x - 150, ay = c.y } },
        { "a monster's shot at the character", c => ArrowEff.addArrowEff(false, new(), null, c, FLASH, c.x - 150, c.y, 1) },
        { "a monster's dart at the character", c => MonsterDartObj.addMonsterDart(c.x - 150, c.y, false, new(), null, c, FLASH) },
        { "a companion", c => c.sumonQuyenTruc = new() { parent = c, name = "Linh", x = c.x + 30, y = c.y } },
        { "a clone", c => AddOther(c.x + 30, c.y, -1_200_000_007).ownerID = c.charID },
    };

    /// <summary>
    /// Each read builds a new object, so no two attacks share one. The flash belongs to the first
    /// of the three steps.
    /// </summary>
    static SkillPaint Swing => new() { effId = FLASH, skillStand = [new() { effSId = [FLASH, 0, 0] }, new(), new()] };

    static void AttackFromBeside(Char c)
    {
        // The attacker with id 8 is reused if present. The test adds it beforehand, so its own
        // quads are already in both base counts and do not pass for a trace.
        Char attacker = MapScr.getCharInMap(8) ?? AddOther(c.x - 40, c.y, 8);
        attacker.setSkillPaint(Swing, 0);
        (attacker.charFocus, attacker.listAttackChar) = (c, [c]);
        attacker.setAttack();
        // The swing is dropped once setAttack has run, so what remains to be counted comes from
        // the attack and not from the attacker's pose.
        attacker.skillPaint = null;
    }

    [Theory]
    [MemberData(nameof(Traces))]
    public void Hidden_characters_leave_no_visible_trace(string trace, Action<Char> leave)
    {
        LoadData.zoomEff = 1;
        GameCanvas.objGame = mUILib.CreatePanel(Stage.Canvas, 0, 0, 512, 288, "Game");
        LoadData.sprPopupChat = [Icon(1), Icon(2)];
        // Picture 988 gets a real sprite because the dust and the effects below are drawn with it;
        // an effect without a picture would add no quads.
        ManagerImgSmall.getSpr(988).spr = Resources.Sprite("ingame/imageSM/img988");
        LoadData.sprEffWalk = [.. Enumerable.Repeat(Icon(988), 9)];
        // Enumerable.Repeat puts the same object in all 99 places, so a change to one effect's
        // data would change them all.
        ManagerDataGame.listEffect = [.. Enumerable.Repeat(new EffectCharPaintObj { countUpdate = 9, arrEfInfo = [new() { idImg = 988 }, new() { idImg = 988 }] }, 99)];
        AddOther(160, 120, 8);

        // Two base counts come first, hidden and visible. The trace must then add quads while the
        // character is visible, vanish when it is hidden, and not appear when it is left again on
        // the hidden character.
        other.isVeiled = true;
        int unseen = quads();
        other.isVeiled = false;
        int seen = quads();
        leave(other);
        Assert.True(quads() > seen, trace);
        other.isVeiled = true;
        Assert.Equal(unseen, quads());
        leave(other);
        Assert.Equal(unseen, quads());

        // The highest number of quads in one of 12 ticks.
        int quads()
        {
            int most = 0;
            for (int tick = 0; tick < 12; tick++)
            {
                // The order is that of a game tick: logic, then placing, then painting. The
                // maximum of 12 ticks is taken because a short or blinking effect is missing from
                // some of them.
                Tick();
                MapScr.listCharInMap.ForEach(c => c.update());
                // Looping over a copy lets an effect remove itself from the list during its
                // update.
                Effect02.vEffect2.ToList().ForEach(effect => effect.update());
                ArrowObj.list.ToList().ForEach(arrow => arrow.update());
                MapScr.listCharInMap.ForEach(c => c.fixUpdate());
                Effect02.vEffect2.ToList().ForEach(effect => effect.fixUpdate());
                ArrowObj.list.ToList().ForEach(arrow => arrow.paint());
                Resources.Finish();
                Painter.Paint(list);
                most = Math.Max(most, list.Quads);
            }
            return most;
        }
    }

    [Fact]
    public void A_hidden_hero_and_the_helpers_are_half_transparent()
    {
        (Me.charID, Me.isVeiled) = (1, true);
        Char clone = AddOther(20, 120, -1_200_000_001);
        clone.ownerID = Me.charID;
        // The companion is not updated here directly: its label and body have to come from the
        // hero's own fixUpdate.
        Me.sumonQuyenTruc = new() { parent = Me, name = "Ann", isMe = true, x = 80, y = 120 };
        Me.fixUpdate();
        clone.fixUpdate();
        Assert.All([Me, clone, Me.sumonQuyenTruc], c => Assert.Equal((true, 0.5f), (c.textName.obj.ActiveInTree, c.skeAnim.Alpha)));
    }

    [Fact]
    public void Effects_on_an_invisible_character_are_hidden()
    {
        LoadData.zoomEff = 1;
        other.listEff.AddRange([Effect(56, 9), Effect(2, EffectTemplate.STUN), Effect(7, 7)]);
        Assert.Equal(3, countSigns());
        other.isVeiled = true;
        Assert.Equal(0, countSigns());

        int countSigns()
        {
            other.update();
            other.fixUpdate();
            DisplayObject[] signs = [other.effThieuDotTavrix?.obj.gameobject, other.imgLockAttack?.obj, other.imgEffBatTu?.obj];
            // A sign that was never created is null and counts as hidden. A WorldSprite may be
            // active in the tree and still be switched off, so its Visible is checked as well.
            return signs.Count(sign => sign is { ActiveInTree: true } and not WorldSprite { Visible: false });
        }
    }
}

/*
 * Checks which skins a character wears, which animation plays, who is hit by a click, and how
 * mounts, auras and gravestones follow the state of their character. Doll.Make supplies skeletons
 * that have just the named animations and skins, and most looks are measured by counting the quads
 * painted. Person creates another player, Parts rebuilds and measures the body, Request drives the
 * animations from short strings, and Mount equips a mount. State set on a character reaches the
 * screen through fixUpdate, so tests call it before they look.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

// The looks and animations of characters.
public class BodyTests : CharTest
{
    const string Moves = "stand move jump fall injure ride attack_sword", HeroMoves = "Idle Run Jump_Falling Jump_Down Walk ride Jutsu1 Skill10 Skill40_start Skill40_loop Skill40_end";

    readonly DrawList list = new();

    public BodyTests()
    {
        Lay(floor);
        LoadData.zoomEff = 1;
    }

    /// <summary>
    /// A look depends on class, gender and hair, so these get fixed values here, and a test changes
    /// only what it is about. All persons start at the same spot, on the ground line at 120.
    /// </summary>
    static Char Person(int classId, int gender = 1)
    {
        Char c = AddOther(100, 120);
        (c.classChar, c.cgender, c.hair, c.classMainID) = (new() { classId = classId }, gender, 1, (sbyte)classId);
        return c;
    }

    /// <summary>
    /// Puts in skeletons that have only the given skins and rebuilds the body from them. A skin
    /// that the character wears but the skeleton lacks adds no quad, so the result is how many of
    /// the given skins are worn. Some tests call it just to get a body and ignore the number.
    /// </summary>
    int Parts(Char c, IEnumerable<string> skins)
    {
        LoadData.objChar = Doll.Make(Moves, skins);
        LoadData.objCharZorvek = [Doll.Make(HeroMoves, skins), Doll.Make(HeroMoves, skins)];
        c.refreshSpine();
        c.fixupdateChar();
        return Parts(c);
    }

    /// <summary>
    /// Paints the scene with and without the body and returns the difference, so that the map,
    /// names and other characters cancel out. The first count has to be saved, because the second
    /// Paint fills the same list anew.
    /// </summary>
    int Parts(Char c)
    {
        Resources.Finish();
        Painter.Paint(list);
        int all = list.Quads;
        c.objSpine.Active = false;
        Painter.Paint(list);
        c.objSpine.Active = true;
        return all - list.Quads;
    }

    /// <summary>
    /// The skins of a row are the complete look: the test also demands that no skin from the other
    /// rows appears. A row changes a person of gender 1 with hair 1, whose plain look is M_HEAD_1
    /// M_LEG_1 M_ARMOR_1 and the weapon of the class. Weapon level 0 shows no weapon, and isHideFS
    /// brings back the plain legs under costume 39.
    /// </summary>
    static readonly (Action<Char> Dress, int ClassId, string Skins)[] looks =
    [
        (c => c.hair = 5, 1, "M_HEAD_5 M_LEG_1 M_ARMOR_1 WEAPON_SWORD_1"),
        (c => (c.cgender, c.levelLeg, c.levelBody, c.levelWP) = (0, 3, 4, 0), 1, "F_HEAD_1 F_LEG_3 F_ARMOR_4"),
        (c => c.idFashion[1] = 39, 2, "M_HEAD_1 LEG_B_RONIN M_ARMOR_1 WEAPON_SURIKEN_1"),
        // The costume changed after the list of worn items was read.
        (c => (c.listItemFushion, c.idFashion[1]) = ([null, Item(ItemGame.T_QUAN_FASHION, 695), null, Item(ItemGame.T_VK_FASHION, 967)], 39), 2,
            "M_HEAD_1 LEG_B_RONIN M_ARMOR_1 WEAPON_SURIKEN_1"),
        (c => (c.idFashion[1], c.isHideFS) = (39, true), 2, "M_HEAD_1 M_LEG_1 M_ARMOR_1 WEAPON_SURIKEN_1"),
        (c => (c.idFashion[3], c.levelWPFashion) = (34, 5), 4, "M_HEAD_1 M_LEG_1 M_ARMOR_1 WEAPON_BOW_11_lv2"),
        (c => c.idFashion[3] = 34, 4, "M_HEAD_1 M_LEG_1 M_ARMOR_1 WEAPON_BOW_11_lv0"),
        (c => c.aoChoangID = 2, 8, "M_HEAD_1 M_LEG_1 M_ARMOR_1 WEAPON_FLUTE_1 BACK_CLOAK_3 FRONT_CLOAK_3"),
        (c => (c.aoChoangID, c.typeAoChoang) = (2, 1), 8, "M_HEAD_1 M_LEG_1 M_ARMOR_1 WEAPON_FLUTE_1"),
        (c => c.aoChoangID = 2, 9, "Normal"),
        (c => c.isAura = true, 10, "Karvel"),
        // A class that is newer than this client.
        (_ => { }, 11, "M_HEAD_1 M_LEG_1 M_ARMOR_1 WEAPON_SWORD_1"),
    ];

    [Fact]
    public void The_hero_is_drawn_in_front_of_later_arrivals()
    {
        LoadData.objChar = Doll.Make(Moves, "M_HEAD_1");
        (Me.x, Me.y, Me.classChar, Me.cgender, Me.hair) = (100, 120, new() { classId = 1 }, 1, 1);
        GameCanvas.isShowUI = false; // no names
        Me.fixUpdate();
        Resources.Finish();
        float mine = FrontX();
        Char other = Person(1);
        other.x = 105;
        other.fixUpdate();
        Assert.Equal(mine, FrontX());

        // A counter-check: without the hero the last vertex belongs to the other character at 105,
        // so the equality above could not have come about by chance.
        Me.obj.Active = false;
        Assert.NotEqual(mine, FrontX());

        float FrontX()
        {
            // What is painted last lies in front, so the last vertex belongs to the frontmost
            // thing.
            Painter.Paint(list);
            return list.Vertices[^1].X;
        }
    }

    [Fact]
    public void A_click_in_a_crowd_selects_the_frontmost_character()
    {
        LoadData.objChar = Doll.Make(Moves, "M_HEAD_1");
        LoadData.sprMonsterHP = [new(new Texture(152, 16), "0"), new(new Texture(152, 16), "1")];
        Char[] people = [Person(1), Person(1), Person(1)];
        people[2].x += 10;
        foreach (Char c in people) c.fixUpdate();
        // The click is at 100, where all three can be hit although the last one stands at 110. The
        // latest arrival is in front and wins.
        Assert.Equal(people[2], Clicked());

        // The new body is placed in front of the existing ones, so the first person now gets the
        // click.
        people[0].refreshSpine(); // another hat
        people[0].fixUpdate();
        Assert.Equal(people[0], Clicked());

        // A dead character is passed over, and the click falls to the next one behind.
        people[0].setStatus(Char.S_DEAD);
        people[0].fixUpdate();
        Assert.Equal(people[2], Clicked());

        // Above the other characters' heads.
        people[1].isThuCuoi = true;
        // Riding lifts the area that can be clicked, so a point 45 above the ground belongs to the
        // rider alone.
        Assert.Equal(people[1], Clicked(above: 45));

        // This character stands behind another, but is partly visible.
        people[1].isThuCuoi = false;
        LoadMapgame.updateCamera();
        Resources.Finish();
        // Unlike the clicks before, this one comes after the scene has been painted, so that it
        // can be judged by what is visible at the point.
        Painter.Paint(list);
        Assert.Equal(people[1], Clicked(above: 1));
    }

    /// <summary>
    /// Takes a point on the map, a height above the ground line at 120, and subtracts the camera's
    /// corner to get the point on the screen. With the defaults that is (100, 110) on the map.
    /// Returns whom the hero has in focus afterwards.
    /// </summary>
    static Char Clicked(int above = 10, int x = 100)
    {
        ClickAt(x - (int)LoadMapgame.cm.X, 120 - above - (int)LoadMapgame.cm.Y);
        return Me.charFocus;
    }

    [Fact]
    public void A_click_on_a_mount_selects_its_rider()
    {
        LoadData.objChar = Doll.Make(Moves, "M_HEAD_1");
        LoadData.sprMonsterHP = [new(new Texture(152, 16), "0"), new(new Texture(152, 16), "1")];
        Char rider = Person(1), bystander = Person(1);
        Mount(rider, 443);
        // The bystander was created later and is therefore in front. It stands at 108, and the
        // click at 98 is just above the ground, where the mount's body is.
        bystander.x += 8;
        now += 7001; // long enough to mount
        for (int i = 0; i < 2; i++)
            foreach (Char c in new[] { rider, bystander })
            {
                c.update();
                c.fixUpdate();
            }
        LoadMapgame.updateCamera();
        Resources.Finish();
        Painter.Paint(list);
        Assert.Equal(rider, Clicked(above: 1, x: 98));
    }

    [Fact]
    public void Characters_show_exactly_their_own_skins()
    {
        HashSet<string> all = [.. looks.SelectMany(look => look.Skins.Split(' '))];
        foreach ((Action<Char> dress, int classId, string skins) in looks)
        {
            Char c = Person(classId);
            dress(c);
            string[] own = skins.Split(' ');
            // The skeleton first offers the row's own skins, which must all show, then all the
            // others, of which none may. The skins stand on both sides of the comparison only so
            // that a failure names its row.
            Assert.Equal((skins, own.Length, 0), (skins, Parts(c, own), Parts(c, all.Except(own))));
        }
    }

    [Theory]
    [InlineData(4, "attack_bow")]
    [InlineData(11, "attack_sword")]
    public void Every_class_has_an_attack_animation_even_an_unknown_one(int classId, string anim)
    {
        Char c = Person(classId);
        c.skillPaint = new();
        // The rows differ in nothing but the class. Class 11 is unknown and falls back to the
        // sword.
        Assert.Equal(anim, c.getNameSKill());
    }

    // A costume replaces the item worn at the same part.
    [Theory]
    [InlineData(-1, "M_HEAD_1 M_HAT_3 M_LEG_1 M_ARMOR_1 M_GLOVES_6", "M_SHOES_1")]
    [InlineData(39, "HEAD_B_RONIN M_LEG_1 M_ARMOR_1 M_GLOVES_6", "M_HEAD_1 M_HAT_3")]
    public void The_heros_hat_shoes_and_gloves_are_drawn(short costume, string worn, string others)
    {
        (Me.x, Me.y, Me.classChar, Me.cgender, Me.hair, Me.idFashion[0]) = (100, 120, new() { classId = 1 }, 1, 1, costume);
        // One more than T_BODY_MAX, so that this number is itself a valid index.
        Me.listItemBody = new ItemGame[ItemGame.T_BODY_MAX + 1];
        Me.listItemBody[ItemGame.T_NON] = Item(ItemGame.T_NON, level: 20);
        Me.listItemBody[ItemGame.T_GANGTAY] = Item(ItemGame.T_GANGTAY, level: 59);
        string[] skins = worn.Split(' ');
        // Level 20 shows hat 3 and level 59 gloves 6: the tens of the level plus one. Costume 39
        // takes the place of head and hat but leaves the gloves. No shoes are worn, so their skin
        // must not count.
        Assert.Equal((skins.Length, 0), (Parts(Me, skins), Parts(Me, others.Split(' '))));
    }

    [Fact]
    public void Another_players_hat_shows_only_on_the_players_sheet()
    {
        Skeleton body = ((ISkeletonObject)Doll.Make(Moves, "M_HEAD_1", "M_HAT_3").Create()).Skeleton;
        Char c = Person(1);
        c.listItemBody = new ItemGame[ItemGame.T_BODY_MAX + 1];
        c.listItemBody[ItemGame.T_NON] = Item(ItemGame.T_NON, level: 20);
        // The head alone gives one quad, head and hat give two. The character is the same, only
        // the method that collects the skins differs.
        Assert.Equal((1, 2), (Worn(c.addSkinChar), Worn(c.addSkinOfSheet)));

        int Worn(Action<SkeletonData, Skin> dress)
        {
            // A fresh skin for each call, so that nothing from the first look is carried into the
            // second.
            Skin skin = new("look");
            dress(body.Data, skin);
            Char.wear(body, skin);
            Resources.Finish();
            list.Begin(100, 100);
            body.Draw(list, Matrix3x2.Identity, Color.White);
            return list.Quads;
        }
    }

    // Requests one after the other, "!" for an attack, "1" for one that plays once, "." for the time until it is over, "#" for a new body.
    [Theory]
    [InlineData("stand move", "move")]
    [InlineData("stand attack_sword! move", "attack_sword")]
    [InlineData("stand attack_sword! . move", "move")]
    [InlineData("move # move", "move")]
    [InlineData("jump stand", "stand")]
    [InlineData("injure1 stand", "stand")]
    [InlineData("attack_sword! injure1", "attack_sword")]
    public void Animation_requests_wait_for_an_attack(string requests, string plays)
    {
        Char c = Person(1);
        Parts(c, ["M_HEAD_1"]);
        // An attack holds back both a looping and a single animation until its time is over, while
        // injure and jump give way at once. After a new body the same request must start again,
        // although its name has not changed.
        foreach (string request in requests.Split(' ')) Request(c, request);
        Assert.Equal(plays, c.skeAnim.AnimationName);
    }

    [Fact]
    public void A_second_jump_restarts_the_animation()
    {
        LoadData.objChar = Doll.Make(Moves);
        (Me.x, Me.y) = (100, 120);
        Me.fixupdateChar();
        Play("U1");
        TrackEntry first = Me.trackEntry;
        Play(".27");
        // While the jump lasts its entry must stay the same object. The second jump has the same
        // name, so only the reference can tell that it started anew.
        Assert.Same(first, Me.trackEntry);
        Play("U1");
        Assert.Equal("jump", Me.trackEntry.Name);
        Assert.NotSame(first, Me.trackEntry);
    }

    // A report may come a little later than the character reaches the end of the last one.
    [Fact]
    public void Another_player_keeps_running_between_two_reports()
    {
        Char c = Person(1);
        Parts(c, ["M_HEAD_1"]);
        List<string> played = [];
        foreach (int x in new[] { 110, 120 })
        {
            c.moveTo(x, 120, 0, 0);
            Step(8);
        }
        // Covers sixteen ticks of 20 ms with a report before the first and the ninth: no stand may
        // slip in between.
        Assert.Equal(["move"], played.Distinct());
        // Without a third report the character comes to rest within these four ticks.
        Step(4);
        Assert.Equal("stand", played[^1]);

        void Step(int ticks)
        {
            for (int i = 0; i < ticks; i++)
            {
                now += 20;
                c.update();
                played.Add(c.skeAnim.AnimationName);
            }
        }
    }

    /// <summary>
    /// Turns one word of a story into calls. A last "!" or "1" is cut off and stops the looping,
    /// and "!" also marks an attack: "Skill10!" becomes Skill10, once, as an attack, "injure1"
    /// becomes injure, once, and "move" loops. A name that itself ends in 1, such as Jutsu1, cannot
    /// be requested, since it would lose its digit.
    /// </summary>
    static void Request(Char c, string request)
    {
        if (request == ".")
        {
            // Five seconds outlast the dolls' animations; the fixUpdate after it reacts to the
            // end.
            c.skeAnim.Advance(5);
            c.fixUpdate();
        }
        else if (request == "#")
        {
            c.refreshSpine();
            c.fixupdateChar();
        }
        else c.setAnim(request.TrimEnd('!', '1'), request[^1] is not ('!' or '1'), request.EndsWith('!'));
    }

    [Fact]
    public void An_awakening_follows_the_attack_and_delays_the_next_run()
    {
        Char c = Person(9);
        Parts(c, ["Normal"]);
        Request(c, "Skill10!");
        c.isAura = true;
        // The attack is still playing, so the awakening is only noted and starts when the attack
        // has ended.
        c.setHienNhan(true);
        Assert.Equal("Skill10", c.skeAnim.AnimationName);
        Request(c, ".");
        Assert.True(c.isDangThiChien());
        c.setStatus(Char.S_RUN);
        Request(c, "Run");
        // Both the run state and its animation are refused while the awakening plays, here as
        // Jutsu1.
        Assert.Equal((Char.S_STAND, "Jutsu1"), (c.statusM, c.skeAnim.AnimationName));
        Request(c, ".");
        Request(c, "Run");
        Assert.Equal("Run", c.skeAnim.AnimationName);
    }

    // Requests as above; "+" and "-" begin and end the awakening, "x" is death, "^" revival, "o" another map, and "&" the next attack.
    [Theory]
    [InlineData("Skill40_start! + .", false, false)]
    [InlineData("Skill40_start! + . .", true, false)]
    [InlineData("Skill40_loop + . .", true, false)]
    [InlineData("Skill40_end! + . .", false, true)]
    [InlineData("Skill10! + - .", false, false)]
    [InlineData("+ - Run", false, false)]
    [InlineData("+ & .", false, true)]
    [InlineData("Skill10! + x .", false, false)]
    [InlineData("Skill10! + x ^ .", true, false)]
    [InlineData("Skill10! + x - ^ Skill10! .", false, false)]
    [InlineData("Skill10! + o Skill10! .", false, true)]
    public void An_awakening_waits_for_a_free_body_unless_it_has_ended(string story, bool isDancing, bool isAwake)
    {
        Char c = Person(10);
        // The doll has no skin but Karvel, which this class wears only once it is awake. Parts
        // therefore gives 1 for awake and 0 for everything before, the awakening's own animation
        // included.
        Parts(c, ["Karvel"]);
        foreach (string step in story.Split(' '))
            switch (step)
            {
                case "+" or "-":
                    // The aura is set before setHienNhan is called, as in the test above.
                    c.isAura = step == "+";
                    c.setHienNhan(c.isAura);
                    break;
                // Death does not cancel a waiting awakening: it begins after the revival, unless
                // "-" came in between.
                case "x": c.startDie(100, 120); break;
                case "^": c.reviveAt(100, 120); break;
                // Leaving the map drops the wait but not the aura: the next body is awake without
                // the animation.
                case "o": c.close(); break;
                case "&":
                    // An attack cuts the animation short and leaves the character awake.
                    c.isAttackByAnim = true;
                    c.fixUpdate();
                    break;
                default: Request(c, step); break;
            }
        Assert.Equal((isDancing, isAwake ? 1 : 0), (c.isDangThiChien(), Parts(c)));
    }

    // The animation has a start, a loop until the rush arrives, and an end.
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_rush_ends_with_or_without_a_target(bool hasTarget)
    {
        Char c = Person(10);
        Parts(c, ["Normal"]);
        c.charFocus = hasTarget ? Me : null;
        Request(c, "Skill40_start!");
        Request(c, ".");
        // The loop must give way to the end also when there is nobody to reach, or the character
        // would stay in the rush.
        for (int i = 0; i < 3; i++) c.fixUpdate();
        Assert.Equal("Skill40_end", c.skeAnim.AnimationName);
        Request(c, ".");
        // Accepted only because the end of the rush has released the body.
        Request(c, "Idle");
        Assert.Equal("Idle", c.skeAnim.AnimationName);
    }

    /// <summary>
    /// Equips the mount in slot 4 and registers a doll under the same id, by which the mount's
    /// skeleton is found. A second call replaces the item but keeps the earlier doll, so a test can
    /// change between two mounts.
    /// </summary>
    void Mount(Char c, int id, int sys = 0)
    {
        ItemGame mount = Item(ItemGame.T_MON4, id);
        (mount.sys, mount.options) = (sys, [new() { param = 900, optTemplate = new() { id = 66 } }]);
        c.listItemThuNuoi[4] = mount;
        LoadData.listThuNuoi.Add(new(Doll.Make("idle run jump fall", "default", "lv2").Create(), id));
    }

    [Fact]
    public void A_character_mounts_after_a_rest_and_sits_on_the_back()
    {
        GameCanvas.perScale = 1;
        Char c = Person(0);
        Mount(c, 689, 2);
        Parts(c, ["M_HEAD_1"]);
        now += 7001;
        c.update();
        c.fixUpdate();
        c.update();
        c.fixUpdate();
        Assert.True(c.isThuCuoi);
        Assert.Equal(("ride", "idle", 3f), (c.skeAnim.AnimationName, c.skeAnimThuCuoi.AnimationName, c.getSpeed()));
        c.setAnim("jump", false, false);
        c.skeAnimThuCuoi.Advance(5);
        TrackEntry jump = c.skeAnimThuCuoi.Current;
        c.setAnim("jump", false, false);
        // A repeated jump must not restart the mount's animation, even when it has played to its
        // end.
        Assert.Same(jump, c.skeAnimThuCuoi.Current);

        float unit = GameCanvas.perWScreen * GameMidlet.zoomLevel;
        Assert.Equal(0.1f, c.objSpine.X, 4);
        // The sum in brackets is -10 units, added to an offset of 0.4. Its 1.5 is the same by
        // which the mount is shifted against the character in the next check.
        Assert.Equal(0.4f + (1.5f - 2.5f - 9) * unit, c.objSpine.Y, 4);
        Assert.Equal(1.5f * unit, c.objThuNuoi.gameobject.WorldPosition.Y - c.obj.WorldPosition.Y, 4);

        c.startEffBuocChan(1, 90, 120);
        c.fixUpdate();
        Assert.Same(LoadData.sprEffWalk[0], c.imgDust.obj.Sprite);

        // Fetched before close, to show that this same object stays in use on the next map and
        // follows the character's three steps.
        DisplayObject mount = c.objThuNuoi.gameobject;
        c.close();
        c.x += 3;
        c.fixUpdate();
        Assert.True(mount.ActiveInTree);
        Assert.Equal(c.obj.WorldPosition.X, mount.WorldPosition.X);

        c.isVeiled = true;
        c.fixUpdate();
        c.update();
        // Becoming invisible ends the ride, hides the mount and makes the body fully transparent.
        Assert.Equal((false, false, 0f), (c.isThuCuoi, c.objThuNuoi.gameobject.Active, c.skeAnim.Alpha));
        c.isVeiled = false;
        c.fixUpdate();
        Assert.Equal(1, c.skeAnim.Alpha);
    }

    [Fact]
    public void A_new_mount_replaces_the_one_being_ridden()
    {
        LoadData.objChar = Doll.Make(Moves);
        Mount(Me, 689);
        // Keeps the first mount's item, since the next call overwrites slot 4. It then lies in the
        // bag while the second is ridden.
        ItemGame next = Me.listItemThuNuoi[4];
        Mount(Me, 443);
        (Me.listItemBag, Me.isThuCuoi) = ([next], true);
        Me.fixUpdate();
        // Held here because objThuNuoi refers to the new mount after the change.
        DisplayObject old = Me.objThuNuoi.gameobject;
        Me.useItem(0);
        Me.fixUpdate();
        Assert.Equal((689, false), (Me.idTempThuCuoi, old.Active));
    }

    [Fact]
    public void An_auras_eye_is_hidden_on_invisible_and_dead_characters()
    {
        (LoadData.objCharAura, LoadData.objCharEye) = (Doll.Make("stand_fire"), Doll.Make("eye_fire"));
        Char c = Person(1);
        c.isAura = true;
        Parts(c, ["M_HEAD_1"]);
        c.isVeiled = true;
        c.fixUpdate();
        Assert.Equal(0, c.skeAnimEye.Alpha);
        // Made visible again first, so that death alone can be what hides the eye.
        c.isVeiled = false;
        c.startDie(100, 120);
        c.fixUpdate();
        Assert.False(c.objEyeAura.Active);
    }

    [Fact]
    public void Only_a_gravestone_is_drawn_for_a_dead_character()
    {
        Char c = Person(1);
        Parts(c, ["M_HEAD_1"]);
        c.setStatus(Char.S_DEAD);
        c.fixUpdate();
        Assert.Equal((false, true), (c.objSpine.Active, c.imgDead.obj.Visible));
        c.liveFromDead();
        c.fixUpdate();
        Assert.True(c.objSpine.Active);
        // The gravestone is given up on revival, not merely hidden as the body was during death.
        Assert.Null(c.imgDead);
    }
}

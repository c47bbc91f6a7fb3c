/*
 * Runs payloads written as text notation in Blobs through the create methods of DownloadPopupQor,
 * then compares the static tables they fill, mostly in ManagerDataGame, with the expected numbers
 * and texts. The tables outlast a test, so a test parses its own payload, or clears the cache and
 * stores its own record, before it looks. Paint records take a second step after createData, while
 * decorations and monsters are read from records kept by RmsQor. The last test takes five kinds of
 * payload, feeds each one cut at all shorter lengths, and expects the tables to compare equal
 * afterwards.
 */
namespace Kessar.Tests;

// How each payload of the game data is read.
public class LayoutTests : StartedTest
{
    /// <summary>
    /// Fetched once for the class, so the tests here share one parser; its results are read from
    /// static tables rather than from this object.
    /// </summary>
    static readonly DownloadPopupQor sync = DownloadPopupQor.gI();

    [Fact]
    public void Data_fills_the_general_tables()
    {
        // Head and tail together form one payload. The tail carries the newest tables, which a
        // payload may lack, as the next test shows.
        sync.createData(Wire.Reader(Blobs.DataHead + Blobs.DataTail));

        Assert.Equal(7, DownloadPopupQor.vcData);
        Assert.Equal([[5, 6]], ManagerDataGame.tasks);
        Assert.Equal([[200, 1]], ManagerDataGame.mapTasks);
        Assert.Equal([100L, 200, 300], ManagerDataGame.exps);
        // Each of these tables holds a single entry equal to its place in the row, so two tables
        // read in the wrong order show up as two wrong numbers. Assert.Single also fails on an
        // empty or longer table. The 14 is left out because it belongs to GEM_YEN_UP, a plain
        // number that is checked below.
        Assert.Equal(Enumerable.Range(1, 19).Except([14]),
            new[]
            {
                ManagerDataGame.crystals, ManagerDataGame.upClothe, ManagerDataGame.upAdorn, ManagerDataGame.upWeapon, ManagerDataGame.coinUpCrystals,
                ManagerDataGame.coinUpClothes, ManagerDataGame.coinUpAdorns, ManagerDataGame.coinUpWeapons, ManagerDataGame.goldUps,
                ManagerDataGame.maxPercents, ManagerDataGame.khamGem, ManagerDataGame.price_gem, ManagerDataGame.GEM_EXP_LUYEN,
                ManagerDataGame.price_gem_thao, ManagerDataGame.price_xu_got, ManagerDataGame.crystals_Kham, ManagerDataGame.upHoaThan,
                ManagerDataGame.coinUpHoaThan,
            }.Select(Assert.Single));
        Assert.Equal([100, 200], ManagerDataGame.GEM_EXP_UP);
        Assert.Equal(14, ManagerDataGame.GEM_YEN_UP);
        Assert.Equal([[1, 2], []], ManagerDataGame.optTinhLuyen);
        Assert.Equal([1, 2, 3], Assert.Single(ManagerDataGame.NUMBER_TRUC_TINHLUYEN));
        Assert.Equal((10, 50), (ManagerDataGame.PRICE_TRUC_TINH_LUYEN[0], ManagerDataGame.PER_TRUC_TINH_LUYEN[0]));
        Assert.Equal((1, 2, 3, 4), (Char.MANH_GHEP_VK_FS[0], Char.DA_GHEP_VK_FS[0], Char.LUONG_GHEP_VK_FS[0], Char.YEN_GHEP_VK_FS[0]));
        Assert.Equal([735], Char.itMe().ID_ITEM_TRUC_LUYEN);
        Assert.Equal([65, 66], ItemGame.OPTION_NAME_NGOC);

        TaskPhuTemplate quest = ManagerDataGame.getTaskPhu(0);
        Assert.Equal(("Rats", 7, 9, "Bring them"), (quest.name, quest.npc[0], quest.monster[0], quest.note));
        // 187 is beyond the 127 of a signed byte, yet -1 is expected beside it, so the reader has
        // to keep large map numbers and the negative value apart.
        Assert.Equal([187, -1], quest.map);
        EffectTemplate effect = ManagerDataGame.listEffectTemplate[0];
        Assert.Equal((21, 1, "Burn", 48), (effect.id, effect.type, effect.name, effect.iconId));
        HuyHieuTemplate badge = ManagerDataGame.getHuyHieuTemplate(3);
        Assert.Equal(("Hero", 17, 18), (badge.name, badge.idIcon, badge.idEff));
        TanThuTemplate guide = Assert.Single(TanThuPopupQor.listTanThu);
        Assert.Equal((1, "Start", "Go there", 4, 1, 2, 5), (guide.id, guide.name, guide.info, guide.npcID, guide.mapId, guide.idTask, guide.level));

        // Joining the names of a group turns the nested lists into flat texts: the first group has
        // the members a and b, the second only c.
        Assert.Equal(["a,b", "c"], MapScr.collectFashionTemplates.Select(group => string.Join(',', group.Select(member => member.nameObj))));
        CollectFashionTemplate costume = MapScr.collectFashionTemplates[0][0];
        Assert.Equal((10, 11, 5, 6, 7, 1), (costume.idItem, costume.idManh, costume.manhCollect[0], costume.option[0], costume.upOption[0], costume.idIcon));

        BookExploreTemplate book = ManagerDataGame.getBookTemplate(8);
        // 256 does not fit in one byte, so this also proves the width of the item number.
        Assert.Equal((2, 256, 5), (book.type, book.idItem, book.icon));
        Assert.Equal([10, 20], book.unlock);
        Assert.Equal([2, 3], book.itemUnlock);
        Assert.Equal([1, 2], book.typeMoney);
        Assert.Equal([100, 200], book.moneyUnlock);
        Assert.Equal((3, -5), (book.opts[0][0].idTemplate, book.opts[0][0].param));
        Assert.Empty(book.opts[1]);
    }

    [Fact]
    public void Data_may_end_before_the_newest_tables()
    {
        // The full payload comes first so that the tables hold something. The empty results below
        // then prove that a shorter payload clears old content, not that nothing was ever read.
        sync.createData(Wire.Reader(Blobs.DataHead + Blobs.DataTail));
        sync.createData(Wire.Reader(Blobs.DataHead));

        Assert.Empty(ManagerDataGame.bookExploreTemplates);
        // The costume itself is still read from the head; its name comes later in the payload and
        // stays null.
        Assert.Null(MapScr.collectFashionTemplates[0][0].nameObj);

        // Goes one step further than the core: after the 00 comes a list of one entry, 02E0, which
        // is 2 * 256 + 224 = 736.
        sync.createData(Wire.Reader(Blobs.DataCore + " 00 01 02E0"));
        Assert.Equal([736], Char.itMe().ID_ITEM_TRUC_LUYEN);
        Assert.Empty(ManagerDataGame.upHoaThan);

        // The core ends before that list, so the 736 of the previous payload must give way to an
        // empty list.
        sync.createData(Wire.Reader(Blobs.DataCore));
        Assert.Empty(Char.itMe().ID_ITEM_TRUC_LUYEN);

        // Cuts the core itself at the last "01 00000001" and raises the version from 7 to 8. The
        // new version in vcData proves that this shorter payload was accepted, so the empty table
        // below is its result. Replace acts on each 00000007 in the notation, which matters if
        // Blobs gains another one.
        sync.createData(Wire.Reader(Blobs.DataCore[..Blobs.DataCore.LastIndexOf("01 00000001", StringComparison.Ordinal)].Replace("00000007", "00000008")));
        Assert.Equal(8, DownloadPopupQor.vcData);
        Assert.Empty(Char.MANH_GHEP_VK_FS);
    }

    [Fact]
    public void Paint_records_are_cut_out_of_the_data()
    {
        // The skills must be there before the animations, because data with an animation for an
        // unknown skill counts as bad.
        sync.createSkill(Wire.Reader(Blobs.Skill));
        sync.createData(Wire.Reader(Blobs.DataHead));
        // createData alone does not finish the paint tables; these three calls fill listEffect,
        // arrs and sks, which the assertions read.
        ManagerDataGame.readEfect();
        ManagerDataGame.readArrow();
        ManagerDataGame.readSkill();

        EffectCharPaintObj effect = Assert.Single(ManagerDataGame.listEffect);
        Assert.Equal((3, 1, 100, -1, 2), (effect.idEf, effect.iFlip, effect.arrEfInfo[0].idImg, effect.arrEfInfo[0].dx, effect.arrEfInfo[0].dy));
        ArrowpaintObj arrow = Assert.Single(ManagerDataGame.arrs);
        Assert.Equal(5, arrow.id);
        Assert.Equal([10, 11, 12], arrow.imgId);
        SkillPaint paint = Assert.Single(ManagerDataGame.sks);
        Assert.Equal((0, 2, 1, 0), (paint.id, paint.effId, paint.numEff, paint.skillfly.Length));
        SkillInfoPaint step = Assert.Single(paint.skillStand);
        // The arrays effSId, edx and edy run in parallel, one slot for each effect. Checking slot
        // 2 as well shows that reading does not stop after the first.
        Assert.Equal((5, 1, 2, 3, 9), (step.status, step.effSId[0], step.edx[0], step.edy[0], step.edy[2]));
        Assert.Equal((4, 5, 6), (step.arrowId, step.adx, step.ady));
    }

    [Fact]
    public void Maps_NPCs_and_monsters_are_numbered_by_their_index()
    {
        sync.createMap(Wire.Reader(Blobs.Map));

        // The version and the names come from the same payload; the index into listNameMap is the
        // number of the map.
        Assert.Equal((3, "Field"), (DownloadPopupQor.vcMap, LoadMapgame.listNameMap[1]));
        NpcGameTemplate smith = Assert.Single(ManagerDataGame.listNpcTemplate);
        // 257 and 258 need two bytes, and -2 needs a signed offset, so a reader of the wrong width
        // or sign fails here.
        Assert.Equal((0, "Smith", 257, 258, -2, 4), (smith.npcTemplateId, smith.name, smith.idImgHead, smith.idImgBody, smith.dxImgHead, smith.dyImgHead));
        Assert.Equal([["Buy", "Sell"], []], smith.menu);
        // The icons follow the shape of the menu: a row for each menu row, and an empty row where
        // the menu has no entries.
        Assert.Equal([[1, 2], []], smith.icon);
        // The second monster in the payload gets templateId 1 from its position.
        MonsterGameTemplate crow = ManagerDataGame.listMonsterTemplate[1];
        Assert.Equal((1, 4, "Crow", 500, 40, 3), (crow.templateId, crow.type, crow.name, crow.hp, crow.rangeMove, crow.speed));
    }

    [Fact]
    public void Skills_have_their_ranks_and_options()
    {
        sync.createSkill(Wire.Reader(Blobs.Skill));

        ClassChar sword = ManagerDataGame.listClasss[1];
        SkillTemplate slash = sword.getSkillTemplate(0);
        // The class finds the skill with 0 although its id is 200, so this lookup does not take
        // the id. A number without a skill gives null.
        Assert.Equal((1, "Sword", null), (sword.classId, sword.name, sword.getSkillTemplate(1)));
        Assert.Equal((200, "Slash", 10, 1, 7, true), (slash.id, slash.name, slash.maxPoint, slash.type, slash.iconId, slash.isLock));
        Assert.Equal(["Cuts"], slash.description);
        Skill rank = ManagerDataGame.getSkill(100);
        // Despite its name this lookup returns a Skill, not a SkillTemplate: for template 200 it
        // gives the same object as getSkill(100), the rank with point 1.
        Assert.Same(rank, ManagerDataGame.getSkillTemplate(200));
        Assert.Equal((1, 5, 3, 1000, 1.5f), (rank.point, rank.level, rank.manaUse, rank.coolDown, rank.speed));
        Assert.Equal((60, 40, 2, "MP +50"), (rank.dx, rank.dy, rank.maxFight, rank.options[0].getOptionString()));
        // Level 200 would turn negative in a signed byte. The rank also points back to its
        // template, which other code relies on to get from a rank to its skill.
        Assert.Equal((200, 2f, slash), (ManagerDataGame.getSkill(101).level, ManagerDataGame.getSkill(101).speed, ManagerDataGame.getSkill(101).template));
    }

    /// <summary>
    /// Two digits count tenths with or without the point, so "15" and "1.5" both give 1.5, while a
    /// single digit counts whole units, so "2" stays 2. "45" would be 4.5 and is held at 4. "1.25"
    /// has three digits and ends at 4 as well, not at 1.25.
    /// </summary>
    [Theory]
    [InlineData("1.5", 1.5f)]
    [InlineData("15", 1.5f)]
    [InlineData("2", 2)]
    [InlineData("0.8", 0.8f)]
    [InlineData("0", 0)]
    [InlineData("45", 4)]
    [InlineData("1.25", 4)]
    public void A_speed_counts_tenths_and_ends_at_4(string text, float speed)
    {
        // Swaps the quoted speed inside the notation, so the rest of the payload stays valid and
        // only the text under test differs.
        sync.createSkill(Wire.Reader(Blobs.Skill.Replace("\"1.5\"", $"\"{text}\"")));

        Assert.Equal(speed, ManagerDataGame.getSkill(100).speed);
    }

    [Fact]
    public void Items_stay_when_shorter_data_follows()
    {
        sync.createItem(Wire.Reader(Blobs.Item));
        // Kept from the first payload, to check below that the shorter one leaves this very entry
        // in place.
        ItemGameTemplate potion = ManagerDataGame.getItemTemplate(1);
        // Holds one item only. It overwrites index 0 and must not shorten the table, so index 1
        // keeps the potion.
        sync.createItem(Wire.Reader("""00000005 00 0001 01 02 "Axe" "" 01 0000 0000 00 00 00"""));

        Assert.Equal((1, 16, 2, "Potion", "Heals", 200), (potion.id, potion.type, potion.gender, potion.name, potion.description, potion.level));
        Assert.Equal((258, 6, true, 8, true), (potion.iconID, potion.part, potion.isUpToUp, potion.genera, potion.isUseMuti));
        // The number is cut to 16 bits: 65537 is 65536 + 1 and finds item 1. A negative number
        // finds nothing and gives null instead of throwing.
        Assert.Equal(("Axe", potion, null), (ManagerDataGame.getItemTemplate(0).name, ManagerDataGame.getItemTemplate(65537), ManagerDataGame.getItemTemplate(-1)));
    }

    [Fact]
    public void Battle_passes_gifts_and_scrolls_are_read()
    {
        sync.createPassBattleTemplate(Wire.Reader(Blobs.PassBattle));

        BattleRewardTemplate level = Assert.Single(ManagerDataGame.listPassBattleRewardTemplate[0]);
        Assert.Equal((1, 5), (level.ID, level.unlock));
        // Four parallel arrays describe the rewards of a level: slot 0 has type 0, id 17, number 3
        // and expire 7, slot 1 has type 2, id 0, number 100 and expire 0.
        Assert.Equal([0, 2], level.type);
        Assert.Equal([17, 0], level.idReward);
        Assert.Equal([3, 100], level.number);
        Assert.Equal([7, 0], level.expire);
        Assert.Equal([10, 0], BattleRewardTemplate.UNLOCK_GOLD);
        Assert.Equal(["Pass", ""], BattleRewardTemplate.detailUnlockPass);
        Assert.Equal(["Ends soon", "Ended"], BattleRewardTemplate.desExpire);
        Assert.Equal((20, "Missed", "Daily", "Come back", "Bundles"), (RewardGiftTemplateQor.LUONG_BO_SUNG, ManagerDataGame.textDesBoSung[0],
            ManagerDataGame.nameRewardGiftTemplate[0], ManagerDataGame.nameDesRewardGiftTemplate[0], ManagerDataGame.desGoiMuaChung));
        RewardGiftTemplateQor gift = Assert.Single(ManagerDataGame.listRewardGiftTemplate[0]), bundle = Assert.Single(ManagerDataGame.goiMuaChung);
        Assert.Equal((2, 1000L, 30), (gift.ID, gift.number[0], gift.level));
        Assert.Equal((3, 5, 99), (bundle.ID, bundle.type[0], bundle.price));
        // The lookup goes by the item number 512, not by the ID 2 of the scroll itself.
        QuyenTrucTemplateQor scroll = ManagerDataGame.getQuyenTrucByIdItem(512);
        Assert.Equal((2, 100, 5, 10, 513, 3, 4), (scroll.ID, scroll.price, scroll.gold, scroll.cooldown, scroll.nguyenLieu[0], scroll.numberNguyenLieu[0], scroll.live[0]));
        // The rows may differ in length, so each must be read with its own count.
        Assert.Equal([[50, 30], [100]], scroll.perLuyen);
        Assert.Equal([true, false], ManagerDataGame.isShowPassBattle);
    }

    [Fact]
    public void A_decoration_draws_what_its_record_holds()
    {
        // Templates are cached once looked up; without this, one left by another test would hide
        // the record stored here.
        ManagerDataGame.listItemInMapTemplate.Clear();
        RmsQor.saveRMS("QoritemInMapTemplate7", Wire.Bytes(Blobs.Decoration7));

        ItemInMapTemplate tree = ManagerDataGame.getItemInMapTemplate(7), unknown = ManagerDataGame.getItemInMapTemplate(8);

        Assert.Equal((24, 16, 2, 2), (tree.w, tree.h, tree.listFrame.Count, tree.MAX_IMG_FRAME));
        Assert.Empty(tree.listFrame[0].IDEff);
        Assert.Equal((5, -1), (tree.listFrame[1].IDEff[0], tree.listFrame[1].IDArrow));
        Assert.Equal((8, 4), (tree.spr[0].Width, tree.spr[0].Height));
        Assert.Equal((20, 30, 0, unknown), (unknown.w, unknown.h, unknown.MAX_IMG_FRAME, ManagerDataGame.getItemInMapTemplate(8)));
    }

    // A power cut may leave a file of the right length that holds only zeros.
    [Theory, InlineData(0), InlineData(5000)]
    public void A_damaged_decoration_is_fetched_with_the_next_login(int zeros)
    {
        const string VERSION = "verOld_ItemInMapTemplate";
        ManagerDataGame.listItemInMapTemplate.Clear();
        // Any version other than -1 will do; what counts is whether it survives the two lookups
        // below.
        RmsQor.saveRMSInt(VERSION, 3);
        RmsQor.saveRMS("QoritemInMapTemplate7", new sbyte[zeros]);

        // A record that was never stored is no damage and leaves the version alone.
        ManagerDataGame.getItemInMapTemplate(8);
        Assert.Equal(3, RmsQor.loadRMSInt(VERSION));
        // An unreadable record sets the version to -1, which no longer matches the server's, so
        // the next login fetches the decorations.
        ManagerDataGame.getItemInMapTemplate(7);
        Assert.Equal(-1, RmsQor.loadRMSInt(VERSION));
    }

    [Fact]
    public void A_monster_without_pictures_asks_the_server_once()
    {
        // 250 is FA in hexadecimal and exceeds a signed byte, so the request 92FA also proves that
        // the number is sent unsigned.
        MonsterGameTemplate monster = new() { templateId = 250 };

        monster.miss();
        Assert.Equal(("92FA", 0), (session.Payloads, monster.spr.Length));
        monster.createData(Wire.Bytes("00000000" + Blobs.Monster));

        Assert.Equal((24, 16, 2, true), (monster.w, monster.h, monster.MAX_IMG_FRAME, monster.isLoad));
        // FRAME has a list for each action, and an action may have none. The single frame in the
        // third list is the bite checked below.
        Assert.Equal([2, 0, 1, 0, 0], monster.FRAME.Select(frames => frames.Length));
        Assert.Equal([1, 2], monster.idEffHit);
        FrameBossMonster bite = monster.FRAME[MonsterGameTemplate.F_ATTACK_1][0];
        Assert.Equal((3, 4, 5, 9), (bite.IDArrow, bite.dxArrow, bite.dyArrow, bite.IDEff[0]));
        Assert.Null(monster.FRAME[0][0].IDEff);
        Assert.Equal((-1, 5, 6), (monster.FRAME[0][1].listImg[1].ID, monster.FRAME[0][1].listImg[1].dx, monster.FRAME[0][1].listImg[1].dy));

        // Drops the pictures from memory only. The next miss loads them from the stored record, so
        // no second request joins the first.
        monster.clearSprite();
        monster.miss();
        Assert.Single(monster.spr);
        Assert.Equal("92FA", session.Payloads);

        // Five stray bytes and a long run of zeros are both unreadable, so the monster must ask
        // again and show no pictures meanwhile.
        foreach (sbyte[] damaged in new sbyte[][] { [1, 2, 3, 4, 5], new sbyte[5000] })
        {
            session.Sent.Clear();
            RmsQor.saveRMS("Qorquaigame250", damaged);
            // Ends the connection as far as the queue is concerned, since monster 250 was already
            // asked for and a repeated request is expected here.
            PictureQueue.endConnection();
            monster.clearSprite();
            monster.miss();
            Assert.Equal(("92FA", 0), (session.Payloads, monster.spr.Length));
        }
    }

    /// <summary>
    /// Uses the core of the data rather than the full payload, because one that ends between the
    /// newest tables is still valid.
    /// </summary>
    public static TheoryData<string, string> Whole => new()
    {
        { "data", Blobs.DataCore }, { "map", Blobs.Map }, { "skill", Blobs.Skill }, { "item", Blobs.Item }, { "passBattle", Blobs.PassBattle },
    };

    // Data that is cut short, or whose count is too large, is ignored as a whole.
    [Theory, MemberData(nameof(Whole))]
    public void Broken_data_changes_nothing(string kind, string notation)
    {
        // The many broken payloads below would otherwise flood the error output.
        Out.errorLog = TextWriter.Null;
        Action<ReaderQor> create = kind switch
        {
            "data" => sync.createData,
            "map" => sync.createMap,
            "skill" => sync.createSkill,
            "item" => sync.createItem,
            _ => sync.createPassBattleTemplate,
        };
        // The whole payload is read first, to have filled tables to compare with.
        create(Wire.Reader(notation));
        object[] before = tables();
        sbyte[] bytes = Wire.Bytes(notation);

        // Tries each length from 0 up to one byte short of the whole; the full length is left out
        // because it is valid.
        for (int length = 0; length < bytes.Length; length++) create(new(bytes[..length]));

        Assert.Equal(before, tables());
        Out.errorLog = Console.Error;

        // Takes tables from all five kinds, so data of one kind that disturbs another is noticed
        // too.
        static object[] tables() =>
        [
            ManagerDataGame.exps, ManagerDataGame.crystals, MapScr.collectFashionTemplates, LoadMapgame.listNameMap, ManagerDataGame.listMonsterTemplate,
            ManagerDataGame.listClasss, ManagerDataGame.getSkill(100), ManagerDataGame.listItemOPTTemplates, ManagerDataGame.getItemTemplate(0),
            ManagerDataGame.listPassBattleRewardTemplate, ManagerDataGame.listQuyenTrucTemplate,
        ];
    }
}

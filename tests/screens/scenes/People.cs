/*
 * Builds small maps with characters, mounts, NPCs and chat bubbles, and holds the helpers that
 * scenes of other groups use too. A scene calls startMap first, since that empties
 * MapScr.listCharInMap, then adds people with person, and then lets playPeople run the world for
 * some steps. Chat bubbles are added after those steps and updated by hand. The hero is not in the
 * list: he stays hidden until stand places him, and playPeople steps him separately.
 */
using Kessar.Engine;

namespace Kessar.Tests;

partial class Scenes
{
    /// <summary>
    /// The height at which stand puts people. It is a multiple of the tile size (9 * 24), as
    /// startMap needs for a floor.
    /// </summary>
    const int Ground = 216;

    static readonly Scene[] people =
    [
        new("people", openPeople) { Steps = 12 },
        new("people-talking", openTalkers) { Wordless = true },
        new("people-together", openFriends) { Wordless = true },
        new("people-riding", openRiders) { Wordless = true },
        new("people-npcs", openNpcs) { Wordless = true },
    ];

    /// <summary>Shows characters on a floor of tiles, in their states and with their signs.</summary>
    static void openPeople()
    {
        startMap(Ground);
        Char player = Char.itMe();
        // Placing the hero also ends the hidden state that startMap left him in.
        stand(player, 60, "Linh");

        Char runner = person("Tùng", 80);
        (runner.cClanName, runner.ctypeClan) = ("Làng Gió", 4);
        runner.moveTo(300, Ground, 0, 0);

        // HP is 60 of the 100 that stand gives, and the hero's focus is on her, so her signs as a
        // target appear as well.
        Char enemy = person("Bảo Ngọc", 190, isWoman: true);
        (enemy.dir, enemy.HP, enemy.tPk, player.charFocus) = (-1, 60, Char.T_PK_DOSAT, enemy);

        Char jumper = person("Khải", 245);
        jumper.moveTo(245, Ground, 2, -8);

        Char hurt = person("Minh", 330);
        hurt.iHuman = false;
        // The type is worked out before Add runs, so the two effects get types 1 and 2.
        foreach (short icon in new short[] { 1116, 1126 }) hurt.listEff.Add(timed(hurt.listEff.Count + 1, icon));

        // The state is changed after person returns, because stand sets S_STAND and would
        // overwrite it.
        person("Sơn", 385).statusM = Char.S_DEAD;

        person("Ẩn", 420).isVeiled = true;
        playPeople(16);

        // Indexed by mText.lang, so the order must stay Vietnamese, English, Thai, and a language
        // number above 2 would throw.
        string[] remarks = ["Ai ra đồng săn thú với mình không?", "Anyone coming hunting in the fields today?", "มีใครจะไปล่าสัตว์ที่ทุ่งด้วยกันไหม"];
        ChatPopupEff.addChatPopup(remarks[mText.lang], 100, player).fixUpdate();
        ChatPopupEff.addChatPopup("Ơ!", 100, jumper).fixUpdate();
    }

    /// <summary>Shows long chat lines in the scripts that players write in.</summary>
    static void openTalkers()
    {
        // Besides Vietnamese, Thai and Cyrillic there is a text with 300 marks stacked on one
        // letter and 300 on the next, followed by letters built from a base and two marks. That
        // one goes through PlainText.Of before it reaches a bubble.
        string[] remarks =
        [
            "Đường từ thị trấn ra hồ dài lắm, nhớ mang theo thuốc hồi máu và đi theo nhóm, kẻo gặp trùm thì khổ nhé các bạn ơi!",
            "ทางจากเมืองไปทะเลสาบไกลมาก อย่าลืมพกยาไปด้วยและไปกันเป็นกลุ่ม ไม่อย่างนั้นถ้าเจอบอสจะลำบากนะเพื่อน ๆ",
            string.Concat(Enumerable.Repeat("Дорога из города к озеру длинная, возьмите с собой зелья и идите группой. ", 5)),
            PlainText.Of("Z" + new string('\u0301', 300) + "a" + new string('\u0323', 300) + "lgo e\u0302\u0301 o\u031B\u0323"),
        ];
        startMap(Ground);
        for (int i = 0; i < remarks.Length; i++) person("", 60 + 102 * i, isWoman: i % 2 == 1);
        playPeople(8);
        // Speaker i is listCharInMap[i], because startMap emptied the list and the loop above
        // added the people in the order of the remarks.
        for (int i = 0; i < remarks.Length; i++) ChatPopupEff.addChatPopup(remarks[i], 100, MapScr.listCharInMap[i]).fixUpdate();
    }

    /// <summary>Shows five characters who stand together and all talk.</summary>
    static void openFriends()
    {
        string[] remarks =
        [
            "Tối nay đi đánh trùm không?", "Đi chứ!", "Chờ mình 5 phút nhé, mình đang bán đồ ở chợ", "555", "Nhớ mang theo thuốc hồi máu và đi theo nhóm",
        ];
        startMap(Ground);
        // The speakers stand only 22 units apart, at x = 200 to 288, so their bubbles compete for
        // the same space.
        for (int i = 0; i < remarks.Length; i++) person("", 200 + 22 * i, isWoman: i % 2 == 1);
        playPeople(8);
        ChatPopupEff[] bubbles = [.. remarks.Select((remark, i) => ChatPopupEff.addChatPopup(remark, 100, MapScr.listCharInMap[i]))];
        // Runs five rounds over the five bubbles, 25 updates in all. The rounds start only once
        // all the bubbles exist, so the first one is updated with its neighbours already there.
        for (int i = 0; i < remarks.Length; i++) Array.ForEach(bubbles, bubble => bubble.fixUpdate());
    }

    /// <summary>Shows every mount under a rider; those of the middle row run.</summary>
    static void openRiders()
    {
        short[] mounts =
        [
            443, 485, 523, 524, 688, 689, 841, 842, 843, 844, 1024, 1025, 1036, 1037, 1088, 1089, 1090, 1091, 1092, 1118, 1119, 1120, 1121, 1122,
        ];
        // The floors must match the riders' heights below, 96 + row * 72, which gives 96, 168 and
        // 240 for the three rows of eight.
        startMap(96, 168, 240);
        // Has to follow startMap, which turns the interface on.
        GameCanvas.isShowUI = false;
        for (int i = 0; i < mounts.Length; i++)
        {
            // Rider 10 stands in column 2 of row 1, at x = 129 and y = 168.
            Char rider = person("", 25 + i % 8 * 52, isWoman: i % 2 == 1);
            (rider.y, rider.vitaWolf, rider.isThuCuoi) = (96 + i / 8 * 72, 1000, true);
            rider.listItemThuNuoi[4] = new() { template = new(mounts[i], ItemGame.T_MON4, 2, "", "", 0, 0, 0, false), sys = i % 5 };
        }
        playPeople(4);
        // Entries 8 to 15 are the middle row. They have stood for four steps before they are sent
        // to the right, and the five steps that follow show them on the way.
        foreach (Char rider in MapScr.listCharInMap[8..16]) rider.moveTo(460, 168, 0, 0);
        playPeople(5);
    }

    /// <summary>Shows every NPC, with its number as its name.</summary>
    static void openNpcs()
    {
        startMap(72, 120, 168, 216, 264);
        // The templates are listed by id from 0 to 48, so an NPC's number is also its index in the
        // list.
        ManagerDataGame.listNpcTemplate = [.. Enumerable.Range(0, 49).Select(id => new NpcGameTemplate { npcTemplateId = id, name = $"{id}" })];
        // Ten NPCs to a row, with rows 48 apart to meet the floors above: number 48 stands at x =
        // 353 and y = 264, on the last floor.
        for (int id = 0; id < 49; id++) new NpcGame(id, Char.S_STAND, 25 + id % 10 * 41, 72 + id / 10 * 48, id).fixUpdate();
    }

    /// <summary>
    /// Adds a standing character to the map and returns it, so that the caller can change its
    /// state. The id is the length of the list plus one, thus unique while nobody is removed.
    /// </summary>
    static Char person(string name, float x, bool isWoman = false)
    {
        Char c = new() { charID = MapScr.listCharInMap.Count + 1 };
        stand(c, x, name);
        // Set after stand, which gives everyone gender 1.
        c.cgender = isWoman ? 0 : 1;
        MapScr.listCharInMap.Add(c);
        return c;
    }

    /// <summary>
    /// Gives a character the fields that it needs to be drawn: place, looks, class and full health.
    /// It does not add anyone to the map's list, so it serves the hero too; callers who want
    /// another height or state set it afterwards.
    /// </summary>
    static void stand(Char c, float x, string name)
    {
        (c.x, c.y, c.name, c.iHuman, c.cgender, c.hair, c.speed, c.statusM) = (x, Ground, name, true, 1, 1, 2.5f, Char.S_STAND);
        (c.classMainID, c.classChar, c.HP, c.maxHP) = (1, new ClassChar { classId = 1 }, 100, 100);
    }

    /// <summary>
    /// Makes an effect that starts now. The list of templates is replaced at each call and then
    /// holds only the template made here.
    /// </summary>
    static EffectGame timed(int type, short icon)
    {
        ManagerDataGame.listEffectTemplate = [new() { type = (sbyte)type, iconId = icon }];
        return new(0, GameCanvas.getTimeSecond(), 10000, 0);
    }

    /// <summary>Creates floors at these heights before a plain sky.</summary>
    static void startMap(params int[] floors)
    {
        Char.clearMyChar();
        MapScr.listCharInMap.Clear();
        // Keeps the hero out of scenes that do not place him.
        Char.itMe().statusM = Char.S_HIDE;
        (GameCanvas.isShowUI, GameCanvas.lowGraphic) = (true, false);
        GameCanvas.perScale = WorldSprite.PixelsPerUnit / GameMidlet.ZoomMax * GameMidlet.zoomLevel * GameCanvas.perHScreen;
        // Rounds down to a tenth, so a scale of 1.27 gives 1.2.
        LoadData.zoomEff = MathF.Floor(GameCanvas.perScale * 10) / 10;
        (LoadMapgame.wMap, LoadMapgame.hMap, LoadMapgame.cm) = (20, 12, default);
        (LoadMapgame.wMapFull, LoadMapgame.hMapFull) = (480, 288);
        // Stored row by row, 20 cells for each of the 12 rows; with tiles of 24 units this agrees
        // with the full size of 480 by 288.
        LoadMapgame.types = new int[20 * 12];
        Stage.Find("background").Destroy();
        Stage.Camera.Background = mUILib.getColor(0xA9CFD8);
        // The origin is moved to the top left corner of the screen, so tiles under this object can
        // be placed in map coordinates.
        LoadMapgame.objMap = new DisplayObject(Stage.World, "map")
        {
            Position = mSpriteRender.getPositionWorld(-GameCanvas.w / 2f, -GameCanvas.h / 2f),
        };
        foreach (int floor in floors)
        {
            // Marks one whole row as ground: a floor at 216 is row 9 and fills cells 180 to 199. A
            // height that is no multiple of 24 would be drawn at its own place but marked at the
            // row above it, and one of 288 or more would run past the array.
            Array.Fill(LoadMapgame.types, LoadMapgame.T_TOP, floor / 24 * 20, 20);
            for (int x = 0; x < GameCanvas.w; x += 24)
                new mSpriteRender(LoadMapgame.objMap, "tile", LoadData.sprTile[0], -30, true).setPositionTopLeft(x, floor);
        }
    }

    /// <summary>Plays so many steps of the world, and paints each.</summary>
    static void playPeople(int steps)
    {
        for (int i = 0; i < steps; i++)
        {
            GameCanvas.gameTick++;
            // The hero is appended because person never adds him; if he were in the list as well,
            // he would be stepped twice.
            foreach (Char c in MapScr.listCharInMap.Append(Char.itMe()))
            {
                c.update();
                c.fixUpdate();
                // The skeletons are advanced by hand with the length of one step, so poses depend
                // on the number of steps and not on real time. Someone without a mount has no
                // second skeleton.
                c.skeAnim.Advance(Clock.StepLength);
                c.skeAnimThuCuoi?.Advance(Clock.StepLength);
            }
        }
    }
}

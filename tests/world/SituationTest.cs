using System.Globalization;

namespace Kessar.Tests;

/// <summary>
/// A situation described in a line: "me class=2 auto; monster 40 focus; npc -20,10 template=13". Places count from the hero, whose skill
/// reaches 50 across and 30 up and down. Each object is named by its kind and its number of that kind: monster1, npc1, player2, item1.
/// </summary>
public abstract class SituationTest : MapTest
{
    protected const int X = 256, Y = 204;
    const int FLYER = 4;

    protected readonly RecordingSession session = new();
    readonly Dictionary<mObj, string> names = [];

    protected SituationTest()
    {
        Service.gI().session = session;
        mText.lang = mText.L_VN;
        mText.loadLanguage();
        Build(40, new byte[40 * 25]);
        TeamListPopupQor.listParty.Clear();
        (LoadMapgame.cm, GameCanvas.isShowUI) = (default, false);
        ManagerDataGame.listMonsterTemplate = [.. Enumerable.Range(0, 206).Select(id => new MonsterGameTemplate { templateId = (short)id, w = 20, h = 20 })];
        (ManagerDataGame.listMonsterTemplate[FLYER].type, ManagerDataGame.listMonsterTemplate[FLYER].rangeMove) = (MonsterGame.T_FLY, 10);
        ManagerDataGame.sks = [.. Enumerable.Range(0, 147).Select(id => new SkillPaint { id = id, skillStand = [new(), new(), new(), new(), new(), new()] })];
        (Me.x, Me.y, Me.MP, Me.charID, Me.iHuman, Me.isPickItem) = (X, Y, 100, 1, true, true);
        (Me.classChar, Me.myskill) = (new() { classId = 1 }, SkillOf(0));
        (Me.listItemBody, Me.listItemBag) = ([null, new()], [null]);
    }

    protected static Skill SkillOf(int id, int type = Skill.S_CLICK_USE_ATTACK, int coolDown = 0) =>
        new() { template = new() { id = (short)id, type = type }, dx = 50, dy = 30, maxFight = 1, coolDown = coolDown };

    /// <summary>All current targets, or "nobody".</summary>
    protected string Focus => NamesOf([Me.monsterFocus, Me.npcFocus, Me.charFocus, Me.itemFocus]);

    protected string NamesOf(IEnumerable<mObj> all) => string.Join(' ', all.Where(o => o != null).Select(o => names[o]).DefaultIfEmpty("nobody"));

    protected mObj Named(string name) => names.Single(pair => pair.Value == name).Key;

    protected void Set(string situation)
    {
        foreach (string[] words in situation.Split("; ").Select(phrase => phrase.Split(' ')))
        {
            mObj who = words[0] == "me" ? Me : Put(words[0], [.. words[1].Split(',').Select(Number), 0]);
            foreach (string[] trait in words.Skip(who == Me ? 1 : 2).Select(word => word.Split('=')))
                Give(who, trait[0], trait.Length > 1 ? Number(trait[1]) : 0);
        }
    }

    static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    mObj Put(string kind, int[] place)
    {
        (int x, int y) = (X + place[0], Y + place[1]);
        int number = names.Values.Count(name => name.StartsWith(kind, StringComparison.Ordinal)) + 1;
        mObj o = kind switch
        {
            "monster" or "flyer" => Add(MapScr.listMob, new()
            {
                id = (short)MapScr.listMob.Count, x = x, y = y, xFirst = x, yFirst = y, hp = 9, status = MonsterGame.S_WALK, templateId = kind == "flyer" ? FLYER : 0,
            }),
            "npc" => Add(MapScr.listNpc, new() { npcId = number, x = x, y = y, template = new() { npcTemplateId = 3 } }),
            "player" => Add(MapScr.listCharInMap, new() { charID = 10 + number, x = x, y = y, HP = 9, statusM = Char.S_STAND }),
            _ => Add(MapScr.listItemMap, new() { itemMapID = number, x = x, y = y, template = new(1, ItemGame.T_HP, 2, "", "", 0, 0, 0, false) }),
        };
        names[o] = kind + number;
        return o;
    }

    static T Add<T>(List<T> list, T o)
    {
        list.Add(o);
        return o;
    }

    protected static void Give(mObj who, string trait, int n)
    {
        switch (who, trait)
        {
            case (_, "chosen"):
                Give(who, "focus", 0);
                Char.isManualFocus = true;
                break;
            case (_, "fought"): Me.noteStroke(who); break;
            case (_, "invulnerable"): Attempts.begin(who, static () => false); break;
            case (MonsterGame m, "focus"): Me.monsterFocus = m; break;
            case (MonsterGame m, "template"): m.templateId = n; break;
            case (MonsterGame m, "dead"): (m.hp, m.status) = (0, MonsterGame.S_DEADFLY); break;
            case (MonsterGame m, "dormant"): m.status = MonsterGame.S_NOTACTIVE; break;
            case (MonsterGame m, "boss"): m.levelBoss = 3; break;
            case (NpcGame npc, "focus"): Me.npcFocus = npc; break;
            case (NpcGame npc, "template"): npc.template.npcTemplateId = n; break;
            case (ItemInMapObj item, "focus"): Me.itemFocus = item; break;
            case (ItemInMapObj item, "thrown"): item.isCastOff = true; break;
            case (ItemInMapObj item, "type"): item.template.type = (sbyte)n; break;
            case (ItemInMapObj item, "template"): item.template.id = (short)n; break;
            case (Char c, "focus"): Me.charFocus = c; break;
            case (Char c, "pk"): c.tPk = (sbyte)n; break;
            case (Char c, "dead"): c.statusM = Char.S_DEAD; break;
            case (Char c, "hidden"): c.statusM = Char.S_HIDE; break;
            case (Char c, "running"): c.statusM = Char.S_RUN; break;
            case (Char c, "jumping"): c.statusM = Char.S_JUMP; break;
            case (Char c, "invisible"): c.isVeiled = true; break;
            case (Char c, "clone"): c.indexPhanThan = 0; break;
            case (Char c, "haunting"):
                GiveMe("hypnotised", 0);
                Me.listEff[^1].haunters = [c.charID];
                break;
            case (Char c, "striking"): c.noteStroke(Me); break;
            case (Char c, "climbed"): c.y -= n; break;
            case (Char c, "pinned"): Char.userPinFocus = c.charID; break;
            case (Char c, "vendetta"): Me.killCharId = c.charID; break;
            case (Char c, "duel"): Me.testCharId = c.charID; break;
            case (Char c, "party"): TeamListPopupQor.listParty.Add(new(c.charID, 1, "", 0, 1, 0, false)); break;
            case (Char c, "friend"): FriendListPopupQor.listFriend.Add(new(c.name = "Bo", FriendObj.MUTUAL)); break;
            case (Char c, "mine"): (c.ownerID, c.indexPhanThan) = (Me.charID, 0); break;
            default: GiveMe(trait, n); break;
        }
    }

    static void GiveMe(string trait, int n)
    {
        switch (trait)
        {
            case "class": Me.classChar.classId = n; break;
            case "skill": Me.myskill.template.id = (short)n; break;
            case "type": Me.myskill.template.type = n; break;
            case "mana": Me.myskill.manaUse = n; break;
            case "targets": Me.myskill.maxFight = n; break;
            case "unarmed": Me.listItemBody[1] = null; break;
            case "laden": Me.listItemBag[0] = new(); break;
            case "dying": Me.waitToDie(X, Y); break;
            case "hypnotised": Me.listEff.Add(Effect(EffectGame.EFF_54, 55)); break;
            case "map": LoadMapgame.mapID = (short)n; break;
            case "moved": Me.x += n; break;
            case "ring": LoadMapgame.typeMap = LoadMapgame.M_ARENA; break;
            case "battle": LoadMapgame.typeMap = LoadMapgame.M_BATTLE; break;
            case "auto": (AutomaticPopupQor.isAuto, AutomaticPopupQor.isTheoDuoiMucTieu) = (true, false); break;
            case "led": Me.isFindPath = true; break;
            case "astray": MapScr.ground = new(LoadMapgame.mapID, 0, X + 300, Y); break;
            case "following": AutomaticPopupQor.isTheoDuoiMucTieu = true; break;
            case "wants": AutomaticPopupQor.idTemplateMobAutoFire = (short)n; break;
            case "hunts": AutomaticPopupQor.typeChonMucTieu = AutomaticPopupQor.T_TAN_CONG_NGUOI; break;
            case "picks": AutomaticPopupQor.typeNhatVP = (sbyte)n; break;
            case "stones": AutomaticPopupQor.levelDaNhat = (sbyte)n; break;
            case "task": Me.taskMaint = new((short)n, 1, "", "", [], [], 0); break;
            case "effect":
                ManagerDataGame.listEffectTemplate = [new() { id = (sbyte)n }];
                Me.listEff.Add(new(0, GameCanvas.getTimeSecond(), 9000, 0));
                break;
            default: throw new ArgumentException(trait);
        }
    }
}

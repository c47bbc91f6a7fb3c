using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// A character on the map: the hero, another player, a clone; NPCs and companions derive from it.
/// x and y are the feet, in design units with y down; everything else follows from the state in statusM.
/// </summary>
public partial class Char : mObj
{
    /// <summary>Kinds, typeC.</summary>
    public const sbyte C_CHAR = 0, C_SUMON_QUYEN_TRUC = 1;

    /// <summary>Weapon families, classMainID.</summary>
    public const sbyte C_KIEM = 1, C_TIEU = 2, C_KUNAI = 3, C_CUNG = 4, C_DAO = 5, C_QUAT = 6, C_KATAR = 7, C_FUZI = 8;

    public const sbyte M_JUMP = 8, MIN_JUMP = 6;

    /// <summary>Kinds of actors, catalory.</summary>
    public const sbyte CHAR = 0, NPC = 1, MOB = 2;

    /// <summary>States, statusM.</summary>
    public const sbyte S_STAND = 1, S_RUN = 2, S_JUMP = 3, S_FALL = 4, S_DEADFLY = 5, S_NOTHING = 6, S_ATTACK = 7, S_DAMAGE = 8,
        S_AUTOJUMP = 9, S_WATER_RUN = 10, S_WATER_DOWN = 11, SKILL_STAND = 12, SKILL_FALL = 13, S_DEAD = 14, S_HIDE = 15;

    /// <summary>PK modes, tPk: whom the character may fight.</summary>
    public const sbyte T_PK_NORMAL = 0, T_PK_NHOM = 1, T_PK_BANG = 2, T_PK_DOSAT = 3, T_PHE_1 = 4, T_PHE_2 = 5;

    /// <summary>No opponent.</summary>
    public const int NO_CHAR = -9999;

    /// <summary>The value of xOnlyMoveLR for a character that is bound to no line.</summary>
    public const short NO_LINE = -10000;

    // identity
    public sbyte typeC, catalory = CHAR, indexPhanThan = -1, classMainID;
    public int charID, userID, ownerID, cgender;
    public string name, username, phone, bd;
    public ClassChar classChar;
    public bool iHuman, me, cmtoChar;

    // place, and motion per tick
    public float x = 24, y = 24, vx, vy, speed, lcx, lcy, cyStartFall, disMoveX = 5;
    public int w = 22, h = 32, bonusSpeed, cp1, cp2, cp3, cvyJump, tick, statusM = S_NOTHING;
    public sbyte dir = 1, isInjure, disMoveY = M_JUMP;
    public bool canJumpHigh = true, isJump, isFJump, isJumpFindPath, isBlinking;
    public long timeStartBlink;

    /// <summary>Where a dying character comes to rest; 0, 0 if it isn't dying.</summary>
    public short wdx, wdy;

    /// <summary>A rush (a short teleport) in progress: its counter, then the destination.</summary>
    public short[] moveFast;

    // moves that the server reported, and moves reported to it
    public List<MovePoint> listMove = [];
    public MovePoint curMove;
    public bool isCurMove, isLastMove;
    public int cxSend, cySend;
    public float vxSend;
    public long timeSendmove, timelastSendmove, currMove;

    // strength
    public int HP, maxHP, hpNew, HPShow, MP, maxMP, level, dame, dameDown;
    public long exp, expDown, cExpR;
    public int[] potential = new int[4];
    public int pPoint, sPoint, pNangDong, pTinhTu, countFinishDay, countLoopBoos, limitTiemnangso, limitKynangso, limitPhongLoi,
        limitBangHoa, countPB, countKill, countKillMax;
    public short resFire, resIce, resWind, resAm, miss, exactly, fatal, reactDame, sysUp, sysDown, STCM, khangSTCM;
    public sbyte pk, tPk, resultTest;
    public int testCharId = NO_CHAR, killCharId = NO_CHAR;

    // money and clan
    public long xu, yen;
    public int xuRuong, luong;
    public string cClanName = "";
    public sbyte ctypeClan;

    // skills
    public List<Skill> listSkillFight = [], listSkill = [];
    public Skill myskill, lastNormalSkill;
    public int skillTemplateId;
    public long lastTimeUseSkill;
    public sbyte iAutoFire, indexFireTurn;
    public bool isChangeSkillFire = true, currentFireByShortcut;

    // timed effects, badges
    public List<EffectGame> listEff = [];
    public List<HuyHieuObj> listHuyHieu = [];
    public sbyte typeHuyHieu = -1;
    public bool isEffBatTu, isAura;
    public int count;

    // quests
    public int ctaskId;
    public TaskGame taskMaint;
    public bool isAutoTask;
    public short countTask;

    // belongings
    public ItemGame[] listItemBag, listItemChest, listItemBody;
    public ItemGame[] listItemFushion = new ItemGame[4], listItemThuNuoi = new ItemGame[5];
    public sbyte[] arrCollectFushion;
    public sbyte indexColectFashion = -1, levelWPFashion = -1, typeAoChoang;
    public short[] ID_ITEM_TRUC_LUYEN;
    public short idTATemp;

    // looks
    public short hair, coat = -1, glove = -1;
    public sbyte levelBody = 1, levelLeg = 1, levelWP = 1, aoChoangID = -1, levelEffChar = -1;
    public short[] idFashion = [-1, -1, -1, -1];
    public bool isHideFS;

    // mount and pet
    public bool isThuCuoi, isAblethuCuoi;
    public int vitaWolf, timeDelayPet;
    public long timeSummon;
    public MonsterGame petMe;
    public Vector2 posPet, posToPet;
    public sbyte timeMovePet = 3, indexBuocThuNuoi;
    public short idTempThuCuoi = -1;
    public ObjectLoad objThuNuoi;

    // targets and attacks
    public List<mObj> listFocus = [];
    public MonsterGame[] listAttactMonster;
    public Char[] listAttackChar;
    public List<MonsterGame> listMonsterFocus = [];
    public List<Char> vCharFocus = [];
    public bool isAttack, isAttFly, isPickItem, isAttackTemp, isAttackByAnim, isSetAutoSkill;
    public long timeLuomItem, timeLastCheck, lastUseHP = GameCanvas.getTime();

    // what a skill shows
    public SkillPaint skillPaint;
    public long timeSkillPaint;
    public int sType, indexSkill, indexEff = -1, indexEffTask = -1;
    public int[] iSkill0 = new int[3];
    public float[] dxSkill0 = new float[3], dySkill0 = new float[3];
    public EffectCharPaintObj[] effSkill0 = new EffectCharPaintObj[3];
    public mSpriteRender[] imgEffSkill0 = new mSpriteRender[3];
    public ArrowObj[] arr;
    public EffectPaintObj[] effPaints;
    public EffectPaintObj effBoss;
    public mSpriteRender imgEffBoss;
    public EffectCharPaintObj eff, effTask;
    public Vector2 xMoveSkill, xMoveSkillTo;
    public short speedMoveSKill = 750;
    public bool isDangAttack;

    // automatic walks
    public List<PartPathObj> listPartPath;
    public PartPathObj curPartPath;
    public mObj objFocusMove;
    public float xToTarget, yToTarget;
    public int xFindOld, yFindOld;
    public short xToFindPath, yToFindPath;
    public bool isFindPath, isChangePartPath, isMoveAutoToTarget;

    /// <summary>Keys that the client holds for the character: fire, up, left, right.</summary>
    public bool isPress5, isKeyHold_2, isKeyHold_4, isKeyHold_6;

    public SumonQuyenTruc sumonQuyenTruc;
    public bool isQuyenTruc;

    // body
    public DisplayObject objSpine, objAura, objEyeAura;
    public WorldRenderer render;
    public Skeleton skeAnim, skeAnimThuCuoi, skeAnimAura, skeAnimEye, skeAnimEff;
    public Skin skinHaveWP;
    public SkeletonBone boneLung;
    public TrackEntry trackEntry;
    public string nameAnim, nameAnimThuCuoi, nameAnimAura, strAnimThuCuoi, strAnimAura;
    public string nameStand = "stand", nameMove = "move", nameJump = "jump", nameFall = "fall", nameInjure = "injure";
    public bool isLoopAnim, isLoopAnimThuCuoi, isLoopAnimAura, isAttackAnim, isEbableChar = true;

    // signs above and around the character
    public ChatPopupEff chatPopup;
    public bool paintName = true, isAbleName;
    public mTextMesh textName, textClanName, textPartyName;
    public mTextMesh[] textPROTECT;
    public int[] listIdRenderBuff = [-1, -1, -1, -1, -1];
    public mSpriteRender[] listRenderBuff = new mSpriteRender[5], imgEffPaint;
    public mSpriteRender imgDust, imgDead, imgEffTask, imgEffBatTu, imgArrEfInfo, imgPaintClan, imgTyThy,
        imgEffPhongAn, imgEffNguyenRua, imgEffGiai, imgEffPhongAnTiemNang, imgDotMiniMap, imgEffDongBang, imgEffBong, imgEffChoang,
        imgLockAttack;
    public SmallEff effHuyHieu;
    public EffectCharHitObj effThieuDotTavrix;
    public sbyte countBuocCHan = -1;
    public int dirDus = 1;
    public float dustX, dustY;

    /// <summary>The hero.</summary>
    public static Char mChar;

    /// <summary>The hero is changing maps.</summary>
    public static bool ischangingMap;

    public static bool isSendMove = true;
    public static short delaySendmove = 250;
    public static bool isAHP, isAMP, isAResuscitate, isAFocusDie;
    public static int aCID;
    public static long timeUseDang, timeUseMP, timeUseThucAn;
    public static TaskGame taskPhu;
    public static short taskFinishPhu, idMapFocus, countMuaHeLeft, countMuaHeRight, pointTichLuyMuaHe;
    public static ClanInfo clan;
    public static int pointPB, pointChienTruong, userPinFocus = -1;
    public static sbyte iOpenPhanThan;
    public static int[] MANH_GHEP_VK_FS, YEN_GHEP_VK_FS;
    public static short[] DA_GHEP_VK_FS, LUONG_GHEP_VK_FS;
    public static volatile bool isHoaThanHetHieuLuc;

    /// <summary>The health bar above the target.</summary>
    public static mSpriteRender sprLineBgRect, sprLine;
    public static Vector2 wSizeHP;

    public static readonly sbyte[] locate = [0, 0, 0, -1, -1, -1, -2, -2, -2, -1, -1, -1];
    public static readonly string[] inspectedName = ["_HEAD_", "_LEG_", "_ARMOR_"], inspectedNameFS = ["HEAD_", "LEG_", "ARMOR_"];

    /// <summary>Skins of weapons, by weapon family.</summary>
    public static readonly string[] NAME_WP =
    [
        "WEAPON_SWORD_", "WEAPON_SURIKEN_", "WEAPON_KUNAI_", "WEAPON_BOW_", "WEAPON_BLADE_", "WEAPON_FAN_", "WEAPON_KATAR_",
        "WEAPON_FLUTE_", "", "",
    ];

    /// <summary>Animations of attacks, by class.</summary>
    public static readonly string[] NAME_ANIM_ATTACK =
    [
        "attack_sword", "attack_suriken", "attack_kunai", "attack_bow", "attack_blade", "attack_fan", "attack_katar", "attack_flute",
        "Punch_Combo", "Skill10",
    ];

    /// <summary>Skins of the glow, by element.</summary>
    public static readonly string[] colorHeEff = ["Yellow", "Blue", "Purple", "Purple"];
    public static readonly Color[] colorHe = Array.ConvertAll([0x8B8B8B, 0xFF0000, 0x0080FF, 0x719563, 0xAE2CBD], MyFontLib.getColor);

    /// <summary>Where riders sit, by mount.</summary>
    public static readonly Vector2[] posChar =
    [
        new(0, -9), new(0, -2.5f), new(0, -2.5f), new(0, 3.5f), new(0, -9), new(0, -7), new(0, -7), new(0, -9), new(4, -5), new(0, -9),
        new(-1, -10), new(2, -11), new(-1.5f, -11), new(0, -13), new(0, -10), new(0, -8), new(0, -10), new(-3, -10), new(2.5f, -12),
        new(2, -8),
    ];
}

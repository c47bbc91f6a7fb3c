using Kessar.Engine;

namespace Kessar;

/// <summary>The game as it is played: one screen with everything on the current map, the controls and the displays around them.</summary>
public partial class MapScr : mScreen, IChatableText, IActionListenerQor
{
    public static MapScr instance;

    public static MapScr gI() => instance ??= new();

    /// <summary>The maps on which two sides fight each other under the battle bars.</summary>
    public const int MAP_ARENA = 111, MAP_SUN_MOON = 130;

    // Objects on the map, and lists of the server. They are never replaced, only emptied.
    public static readonly List<Char> listCharInMap = [];
    public static readonly List<MonsterGame> listMob = [];
    public static readonly List<NpcGame> listNpc = [];
    public static readonly List<ItemInMapObj> listItemMap = [];
    public static readonly List<BuNhin> listBuNhin = [];
    public static readonly List<MonsterOanHonObj> listMobSoul = [];
    public static readonly List<MonsterAttackObj> listMonsterAttack = [];
    public static readonly List<LanternObj> listLanterns = [];
    public static readonly List<EffectObj> listEffectObj = [];
    public static readonly List<PartyObj> listPartyInvite = [];
    public static readonly List<FriendObj> listEnemies = [], listFriendWait = [];
    public static readonly List<TaskOrderGame> taskOrders = [];
    public static readonly List<GList> vList = [];
    public static List<RewardGiftTemplateQor> listGift = [];
    public static MonsterGame bossMap;

    // The cursor of the item views.
    public static int indexSize = 28, indexTitle, indexSelect, indexMenu, indexRow, columns = 6;
    public static bool isShowTest = true, isShowPaintDebug = true, isUSePhu = true, isShowMenuIconTop = true, isShowQuest = true, isShowSelectSkill;
    public bool isShowUITest = true;
    public int indexItemUse = -1;
    public List<string> texts;
    public string textsTitle;
    public static string test = "";

    // The items and the character that the item views show.
    public static Char curCharViewInfo;
    public static ItemGame itemSell => BanVatPhamPopupQor.gI().taken[0];
    public static ItemGame[] arrItemConvert => ChuyenHoaPopupQor.gI().taken.items;
    public static ItemStandObj[] arrItemStands;
    public static EffectCharPaintObj effUpok;
    public static CollectFashionTemplate[][] collectFashionTemplates;
    public ItemGame itemFocus;

    // Counted in seconds.
    public static int timeWaitAction = -1;
    public static string textWaitAction;
    public static sbyte timeHoiSinh, timeGoBack;
    public static short timeTiThi;
    public int timeWaitPk = -1, timeLengthMap;
    public long timeStartMap;

    // Stamps in milliseconds.
    public static long lastAutoMove, timeClickAutoFire;
    public long timeSendPing, curTime, timePoint = -1, timeLastBuff, timeShowHelp, timeUpdateListEff, timeClickAuto;

    // Data about the player, from the server.
    public static int hpPotion => Char.itMe().countInBag(template => template.type == ItemGame.T_HP);
    public static int mpPotion => Char.itMe().countInBag(template => template.type == ItemGame.T_MP);
    public static sbyte typeba;
    public static sbyte[] levelPassBattle = [1, 1], indexRewardGift, indexDaNhanRewardGift;
    public static short[] expPassBattle, expMaxPassBattle = [1000, 1000];
    public static BattleObj[] passBattle;
    public static bool isXacNhanChar, isRefreshSkill;

    /// <summary>The player waits for an answer: keys and attacks are ignored.</summary>
    public static bool isWaitChar;

    /// <summary>The hero can neither walk nor attack until an NPC has answered, or the action that a banner shows is finished.</summary>
    public static bool locksKeys => isWaitChar || InfoDialog.isLock;

    /// <summary>The NPC's menu has arrived, and the quest's entry in it has been chosen.</summary>
    static bool isEntryChosen;

    /// <summary>The id of a player to keep as the target, and the one before; -1 for none.</summary>
    public int cLastFocusID = -1, cPreFocusID = -1;

    public readonly CommandGame cmdDead, cmdSkillUp;

    // Skill shortcuts: what is played now, and the stored sets (0 the main character, then the clones).
    public static Skill[] listSkillFire = new Skill[7], listSkillBuff;
    public static sbyte key;
    public static short[][] arrSelectKey, dataSkillBuff;
    public static bool[][] isAutoSelectSkill, isAutoSelectSkillBuff;
    public int selectedIndexSkill = -1;
    public bool isShortcut, isFireByShortCut;
    public sbyte skillIdGan;

    // Where cycling through the targets began, and the last target left.
    public Char charStartChange, charFocusOld;
    public MonsterGame mobStartChange, mobFocusOld;
    public NpcGame npcStartChange, npcFocusOld;

    /// <summary>The bag holds the item that lets auto-play move faster.</summary>
    public static bool isUseItemAuto;

    // Auto-play, quest routes and journeys. What guides the hero is in lead.
    public bool isClickNpc, isCompleteTask, isFindPathMap;
    public TaskOrderGame taskOrder;
    public List<MapGameTemplate> listFindPathMap = [];
    public MapGameTemplate mapTemplateTo;
    public int idMap, idNpc, option, idTypeTask;

    /// <summary>Idle ticks until guidance takes its next walk.</summary>
    public int timeStartFindPath;
    public int timeClickTask => isClickTaskMain ? timeStartFindPath : 0;
    public int timeSetGoBack => lead == Lead.WayBack ? timeStartFindPath : 0;
    public long timeUsePhu;
    public int countPhu, mapUsePhu;

    // Places on the screen, in design units.
    public static int xScreen, xL, yL, xR, yR, xAna, yAna, xControl_3, yControl_3, xChangeMove, yChangeMove, xF, yF, xHP, yHP, xC, yC,
        xQuyenTruc, yQuyenTruc;
    public static int[] xSkill, ySkill;
    public float xMenu, yMenu;

    /// <summary>The root of all displays of this screen.</summary>
    public UIObject objBg;
    public bool isAbleBgUI;

    // Movement pads.
    public ImageClickButton clickCheckMove, clickControlLeft, clickControlRight, clickChangeMove;
    public UIObject objCheckMove, objChangeMove, rectAnalog, rectAnalogTouch;
    public UIImage[] imgControl, imgControl_3Huong;

    /// <summary>The centre of the pad in use.</summary>
    public int xAnalog, yAnalog;
    public int timeClickMove = -1;
    public static bool isJumpByButJump => GameCanvas.isHeldBy(GameCanvas.JUMP_BUTTON);

    // The fight button.
    public ImageClickButton clickFight;
    public UIImage imgFight;
    public bool isShowUI, isAbleSelectSkill;

    // The scroll that the wheel has chosen.
    public static sbyte indexSelectQuyenTruc;
    public static QuyenTrucTemplateQor quyenTruc;

    // The strips below the icons at the top right, and the age badge.
    public UIObject objPka, objSubIcon;
    public float xSub;
    public static AgeBadge ageBadge => field ??= new();
    public bool isShowMenuChat;

    /// <summary>How far below the main quest's row the hand points.</summary>
    public int yHandTask;
    public UIObject objBgChangeChar;
    public bool isAbleShowPopup;

    // Signs in the world, the centre command's button, the help bubble.
    public static mSpriteRender[] imgWaypoint;
    public mSpriteRender objImgArrow;
    public bool isShowimgArrow, isShowHelp;
    public sbyte runArrow;
    public ImageClickButton clickCenter;
    public mTextLib textCenter;
    public UIObject objPopupHelp;
}

/*
 * Dispatches server messages by lookup in static tables, in one step or two. onMessage first lets
 * Answers.take decide whether the message answers the player, keeps that verdict and the message
 * in static state for the handlers, and then looks up the command in mainCommands. Four rows there
 * lead to group methods, which read a sub-command from the payload and look it up in a table of
 * their own. What a handler throws ends in onMessage, which reports it and clears the static
 * state. The connection callbacks at the end stand apart from this path and handle no message.
 */
using static Kessar.CmdMsg;

namespace Kessar;

/// <summary>
/// Passes every message of the server to its handler. The tables below list all commands, one in each row.
/// A command without a row is ignored with a debug line: only the client sends it, or its answer contains nothing.
/// </summary>
public partial class GlobalMessage : MessageState, IMessageHandler
{
    public static GlobalMessage me;

    /// <summary>Why the server is about to end the connection.</summary>
    public static string textDisconnect;

    /// <summary>The message that is handled now; null for none.</summary>
    public static Message current { get; private set; }

    /// <summary>
    /// onMessage sets the occasion from the result of Answers.take before the handler runs, so code
    /// far from the handler can ask how a change came about. TeamListPopupQor.settle, for example,
    /// repaints the requests only if this is false. After the message the occasion returns to its
    /// default value.
    /// </summary>
    public static bool isUnrequested => occasion == Occasion.Unrequested;

    /// <summary>
    /// Creates the instance at the first call and keeps it in me. The tables, the occasion and
    /// current are static, so they do not depend on the instance that receives a message.
    /// </summary>
    public static GlobalMessage gI() => me ??= new();

    /// <summary>
    /// Keyed by the command. A handler gets the whole message and reads the fields from its reader
    /// one after another, so the order of the reads must match the payload. The rows are assigned
    /// through the indexer: a second row with the same key would compile and silently replace the
    /// first. The four group rows name methods rather than tables, because the tables declared
    /// further down are still null while this one is built.
    /// </summary>
    static readonly Dictionary<sbyte, Action<Message>> mainCommands = new()
    {
        // The groups, each with its own table
        [CMD_LOGIN] = messageNotLogin,
        [CMD_INGAME] = messageInGame,
        [SUB_COMMAND] = msgSubCmd,
        [CMD_NEW] = messageNewCommand,

        // Connection
        [CHO_VAO_GAME] = waitingRoom,
        [CHECK_LOGIN_PC] = loginPage,
        [PING] = pingAnswered,
        [CMD_DISCONNECT] = farewell,

        // Maps
        [MAP_CLEAR] = mapCleared,
        [MAP_INFO] = mapEntered,

        // Characters on the map
        [CHAR_JOIN] = characterJoined,
        [PLAYER_MOVE] = characterMoved,
        [PLAYER_OUT_MAP] = characterLeft,
        [PLAYER_DIE] = characterDied,
        [REQUEST_PLAYERS] = characterPositions,
        [UPDATE_INFO_CHAR] = characterRefreshed,
        [MOVE_FAST] = characterRushed,
        [MOVE_FAST_NPC] = characterRushedToMonster,
        [GET_CHAR_INFO] = characterViewed,
        [VIEW_INFO1] = viewCompleted,

        // Fights between characters
        [PLAYER_ATTACK_N_P] = attackedBoth,
        [PLAYER_ATTACK_NPC] = attackedMonsters,
        [PLAYER_ATTACK_PLAYER] = attackedPeople,
        [SEND_DAME_ATTACK_CHAR] = characterHurt,
        [TI_THI] = duelOffered,
        [TI_THI_INVITE_ACCEPT] = duelStarted,
        [TI_THI_END] = duelEnded,
        [ADD_CUU_SAT] = vendettaDeclared,
        [ME_CUU_SAT] = vendettaSworn,
        [CLEAR_CUU_SAT] = vendettaEnded,

        // Monsters and training dummies
        [SERVER_ADD_MOB] = monstersAdded,
        [NPC_HP] = monsterHit,
        [MONSTER_MISS] = monsterMissed,
        [NPC_DIE] = monsterDied,
        [NPC_LIVE] = monsterRevived,
        [NPC_CHANGE] = monsterBecameItem,
        [NPC_ATTACK_ME] = monsterAttackedMe,
        [NPC_ATTACK_PLAYER] = monsterAttackedCharacter,
        [NPC_ATTACK_BUNHIN] = monsterAttackedDummy,
        [ThuNuoi_ATTACK] = petAttacked,
        [NPC_IS_DISABLE] = monsterDisabled,
        [NPC_IS_MOVE] = monsterRooted,
        [NPC_IS_FIRE_ICE_WIND] = monsterElement,
        [CREATE_BUNHIN] = dummyPlaced,
        [CLEAR_BUNHIN] = dummyRemoved,
        [ATTACK_QUYEN_TRUC_MOD] = scrollUsed,
        [ATTACK_QUYEN_TRUC_CHAR] = scrollUsed,

        // The hero's life, money and counters
        [ME_DIE] = meDied,
        [ME_DIE_EXP_DOWN] = meDiedInDebt,
        [ME_LIVE] = meRevived,
        [RESET_POSITION] = mePutBack,
        [AUTO_ATTACK_MOVE] = autoMove,
        [ME_UP_COIN_LOCK] = yenGained,
        [ME_UP_COIN_BAG] = xuGained,
        [ME_CHANGE_COIN] = yenChangedToXu,
        [CMD_UP_EXPDOWN] = expDebtPaid,
        [CMD_UP_EXP] = expGained,
        [UPDATE_ACHIEVEMENT] = killsCounted,
        [NV_BIAN] = m => MapScr.typeba = m.reader().readByte(),
        [UPDATE_POINT_MUA_HE] = summerPoints,

        // Items on the ground, and details of items
        [ADD_ITEM_MAP] = itemDropped,
        [PLAYER_THROW] = itemThrown,
        [MY_PICK_ITEM_MAP] = itemPickedByMe,
        [ITEMMAP_PLAYERPICK] = itemPickedByOther,
        [ITEMMAP_REMOVE] = itemGone,
        [REQUEST_ITEM_INFO] = requestItemInfo,
        [REQUEST_ITEM_PLAYER] = requestItemPlayer,
        [VIEW_ITEM_GIAN_HANG] = viewItemAuction,

        // Bag, shop and chest
        [ITEM_BAG_ADD] = itemArrived,
        [ITEM_BAG_UPDATE_NUMBER] = itemMultiplied,
        [ITEM_BAG_REFRESH] = itemCounted,
        [ITEM_BAG_CLEAR] = bagSlotCleared,
        [REMOVE_ITEM_BAG] = itemThrownAway,
        [ITEM_USE] = itemWorn,
        [ITEM_USE_UPTOUP] = itemUsed,
        [ITEM_BODY_TO_BAG] = m => Char.itMe().itemBodyToBag(m),
        [ITEM_FUSHION_TO_BAG] = m => Char.itMe().itemFushionToBag(m),
        [ITEM_MON_TO_BAG] = m => Char.itMe().itemMonToBag(m),
        [ITEM_BUY] = itemBought,
        [ITEM_SALE] = itemSold,
        [OPEN_UI_BOX] = chestOpened,
        [ITEM_BOX_TO_BAG] = m => ShopItemPopup.gI().itemBoxToBag(m),
        [ITEM_BAG_TO_BOX] = m => ShopItemPopup.gI().itemBagToBox(m),
        [SEND_ITEM_TO_AUCTION] = itemPutOnSale,
        [REQUEST_GIAN_HANG] = stallsNamed,
        [LOAD_ITEM_GIAN_HANG] = goodsListed,
        [BUY_ITEM_GIAN_HANG] = _ => GianHangPopupQor.gI().onBought(),

        // Equipment and stones at the smith's
        [CUONG_HOA] = enhanced,
        [LUYEN_DA] = m => Char.itMe().daCollect(m, isCoin: true),
        [LUYEN_DA_LOCK] = m => Char.itMe().daCollect(m, isCoin: false),
        [TACH_DA] = itemSplit,
        [DOI_OPTION] = upgradeTransferred,
        [TINH_LUYEN_UPDATE] = gearPromoted,

        // Gems and scrolls at the smith's
        [KHAM_NGOC] = gemSocketed,
        [LUYEN_NGOC] = gemFed,
        [TINH_LUYEN] = weaponRefined,

        // Party and friends
        [PLAYER_IN_PARTY] = partyListed,
        [PARTY_OUT] = partyLeft,
        [FRIEND_ADD] = friendAdded,

        // Requests of other players, and trades
        [PARTY_INVITE] = partyOffered,
        [TEST_DUN_INVITE] = arenaDuelOffered,
        [PLEASE_INPUT_PARTY] = partyRequested,
        [FRIEND_INVITE] = friendshipOffered,
        [TRADE_INVITE] = tradeOffered,
        [INVITE_GT_CHIEN] = clanWarOffered,
        [OPEN_UI_TRADE] = tradeStarted,
        [TRADE_LOCK_ITEM] = partnerLocked,
        [TRADE_ACCEPT] = m => TradePopupQor.gI().tradeAccept(),
        [TRADE_CANCEL] = tradeCancelled,
        [TRADE_OK] = tradeDone,

        // The main quest
        [TASK_GET] = questTaken,
        [TASK_NEXT] = questStepped,
        [TASK_UPDATE] = questCounted,
        [TASK_FINISH] = questFinished,

        // Daily, boss and event quests
        [CMD_TASK_ORDER] = orderTaken,
        [CMD_TASK_UPDATE] = orderCounted,
        [CLEAR_TASK_ORDER] = orderEnded,

        // Windows, menus and NPCs
        [OPEN_UI] = windowOpened,
        [OPEN_UI_SHOP] = m => ShopItemPopup.readDataItemShop(m, m.reader().readByte()),
        [OPEN_UI_ZONE] = zonesListed,
        [OPEN_MENU_ID] = menuOpened,
        [OPEN_UI_MENU] = npcMenuOpened,
        [OPEN_UI_MENU1] = npcMenuWithChoicesOpened,
        [OPEN_UI_NEWMENU] = npcAsked,
        [OPEN_UI_SAY] = npcSpoke,
        [OPEN_UI_CONFIRM] = npcOffered,
        [OPEN_TEXT_BOX_ID] = textAsked,
        [OPEN_UI_CONFIRM_ID] = confirmationAsked,

        // Notices and chat
        [ALERT_MESSAGE] = tableOrNotice,
        [TEST_DUN_LIST] = matchesListed,
        [RANKED_MATCH] = ladderListed,
        [SERVER_DIALOG] = serverDialog,
        [SERVER_ALERT] = serverAlert,
        [SERVER_MESSAGE] = serverLine,
        [CHAT_MAP] = chatOnMap,
        [CHAT_PRIVATE] = chatInPrivate,
        [CHAT_SERVER] = chatToAll,
        [CHAT_PARTY] = chatInParty,
        [CHAT_CLAN] = chatInClan,
    };

    /// <summary>Before the game: CMD_LOGIN.</summary>
    static readonly Dictionary<sbyte, Action<Message>> loginCommands = new()
    {
        [CMD_CLIENT_INFO] = clientInfo,
        [LOGIN] = loginRefused,
        [BANNER_BAOTRI_PC] = m => GameCanvas.selectsvScr.onBaoTri(),
        [SEND_IP_KENH] = channelMoved,
        [REGISTER_Qor] = accountRegistered,
        [ACCOUNT_VERIFY] = accountVerified,
        [CMD_INAPP_LIST] = InappSDKPopup.onMsgListInapp,
        [CLEAR_RMS] = m => RmsQor.Delete(),
    };

    /// <summary>Services: CMD_INGAME.</summary>
    static readonly Dictionary<sbyte, Action<Message>> inGameCommands = new()
    {
        // Accounts and characters
        [UPDATE_VERSION] = loginAccepted,
        [SEND_XAC_THUC] = verificationAsked,
        [CREATE_CHAR] = characterCreated,

        // At the smith's
        [CONVERT_UPGRADE] = upgradeConverted,

        // Refusals, offers and milestones
        [NOT_USEACC] = requestRefused,
        [BANNER_OB_GAME] = openingCelebrated,
        [LIST_CONG_DONG] = linksListed,
        [NAP_DAU_LIST] = topUpOffered,
        [REQUEST_INAPP_OK] = m => InappSDKPopup.gI().onRequestInAppOk(m),
        [UP_LEVEL_TRACK] = milestoneReached,
        [CHANGE_NAME] = renamingOffered,

        // Events
        [UPDATE_PK] = pkAnnounced,
        [CLEAR_TASK] = questDropped,
        [POINT_PB] = m => Char.pointPB = m.reader().readShort(),
        [SEND_ARENA_POINT] = m => Char.pointChienTruong = m.reader().readShort(),
        [REVIEW_PB] = dungeonEarned,
        [REVIEW_CT] = battleEarned,
        [CMD_LAT_HINH] = cardsDrawn,
        [NPC_IS_DOWN_DIE] = m => monsterAt(m.reader().readIndex())?.setDownDie(m.reader().readBool()),
        [NPC_IS_ATTACK] = m => monsterAt(m.reader().readIndex())?.setDontAtt(m.reader().readBool()),
        [OAN_HON] = soulTaken,
        [OAN_HON1] = soulsReleased,

        // Clan
        [REQUEST_CLAN_INFO] = clanDescribed,
        [REQUEST_CLAN_MEMBER] = clanMembersListed,
        [REQUEST_CLAN_LOG] = clanLogSent,
        [REQUEST_CLAN_ITEM] = clanGoodsListed,
        [CREATE_CLAN] = clanFounded,
        [CLAN_CHANGE_ALERT] = clanNoticeChanged,
        [CLAN_MOVEOUT_MEM] = clanLeft,
        [UPDATE_OUT_CLAN] = clanMoneyMoved,
        [INPUT_COIN_CLAN] = clanMoneyMoved,
        [OPEN_CLAN_ITEM] = clanArtPriced,
        [MOI_GTC] = calledToClanWar,

        // Game data
        [UPDATE_DATA] = m => DownloadPopupQor.gI().downloadData(m),
        [UPDATE_MAP] = m => DownloadPopupQor.gI().downloadMap(m),
        [UPDATE_SKILL] = m => DownloadPopupQor.gI().downloadSkill(m),
        [UPDATE_ITEM] = m => DownloadPopupQor.gI().downloadItem(m),
        [PASS_BATTLE_DOWNLOAD] = m => DownloadPopupQor.gI().downloadBattlePass(m),
        [MAPTEMPLATE_DATA] = mapRecords,
        [DOWNLOAD_ITEMINMAP_TEMPLATE] = m => DownloadPopupQor.gI().onItemInMapTemplateData(m),
        [WAYPOINT_DOWNLOAD] = ManagerDataGame.onWaypoint,
        [DOWNLOAD_MAP_TEMPLATE] = mapTemplate,
        [DOWNLOAD_MONSTER_TEMPLATE] = monsterTemplate,
        [REQUEST_ICON] = icon,
    };

    /// <summary>Characters and their state: SUB_COMMAND.</summary>
    static readonly Dictionary<sbyte, Action<Message>> stateCommands = new()
    {
        // The hero's record
        [MY_CHAR_INFO] = ownCharacter,
        [UPDATE_INFO_ME] = ownCharacterChanged,

        // Skills and growth
        [ME_LOAD_SKILL] = skillsLoaded,
        [ME_LOAD_LEVEL] = levelLoaded,
        [ME_LOAD_CLASS] = classLoaded,
        [POTENTIAL_UP] = potentialRaised,
        [USE_BOOK_SKILL] = skillLearnt,
        [LOAD_SKILL_SELECT] = skillBarLoaded,

        // Money and strength
        [ME_LOAD_INFO] = moneyAndStrength,
        [ME_LOAD_GOLD] = m => Char.itMe().luong = m.reader().readInt(),
        [ME_UP_GOLD] = goldChanged,
        [BOX_COIN_IN] = m => moveToChest(m.reader().readInt()),
        [BOX_COIN_OUT] = m => moveToChest(-m.reader().readInt()),
        [MY_HP] = hpGained,
        [ME_LOAD_MP] = mpGained,
        [MY_HP_MP] = hpAndMpGained,
        [ME_UPDATE_PK] = pkChanged,

        // Slots, pets and mounts
        [BAG_SORT] = _ => Char.itMe().bagSort(),
        [BOX_SORT] = _ => Char.itMe().boxSort(),
        [UPDATE_BAG_COUNT] = bagWidened,
        [ITEM_BODY_CLEAR] = bodySlotCleared,
        [ITEM_FASHION_CLEAR] = fashionSlotCleared,
        [ITEM_BOX_CLEAR] = chestSlotCleared,
        [SEND_THU_NUOI] = ownPet,
        [PLAYER_LOAD_THU_NUOI] = characterPet,
        [SEND_THU_CUOI] = mount,

        // Party, friends and enemies
        [FIND_PARTY] = partiesFound,
        [CHANGE_TEAMLEADER] = leaderChanged,
        [LOCK_PARTY] = partyLocked,
        [MOVE_MEMBER] = expelledFromParty,
        [REQUEST_FRIEND] = friendsListed,
        [FRIEND_REMOVE] = friendRemoved,
        [REQUEST_ENEMIES] = enemiesListed,
        [ENEMIES_REMOVE] = enemyRemoved,

        // Clans
        [CLAN_INVITE] = clanInvitation,
        [CLAN_PLEASE] = clanApplication,
        [CLAN_ACCEPT_INVITE] = clanJoined,

        // Timed effects
        [ME_ADD_EFFECT] = m => startEffect(m.reader(), Char.itMe()),
        [ME_EDIT_EFFECT] = myEffectChanged,
        [ME_REMOVE_EFFECT] = m => endEffect(m.reader(), Char.itMe()),
        [PLAYER_ADD_EFFECT] = m => startEffect(m.reader(), MapScr.getCharInMap(m.reader().readInt())),
        [PLAYER_EDIT_EFFECT] = m => changeEffect(m.reader(), MapScr.getCharInMap(m.reader().readInt())),
        [PLAYER_REMOVE_EFFECT] = m => endEffect(m.reader(), MapScr.getCharInMap(m.reader().readInt())),

        // Other characters
        [PLAYER_LOAD_ALL] = characterRefreshed,
        [PLAYER_LOAD] = characterLooks,
        [PLAYER_LOAD_LIVE] = characterRevived,
        [PLAYER_LOAD_LEVEL] = m => characterStrength(m)?.level = m.reader().readUnsignedByte(),
        [PLAYER_LOAD_GIA_TOC] = m => characterStrength(m)?.glove = m.reader().readShort(),
        [PLAYER_LOAD_AO_CHOANG] = m => characterStrength(m)?.coat = m.reader().readShort(),
        [PLAYER_LOAD_INFO] = m => characterStrength(m),
        [PLAYER_LOAD_BODY] = m => characterStrength(m),
        [PLAYER_LOAD_MAT_NA] = m => characterStrength(m),
        [REFRESH_HP] = m => characterStrength(m, person),
        [PLAYER_LOAD_HP] = characterHp,
        [UPDATE_TYPE_PK] = characterPkMode,

        // NPCs and the map
        [NPC_PLAYER_UPDATE] = npcStatus,
        [MAP_TIME] = mapTime,
        [TASK_FOLLOW_FAIL] = escortFailed,
        [SHOW_WAIT] = waitShown,
        [END_WAIT] = waitEnded,
        [CALL_EFFECT_ME] = effectOnMe,
        [CALL_EFFECT_BALL] = effectOnScreen,
    };

    /// <summary>Later features: CMD_NEW.</summary>
    static readonly Dictionary<sbyte, Action<Message>> newCommands = new()
    {
        // Battle pass
        [CMD_NEW_LIST_PASS_BATTLE] = passesListed,
        [CMD_NEW_UNLOCK_PASS_BATTLE] = passUnlocked,
        [CMD_NEW_UPDATE_EXP_PASS_BATTLE] = passExpGained,
        [CMD_NEW_BUY_EXP_PASS_BATTLE] = passExpBought,
        [CMD_NEW_BUY_LEVEL_PASS_BATTLE] = passLevelBought,
        [CMD_NEW_NHAN_QUA_PASS_BATTLE] = passRewardsClaimed,
        [CMD_NEW_NHAN_QUA_ONE_PASS_BATTLE] = passRewardClaimed,
        [CMD_NEW_HELP_PASS_BATTLE] = m => PassBattlePopupQor.gI().doHelp(m.reader().readUTF()),

        // Rewards
        [CMD_NEW_DAY_DIEM_DANH] = attendance,
        [CMD_NEW_BO_SUNG] = m => DiemDanhRewardPopupQor.gI().boSungFinish(),
        [CMD_NEW_BUY_GOI_MUA_CHUNG] = bundleBought,
        [CMD_NEW_REWARD] = rewardsShown,
        [CMD_NEW_LIST_GIFT] = giftsListed,
        [CMD_NEW_VOTE] = votesOpened,

        // Side quests
        [CMD_NEW_TASK_GET] = sideQuestTaken,
        [CMD_NEW_TASK_NEXT] = sideQuestStepped,
        [CMD_NEW_TASK_UPDATE] = sideQuestCounted,
        [CMD_NEW_TASK_FINISH] = sideQuestFinished,

        // On the map
        [CMD_NEW_ADD_SUMON_QUYEN_TRUC] = companionCame,
        [CMD_NEW_SUMON_QUEYN_TRUC_ATTACK] = companionAttacked,
        [CMD_NEW_SUMON_QUEYN_TRUC_MOVE] = companionMoved,
        [CMD_NEW_SUMON_QUYEN_TRUC_REMOVE_SUMON] = companionLeft,
        [CMD_MONSTER_CHAT] = monsterSpoke,
        [CMD_STATUS_BOSS] = bossDoubled,
        [CMD_EFFECT_MAP] = m => Out.printLine3($"EFFECT_MAP {m.reader().readByte()}"),
        [CMD_NEW_UPDATE_EFFECT] = effectValue,
        [CMD_NEW_OPEN_MENU_NEW] = npcMenuExtended,
        [CMD_NEW_CHANGE_KENH] = m => ZonePopupQor.gI().onChangeKenh(m),

        // The bag and what is made of it
        [CMD_NEW_BAG] = m => readBag(m.reader()),
        [CMD_NEW_LUYEN_TRUC] = scrollMade,
        [CMD_NEW_LUYEN_VK_FUSHION] = fashionWeaponUpgraded,
        [CMD_NEW_ITEM_GEM] = gemsOfItem,
        [CMD_NEW_THAO_NGOC] = gemsRemoved,
        [CMD_NEW_GOT_NGOC] = gemPolished,
        [CMD_NEW_LUCKY_UPGRADE] = luckTold,

        // Badges, costumes, books
        [CMD_CHANGE_HUY_HIEU] = badgeWorn,
        [CMD_NEW_SEND_LIST_DANH_HIEU] = badgesListed,
        [CMD_NEW_LIST_COLLECT_FUSHION] = costumesListed,
        [CMD_NEW_SELECT_COLLECT_FUSHION] = costumeChosen,
        [CMD_NEW_UPGRADE_COLLECT_FUSHION] = costumeUpgraded,
        [CMD_NEW_LIST_BOOK_EXP] = booksListed,
        [CMD_NEW_UPDATE_BOOK_EXP] = m => readBook(m.reader()),
        [CMD_NEW_USE_HUY_HIEU_BOOK] = m => Out.printLine("USE_HUY_HIEU_BOOK"),
        [CMD_NEW_UNLOCK_BOOK] = m => BookPopup.gI().updateBook(),

        // The account
        [CMD_NEW_GOI_Y] = m => CreatePlayerScr.gI().onGoiY(readTexts(m.reader())),
        [CMD_NEW_UPDATE_SDT] = phoneChanged,
        [CMD_NEW_UPDATE_BIRTHDAY] = birthdayChanged,
        [BANG_THONG_BAO] = pageRecommended,
    };

    /// <summary>Handles a message, on the main thread. If it fails, the next ones still work.</summary>
    public void onMessage(Message message)
    {
        // Compared again after the handler has run. If the count was 4 and is now 5, an error has
        // already been written for this message, and a payload that is too short is not reported a
        // second time.
        int errors = Out.errors;
        // Cleared for each message because it serves below as the sign that a read went past the
        // end of the payload. A value left over from the previous message would make an intact one
        // look too short.
        GameCanvas.isDisconnected = false;
        // A map without tiles is not shown.
        if (messWait != null) message.isInGame = false;
        // Must come before the handler: take ends the wait or the choice that this message
        // answers, and may set its subject in message.about. A message of the same kind as
        // UnderWay.request, for example, gives Answer. On the map, a PLAYER_MOVE that matches no
        // request or choice gives Unrequested, unless the result of a choice is due. On any screen
        // but MapScr take returns true, so the occasion there is Answer.
        occasion = Answers.take(message) ? Occasion.Answer : Occasion.Unrequested;
        // Set only after take has judged the message, and cleared together with the occasion once
        // the handler has finished or failed. Code that a handler calls can find the message here
        // without having it passed along.
        current = message;
        // Catches what a handler throws, so that the occasion and current are still cleared below
        // and the caller can go on. Nothing is rolled back: what the handler changed before it
        // failed stays changed.
        try
        {
            handle(mainCommands, message.command, message);
            // Comes after the handler because the message may have brought the hero's death or
            // another screen; currentScr is read only now. It also runs after a message without a
            // handler, but not after one whose handler threw.
            if (GameCanvas.currentScr is MapScr map) map.closeWindowsAtDeath();
        }
        catch (Exception e)
        {
            // If the payload was too short, the handler may have reported that already.
            bool isShort = e is EndOfStreamException || GameCanvas.isDisconnected;
            // A failure that has nothing to do with a short payload is reported even if the
            // handler has written an error of its own. A short payload is reported only while the
            // count is unchanged: with 4 errors before the message, an EndOfStreamException is
            // reported at 4 and passed over at 5. The check after the catch uses the same count,
            // so it stays silent once an error has been counted here.
            if (!isShort || Out.errors == errors) report(message, e);
        }
        (occasion, current) = (default, null);
        // Missing single bytes are read as 0, without an exception.
        if (GameCanvas.isDisconnected && Out.errors == errors) report(message, "the payload is too short");
    }

    /// <summary>
    /// Takes an object so that it accepts both an exception, whose text includes its type and stack
    /// trace, and a plain sentence. A grouped message is named as command/sub-command, or by its
    /// command alone if the payload is empty.
    /// </summary>
    static void report(Message m, object failure) => Out.printError($"ERROR {numbersOf(m)}: {failure}");

    /// <summary>Names the message by its numbers alone: its payload may hold a password.</summary>
    static string numbersOf(Message m) => m.isGrouped && m.reader().buffer.Length > 0 ? $"{m.command}/{m.kind.subCommand}" : $"{m.command}";

    /// <summary>
    /// Reached through the CMD_LOGIN row of mainCommands, with the sub-command still unread. The
    /// three methods below do the same for their commands. A further group needs a table, a method
    /// like this one and a row in mainCommands.
    /// </summary>
    public static void messageNotLogin(Message msg) => handleGroup(loginCommands, msg);
    public static void messageInGame(Message msg)
    {
        // Comes first, while the sub-command is unread, and so also gets messages whose
        // sub-command has no handler. It has to leave the reader where it is: handleGroup takes
        // the next byte as the sub-command, and an extra read here would lead to the wrong row.
        PictureQueue.measure(msg);
        handleGroup(inGameCommands, msg);
    }

    /// <summary>
    /// An example of the whole path: a SUB_COMMAND message with ME_LOAD_GOLD is found in
    /// mainCommands and comes here. handleGroup reads one byte and finds the row in stateCommands,
    /// whose lambda reads the next int into the hero's luong.
    /// </summary>
    public static void msgSubCmd(Message msg) => handleGroup(stateCommands, msg);
    /// <summary>
    /// Answers.take has already compared the command and sub-command as a pair in message.kind. The
    /// sub-command is still read from the payload on this path, which moves the reader on to the
    /// handler's first field.
    /// </summary>
    public static void messageNewCommand(Message msg) => handleGroup(newCommands, msg);

    /// <summary>
    /// The second step of the lookup. An empty payload becomes an EndOfStreamException before any
    /// handler of the group is called, and onMessage treats it like other payloads that are too
    /// short.
    /// </summary>
    static void handleGroup(Dictionary<sbyte, Action<Message>> group, Message m)
    {
        // Read as 0, a missing sub-command would pass for a real one.
        if (m.reader().available() == 0) throw new EndOfStreamException("no sub-command");
        // Exactly one byte is consumed before the handler runs. Handlers in a group's table
        // therefore start at the field after the sub-command, while those in mainCommands start
        // where the sub-command would be. This matters when a handler is moved between tables or
        // used in two.
        handle(group, m.reader().readByte(), m);
    }

    /// <summary>
    /// Serves both steps: the number is the message's command for mainCommands and the sub-command
    /// for a group. The keys are sbyte, so each table is limited to -128 to 127, and the same
    /// number may mean different things in different tables. Exceptions of the handler pass through
    /// to onMessage.
    /// </summary>
    static void handle(Dictionary<sbyte, Action<Message>> group, sbyte command, Message m)
    {
        // An unknown number is an ordinary case here, not an exception. Its message may still have
        // an effect, because Answers.take ran before the lookup: it can end a wait or a choice
        // even though nothing reads its content.
        if (group.TryGetValue(command, out Action<Message> handler)) handler(m);
        else Out.printLine3($"no handler for {numbersOf(m)}");
    }

    // The connection's threads call these three, which only set flags for the next frame.

    public void onConnectOK()
    {
        // All three callbacks store the current time, so timeLoginAgain dates from the latest
        // success, failure or loss of a connection. Here it is set before loginAuto is called.
        ServerSelectScr.timeLoginAgain = GameCanvas.getTime();
        ServerSelectScr.loginAuto();
        // Reset in all three callbacks, so that a value from one connection does not carry over to
        // the next.
        Char.isHoaThanHetHieuLuc = false;
    }

    /// <summary>
    /// Runs on a connection's thread, so it opens no window itself and leaves the reaction to a
    /// later frame. It differs from onDisconnected only in the flag that it raises.
    /// </summary>
    public void onConnectionFail()
    {
        ServerSelectScr.timeLoginAgain = GameCanvas.getTime();
        Char.isHoaThanHetHieuLuc = false;
        GameCanvas.isConnectFail = true;
    }

    public void onDisconnected()
    {
        ServerSelectScr.timeLoginAgain = GameCanvas.getTime();
        Char.isHoaThanHetHieuLuc = false;
        // Not the same flag as isDisconnected, which onMessage clears for each message and reads
        // as the sign of a short payload. Raising that one here could get an intact message
        // reported as too short.
        GameCanvas.isDisconnect = true;
    }

    /// <summary>Does nothing: all changes here come with messages.</summary>
    public void update() { }
}

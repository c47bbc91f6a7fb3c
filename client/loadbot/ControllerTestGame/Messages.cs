/*
 * Routes each server message to the code that applies it to one bot. onMessage looks up the
 * command in mainCommands, where three rows hand the message on to handleGroup. That reads one
 * more byte and looks it up in the login, in-game or state table. The tables are static and shared
 * by all bots, so a row receives the bot it works on as an argument. A command without a row is
 * ignored, and a row that throws ends only the handling of its own message.
 */
using static Kessar.CmdMsg;
using Table = System.Collections.Generic.Dictionary<sbyte, System.Action<Kessar.ControllerTestGame, Kessar.Message>>;

namespace Kessar;

// All messages that a bot handles, one row a command. It keeps no other characters, so messages about them have no row.
public partial class ControllerTestGame
{
    /// <summary>
    /// A second row for the same command would silently replace the first, because the indexer form
    /// does not reject duplicates. Short rows rely on the order of evaluation: in NPC_IS_DISABLE,
    /// monsterOf reads the id before readBool reads the condition that follows it. CMD_UP_EXP adds
    /// to the experience and sets expDown to zero, while CMD_UP_EXPDOWN only lowers expDown.
    /// CLEAR_BUNHIN names a dummy by its position in vBuNhin, so a removal moves the later ones
    /// down by one. The group tables are declared further down, which works because the lambdas
    /// read those fields only when a message arrives.
    /// </summary>
    static readonly Table mainCommands = new()
    {
        [CMD_LOGIN] = (bot, m) => bot.handleGroup(loginCommands, m),
        [CMD_INGAME] = (bot, m) => bot.handleGroup(inGameCommands, m),
        [SUB_COMMAND] = (bot, m) => bot.handleGroup(stateCommands, m),

        // The map and the bot's place and life
        [MAP_INFO] = (bot, m) => bot.mapEntered(m),
        [MAP_CLEAR] = (bot, _) => bot.clearMap(),
        [RESET_POSITION] = (bot, m) => bot.putBack(m),
        [MOVE_FAST] = (bot, m) => bot.rushed(m),
        [MOVE_FAST_NPC] = (bot, m) => bot.rushedToMonster(m),
        [SEND_DAME_ATTACK_CHAR] = (bot, m) => bot.hurt(m),
        [ME_DIE] = (bot, m) => bot.died(m),
        [ME_DIE_EXP_DOWN] = (bot, m) => bot.diedInDebt(m),
        [ME_LIVE] = (bot, _) => bot.revived(),

        // Monsters and dummies
        [SERVER_ADD_MOB] = (bot, m) => bot.monstersAdded(m),
        [NPC_LIVE] = (bot, m) => bot.monsterRevived(m),
        [NPC_DIE] = (bot, m) => bot.monsterDied(m),
        [NPC_HP] = (bot, m) => bot.monsterHit(m),
        [MONSTER_MISS] = (bot, m) => bot.monsterMissed(m),
        [NPC_ATTACK_ME] = (bot, m) => bot.monsterAttacked(m),
        [NPC_ATTACK_BUNHIN] = (bot, m) => bot.monsterAttackedDummy(m),
        [NPC_CHANGE] = (bot, m) => bot.monsterOf(m).status = MonsterGame.S_INHELL,
        [NPC_IS_DISABLE] = (bot, m) => bot.monsterOf(m).setDisable(m.reader().readBool()),
        [NPC_IS_MOVE] = (bot, m) => bot.monsterOf(m).setDontMove(m.reader().readBool()),
        [ThuNuoi_ATTACK] = (bot, m) => bot.petAttacked(m),
        [CREATE_BUNHIN] = (bot, m) => bot.readDummy(m.reader()),
        [CLEAR_BUNHIN] = (bot, m) => bot.vBuNhin.RemoveAt(m.reader().readShort()),

        // Items on the ground
        [ADD_ITEM_MAP] = (bot, m) => bot.vItemMap.Add(readGroundItem(m.reader())),
        [ITEMMAP_REMOVE] = (bot, m) => bot.vItemMap.Remove(bot.groundItemOf(m)),
        [MY_PICK_ITEM_MAP] = (bot, m) => bot.itemPicked(m),

        // Bag, equipment and money
        [ITEM_BAG_REFRESH] = (bot, m) => bot.bagItemOf(m).quantity = m.reader().readUnsignedShort(),
        [ITEM_BAG_ADD] = (bot, m) => bot.itemArrived(m),
        [ITEM_BAG_UPDATE_NUMBER] = (bot, m) => bot.itemMultiplied(m),
        [ITEM_BAG_CLEAR] = (bot, m) => bot.giveAway(bot.bagItemOf(m)),
        [REMOVE_ITEM_BAG] = (bot, m) => bot.p.listItemBag[m.reader().readIndex()] = null,
        [ITEM_USE_UPTOUP] = (bot, m) => bot.itemUsed(m),
        [ITEM_USE] = (bot, m) => bot.itemWorn(m),
        [ITEM_BODY_TO_BAG] = (bot, m) => bot.takeOff(m, bot.p.listItemBody),
        [ITEM_MON_TO_BAG] = (bot, m) => bot.takeOff(m, bot.p.listItemThuNuoi),
        [LUYEN_DA] = (bot, m) => bot.stonesRefined(m, isCoin: true),
        [LUYEN_DA_LOCK] = (bot, m) => bot.stonesRefined(m, isCoin: false),
        [ITEM_BUY] = (bot, m) => bot.readMoney(m.reader()),
        [SEND_ITEM_TO_AUCTION] = (bot, m) => bot.itemPutOnSale(m),
        [LOAD_ITEM_GIAN_HANG] = (bot, m) => bot.goodsListed(m),
        [REQUEST_ITEM_PLAYER] = (bot, m) => bot.requestItemPlayer(m),

        // Experience
        [CMD_UP_EXP] = (bot, m) => (bot.p.exp, bot.p.expDown) = (bot.p.exp + m.reader().readLong(), 0),
        [CMD_UP_EXPDOWN] = (bot, m) => bot.p.expDown -= m.reader().readLong(),
        [UPDATE_ACHIEVEMENT] = (bot, m) => bot.killsCounted(m),

        // The main quest and NPCs
        [TASK_GET] = (bot, m) => bot.questTaken(m),
        [TASK_NEXT] = (bot, _) => bot.questStepped(),
        [TASK_UPDATE] = (bot, m) => bot.questCounted(m),
        [TASK_FINISH] = (bot, _) => bot.questFinished(),
        [OPEN_UI_MENU] = (bot, m) => bot.npcMenuOpened(m),
        [OPEN_UI_CONFIRM] = (bot, m) => bot.npcOffered(m),
        [OPEN_UI_MENU1] = (bot, m) => bot.npcMenuWithChoicesOpened(m),
    };

    /// <summary>
    /// A refusal is only printed, so its row needs no bot.
    /// </summary>
    static readonly Table loginCommands = new()
    {
        [LOGIN] = (_, m) => loginRefused(m),
    };

    /// <summary>
    /// The five commands that initDownload requests come back under the same constants, and
    /// download drops them unless this bot is the downloader. UPDATE_VERSION has to arrive first,
    /// since it stores the versions that download compares with. The three rows that ignore the bot
    /// write to the game's own records, so their methods check a version or a missing animation
    /// first.
    /// </summary>
    static readonly Table inGameCommands = new()
    {
        [CREATE_CHAR] = (bot, m) => bot.characterWanted(m),
        [UPDATE_VERSION] = (bot, m) => bot.versionsAnnounced(m),
        [UPDATE_DATA] = (bot, m) => bot.downloadData(m),
        [UPDATE_MAP] = (bot, m) => bot.downloadMap(m),
        [UPDATE_SKILL] = (bot, m) => bot.downloadSkill(m),
        [UPDATE_ITEM] = (bot, m) => bot.downloadItem(m),
        [PASS_BATTLE_DOWNLOAD] = (bot, m) => bot.downloadBattlePass(m),
        [DOWNLOAD_MONSTER_TEMPLATE] = (_, m) => monsterTemplate(m),
        [MAPTEMPLATE_DATA] = (_, m) => mapRecords(m),
        [WAYPOINT_DOWNLOAD] = (_, m) => waypoints(m),
        [CLEAR_TASK] = (bot, _) => bot.clearTask(),
    };

    /// <summary>
    /// Some rows set a value and others change it: with luong at 100, a payload of 30 gives 30
    /// under ME_LOAD_GOLD but 130 under ME_UP_GOLD. Both coin commands share moveToChest, so taking
    /// out 500 passes -500. ITEM_BOX_CLEAR does nothing, and does not even read the slot, while the
    /// bot has no chest list. MAP_TIME keeps the local second of arrival beside the length, because
    /// the message brings no start time. TASK_FOLLOW_FAIL shows the first hidden NPC again, if
    /// there is one.
    /// </summary>
    static readonly Table stateCommands = new()
    {
        // The whole character, its skills and growth
        [MY_CHAR_INFO] = (bot, m) => bot.ownCharacter(m),
        [UPDATE_INFO_ME] = (bot, m) => bot.ownCharacterChanged(m),
        [ME_LOAD_SKILL] = (bot, m) => bot.skillsLoaded(m),
        [ME_LOAD_LEVEL] = (bot, m) => bot.levelLoaded(m),
        [ME_LOAD_CLASS] = (bot, m) => bot.classLoaded(m),
        [POTENTIAL_UP] = (bot, m) => bot.potentialRaised(m),
        [USE_BOOK_SKILL] = (bot, m) => bot.skillLearnt(m),

        // Strength and money
        [REFRESH_HP] = (bot, m) => bot.healthRefreshed(m),
        [MY_HP] = (bot, m) => bot.healed(m),
        [ME_LOAD_MP] = (bot, m) => bot.p.MP = m.reader().readInt(),
        [ME_LOAD_INFO] = (bot, m) => bot.moneyAndStrength(m),
        [ME_LOAD_GOLD] = (bot, m) => bot.p.luong = m.reader().readInt(),
        [ME_UP_GOLD] = (bot, m) => bot.p.luong += m.reader().readInt(),
        [BOX_COIN_IN] = (bot, m) => bot.moveToChest(m.reader().readInt()),
        [BOX_COIN_OUT] = (bot, m) => bot.moveToChest(-m.reader().readInt()),

        // Slots
        [UPDATE_BAG_COUNT] = (bot, m) => bot.bagWidened(m),
        [ITEM_BODY_CLEAR] = (bot, m) => bot.p.listItemBody[m.reader().readIndex()] = null,
        [ITEM_BOX_CLEAR] = (bot, m) => bot.p.listItemChest?[m.reader().readIndex()] = null,

        // The map and its NPCs
        [MAP_TIME] = (bot, m) => (bot.timeLengthMap, bot.timeStartMap) = (m.reader().readInt(), GameCanvas.getTimeSecond()),
        [NPC_PLAYER_UPDATE] = (bot, m) => bot.vNpc[m.reader().readIndex()].statusM = m.reader().readByte(),
        [TASK_FOLLOW_FAIL] = (bot, _) => bot.vNpc.Find(npc => npc.statusM == Char.S_HIDE)?.setStatus(Char.S_STAND),
    };

    /// <summary>Main thread. A message that cannot be read, or names what the bot does not have, is dropped.</summary>
    public void onMessage(Message message)
    {
        // Set before the first read, so it holds for the handler's reads.
        message.reader().isAside = true;
        try
        {
            mainCommands.GetValueOrDefault(message.command)?.Invoke(this, message);
        }
        catch (Exception e)
        {
            // Lookups such as monsterOf throw for an unknown id and rely on this catch. Changes
            // made before the exception stay, so a handler that must not stop halfway has to read
            // its values before it assigns them. CMD_UP_EXP does so: a payload that is too short
            // leaves both of its fields alone.
            Out.printError($"bot: ERROR {message.command}: {e}");
        }
    }

    /// <summary>
    /// The byte read here leaves the reader at the first field of the row's own payload. Its value
    /// has to be unique only within the group.
    /// </summary>
    void handleGroup(Table group, Message m) => group.GetValueOrDefault(m.reader().readByte())?.Invoke(this, m);
}

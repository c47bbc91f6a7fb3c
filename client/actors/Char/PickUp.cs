/*
 * Scans the items on the map at intervals and requests those that the hero may take.
 * autoPickItemMap passes over items by flags, reach and pending attempts, then by template, and
 * hands the rest to pick. Preferred templates pass in every mode, others as typeNhatVP decides.
 * checkItemPick answers a similar question for a single item, by its own rules and without looking
 * at reach or bag.
 */
namespace Kessar;

// Which items the hero picks up automatically, and which become the target.
public partial class Char
{
    const int PICK_PAUSE = 1000, PICK_RANGE = 150, LONG_PICK_RANGE = 320;

    /// <summary>An item that only the player gathers, not auto-play; and the item of the cave's quest.</summary>
    const int ITEM_GATHERED = 236, ITEM_OF_CAVE = 347, TASK_OF_CAVE = 34, MAP_CAVE = 42;

    const int T_ALWAYS_TAKEN = 39, ITEM_ALWAYS_TAKEN = 545;

    /// <summary>The items to collect for the main quest, by template, with their quest and step.</summary>
    static readonly Dictionary<int, (int task, int step)> taskItems = new()
    {
        [209] = (4, 1), [210] = (4, 2), [211] = (5, 1), [213] = (14, 2), [216] = (18, 1), [217] = (18, 2), [230] = (22, 1),
        [238] = (27, 1), [264] = (31, 1), [265] = (31, 2), [349] = (38, 1), [350] = (38, 2),
    };

    /// <summary>A notice has told the player that the bag is full, and it has been full since.</summary>
    bool isToldOfFullBag;

    public void autoPickItemMap()
    {
        long now = GameCanvas.getTime();
        if (!isAlive || testCharId != NO_CHAR || !isPickItem || now - timeLuomItem <= PICK_PAUSE) return;
        // Set before the scan, so a pass that finds nothing also costs the full pause.
        timeLuomItem = now;
        if (!MapScr.isBagFull()) isToldOfFullBag = false;

        int range = MapScr.isUseItemAuto ? LONG_PICK_RANGE : PICK_RANGE;
        Area reach = Area.around(this, range, range);
        foreach (ItemInMapObj item in MapScr.listItemMap)
        {
            ItemGameTemplate template = item.template;
            if (!item.isNotAuto || item.isCastOff || template.id == ITEM_GATHERED || !reach.holds(item)) continue;
            if (Attempts.isToWait(item)) continue;
            bool isPreferred = isAlwaysTaken(template) || isGoodStone(template);
            if (!isPreferred && !isTakenByMode(template)) continue;
            if (!MapScr.hasRoomFor(template))
            {
                tellOfFullBag();
                // Goes on instead of stopping, since room is judged by template and a later item
                // may still fit.
                continue;
            }
            pick(item);
            // A preferred item ends the pass, while items taken by mode do not: two of those
            // followed by a preferred one make three requests.
            if (isPreferred) return;
        }
    }

    void tellOfFullBag()
    {
        if (!isToldOfFullBag) InfoMeObj.addInfo(mText.BAG_FULL);
        isToldOfFullBag = true;
    }

    /// <summary>Requests an item on the ground.</summary>
    public static void pick(ItemInMapObj item)
    {
        Service.gI().pickItem(item.itemMapID);
        // The condition holds once the item is marked as picked by the hero or has left the map's
        // list, whoever took it.
        Attempts.begin(item, () => item.isMePick || !MapScr.listItemMap.Contains(item));
    }

    static bool isEveryday(ItemGameTemplate t) => t.type is ItemGame.T_HP or ItemGame.T_MP or ItemGame.T_MONEY || t.id is 38 or 218;

    static bool isAlwaysTaken(ItemGameTemplate t) => isEveryday(t) || t.type == T_ALWAYS_TAKEN || t.id == ITEM_ALWAYS_TAKEN;

    /// <summary>
    /// The threshold is compared with the template id and is inclusive: at 5, crystal 5 passes and
    /// crystal 4 does not.
    /// </summary>
    static bool isGoodStone(ItemGameTemplate t) => t.type == ItemGame.T_CRYSTAL && t.id >= AutomaticPopupQor.levelDaNhat;

    /// <summary>
    /// Leaves crystals out even when taking everything, because the caller has already accepted
    /// those that are good enough.
    /// </summary>
    bool isTakenByMode(ItemGameTemplate t) => AutomaticPopupQor.typeNhatVP switch
    {
        AutomaticPopupQor.T_NHAT_VP_HUU_DUNG => t.type is ItemGame.T_ORDER or ItemGame.T_MON4 || isOfThisStep(t),
        AutomaticPopupQor.T_NHAT_TAT_CA => t.type != ItemGame.T_CRYSTAL && !isLeftInCave(t),
        _ => false,
    };

    /// <summary>
    /// Matters on the cave map alone. Without a main quest everything there is left; with one, just
    /// item 347 is left, unless the quest is 34.
    /// </summary>
    bool isLeftInCave(ItemGameTemplate t)
    {
        bool isOfUse = taskMaint != null && (t.id != ITEM_OF_CAVE || taskMaint.taskId == TASK_OF_CAVE);
        return LoadMapgame.mapID == MAP_CAVE && !isOfUse;
    }

    /// <summary>
    /// Quest and step must both match: item 210 counts during quest 4 at step 2, but not at step 1.
    /// </summary>
    bool isOfThisStep(ItemGameTemplate t) =>
        taskMaint != null && taskItems.TryGetValue(t.id, out (int task, int step) use) && use == (taskMaint.taskId, taskMaint.index);

    bool isOfAnotherQuest(ItemGameTemplate t) =>
        taskMaint != null && taskItems.TryGetValue(t.id, out (int task, int step) use) && use.task != taskMaint.taskId && use.step != taskMaint.index;

    public bool checkItemPick(ItemInMapObj item)
    {
        ItemGameTemplate t = item.template;
        bool isOfMode = AutomaticPopupQor.typeNhatVP switch
        {
            AutomaticPopupQor.T_NHAT_VP_HUU_DUNG => t.type is ItemGame.T_ORDER or (>= ItemGame.T_MON0 and <= ItemGame.T_MON4) || isOfThisStep(t),
            AutomaticPopupQor.T_NHAT_TAT_CA => t.type != ItemGame.T_CRYSTAL && !isOfAnotherQuest(t),
            _ => false,
        };
        return isEveryday(t) || isOfMode || isGoodStone(t);
    }
}

/*
 * Stacks the rows from top to bottom by passing a line t, counted from the top of the screen,
 * through updateMain, updateSide and updateOrders; each places its rows and returns where the next
 * may begin. Rows are created when first needed and closed when their quest is gone. The main and
 * side rows are held here, but the row of an order belongs to the TaskOrderGame itself, so it
 * survives a rearrangement. The hand is placed together with the main row.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The rows of the main quest, the side quest and the orders, and the hand that points at one of them.</summary>
class QuestLines(MapScr screen, UIObject panel)
{
    const int HAND_WAY = 8;

    /// <summary>
    /// Null while there is no such row.
    /// </summary>
    public QuestRow main, side;

    readonly List<OrderRow> orders = [];
    UIImage hand;
    int disHand, dirHand = 1;
    /// <summary>
    /// Phrase is a struct that changes itself, so these must not become readonly: of would then
    /// work on a copy and join the text anew each time.
    /// </summary>
    Phrase mainOffer, sideOffer;

    /// <summary>Arranges the rows from the line t on, and returns the line after them.</summary>
    public float update(float t)
    {
        t = updateMain(t);
        t = updateSide(t);
        return updateOrders(t);
    }

    /// <summary>Ticks the row that guides the hero, also under a window, where the rows are not refreshed.</summary>
    public void tick()
    {
        main?.tick();
        side?.tick();
        foreach (OrderRow row in orders) row.order.row?.tick();
    }

    public void clear()
    {
        closeMain();
        closeSide();
        closeOrders();
    }

    static void place(QuestRow row, float y) => mUILib.setPosition(row.image, QuestPanel.left + QuestRow.WIDTH / 2, y - GameCanvas.h / 2f);

    static string nameOfNpc(int id) => ManagerDataGame.listNpcTemplate?.ElementAtOrDefault(id)?.name ?? "";

    // At one step the row only says what to do, without guidance.
    static bool isLedByMain() => MapScr.isClickTaskMain && Char.itMe().questStep != (3, 1);

    float updateMain(float t)
    {
        TaskGame quest = Char.itMe().taskMaint;
        // The map matters only without a quest. NO_QUEST then removes the row, another negative
        // number leaves it empty, and the rest name the map where a quest waits.
        int map = quest == null ? screen.getTaskMapId() : 0;
        if (map == MapScr.NO_QUEST)
        {
            closeMain();
            return t + 7;
        }
        main ??= new(panel, "clickTask1", isLedByMain, () => screen.clickTask(MapScr.MAIN_ROW, null));
        if (quest != null) showStep(main, quest, screen.getTextTask_2());
        else main.showStep(map < 0 ? "" : mainOffer.of(mText.TASK_RECEIVE, " ", LoadMapgame.nameOfMap(map)), "");
        place(main, t + 20);
        pointAt(t + 20 + screen.yHandTask);
        // The hand exists only once pointAt has run. Under the tutorial both are hidden, but their
        // space stays reserved.
        main.image.Active = hand.Active = !QuestPanel.isTaught;
        return t + 33;
    }

    // Beside the row: on it the hand would hide the end of a line.
    void pointAt(float y)
    {
        if (hand == null) hand = mUILib.CreateImage(panel, 0, 0, LoadData.sprHand);
        disHand += dirHand;
        // Turns one step past either end, so the hand swings between -1 and 9.
        if (disHand is > HAND_WAY or < 0) dirHand = -dirHand;
        mUILib.setPosition(hand, QuestPanel.left + QuestRow.WIDTH + 6 + disHand, y - GameCanvas.h / 2f);
    }

    void closeMain()
    {
        main?.close();
        main = null;
        if (hand != null) hand.Destroy();
    }

    // A step without a text shows that of the step before.
    static void showStep(QuestRow row, TaskGame quest, string where)
    {
        // An index past the end counts as the last step. With the texts "Go", "" and "" step 2
        // shows "Go"; if no text is found, worded ends at -1 and the row stays empty. The count
        // below still belongs to the real step.
        int worded = Math.Min(quest.index, quest.subNames.Length - 1);
        while (worded >= 0 && string.IsNullOrEmpty(quest.subNames[worded])) worded--;
        bool isCounted = quest.index >= 0 && quest.index < quest.counts.Length;
        row.showStep(worded < 0 ? "" : quest.subNames[worded], where, quest.count, isCounted ? quest.counts[quest.index] : -1);
    }

    float updateSide(float t)
    {
        // Past the last template, or before the list has arrived, this is null and the row is
        // closed without using space.
        TaskPhuTemplate template = ManagerDataGame.listTaskPhuTemplate?.ElementAtOrDefault(Char.taskFinishPhu);
        if (template == null)
        {
            closeSide();
            return t;
        }
        side ??= new(panel, "clickTaskPhu", () => MapScr.isClickTaskPhu, () => screen.clickTask(MapScr.SIDE_ROW, null));
        // The first map of the template is where the quest is offered, so the maps of its steps
        // begin at 1.
        if (Char.taskPhu is { } quest) showStep(side, quest, LoadMapgame.nameOfMap(mapOf(template, quest.index + 1)));
        else showOffer(template);
        place(side, t + 13);
        return t + QuestRow.HEIGHT;
    }

    static int mapOf(TaskPhuTemplate template, int step) => step >= 0 && step < template.map.Length ? template.map[step] : -1;

    void showOffer(TaskPhuTemplate template)
    {
        int map = mapOf(template, 0);
        if (map < 0) side.showStep("", "");
        else if (map != LoadMapgame.mapID) side.showStep(template.name, sideOffer.of(mText.TASK_RECEIVE, " ", LoadMapgame.nameOfMap(map)));
        else side.showStep(template.name, sideOffer.of(mText.Nhan_nv_tai, "", nameOfNpc(template.npc[0])));
    }

    void closeSide()
    {
        if (side == null) return;
        side.close();
        side = null;
        // Added to the hand's place in updateMain, so from the next update the hand is back at the
        // main row.
        screen.yHandTask = 0;
    }

    float updateOrders(float t)
    {
        List<TaskOrderGame> taken = MapScr.taskOrders;
        // Counts the rows that agree from the start. Only if that covers both lists are they equal
        // in content and order; two rows against three orders give 2, so they are rearranged.
        int kept = 0;
        while (kept < orders.Count && kept < taken.Count && orders[kept].isOf(taken[kept])) kept++;
        if (kept != orders.Count || kept != taken.Count) rearrangeOrders(taken);
        foreach (OrderRow row in orders)
        {
            row.refresh();
            place(row.order.row, t + 13);
            t += QuestRow.HEIGHT;
        }
        return orders.Count > 0 ? t - 5 : t;
    }

    void rearrangeOrders(List<TaskOrderGame> taken)
    {
        // Only orders no longer taken lose their row; the others are merely put into the new
        // order.
        foreach (OrderRow row in orders)
            if (!taken.Contains(row.order)) row.order.clear();
        orders.Clear();
        foreach (TaskOrderGame order in taken)
        {
            // Giving the order its row must also provide imgUI, which the next line uses.
            if (order.imgUI == null) order.row = createRow(order);
            order.imgUI.Name = "TaskOrder" + orders.Count;
            orders.Add(new(order));
        }
    }

    QuestRow createRow(TaskOrderGame order) =>
        new(panel, "TaskOrder", () => MapScr.isClickTaskOrder && screen.taskOrder == order,
            () => screen.clickTask(MapScr.FIRST_ORDER_ROW + MapScr.taskOrders.IndexOf(order), order));

    void closeOrders()
    {
        foreach (OrderRow row in orders) row.order.clear();
        orders.Clear();
    }

    sealed class OrderRow(TaskOrderGame order)
    {
        public readonly TaskOrderGame order = order;

        Phrase prey;

        public bool isOf(TaskOrderGame other) => order == other && order.imgUI != null;

        public void refresh()
        {
            if (string.IsNullOrEmpty(order.nameMonster)) order.row.showStep(order.description, "");
            else if (order.killId != -1 && order.count >= order.maxCount) order.row.showHunt(order.name, mText.finish);
            else order.row.showHunt(order.description, prey.of(mText.giet, " ", order.nameMonster), order.count, order.maxCount);
        }
    }
}

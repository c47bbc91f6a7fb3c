namespace Kessar;

// A draw: the running frame, the request to the server, the picked card, then the other eight.
public partial class LatHinhPopupQor
{
    const int RUN = 10, SPIN_START = 10, STEPS_A_CARD = 3;

    /// <summary>For a single draw and one of ten: the part of its width that a card turns in a step, and the pause before the rest.</summary>
    const float TURN = 0.1f, TURN_IN_RUN = 0.5f;
    const int PAUSE_MS = 1000, PAUSE_IN_RUN_MS = 500;

    /// <summary>The amounts shown on the yen cards that were not picked.</summary>
    public static readonly int[] yenLatHinh = [10_000, 20_000, 30_000, 50_000, 100_000, 200_000, 500_000, 1_000_000, 5_000_000];

    /// <summary>The item under each card, while a result is shown.</summary>
    public static short[] listItemLatHinh;
    public string[] yenValue = new string[CARDS];
    public long yenTemp;

    /// <summary>A draw is in progress, until the end of the reveal.</summary>
    public bool isLatHinh;

    /// <summary>The draws that are left in a run of ten.</summary>
    public int countLat;

    /// <summary>The card under the running frame, -1 while it rests; the steps of the lap, counted down; the cards that lie open.</summary>
    int indexLatHinh = -1, timeLatHinh, count0;

    /// <summary>The card and the set that were requested.</summary>
    (int card, int set) asked;

    /// <summary>The card that was asked for still lies on the table, face down.</summary>
    bool isAskedOnTable => asked == (indexCell, type) && indexLatHinh < 0 && listItemLatHinh == null;

    /// <summary>The window was reopened since the request, and ignores the answer.</summary>
    bool isAnswerStale => objBg != null && !isAskedOnTable;

    void flipOnce()
    {
        if (MapScr.isBagFull()) GameCanvas.startOKDlg(mText.BAG_FULL);
        else start();
    }

    void flipTenTimes()
    {
        if (MapScr.isBagFull())
        {
            GameCanvas.startOKDlg(mText.BAG_FULL);
            countLat = 0;
        }
        else if (numPhieuMayMan < RUN) GameCanvas.startOKDlg(mText.koDu10Phieu);
        else
        {
            start();
            // If the press only cleared the table, the next single draw must not become a run.
            if (isLatHinh) countLat = RUN;
        }
    }

    /// <summary>Clears the last result, and draws again only within a run.</summary>
    void start()
    {
        if (listItemLatHinh != null)
        {
            resetLatHinh();
            if (countLat == 0) return;
        }
        setDrawing(true);
        MapScr.gI().left = null;
        frameCard(indexCell);
        if (countLat > 0 && UnderWay.request == null) sendPick();
        else (timeLatHinh, indexLatHinh) = (SPIN_START, indexCell);
    }

    void setDrawing(bool isDrawing)
    {
        isLatHinh = isDrawing;
        flip.obj.Active = flipTen.obj.Active = !isDrawing;
    }

    void spin()
    {
        if (timeLatHinh % STEPS_A_CARD == 0) indexLatHinh = (indexLatHinh + 1) % CARDS;
        frameCard(indexLatHinh);
        timeLatHinh--;
        // While the player waits for something else, the frame runs on.
        if (timeLatHinh < 0 && indexLatHinh == indexCell && UnderWay.request == null) sendPick();
    }

    void sendPick()
    {
        indexLatHinh = -1;
        flip.setCaption(mText.xinCho);
        MapScr.indexSelect = indexCell;
        asked = (indexCell, type);
        Service.gI().selectCard(type);
    }

    /// <summary>Frees the buttons: the server may have refused in a line of text alone. Its answer may also be late, and then continues the run.</summary>
    void stopWaiting()
    {
        setDrawing(false);
        flip.setCaption(mText.select);
    }

    public void onRefused()
    {
        if (isAnswerStale) return;
        (yenTemp, countLat) = (0, 0);
        resetLatHinh();
    }

    /// <summary>Shows the result of a draw. An amount of yen replaces the item of the picked card.</summary>
    public void onDrawn(int yen, short[] items)
    {
        numPhieuMayMan--;
        if (isAnswerStale) return;
        listItemLatHinh = items;
        yenValue = Array.ConvertAll(items, _ => GameCanvas.getMoneys(yenLatHinh[Util.rnd(yenLatHinh.Length)]));
        if (indexCell >= 0 && yen > 0) (items[indexCell], yenValue[indexCell]) = (LuckyCard.YEN, GameCanvas.getMoneys(yen));
        if (objBg != null) finishLatHinh();
    }

    void finishLatHinh()
    {
        setDrawing(true);
        MapScr.gI().left = null;
        MapScr.gI().timePoint = GameCanvas.getTime();
        foreach ((int i, LuckyCard card) in cards.Index()) card.setPrize(listItemLatHinh[i], isWon: i == indexCell);
        count0 = 0;
        cards[indexCell].turnUp();
        updateItemInfo();
    }

    public override void update()
    {
        if (indexLatHinh >= 0) spin();
        else if (isLatHinh && isAskedOnTable && UnderWay.request == null) stopWaiting();
        foreach (LuckyCard card in cards)
            if (card.update(countLat > 0 ? TURN_IN_RUN : TURN)) count0++;
        if (count0 == CARDS) endReveal();
        if (!isLatHinh) showTickets();
        turnTheOthers();
    }

    /// <summary>Turns the other cards, a while after the picked one.</summary>
    void turnTheOthers()
    {
        MapScr map = MapScr.gI();
        int pause = countLat > 0 ? PAUSE_IN_RUN_MS : PAUSE_MS;
        if (map.timePoint < 0 || GameCanvas.getTime() - map.timePoint < pause) return;
        map.timePoint = -1;
        foreach (LuckyCard card in cards) card.turnUp();
    }

    /// <summary>Ends the reveal, and goes on with a run. A full bag interrupts it until the next flip.</summary>
    void endReveal()
    {
        count0 = 0;
        setDrawing(false);
        flip.setCaption(mText.tiepTuc);
        showTickets();
        if (countLat == 0) return;
        countLat--;
        if (!MapScr.isBagFull()) start();
    }

    /// <summary>Turns all cards face down. Within a run, the picked card stays picked.</summary>
    void resetLatHinh()
    {
        (listItemLatHinh, indexLatHinh, count0) = (null, -1, 0);
        if (countLat == 0) indexCell = -1;
        if (objBg == null) return;
        MapScr.gI().timePoint = -1;
        foreach (LuckyCard card in cards) card.turnDown();
        rectFocus.Active = false;
        hideItemInfo();
        setDrawing(false);
        flip.setCaption(mText.select);
    }
}

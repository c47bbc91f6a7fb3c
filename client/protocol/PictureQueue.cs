namespace Kessar;

/// <summary>
/// Pictures that have to come from the server. Whatever the player does himself is answered behind those that were asked for before.
/// So they are asked for in portions, each no more than the line brings in a moment; on a fast line that is all of them.
/// </summary>
public static class PictureQueue
{
    // Milliseconds that a portion may take, and its bytes until the line has shown how much it carries.
    const int PORTION_TIME = 500, FIRST_PORTION = 48 << 10;

    // Milliseconds without any picture after which those under way are taken to have no answer.
    const int PATIENCE = 5000;

    static readonly List<IQueuedPicture> waiting = [];
    static readonly HashSet<IQueuedPicture> underWay = [], unanswered = [];

    static double portion = FIRST_PORTION;

    // When a picture was last asked for or came.
    static long timeActive;

    // Messages that came without a pause between them: since when, until when, and their bytes.
    static long runBegun, runEnded, runBytes;

    /// <summary>Asks for a picture once, as soon as its turn comes.</summary>
    public static void ask(IQueuedPicture picture)
    {
        if (waiting.Contains(picture) || underWay.Contains(picture)) return;
        waiting.Add(picture);
        askNext();
    }

    /// <summary>The picture is there, or the server has none.</summary>
    public static void end(IQueuedPicture picture)
    {
        waiting.Remove(picture);
        unanswered.Remove(picture);
        if (underWay.Remove(picture)) timeActive = GameCanvas.getTime();
    }

    /// <summary>Once a step.</summary>
    public static void update()
    {
        if (waiting.Count == 0) return;
        bool isSilent = GameCanvas.getTime() - timeActive > PATIENCE && Session_ME.gI().shareHere == 0;
        if (isSilent)
        {
            unanswered.UnionWith(underWay);
            underWay.Clear();
        }
        askNext();
    }

    static void askNext()
    {
        // Nothing more for a map that he is about to leave, or has left.
        bool isBetweenMaps = Char.ischangingMap && GlobalMessage.messWait == null;
        if (isBetweenMaps) return;
        while (next() is { } picture)
        {
            waiting.Remove(picture);
            underWay.Add(picture);
            timeActive = GameCanvas.getTime();
            picture.request();
        }
    }

    // What is larger than a portion goes when somebody would see it, and next to little else: some icons never have an answer.
    static IQueuedPicture next()
    {
        double room = portion;
        foreach (IQueuedPicture picture in underWay) room -= picture.usualSize;
        foreach (IQueuedPicture picture in waiting)
            if (picture.usualSize <= room) return picture;
        return room > portion / 2 ? waiting.Find(static picture => picture.isMissed) : null;
    }

    /// <summary>Much that comes in one go shows how much the line carries.</summary>
    public static void measure(Message m)
    {
        const int PAUSE = 30, SHORTEST = 20;
        if (m.timeBegun - runEnded > PAUSE) (runBegun, runBytes) = (m.timeBegun, 0);
        runEnded = m.timeComplete;
        runBytes += m.reader().buffer.Length;
        long time = Math.Max(runEnded - runBegun, SHORTEST);
        double carried = (double)runBytes * PORTION_TIME / time;
        // That little came in a short run does not mean that the line carries no more.
        if (carried > portion || time >= PORTION_TIME) portion = carried;
    }

    /// <summary>Drops the pictures that still wait: the next map needs others.</summary>
    public static void endMap()
    {
        if (waiting.Count == 0) return;
        forget(waiting);
        ManagerImgSmall.onChange();
    }

    /// <summary>The connection is over, and what was asked on it with it. The next one may be another line.</summary>
    public static void endConnection()
    {
        forget(waiting);
        forget(underWay);
        forget(unanswered);
        portion = FIRST_PORTION;
        timeActive = runBegun = runEnded = runBytes = 0;
    }

    static void forget(ICollection<IQueuedPicture> pictures)
    {
        foreach (IQueuedPicture picture in pictures) picture.forgetRequest();
        pictures.Clear();
    }
}

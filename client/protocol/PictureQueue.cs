namespace Kessar;

/// <summary>
/// Requests pictures from the server in portions that the connection carries in PORTION_TIME, since answers to the player's actions
/// arrive only after the pictures requested before. On a fast connection one portion is enough for all.
/// </summary>
public static class PictureQueue
{
    // Milliseconds that a portion may take, and its bytes until the speed of the connection is known.
    const int PORTION_TIME = 500, FIRST_PORTION = 48 << 10;

    // Milliseconds without any picture after which the requested ones count as unanswered.
    const int PATIENCE = 5000;

    static readonly List<IQueuedPicture> waiting = [], underWay = [];
    static readonly HashSet<IQueuedPicture> unanswered = [];

    static double portion = FIRST_PORTION;

    // When a picture was last requested or received.
    static long timeActive;

    // The last messages without a pause between them: when the first began, when the last ended, and their bytes.
    static long runBegun, runEnded, runBytes;

    /// <summary>Requests a picture once, in its turn.</summary>
    public static void ask(IQueuedPicture picture)
    {
        if (waiting.Contains(picture) || underWay.Contains(picture)) return;
        waiting.Add(picture);
        askNext();
    }

    /// <summary>Called when the picture has arrived, or the server has none.</summary>
    public static void end(IQueuedPicture picture)
    {
        waiting.Remove(picture);
        unanswered.Remove(picture);
        int place = underWay.IndexOf(picture);
        if (place < 0) return;
        timeActive = GameCanvas.getTime();
        // The server answers in order: what was requested before this picture will not arrive any more.
        unanswered.UnionWith(underWay[..place]);
        underWay.RemoveRange(0, place + 1);
    }

    /// <summary>Called once a step.</summary>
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
        // Request nothing more for a map that the hero is leaving or has left.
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

    // The next picture that fits into the portion. A larger one is requested only if it is missing on the screen and half the portion is free:
    // all of it may never be, since some icons are not answered.
    static IQueuedPicture next()
    {
        double room = portion;
        foreach (IQueuedPicture picture in underWay) room -= picture.usualSize;
        foreach (IQueuedPicture picture in waiting)
            if (picture.usualSize <= room) return picture;
        return room > portion / 2 ? waiting.Find(static picture => picture.isMissed) : null;
    }

    /// <summary>Measures the speed of the connection by messages that arrive without a pause.</summary>
    public static void measure(Message m)
    {
        const int PAUSE = 30, SHORTEST = 20;
        if (m.timeBegun - runEnded > PAUSE) (runBegun, runBytes) = (m.timeBegun, 0);
        runEnded = m.timeComplete;
        runBytes += m.reader().buffer.Length;
        long time = Math.Max(runEnded - runBegun, SHORTEST);
        double carried = (double)runBytes * PORTION_TIME / time;
        // Few bytes in a short time do not mean that the connection is slow.
        if (carried > portion || time >= PORTION_TIME) portion = carried;
    }

    /// <summary>Drops the pictures that still wait: the next map needs others.</summary>
    public static void endMap()
    {
        if (waiting.Count == 0) return;
        forget(waiting);
        ManagerImgSmall.onChange();
    }

    /// <summary>Called when the connection ends, and all requests with it. The next one may have another speed.</summary>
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

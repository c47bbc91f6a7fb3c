namespace Kessar;

/// <summary>A block of the game data: its versions at the server and on this device, and how to ask for it and read it.</summary>
sealed class DataBlock(string versionKey, DataBlock.Version announced, DataBlock.Version cached, Action request, Action<DataReader> read)
{
    public delegate ref int Version();

    /// <summary>The record that holds the block as it came; null when its content goes into records of its own.</summary>
    public Func<string> key;

    /// <summary>Drops what else on this device belongs to the version before.</summary>
    public Action dropOld;

    /// <summary>Requests of the sync under way.</summary>
    public int requests;

    bool isCurrent => cached() == announced();

    /// <summary>The data that is coming into use is of another version than what is kept on this device.</summary>
    public bool isNew => cached() != RmsQor.loadRMSInt(versionKey);

    public void loadVersion() => cached() = RmsQor.loadRMSInt(versionKey);

    public void ask()
    {
        requests++;
        cached() = -1;
        request();
    }

    /// <summary>The next login fetches the block anew.</summary>
    public void forget() => RmsQor.saveRMSInt(versionKey, -1, canBeFetched: true);

    /// <summary>The copy on this device; false when it has to be fetched.</summary>
    public bool load()
    {
        if (!isCurrent) return false;
        if (key == null) return true;

        // Reading takes over the version that the record carries, which may be another.
        bool isRead = create(new ReaderQor(RmsQor.loadRMS(key())));
        return isRead && isCurrent;
    }

    /// <summary>Reads the record again, unless the data in use is of another version: an update goes only to the record of its moment.</summary>
    public void reload()
    {
        if (RmsQor.loadRMS(key()) is not { Length: >= sizeof(int) } record) return;
        int version = new ReaderQor(record).readInt();
        if (version == cached()) create(new(record));
    }

    /// <summary>The server's reply. Only what could be read is kept, with the version that it carries.</summary>
    public bool receive(ReaderQor reply)
    {
        int start = reply.posRead;
        if (!create(reply)) return false;
        if (isNew) dropOld?.Invoke();
        if (key != null) RmsQor.saveRMS(key(), reply.buffer[start..], canBeFetched: true);
        RmsQor.saveRMSInt(versionKey, cached(), canBeFetched: true);
        return isCurrent;
    }

    /// <summary>Puts the data into use when all of it can be read; false leaves everything as it was.</summary>
    public bool create(ReaderQor data)
    {
        if (data.buffer == null) return false;
        try
        {
            DataReader d = new(data);
            read(d);
            d.publish();
            return true;
        }
        catch (Exception e)
        {
            Out.printError(e);
            return false;
        }
    }
}

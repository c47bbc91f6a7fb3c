namespace Kessar;

/// <summary>A block of the game data: its versions at the server and on this device, and how to ask for it and read it.</summary>
sealed class DataBlock(string versionKey, DataBlock.Version announced, DataBlock.Version cached, Action request, Action<DataReader> read)
{
    public delegate ref int Version();

    /// <summary>The record that holds the block as it came; null when its content goes into records of its own.</summary>
    public Func<string> key;

    /// <summary>Drops what else on its shelf belongs to the version before.</summary>
    public Action dropOld;

    /// <summary>Forgets what was made of another version.</summary>
    public Action onChange;

    /// <summary>Stands in front of the names of its records.</summary>
    public string shelf { get; private set; } = "";

    /// <summary>Requests of the sync under way.</summary>
    public int requests;

    bool isCurrent => cached() == announced();

    /// <summary>The data that is coming into use is of another version than what is kept on its shelf.</summary>
    public bool isNew => cached() != RmsQor.loadRMSInt(shelf + versionKey);

    public void loadVersion()
    {
        int versionInUse = cached();
        shelf = DataShelf.find(versionKey, announced()) ?? "";
        cached() = RmsQor.loadRMSInt(shelf + versionKey);
        if (cached() != versionInUse) onChange?.Invoke();
    }

    public void ask()
    {
        requests++;
        cached() = -1;
        request();
    }

    /// <summary>The next login fetches the block anew: a record of it is damaged, or not all of them are written yet.</summary>
    public void forget() => RmsQor.saveRMSInt(shelf + versionKey, -1, canBeFetched: true);

    /// <summary>The copy on this device; false when it has to be fetched.</summary>
    public bool load()
    {
        if (!isCurrent) return false;
        if (key == null) return true;

        // Reading takes over the version that the record carries, which may be another.
        bool isRead = create(new ReaderQor(loadRecord()));
        return isRead && isCurrent;
    }

    /// <summary>Reads the record again, unless the data in use is of another version: an update goes only to the record of its moment.</summary>
    public void reload()
    {
        if (loadRecord() is not { Length: >= sizeof(int) } record) return;
        int version = new ReaderQor(record).readInt();
        if (version == cached()) create(new(record));
    }

    /// <summary>The server's reply. Only what could be read is kept, with the version that it carries.</summary>
    public bool receive(ReaderQor reply)
    {
        int start = reply.posRead;
        if (!create(reply)) return false;
        if (isNew)
        {
            dropOld?.Invoke();
            onChange?.Invoke();
        }
        if (key != null) RmsQor.saveRMS(shelf + key(), reply.buffer[start..], canBeFetched: true);
        RmsQor.saveRMSInt(shelf + versionKey, cached(), canBeFetched: true);
        return isCurrent;
    }

    sbyte[] loadRecord() => RmsQor.loadRMS(shelf + key(), canBeFetched: true);

    /// <summary>Puts the data into use when all of it can be read; false leaves everything as it was.</summary>
    public bool create(ReaderQor data)
    {
        if (data.buffer == null) return false;
        try
        {
            DataReader d = new(data);
            read(d);
            shelf = DataShelf.choose(versionKey, d.version);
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

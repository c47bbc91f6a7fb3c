namespace Kessar;

/// <summary>A block of the game data: its versions on the server and on this device, and how to request and read it.</summary>
sealed class DataBlock(string versionKey, DataBlock.Version announced, DataBlock.Version cached, Action request, Action<DataReader> read)
{
    public delegate ref int Version();

    /// <summary>The record that holds the block as the server sent it; null when its content goes into records of its own.</summary>
    public Func<string> key;

    /// <summary>Discards what else belongs to the old version.</summary>
    public Action dropOld;

    /// <summary>Requests during the current sync.</summary>
    public int requests;

    bool isCurrent => cached() == announced();

    /// <summary>The data that comes into use has another version than the record on this device.</summary>
    public bool isNew => cached() != RmsQor.loadRMSInt(versionKey);

    public void loadVersion() => cached() = RmsQor.loadRMSInt(versionKey);

    public void ask()
    {
        requests++;
        cached() = -1;
        request();
    }

    /// <summary>Makes the next login fetch the block again: a record of it is damaged, or not all of them are written yet.</summary>
    public void forget() => RmsQor.saveRMSInt(versionKey, -1, canBeFetched: true);

    /// <summary>Loads the copy on this device; false if the block has to be fetched.</summary>
    public bool load()
    {
        if (!isCurrent) return false;
        if (key == null) return true;

        // Reading also sets the version that the record carries, which may be another one.
        bool isRead = create(new ReaderQor(loadRecord()));
        return isRead && isCurrent;
    }

    /// <summary>Reads the record again, unless it has another version than the data in use: an update changes only the current record.</summary>
    public void reload()
    {
        if (loadRecord() is not { Length: >= sizeof(int) } record) return;
        int version = new ReaderQor(record).readInt();
        if (version == cached()) create(new(record));
    }

    /// <summary>Reads the server's reply. Only readable data is kept, with the version that it carries.</summary>
    public bool receive(ReaderQor reply)
    {
        int start = reply.posRead;
        if (!create(reply)) return false;
        if (isNew) dropOld?.Invoke();
        if (key != null) RmsQor.saveRMS(key(), reply.buffer[start..], canBeFetched: true);
        RmsQor.saveRMSInt(versionKey, cached(), canBeFetched: true);
        return isCurrent;
    }

    sbyte[] loadRecord() => RmsQor.loadRMS(key(), canBeFetched: true);

    /// <summary>Puts the data into use if all of it can be read; false leaves everything as it was.</summary>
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

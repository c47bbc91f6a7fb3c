namespace Kessar;

/// <summary>
/// Messages on their way from a connection's thread to the main thread, in order.
/// When too many are waiting, the connection's thread has to wait: nothing is dropped.
/// </summary>
sealed class Inbox
{
    // Bytes that may wait. Beyond them the socket is not read, and the server has to pause.
    const int MOST_WAITING = 8 << 20;

    // The bytes of a message besides its payload.
    const int MESSAGE_BYTES = 128;

    readonly Queue<Message> messages = new();
    long bytes;

    public int count
    {
        get { lock (messages) return messages.Count; }
    }

    public void add(Message message)
    {
        lock (messages)
        {
            messages.Enqueue(message);
            bytes += size(message);
        }
    }

    /// <summary>The oldest message; null when there is none.</summary>
    public Message next()
    {
        lock (messages)
        {
            if (!messages.TryDequeue(out Message message)) return null;
            bytes -= size(message);
            Monitor.PulseAll(messages);
            return message;
        }
    }

    public void clear()
    {
        lock (messages)
        {
            messages.Clear();
            bytes = 0;
            Monitor.PulseAll(messages);
        }
    }

    public void waitForRoom(Func<bool> isWanted) => waitUntil(MOST_WAITING, isWanted);

    public void waitUntilEmpty(Func<bool> isWanted) => waitUntil(0, isWanted);

    // Code that makes isWanted false has to call wake.
    void waitUntil(long most, Func<bool> isWanted)
    {
        lock (messages)
            while (bytes > most && isWanted()) Monitor.Wait(messages);
    }

    public void wake()
    {
        lock (messages) Monitor.PulseAll(messages);
    }

    static long size(Message message) => MESSAGE_BYTES + message.reader().buffer.Length;
}

namespace Kessar;

/// <summary>Writes a request field by field in one line.</summary>
public static class MessageFields
{
    public static Message writeByte(this Message m, int value)
    {
        m.writer().writeByte(value);
        return m;
    }

    public static Message writeBoolean(this Message m, bool value)
    {
        m.writer().writeBoolean(value);
        return m;
    }

    /// <summary>Writes a number in tenths, in one byte and truncated toward zero.</summary>
    public static Message writeTenths(this Message m, float value) => m.writeByte((int)(value * 10));

    public static Message writeShort(this Message m, int value)
    {
        m.writer().writeShort(value);
        return m;
    }

    public static Message writeInt(this Message m, int value)
    {
        m.writer().writeInt(value);
        return m;
    }

    public static Message writeUTF(this Message m, string value)
    {
        m.writer().writeUTF(value);
        return m;
    }

    public static Message writeString(this Message m, string value)
    {
        m.writer().writeString(value);
        return m;
    }

    /// <summary>Writes the slots of the items, without nulls.</summary>
    public static Message writeSlots(this Message m, IEnumerable<ItemGame> items)
    {
        foreach (ItemGame item in items)
            if (item != null) m.writeByte(item.indexUI);
        return m;
    }

    /// <summary>Writes the number of selected items, and their slots.</summary>
    public static Message writeSelected(this Message m, IEnumerable<ItemGame> items)
    {
        ItemGame[] selected = [.. items.Where(item => item is { isSelect: true })];
        return m.writeByte(selected.Length).writeSlots(selected);
    }
}

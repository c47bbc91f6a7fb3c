namespace Kessar.Engine;

/// <summary>Pictures for some of a skeleton's slots. New skins are mixed from those of the data.</summary>
public sealed class Skin(string name)
{
    readonly Dictionary<(int Slot, string Variant), Attachment> attachments = [];

    public string Name { get; } = name;

    /// <summary>The other skin's pictures replace own ones.</summary>
    public void Add(Skin? other)
    {
        if (other is null) return;
        foreach (((int, string) place, Attachment a) in other.attachments) attachments[place] = a;
    }

    /// <summary>Requests the pictures that have not been drawn yet.</summary>
    internal void Prepare()
    {
        foreach (Attachment a in attachments.Values) a.Ask();
    }

    internal void Set(int slot, string variant, Attachment attachment) => attachments[(slot, variant)] = attachment;

    /// <summary>Falls back to the slot's plain picture.</summary>
    internal Attachment? Find(int slot, string variant) =>
        attachments.TryGetValue((slot, variant), out Attachment? a) || attachments.TryGetValue((slot, ""), out a) ? a : null;
}

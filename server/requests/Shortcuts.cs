namespace Kessar.Server;

/// Skill shortcuts and auto-play settings, kept as the client wrote them.
static class Shortcuts
{
    const int Slots = 7, Pair = 2, Empty = 255, LastSet = sbyte.MaxValue - 1;

    /// No monster chosen, everything off but picking things up.
    static readonly byte[] autoPlay = [0xFF, 0xFF, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0];

    public static void Save(Player player, ByteReader fields)
    {
        byte[] skills = ReadPairs(fields);
        byte set = fields.Byte();
        byte[] buffs = ReadPairs(fields);
        byte[] settings = fields.Rest().ToArray();

        player.Self.Shortcuts[set] = skills;
        player.Self.BuffShortcuts[set] = buffs;
        player.Self.AutoPlay = settings;
    }

    static byte[] ReadPairs(ByteReader fields)
    {
        var pairs = new byte[fields.Byte() * Pair];
        for (int i = 0; i < pairs.Length; i++) pairs[i] = fields.Byte();
        return pairs;
    }

    /// The client keeps as many sets as this names, so there is always one for the set asked for.
    public static void Load(Player player, ByteReader fields)
    {
        int set = Math.Min((int)fields.Byte(), LastSet);
        player.Send(StateCommand.Shortcuts, w =>
        {
            w.Byte(set);
            w.Byte(set + 1);
            for (int i = 0; i <= set; i++) WritePairs(w, player.Self.Shortcuts.GetValueOrDefault(i) ?? FirstSkills(player));
            WritePairs(w, player.Self.BuffShortcuts.GetValueOrDefault(set) ?? Fill([]));
            w.Raw(player.Self.AutoPlay ?? autoPlay);
        });
    }

    static void WritePairs(ByteWriter w, byte[] pairs) => w.Byte(pairs.Length / Pair).Raw(pairs);

    static byte[] FirstSkills(Player player) => Fill(player.Self.Skills.Keys.Where(id => player.SkillOf(id)?.Type is 1 or 2 or 4).Take(Slots));

    static byte[] Fill(IEnumerable<int> skills) =>
        [.. skills.Concat(Enumerable.Repeat(Empty, Slots)).Take(Slots).SelectMany(skill => new byte[] { (byte)skill, 0 })];
}

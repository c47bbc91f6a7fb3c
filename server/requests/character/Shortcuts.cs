using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Skill shortcuts and auto-play settings, kept as the client wrote them.</summary>
static class Shortcuts
{
    public const int Slots = 7;
    const int CloneSet = 1, Pair = 2, Empty = 255, LastSet = sbyte.MaxValue - 1, CloakSetting = 12, FashionSetting = 13;

    // No monster chosen; picks items up, follows its target, comes back after death, and drinks below 20 %.
    static readonly byte[] autoPlay = [0xFF, 0xFF, 0, 1, 1, 0, 0, 0, 0, 1, 20, 20, 0, 0];

    public static int CloakKind(Character self) => (self.AutoPlay ?? autoPlay).ElementAtOrDefault(CloakSetting);

    public static bool HidesFashion(Character self) => (self.AutoPlay ?? autoPlay).ElementAtOrDefault(FashionSetting) != 0;

    public static void Save(Player player, ByteReader fields)
    {
        byte[] skills = ReadPairs(fields);
        byte set = fields.Byte();
        byte[] buffs = ReadPairs(fields);
        byte[] settings = fields.Rest().ToArray();

        player.Self.Shortcuts[set] = skills;
        player.Self.BuffShortcuts[set] = buffs;
        (int, bool) hidden = Hidden(player.Self);
        player.Self.AutoPlay = settings;
        if (Hidden(player.Self) != hidden) player.ShowAnew();
    }

    static (int, bool) Hidden(Character self) => (CloakKind(self), HidesFashion(self));

    static byte[] ReadPairs(ByteReader fields)
    {
        var pairs = new byte[fields.Byte() * Pair];
        for (int i = 0; i < pairs.Length; i++) pairs[i] = fields.Byte();
        return pairs;
    }

    /// <summary>The client keeps as many sets as this message names, so the requested one always exists.</summary>
    public static void Load(Player player, ByteReader fields) => Send(player, Math.Min((int)fields.Byte(), LastSet));

    /// <summary>Begins the first set with these skills, as far as they are known.</summary>
    public static void Replace(Player player, IEnumerable<int> first)
    {
        player.Self.Shortcuts[0] = Fill(Usable(player, first.Where(player.Self.Skills.ContainsKey).Union(player.Self.Skills.Keys)));
        SendInUse(player);
    }

    /// <summary>The clone shares everything else with its owner.</summary>
    public static bool HasOfClone(Character self) => self.Shortcuts.ContainsKey(CloneSet) || self.BuffShortcuts.ContainsKey(CloneSet);

    public static void ForgetClone(Player player)
    {
        player.Self.Shortcuts.Remove(CloneSet);
        player.Self.BuffShortcuts.Remove(CloneSet);
        SendInUse(player);
    }

    // Unrequested messages are about the set in use.
    static void SendInUse(Player player) => Send(player, player.PlaysClone ? CloneSet : 0);

    static void Send(Player player, int set) => player.Send(StateCommand.Shortcuts, w =>
    {
        w.Byte(set);
        w.Byte(set + 1);
        for (int i = 0; i <= set; i++) WritePairs(w, player.Self.Shortcuts.GetValueOrDefault(i) ?? Fill(Usable(player, player.Self.Skills.Keys)));
        WritePairs(w, player.Self.BuffShortcuts.GetValueOrDefault(set) ?? Fill([]));
        w.Raw(player.Self.AutoPlay ?? autoPlay);
    });

    static void WritePairs(ByteWriter w, byte[] pairs) => w.Byte(pairs.Length / Pair).Raw(pairs);

    static IEnumerable<int> Usable(Player player, IEnumerable<int> skills) => skills.Where(id => player.SkillOf(id) is { Type: not SkillTemplate.Passive });

    // Auto-play may use all of them.
    static byte[] Fill(IEnumerable<int> skills) =>
        [.. skills.Concat(Enumerable.Repeat(Empty, Slots)).Take(Slots).SelectMany(skill => new byte[] { (byte)skill, (byte)(skill == Empty ? 0 : 1) })];
}

/*
 * Turns the use of an item into an action on the player. Effect picks the action by item type,
 * then by id, and returns it without running it, so a caller can still ask Useful how many pieces
 * to use and WhyUseless for the refusal. Useful and WhyUseless cover the same items and must be
 * changed together.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The effects of items that are eaten, drunk or opened.</summary>
static class Consumables
{
    /// <summary>
    /// Ids of single items. Effect tries the type cases first, so an item with one of these ids and
    /// the type Health would heal instead.
    /// </summary>
    const int HomeCharm = 36, Antidote = 39, Marrow = 257, BookOfPotential = 258, BookOfPractice = 259, SecondThoughts = 260, WaterOfForgetting = 750;
    /// <summary>
    /// HalfAnHour is 1,800,000 milliseconds. Useful divides by MarrowExperience and rounds up: with
    /// 120,000 experience left, (120,000 + 49,999) / 50,000 gives 3 pieces.
    /// </summary>
    const int HalfAnHour = 30 * 60_000, MarrowExperience = 50_000, BookPotential = 5;

    // Pills and the effects that they give.
    static readonly Dictionary<int, int> pills = new() { [275] = 24, [276] = 25, [277] = 26, [278] = 29 };

    static readonly Text
        HealthFull = new("HP đang đầy.", "Your HP is full.", "HP เต็มอยู่แล้ว"),
        ManaFull = new("MP đang đầy.", "Your MP is full.", "MP เต็มอยู่แล้ว"),
        HighestLevel = new("Bạn đã đạt cấp cao nhất.", "You have reached the highest level.", "คุณถึงเลเวลสูงสุดแล้ว"),
        SkillsComplete = new("Ở cấp này, kỹ năng của bạn không nhận thêm điểm nào.", "At your level, your skills take no more points.", "ที่เลเวลนี้ สกิลของคุณเพิ่มแต้มไม่ได้อีก");

    // The effects from burning to weakened.
    static readonly int[] harms = [1, 2, 3, 4, 5, 6];

    /// <summary>Null if the item cannot be used like this.</summary>
    public static Action? Effect(Player player, ItemTemplate item, int count) => item switch
    {
        { Type: ItemTypes.Health } => () => player.Heal(item.Strength * count),
        { Type: ItemTypes.Mana } => () => player.Refresh(item.Strength * count),
        { Type: ItemTypes.Food } => () => player.AddEffect(Person.Fed, HalfAnHour, item.Strength),
        { Type: ItemTypes.Purse } => () => player.EarnYen((long)item.Strength * count),
        { Id: HomeCharm } => () => player.GoTo(player.Town),
        { Id: Antidote } => () => player.EndEffects(harms),
        { Id: Marrow } => () => player.Gain((long)MarrowExperience * count),
        { Id: BookOfPotential } => () => GivePoints(player, BookPotential * count, 0),
        { Id: BookOfPractice } => () => GivePoints(player, 0, count),
        { Id: SecondThoughts } => () => ReturnPoints(player),
        { Id: WaterOfForgetting } when Shortcuts.HasOfClone(player.Self) => () => Shortcuts.ForgetClone(player),
        _ when pills.TryGetValue(item.Id, out int effect) => () => player.AddEffect(effect, HalfAnHour),
        _ => null,
    };

    /// <summary>How many pieces would have an effect; the rest is not used up.</summary>
    public static long Useful(Player player, ItemTemplate item) => item switch
    {
        { Type: ItemTypes.Health } when player.Self.Hp >= player.MaxHp => 0,
        { Type: ItemTypes.Mana } when player.Self.Mp >= player.MaxMp => 0,
        { Id: Marrow } => (player.ExperienceLeft + MarrowExperience - 1) / MarrowExperience,
        { Id: BookOfPractice } => player.SkillPointsLeft,
        _ => long.MaxValue,
    };

    /// <summary>
    /// Has a meaning only when Useful gave 0. The last case takes whatever is left over, so a new
    /// limit in Useful needs its own case here.
    /// </summary>
    public static Text WhyUseless(ItemTemplate item) => item switch
    {
        { Type: ItemTypes.Health } => HealthFull,
        { Type: ItemTypes.Mana } => ManaFull,
        { Id: Marrow } => HighestLevel,
        _ => SkillsComplete,
    };

    /// <summary>
    /// Adds to the points already there and sends the level once for both kinds; each book passes 0
    /// for the other kind.
    /// </summary>
    static void GivePoints(Player player, int potential, int skill)
    {
        player.Self.PotentialPoints += potential;
        player.Self.SkillPoints += skill;
        player.SendLevel();
    }

    /// <summary>
    /// Both returns run before anything is sent, so that the client hears the numbers as they stand
    /// after both.
    /// </summary>
    static void ReturnPoints(Player player)
    {
        player.ReturnPotential();
        player.ReturnSkillPoints();
        player.SendLevel();
        player.SendSkills();
    }
}

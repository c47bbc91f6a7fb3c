/*
 * Writes the skill options, then the classes with their skills and ranks, as one binary record in
 * a single language. Each class nests its skills, and each skill its ranks through WriteRank. The
 * fields carry no names, so their order and width are the format, and whatever reads it must
 * change along with it.
 */
namespace Kessar.Server.World;

/// <summary>Classes with their skills and ranks.</summary>
static class SkillData
{
    const string ClientsOwnTiming = "0";

    public static ByteWriter Write(WorldData world, int language) => new ByteWriter()
        .List(world.SkillOptions, (w, option) => w.Text(option.Name.In(language)))
        .Byte(world.Classes.Length).Each(world.Classes, (w, each) => w
            .Text(each.Name.In(language))
            .List(each.Skills, (_, skill) => w
                .Bool(false).Byte(skill.Id).Text(skill.Name.In(language)).Byte(skill.MaxPoint).Byte(skill.Type).Short(skill.Icon).Text(skill.Description.In(language))
                .List(skill.Ranks, WriteRank)));

    static void WriteRank(ByteWriter w, SkillRank rank) => w
        .Short(rank.Id).Byte(rank.Point).Byte(rank.Level).Short(rank.Mana).Int(rank.CoolDown).Text(ClientsOwnTiming)
        .Short(rank.ReachX).Short(rank.ReachY).Byte(rank.Targets)
        .List(rank.Options, (_, option) => w.Short(option.Value).Byte(option.Option));
}

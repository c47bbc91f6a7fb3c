/*
 * Spends potential points on stats and skill points on ranks. Both methods check the whole request
 * before changing anything, then send the new values and report the points to Progress for quest
 * steps.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Potential and skill points.</summary>
static class Growth
{
    public static void RaisePotential(Player player, ByteReader fields)
    {
        byte stat = fields.Byte();
        short points = fields.Short();

        Character self = player.Self;
        // The number is signed, so without the lower bound a negative one would lower the stat and
        // add free points.
        if (stat >= self.Potential.Length || points < 1 || points > self.PotentialPoints)
        {
            player.Refuse(Notices.NotEnoughPoints);
            return;
        }
        self.Potential[stat] += points;
        self.PotentialPoints -= points;
        player.Send(StateCommand.RaisePotential, w =>
        {
            OwnRecord.WriteParameters(w, player);
            w.Short(self.PotentialPoints);
            OwnRecord.WritePotential(w, self);
        });
        player.ShowLooks(); // with the maximum of HP
        player.Progress(StepKind.Point, stat, points);
    }

    public static void RaiseSkill(Player player, ByteReader fields)
    {
        short template = fields.Short();
        byte points = fields.Byte();

        Character self = player.Self;
        SkillTemplate? skill = player.SkillOf(template);
        // An unknown skill counts as rank -1, so its first point gives rank 0, the first index of
        // Ranks. Rank 2 with 3 points gives 5, which needs at least 6 ranks.
        int rank = self.Skills.GetValueOrDefault(template, -1) + points;
        if (skill is null || rank >= skill.Ranks.Length || points < 1 || points > self.SkillPoints) player.Refuse(Notices.NotEnoughPoints);
        else if (skill.Ranks[rank].Level > player.Level) player.Refuse(Notices.TooLow);
        else
        {
            self.Skills[template] = rank;
            self.SkillPoints -= points;
            player.SendSkills();
            player.Progress(StepKind.Skill, template, points);
        }
    }
}

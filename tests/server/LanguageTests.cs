/*
 * Checks which language reaches a player after the greeting E3 has announced it. Each test sends a
 * greeting, triggers a text through a chat command or a menu, and reads the text out of the reply.
 */
using System.Text;

namespace Kessar.Server.Tests;

public sealed class LanguageTests
{
    const string English = "83 00 01 0000 01 00 0000 0000", Thai = "83 00 01 0000 02 00 0000 0000"; // greetings

    [Theory]
    [InlineData(English)]
    [InlineData(Thai)]
    public void Chat_commands_are_Vietnamese_only_for_Vietnamese_players(string greeting)
    {
        using var server = new PracticeServer(new());
        using TestPlayer reader = new(server, "reader");
        reader.Client.Send("E3", greeting);

        reader.Command("/");
        string commands = reader.Client.Expect(0, (int)MainCommand.ChooseById).Text();
        Assert.Contains("/rage [seconds]", commands);
        // FormD splits an accented letter into its base and combining marks, so one range catches
        // every tone and vowel mark. The letter đ does not decompose and is listed by itself.
        Assert.DoesNotMatch(@"[đĐ\u0300-\u036f]", commands.Normalize(NormalizationForm.FormD));
    }

    [Fact]
    public void A_master_names_the_points_that_a_reset_returns()
    {
        const int Master = 9, Academy = 0, ResetSkills = 1, ResetPotential = 2, Strength = 0;
        using var server = new PracticeServer(new());
        using TestPlayer pupil = new(server, "pupil");
        pupil.Client.Send("E3", English);
        pupil.Command("/level 20");
        pupil.MoveTo(server.Game.World.Maps[pupil.FirstPlace.Map].Npcs.First(npc => npc.Template == Master).At);
        // Spends 7 points on strength, the number that the master must name below; nothing is
        // spent on skills, hence the 0.
        pupil.Client.Send("E2", $"93 {Strength:X2} 0007");

        string Choose(int entry)
        {
            pupil.Client.Send("1D", $"{Master:X2} {Academy:X2} {entry:X2}");
            return pupil.Client.Expect(0, (int)MainCommand.NpcSays).Skip(3).Text();
        }
        Assert.Equal("Potential points that you get back: 7.", Choose(ResetPotential));
        Assert.Equal("Skill points that you get back: 0.", Choose(ResetSkills));
    }

    [Fact]
    public void Names_without_a_translation_reach_Thai_players_unchanged()
    {
        const int Feature = -31, Reveal = 14, Ranking = 121, Looks = 13;
        using var server = new PracticeServer(new());
        using TestPlayer reader = new(server, "reader"), lower = new(server, "lower");
        reader.Client.Send("E3", Thai);

        reader.Command("/pass 100");
        reader.Client.Send("E1", "11 00 00 00");
        Assert.Equal("Kessar 1", reader.Client.Expect(Feature, Reveal).Text());

        reader.Client.Send("E4", "93 00");
        Payload ladder = reader.Client.Expect(0, Ranking);
        Assert.Equal("อันดับประลอง", ladder.Skip(1).Text());
        Dictionary<string, string> statuses = [];
        // The rows must be read field by field, including the text after the looks, because texts
        // vary in length and one missed field would shift all later rows.
        for (int rows = ladder.Byte(); rows > 0; rows--)
        {
            statuses.Add(ladder.Text(), ladder.Skip(4).Text());
            ladder.Skip(Looks).Text();
        }
        // An empty status must stay empty rather than turn into some translated text.
        Assert.Equal("", statuses["lower"]);
    }
}

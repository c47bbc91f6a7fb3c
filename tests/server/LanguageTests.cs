namespace Kessar.Server.Tests;

public sealed class LanguageTests
{
    [Fact]
    public void What_has_no_words_of_its_own_reads_the_same_in_Thai()
    {
        const int Feature = -31, Reveal = 14, Ranking = 121, Looks = 13;
        using var server = new PracticeServer(new());
        using TestPlayer reader = new(server, "reader"), lower = new(server, "lower");
        reader.Client.Send("E3", "83 00 01 0000 02 00 0000 0000"); // the greeting, in Thai

        reader.Command("/pass 100");
        reader.Client.Send("E1", "11 00 00 00");
        Assert.Equal("Kessar 1", reader.Client.Expect(Feature, Reveal).Text());

        reader.Client.Send("E4", "93 00");
        Payload ladder = reader.Client.Expect(0, Ranking);
        Assert.Equal("อันดับประลอง", ladder.Skip(1).Text());
        Dictionary<string, string> statuses = [];
        for (int rows = ladder.Byte(); rows > 0; rows--)
        {
            statuses.Add(ladder.Text(), ladder.Skip(4).Text());
            ladder.Skip(Looks).Text();
        }
        Assert.Equal("", statuses["lower"]);
    }
}

namespace Kessar.Tests;

// The whole game under clicks, drags and keys at random. Each game leaves its diary in artifacts/random.
public sealed class RandomPlayTests
{
    const int ROUNDS = 10, MOVES_A_ROUND = 250;

    // A player who sees fewer has lost his way to the windows, and proves little.
    const int FEWEST_WINDOWS = 8;

    [Theory]
    [MemberData(nameof(Seeds.First), 3, MemberType = typeof(Seeds))]
    public void Whatever_is_done_no_error_is_logged_and_the_hero_walks_on_with_what_the_server_says_he_owns(int seed)
    {
        using Diary diary = new(seed);
        using RandomPlayer player = new(seed, diary);
        try
        {
            player.Arrive();
            for (int round = 0; round < ROUNDS; round++)
            {
                player.Play(MOVES_A_ROUND);
                player.CloseAllAndWalk();
                player.CountBelongings();
            }
        }
        catch (Exception failure)
        {
            throw diary.Explain(failure);
        }
        Assert.InRange(diary.Windows.Count, FEWEST_WINDOWS, int.MaxValue);
    }
}

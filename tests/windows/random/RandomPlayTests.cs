namespace Kessar.Tests;

// The whole game under clicks, drags and keys at random. Each game leaves its diary in artifacts/random.
public sealed class RandomPlayTests
{
    const int ROUNDS = 10, MOVES_A_ROUND = 250;

    // A game that opens fewer windows proves little.
    const int FEWEST_WINDOWS = 8;

    [Theory]
    [MemberData(nameof(Seeds.First), 3, MemberType = typeof(Seeds))]
    public void Random_play_causes_no_error_and_loses_no_belongings(int seed)
    {
        using Diary diary = new(seed);
        using RandomPlayer player = new(seed, diary);
        try
        {
            player.StartGame();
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

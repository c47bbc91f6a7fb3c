namespace Kessar.Tests;

/// <summary>What a second game on one data folder shows, painted without a window.</summary>
sealed class SecondStart : GameTest
{
    public SecondStart()
    {
        RunningNotice.show();
        frames();
        Notice = Sight.Of(shown(mText.dangMoRoi));
    }

    public Sight Notice { get; }
}

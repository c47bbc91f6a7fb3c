namespace Kessar.Tests;

/// What a second game on one data folder shows, painted without a window.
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

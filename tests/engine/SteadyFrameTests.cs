/*
 * Warms up a busy scene for 200 frames, then checks that running and painting 100 more allocates
 * nothing.
 */
using Kessar.Benchmarks;
using Kessar.Tests;

namespace Kessar.Engine.Tests;

public class SteadyFrameTests : OnStage
{
    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        var list = new DrawList();
        BusyScene.Build();
        Resources.Finish();
        for (int i = 0; i < 200; i++) Play();

        long allocated = Allocation.Least(() =>
        {
            for (int i = 0; i < 100; i++) Play();
        });

        Assert.Equal(0, allocated);
        // Keeps the test from passing on a scene that draws next to nothing.
        Assert.True(list.Quads > 3000);

        void Play()
        {
            Frame();
            Painter.Paint(list);
        }
    }
}

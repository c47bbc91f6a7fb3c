/*
 * Loads two small skeletons from text held in memory and checks their timing, bones, skins and
 * drawing. File answers the loader's requests by path and returns null for any other path. Each
 * test makes its own WorldSkeleton without a parent and advances its Skeleton by hand. It then
 * reads entries and bones, or calls Painted, which puts on a skin and draws into a new list. The
 * loaded data is shared by the tests, so skins are mixed in a new Skin and not in a loaded one.
 */
using System.Text;

namespace Kessar.Engine.Tests;

public sealed class SkeletonTests
{
    /// <summary>
    /// Bone positions are absolute, with y pointing down and 100 to a world unit: the arm lies at
    /// (0, 0.5) and the hand at (0, 0.1), which is 0.4 below it.
    /// </summary>
    const string Json = """
        {
          "bones": { "body": ["", 0, 0], "arm": ["body", 0, -50], "hand": ["arm", 0, -10], "blade": ["hand", 0, -10, "body"] },
          "slots": [ { "name": "chest", "bone": "body" }, { "name": "tool", "bone": "hand" } ],
          "palettes": { "blue": { "FF0000": "0000FF" } },
          "skins": { "red": "square", "blue": "square blue", "spade": "spade" },
          "poses": { "rest": {}, "up": { "arm": -90 } },
          "animations": {
            "lift": { "keys": [ [0, "rest"], [1, "up"] ] },
            "wave": { "loop": true, "keys": [ [0, "rest"], [0.5, "up"], [1, "rest"] ] }
          }
        }
        """;

    /// <summary>
    /// The motion carries a picture 100 to the right in one second at even speed. In "stream" it
    /// starts at 1.5 of a loop of 2, so it is only half done when the loop begins again.
    /// </summary>
    const string Sparks = """
        {
          "pictures": ["spark"],
          "palettes": { "blue": { "FF0000": "0000FF" } },
          "skins": { "cold": { "dye": "blue" } },
          "motions": { "go": { "for": 1, "x": [0, 100], "ease": "line" } },
          "animations": {
            "pair": { "sprites": ["spark go at 10 0", "spark go turn 90 after 0.5"] },
            "stream": { "loop": true, "length": 2, "sprites": ["spark go after 1.5"] }
          }
        }
        """;

    static readonly SkeletonData data = SkeletonLoader.Load("man", File)!, sparks = SkeletonLoader.Load("sparks", File)!;

    static byte[]? File(string path) => path switch
    {
        "man.skel.json" => Encoding.UTF8.GetBytes(Json),
        "sparks.skel.json" => Encoding.UTF8.GetBytes(Sparks),
        "sparks/spark.svg" => Encoding.UTF8.GetBytes("""<svg xmlns="http://www.w3.org/2000/svg" viewBox="-20 -20 40 40"><g class="spark"><path d="M-10 -10H10V10H-10Z" fill="#FF0000"/></g></svg>"""),
        "man/square.svg" => Encoding.UTF8.GetBytes("""<svg xmlns="http://www.w3.org/2000/svg" viewBox="-20 -20 40 40"><g class="chest"><path d="M-10 -10H10V10H-10Z" fill="#FF0000"/></g></svg>"""),
        "man/spade.svg" => Encoding.UTF8.GetBytes("""<svg xmlns="http://www.w3.org/2000/svg" viewBox="-20 -20 40 40"><g class="tool"><path d="M-4 -4H4V4H-4Z" fill="#00FF00"/></g></svg>"""),
        _ => null,
    };

    [Fact]
    public void A_looping_entry_completes_every_round_and_stays_complete()
    {
        Skeleton s = new WorldSkeleton(null, "", data).Skeleton;
        int rounds = 0;
        TrackEntry entry = s.SetAnimation("wave", true);
        entry.Completed += _ => rounds++;

        // A round lasts one second. The time goes 0.9, 1.1, 1.2 and 2.2, so rounds end in the
        // second and the last call. In between, the entry must stay complete.
        s.Advance(0.9f);
        Assert.False(entry.IsComplete);
        s.Advance(0.2f);
        s.Advance(0.1f);
        Assert.True(entry.IsComplete);
        s.Advance(1);
        Assert.Equal(2, rounds);
    }

    [Fact]
    public void A_finished_animation_completes_once_and_holds_its_last_pose()
    {
        Skeleton s = new WorldSkeleton(null, "", data).Skeleton;
        int ends = 0;
        s.SetAnimation("lift", false).Completed += _ => ends++;
        // Two seconds in all for an animation of one: the end is passed in the third call, and the
        // later ones must not report it again.
        for (int i = 0; i < 5; i++) s.Advance(0.4f);

        Assert.Equal(1, ends);
        // The arm has turned by a quarter around (0, 0.5), so the hand 0.4 below it now lies 0.4
        // beside it.
        Assert.Equal(0.4f, s.FindBone("hand")!.WorldX, 4);
        Assert.Equal(0.5f, s.FindBone("hand")!.WorldY, 4);
    }

    [Fact]
    public void A_callback_may_start_another_animation_or_destroy_its_object()
    {
        var carrier = new WorldSkeleton(null, "", data);
        Skeleton s = carrier.Skeleton;
        TrackEntry lift = s.SetAnimation("lift", false);
        // Both callbacks run inside Advance, so it must cope with a changed entry and with a
        // destroyed skeleton while it is still working.
        lift.Completed += _ => s.SetAnimation("wave", true).Completed += _ => carrier.Destroy();

        s.Advance(1);
        Assert.Equal("wave", s.AnimationName);
        s.Advance(5);
        Assert.True(s.Destroyed);
        Assert.True(lift.IsComplete);
        // Advancing a destroyed skeleton must not throw.
        s.Advance(1);
    }

    [Fact]
    public void Bones_are_read_without_the_transform_of_the_object()
    {
        var carrier = new WorldSkeleton(null, "", data) { X = 7, ScaleX = 3, Mirrored = true };
        SkeletonBone hand = carrier.Skeleton.FindBone("hand")!;

        // Place, scale and mirroring of the carrier do not show up; the hand is where the data
        // puts it.
        Assert.Equal((0, 0.1f), (hand.WorldX, hand.WorldY));
    }

    [Fact]
    public void Time_scale_lasts_over_a_change_of_animation()
    {
        Skeleton s = new WorldSkeleton(null, "", data).Skeleton;
        // Set before the animation starts: 0.25 seconds at four times the speed is the full length
        // of 1.
        s.TimeScale = 4;
        TrackEntry entry = s.SetAnimation("lift", false);
        s.Advance(0.25f);
        Assert.True(entry.IsComplete);
    }

    /// <summary>
    /// "red" fills the chest and "spade" the hand, one quad each. "wings" is not in the data and
    /// adds nothing. An alpha of 0 or an unknown animation draws nothing at all.
    /// </summary>
    [Theory]
    [InlineData("lift", 1, "red", 1)]
    [InlineData("lift", 1, "red spade", 2)]
    [InlineData("lift", 1, "red wings spade", 2)]
    [InlineData("lift", 0, "red spade", 0)]
    [InlineData("dance", 1, "red spade", 0)]
    public void Draws_what_the_mixed_skin_holds(string animation, float alpha, string skins, int pictures)
    {
        var carrier = new WorldSkeleton(null, "", data);
        carrier.Skeleton.SetAnimation(animation, true);
        carrier.Skeleton.Alpha = alpha;

        Assert.Equal(pictures, Painted(carrier, Mix(skins)).Quads);
    }

    /// <summary>
    /// Both skins fill the same slot, so mixing them must replace the picture in the mix only; red
    /// painted alone afterwards has to look as before.
    /// </summary>
    [Fact]
    public void The_skin_added_last_wins_and_leaves_its_source_as_it_was()
    {
        var carrier = new WorldSkeleton(null, "", data);
        Skin red = data.FindSkin("red")!, blue = data.FindSkin("blue")!;
        Vertex before = Painted(carrier, red).Vertices[0], other = Painted(carrier, blue).Vertices[0];

        Assert.NotEqual(before, other);
        Assert.Equal(other, Painted(carrier, Mix("red blue")).Vertices[0]);
        Assert.Equal(before, Painted(carrier, red).Vertices[0]);
    }

    // Each row: the centres of the sprites that are visible at that time.
    [Theory]
    [InlineData("pair", 0.25f, "35,0")]
    [InlineData("pair", 0.75f, "85,0 0,25")]
    [InlineData("pair", 1.25f, "0,75")]
    [InlineData("stream", 1, "")]
    [InlineData("stream", 1.75f, "25,0")]
    [InlineData("stream", 2.25f, "75,0")]
    public void Sprites_keep_their_time_and_cross_the_end_of_a_loop(string animation, float time, string places)
    {
        var carrier = new WorldSkeleton(null, "", sparks);
        carrier.Skeleton.SetAnimation(animation, true);
        carrier.Skeleton.Advance(time);

        // The skin is empty, since these pictures come from the animation. At 0.75 the first is at
        // 10 + 75 = 85. The second started at 0.5, so it has gone 25, turned by 90 degrees.
        Vertex[] v = Painted(carrier, new Skin("plain")).Vertices.ToArray();
        // The mean of the four corners is the centre, and 200 is where Painted puts the origin.
        Assert.Equal(places, string.Join(' ', v.Chunk(4).Select(q => $"{q.Average(c => c.X) - 200:0},{q.Average(c => c.Y) - 200:0}")));
        // A dye changes colours only, so the number of vertices must stay the same.
        Assert.Equal(v.Length, Painted(carrier, sparks.FindSkin("cold")!).Vertices.Length);
    }

    static Skin Mix(string skins)
    {
        var mixed = new Skin("mixed");
        foreach (string name in skins.Split(' ')) mixed.Add(data.FindSkin(name));
        return mixed;
    }

    static DrawList Painted(WorldSkeleton carrier, Skin skin)
    {
        // Set before Resources.Finish, so that loading caused by the new skin is done when Draw
        // runs.
        carrier.Skeleton.Skin = skin;
        Resources.Finish();
        var list = new DrawList();
        list.Begin(400, 400);
        // No scaling, only a shift to the middle of the 400 by 400 area, so one unit of the
        // pictures is one pixel.
        carrier.Skeleton.Draw(list, new(1, 0, 0, 1, 200, 200), Color.White);
        list.End();
        return list;
    }
}

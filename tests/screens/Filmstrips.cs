using Kessar.Engine;

namespace Kessar.Tests;

// Saves the body's animations in artifacts/screens, one a row, for a man and for a woman.
public sealed class Filmstrips : GameTest
{
    const int FRAMES = 12, ROWS = 5, WIDTH = 40, HEIGHT = 54;

    // Seconds; later frames only repeat.
    const float LONGEST = 1.7f;

    // In skeleton units: how high the ankle of a standing foot is, and how far it may be from there.
    const float ANKLE = 0.07f, SLACK = 0.025f;

    // Animation, weapon family, and the most frames without a foot on the ground.
    static readonly (string Name, int Weapon, int InAir)[] strips =
    [
        ("stand", 1, 0), ("move", 1, FRAMES / 2), ("jump", 1, FRAMES), ("fall", 1, FRAMES), ("injure", 1, 0), ("ride", 1, FRAMES),
        .. Char.NAME_ANIM_ATTACK[..8].Select((name, i) => (name, i + 1, 0)),
    ];

    [Theory]
    [InlineData(1, "man")]
    [InlineData(0, "woman")]
    public void Feet_stand_on_the_ground_and_never_in_it(int gender, string who)
    {
        begin(1920, 1080);
        List<string> faults = [];
        int page = 0;
        foreach (var rows in strips.Chunk(ROWS))
        {
            UIImage paper = mUILib.createImageColor(Stage.Canvas, 0, 0, 480, 270, mUILib.getColor(0x9FB7A9));
            for (int row = 0; row < rows.Length; row++)
            {
                (string name, int weapon, int inAir) = rows[row];
                Char c = new() { cgender = gender, hair = 1, classMainID = (sbyte)weapon };
                float ground = (row - ROWS / 2f + 1) * HEIGHT - 4;
                mUILib.createImageColor(paper, 0, ground + 2, 480, 4, mUILib.getColor(0x5E7A68));
                float[] lowest = [.. Enumerable.Range(0, FRAMES).Select(frame => lowerFoot(pose(paper, c, name, frame, ground)) - ANKLE)];
                if (lowest.Min() < -SLACK) faults.Add(name + " steps into the ground");
                if (lowest.Count(height => height > SLACK) > inAir) faults.Add(name + " floats");
            }
            Picture.Save($"filmstrip-{who}-{++page}");
            paper.Destroy();
        }
        Assert.Empty(faults);
    }

    static Skeleton pose(UIImage paper, Char c, string animation, int frame, float ground)
    {
        var body = (UISkeleton)Resources.Template("Char/headUI").Create(paper);
        mUILib.setPosition(body, (frame - (FRAMES - 1) / 2f) * WIDTH - 4, ground);
        Skin skin = new("look");
        c.addSkinChar(body.Skeleton.Data, skin);
        body.Skeleton.Skin = skin;
        float length = Math.Min(body.Skeleton.SetAnimation(animation, false).Duration, LONGEST);
        body.Skeleton.Advance(length * frame / FRAMES);
        return body.Skeleton;
    }

    static float lowerFoot(Skeleton body) => Math.Min(body.FindBone("foot-f").WorldY, body.FindBone("foot-b").WorldY);
}

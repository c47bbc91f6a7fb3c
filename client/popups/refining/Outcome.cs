using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>Shows the result of the smith's work. Success: the slot swells and throws golden sparks. Failure: it shakes and sheds ash.</summary>
public class Outcome : Behaviour
{
    const int STEPS = 45, SPARKS = 18, GOLD = 0xFFB640, EMBER = 0xFD7600, ASH = 0x27322E, ALARM = 0xD8432F;
    const float SPARK = 8, REACH = 64, SWELL = 0.25f, FALL = 36, SHUDDER_DEGREES = 12, SHUDDERS = 4;

    readonly List<UIImage> sparks = [];
    UIImage slot;
    bool isSuccess;
    int step;

    /// <summary>Starts the effect, unless the window has been closed.</summary>
    public static void show(ItemCell cell, bool isSuccess)
    {
        if (cell == null || cell.obj == null) return;
        UIObject holder = mUILib.CreatePanel(cell.obj.Parent, 0, 0, 0, 0, isSuccess ? "success" : "failure");
        holder.Position = cell.obj.Position;
        Outcome outcome = holder.Add(new Outcome { slot = cell.obj, isSuccess = isSuccess });
        (int even, int odd) = isSuccess ? (GOLD, EMBER) : (ASH, ALARM);
        for (int i = 0; i < SPARKS; i++)
            outcome.sparks.Add(mUILib.createImageColor(holder, 0, 0, SPARK, SPARK, mUILib.getColor(i % 2 == 0 ? even : odd)));
        MySound.playSound(isSuccess ? MySound.S_STAR : MySound.S_HIT_EXPLOSION, 1);
    }

    protected override void Step()
    {
        float time = (float)++step / STEPS, left = 1 - time;
        if (isSuccess) slot.ScaleX = slot.ScaleY = 1 + SWELL * left * MathF.Sin(MathF.PI * time);
        else slot.Rotation = SHUDDER_DEGREES * left * MathF.Sin(MathF.Tau * SHUDDERS * time);
        for (int i = 0; i < sparks.Count; i++) move(i, time);
        if (step == STEPS) Object.Destroy();
    }

    // Every third spark flies the whole way; all slow down and shrink.
    void move(int index, float time)
    {
        float angle = MathF.Tau * index / SPARKS, left = 1 - time;
        float reach = REACH * (1 - index % 3 * 0.2f) * (1 - left * left * left);
        Vector2 at = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * reach;
        if (!isSuccess) at = at / 2 + Vector2.UnitY * FALL * time * time;

        UIImage spark = sparks[index];
        mUILib.setPosition(spark, at.X, at.Y);
        spark.ScaleX = spark.ScaleY = left;
        spark.Rotation = 45 + 180 * time;
    }
}

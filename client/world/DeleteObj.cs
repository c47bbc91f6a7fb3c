namespace Kessar;

/// <summary>Destroys its object after that many frames. For templates.</summary>
public class DeleteObj : Engine.Behaviour
{
    public int time;

    protected override void Frame()
    {
        if (time > 0 && --time == 0) Object.Destroy();
    }
}

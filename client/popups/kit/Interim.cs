using Kessar.Engine;

namespace Kessar;

/// <summary>
/// Another thing has been chosen, and its details are on their way: what tells of the last one stays in sight, so that
/// it does not flash, but not for ever.
/// </summary>
public class Interim(Action onLapse) : Behaviour
{
    // Milliseconds.
    const int LONGEST = 600;

    long timeOver;

    bool isOn => timeOver != 0;

    public void begin() => timeOver = GameCanvas.getTime() + LONGEST;

    public void end() => timeOver = 0;

    /// <summary>For each button that acts on the chosen thing: whoever pressed it while another one was still described is asked to wait.</summary>
    public TextButton guard(TextButton button)
    {
        ImageClickButton click = button.obj.Get<ImageClickButton>();
        IActionQor onClick = click.action;
        Call refuse = new(UnderWay.refuseClick);
        // The press decides: the next price may come before he lets go.
        click.actionDown = new Call(() => click.action = isOn ? refuse : onClick);
        return button;
    }

    // The details may still come: until then a button that stays in sight asks to wait. What is put away takes no further step.
    protected override void Step()
    {
        if (isOn && GameCanvas.getTime() >= timeOver) onLapse();
    }
}

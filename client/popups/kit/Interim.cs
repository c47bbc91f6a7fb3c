using Kessar.Engine;

namespace Kessar;

/// <summary>
/// Keeps the details of the previous item visible until those of the chosen one arrive, so that the panel does not flicker.
/// Calls onLapse if they take too long.
/// </summary>
public class Interim(Action onLapse) : Behaviour
{
    // Milliseconds.
    const int LONGEST = 600;

    long timeOver;

    bool isOn => timeOver != 0;

    public void begin() => timeOver = GameCanvas.getTime() + LONGEST;

    public void end() => timeOver = 0;

    /// <summary>Makes a button refuse clicks while the previous item is still described, and returns it.</summary>
    public TextButton guard(TextButton button)
    {
        ImageClickButton click = button.obj.Get<ImageClickButton>();
        IActionQor onClick = click.action;
        Call refuse = new(UnderWay.refuseClick);
        // The press decides, not the release: the price of the chosen item may arrive in between.
        click.actionDown = new Call(() => click.action = isOn ? refuse : onClick);
        return button;
    }

    // isOn stays true: buttons that remain visible refuse clicks until the details arrive. A hidden panel takes no further step.
    protected override void Step()
    {
        if (isOn && GameCanvas.getTime() >= timeOver) onLapse();
    }
}

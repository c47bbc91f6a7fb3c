/*
 * Builds a slider from three pictures on a touchable area and turns pointer positions into a
 * percentage from 0 to 100. A click or a drag goes through follow, which redraws by show and then
 * calls onChange. The constructor sets only the callback, so create must add the pictures before
 * show can run.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>A track with a knob, for a percentage. It follows drags to the side; up and down they move the list around it.</summary>
public class Slider : Behaviour, IPressHandler, IDragHandler
{
    const int FULL = 100;

    // How far beyond its picture the track can be pressed.
    const float REACH = 6;

    UIImage track, fill, knob;
    Action<int> onChange;

    public static float width => mUILib.getWidth(picture(0));

    static Sprite picture(int index) => Resources.Sprite("UI/tuDong/sprPer" + index);

    public static Slider create(DisplayObject parent, float x, float y, int percent, Action<int> onChange)
    {
        UIImage area = mUILib.CreateImageTrans(parent, x, y, width + 2 * REACH, mUILib.getHeight(picture(0)) + 2 * REACH);
        (area.Name, area.Touchable) = ("slider", true);
        Slider slider = area.Add(new Slider { onChange = onChange });
        slider.track = mUILib.CreateImage(area, 0, 0, picture(0));
        slider.fill = mUILib.CreateImage(area, 0, 0, picture(1));
        slider.fill.Mode = ImageMode.FillLeft;
        slider.knob = mUILib.CreateImage(area, 0, 0, picture(2));
        // Draws the starting value through show, so onChange is not called for it.
        slider.show(percent);
        return slider;
    }

    void show(int percent)
    {
        // The cast keeps the fraction: 75 gives 0.75, which puts the knob a quarter of the width
        // right of the centre.
        fill.Fill = (float)percent / FULL;
        mUILib.setPosition(knob, width * (fill.Fill - 0.5f), 0);
    }

    void follow(PointerEvent pointer)
    {
        Clip onScreen = track.ScreenRect;
        // The area extends REACH beyond the track, so a press there would fall outside 0 to 100
        // without the clamp. On a track 150 wide on screen, a pointer 90 from its left edge gives
        // 60.
        int percent = Math.Clamp((int)((pointer.Position.X - onScreen.X) * FULL / onScreen.Width), 0, FULL);
        show(percent);
        onChange(percent);
    }

    public bool Takes(Vector2 way) => Math.Abs(way.X) >= Math.Abs(way.Y);

    public void OnPointerDown(PointerEvent pointer) => GameHooks.clearKey();

    public void OnPointerClick(PointerEvent pointer) => follow(pointer);

    public void OnDrag(PointerEvent pointer) => follow(pointer);
}

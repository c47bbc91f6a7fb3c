using System.Numerics;

namespace Kessar.Engine;

/// Moves a content object inside the clipped rectangle of the object that carries it.
public class ScrollView : Behaviour, IDragHandler, IWheelHandler
{
    const float WheelPixels = 60;
    const float Friction = 0.135f;
    const float SpringSeconds = 0.1f;
    const float SlowestPixels = 1;

    Vector2 velocity;
    bool dragging;

    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// The moved object; its owner sets its size and first place.
    public UIObject? Content { get; set; }

    protected UIObject View => (UIObject)Object;

    protected override void OnAttached()
    {
        View.Clips = true;
        View.Touchable = true;
    }

    /// How far the content is scrolled, 0 at its start (top or left) to 1 at its end.
    public float Position
    {
        get
        {
            (Vector2 low, Vector2 high) = Range;
            if (Content is null) return 0;
            return Vertical ? Part(Content.Y, low.Y, high.Y) : 1 - Part(Content.X, low.X, high.X);

            static float Part(float at, float low, float high) => high <= low ? 0 : Math.Clamp((at - low) / (high - low), 0, 1);
        }
        set
        {
            if (Content is null) return;
            (Vector2 low, Vector2 high) = Range;
            if (Vertical) Content.Y = low.Y + (high.Y - low.Y) * value;
            else Content.X = high.X - (high.X - low.X) * value;
            velocity = Vector2.Zero;
        }
    }

    /// Scrolls just far enough that something inside can be seen whole.
    public void Reveal(UIObject inside)
    {
        if (Content is null) return;
        Clip view = View.ScreenRect, area = inside.ScreenRect;
        Content.Position += Free(new(Gap(area.X - view.X, view.Width - area.Width), -Gap(area.Y - view.Y, view.Height - area.Height)));

        static int Gap(int place, int most) => Math.Clamp(place, 0, Math.Max(most, 0)) - place;
    }

    public void Stop() => velocity = Vector2.Zero;

    /// The places between which the content covers the view. Content smaller than the view stays at its start.
    (Vector2 Low, Vector2 High) Range
    {
        get
        {
            if (Content is not { } c) return default;
            Vector2 size = c.Size * new Vector2(c.ScaleX, c.ScaleY), slack = (size - View.Size) / 2;
            Vector2 pivot = (c.Pivot - new Vector2(0.5f)) * size;
            Vector2 low = new(Math.Min(slack.X, -slack.X), -slack.Y), high = new(slack.X, Math.Max(slack.Y, -slack.Y));
            return (low + pivot, high + pivot);
        }
    }

    public virtual void OnBeginDrag(PointerEvent eventData)
    {
        dragging = true;
        velocity = Vector2.Zero;
    }

    public virtual void OnDrag(PointerEvent eventData)
    {
        if (Content is null) return;
        Vector2 move = Free(eventData.Delta), off = Overshoot();
        // Beyond an end the content follows the finger ever more slowly.
        if (off.X * move.X > 0) move.X *= Resistance(off.X, View.Width);
        if (off.Y * move.Y > 0) move.Y *= Resistance(off.Y, View.Height);
        Content.Position += move;
        if (Clock.FrameLength > 0) velocity = Vector2.Lerp(velocity, move / Clock.FrameLength, 0.5f);

        static float Resistance(float off, float view) => Math.Max(0, 1 - Math.Abs(off) / (view * 0.5f));
    }

    public virtual void OnEndDrag(PointerEvent eventData) => dragging = false;

    public void OnWheel(float notches)
    {
        if (Content is null) return;
        velocity = Vector2.Zero;
        Content.Position += Vertical ? new(0, -notches * WheelPixels) : new(notches * WheelPixels, 0);
        Content.Position -= Overshoot();
    }

    protected internal override void LateFrame()
    {
        if (dragging || Content == null) return;
        Vector2 off = Overshoot();
        float seconds = Clock.FrameLength;
        if (off != Vector2.Zero)
        {
            velocity = Vector2.Zero;
            Vector2 back = off * Math.Min(1, seconds / SpringSeconds);
            Content.Position -= (off - back).Length() < 0.5f ? off : back;
            return;
        }
        if (velocity == Vector2.Zero) return;
        Content.Position += velocity * seconds;
        velocity *= MathF.Pow(Friction, seconds);
        if (velocity.Length() < SlowestPixels) velocity = Vector2.Zero;
    }

    /// How far the content stands beyond its range.
    Vector2 Overshoot()
    {
        (Vector2 low, Vector2 high) = Range;
        Vector2 at = Content!.Position;
        return Free(at - Vector2.Clamp(at, low, high));
    }

    Vector2 Free(Vector2 v) => new(Horizontal ? v.X : 0, Vertical ? v.Y : 0);
}

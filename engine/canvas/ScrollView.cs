using System.Numerics;

namespace Kessar.Engine;

/// <summary>Moves a content object inside the clipped rectangle of the object that carries it.</summary>
public class ScrollView : Behaviour, IDragHandler, IWheelHandler
{
    // Design units per notch of the wheel, and the seconds in which the list follows.
    const float WheelUnits = 30, WheelSeconds = 0.05f;

    // Fraction of its speed that a gliding list still has after a second.
    const float Friction = 0.135f;
    const float SpringSeconds = 0.1f;
    const float SlowestPixels = 1;

    // Design units a second. A touch on a slower list also presses what lies under the finger.
    const float SlowestGlide = 20;

    Vector2 velocity, dragged, wheeled;
    bool dragging;

    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>Design units along each edge where marks may cover the content, as long as it continues behind the edge.</summary>
    public float Rim { get; set; }

    /// <summary>The moved object; its owner sets its size and first place. It lies beneath all else in the view.</summary>
    public UIObject? Content
    {
        get;
        set
        {
            field = value;
            if (value != null && value.Parent == Object) value.SetIndex(0);
        }
    }

    protected UIObject View => (UIObject)Object;

    protected override void OnAttached()
    {
        View.Clips = true;
        View.Touchable = true;
    }

    /// <summary>How far the content is scrolled, 0 at its start (top or left) to 1 at its end.</summary>
    public float Position
    {
        get
        {
            (Vector2 low, Vector2 high) = Range;
            if (Content == null) return 0;
            return Vertical ? Part(Content.Y, low.Y, high.Y) : 1 - Part(Content.X, low.X, high.X);

            static float Part(float at, float low, float high) => high <= low ? 0 : Math.Clamp((at - low) / (high - low), 0, 1);
        }
        set
        {
            if (Content == null) return;
            (Vector2 low, Vector2 high) = Range;
            if (Vertical) Content.Y = low.Y + (high.Y - low.Y) * value;
            else Content.X = high.X - (high.X - low.X) * value;
            Stop();
        }
    }

    /// <summary>Pixels of the content beyond the view's left and top edge, on both axes. What is set is kept within the content.</summary>
    public Vector2 Offset
    {
        get
        {
            if (Content == null) return Vector2.Zero;
            (Vector2 low, Vector2 high) = Range;
            return Free(new(high.X - Content.X, Content.Y - low.Y));
        }
        set
        {
            MoveTo(value);
            Stop();
        }
    }

    /// <summary>Pixels of the content beyond the view's right and bottom edge.</summary>
    public Vector2 Rest
    {
        get
        {
            (Vector2 low, Vector2 high) = Range;
            return Free(high - low) - Offset;
        }
    }

    /// <summary>Replaces the content and keeps the offset. A gliding list goes on gliding.</summary>
    public void Exchange(UIObject next)
    {
        Vector2 offset = Offset;
        if (Content != null) Content.Destroy();
        Content = next;
        MoveTo(offset);
    }

    /// <summary>Sets the offset without ending a glide or a drag.</summary>
    public void MoveTo(Vector2 offset)
    {
        if (Content == null) return;
        (Vector2 low, Vector2 high) = Range;
        Vector2 place = Vector2.Clamp(new(high.X - offset.X, low.Y + offset.Y), low, high);
        Content.Position += Free(place - Content.Position);
    }

    /// <summary>Brings something inside to the middle of the view, as far as the content reaches.</summary>
    public void Centre(UIObject inside)
    {
        Vector2 way = inside.WorldPosition - View.WorldPosition;
        Offset += new Vector2(way.X, -way.Y);
    }

    /// <summary>Scrolls just far enough that something inside can be seen whole, clear of the rims.</summary>
    public void Reveal(UIObject inside)
    {
        Clip view = View.ScreenRect, area = inside.ScreenRect;
        MoveTo(Offset - new Vector2(Gap(area.X - view.X, view.Width - area.Width), Gap(area.Y - view.Y, view.Height - area.Height)));

        float Gap(int place, int room)
        {
            float rim = Math.Clamp(Rim * UIImage.PixelsPerUnit, 0, Math.Max(room, 0) / 2f);
            return Math.Clamp(place, rim, Math.Max(room - rim, rim)) - place;
        }
    }

    public void Stop() => velocity = wheeled = Vector2.Zero;

    // The places between which the content covers the view. Content smaller than the view stays at its start.
    (Vector2 Low, Vector2 High) Range
    {
        get
        {
            UIObject? c = Content;
            if (c == null) return default;
            Vector2 size = c.Size * new Vector2(c.ScaleX, c.ScaleY), slack = (size - View.Size) / 2;
            Vector2 pivot = (c.Pivot - new Vector2(0.5f)) * size;
            Vector2 low = new(Math.Min(slack.X, -slack.X), -slack.Y), high = new(slack.X, Math.Max(slack.Y, -slack.Y));
            return (low + pivot, high + pivot);
        }
    }

    public bool OnGrab()
    {
        bool wasGliding = velocity.Length() > SlowestGlide * UIImage.PixelsPerUnit;
        Stop();
        return wasGliding;
    }

    public virtual void OnBeginDrag(PointerEvent eventData) => dragging = true;

    public virtual void OnDrag(PointerEvent eventData)
    {
        if (Content == null) return;
        Vector2 move = Free(eventData.Delta), off = Overshoot();
        // Beyond an end the content follows the finger ever more slowly.
        if (off.X * move.X > 0) move.X *= Resistance(off.X, View.Width);
        if (off.Y * move.Y > 0) move.Y *= Resistance(off.Y, View.Height);
        Content.Position += move;
        dragged += move;

        static float Resistance(float off, float view) => Math.Max(0, 1 - Math.Abs(off) / (view * 0.5f));
    }

    public virtual void OnEndDrag(PointerEvent eventData) => dragging = false;

    /// <summary>A horizontal list follows the vertical wheel too.</summary>
    public void OnWheel(float notches, float across = 0)
    {
        if (Content == null) return;
        Vector2 way = Vertical ? new(-across, -notches) : new(notches - across, 0);
        velocity = Vector2.Zero;
        wheeled += Free(way) * WheelUnits * UIImage.PixelsPerUnit;
    }

    protected internal override void LateFrame()
    {
        float seconds = Clock.FrameLength;
        if (Content == null || seconds <= 0) return;
        // The speed is averaged: a finger that stops before its release leaves no glide.
        if (dragging) velocity = Vector2.Lerp(velocity, dragged / seconds, 0.5f);
        else if (wheeled != Vector2.Zero) FollowWheel(Content, seconds);
        else Glide(Content, seconds);
        dragged = Vector2.Zero;
    }

    void FollowWheel(UIObject content, float seconds)
    {
        Vector2 step = wheeled.Length() < 1 ? wheeled : wheeled * Math.Min(1, seconds / WheelSeconds);
        content.Position += step;
        Vector2 off = Overshoot();
        content.Position -= off;
        wheeled = off == Vector2.Zero ? wheeled - step : Vector2.Zero;
    }

    void Glide(UIObject content, float seconds)
    {
        Vector2 off = Overshoot();
        if (off != Vector2.Zero)
        {
            velocity = Vector2.Zero;
            Vector2 back = off * Math.Min(1, seconds / SpringSeconds);
            content.Position -= (off - back).Length() < 0.5f ? off : back;
            return;
        }
        if (velocity == Vector2.Zero) return;
        content.Position += velocity * seconds;
        velocity *= MathF.Pow(Friction, seconds);
        if (velocity.Length() < SlowestPixels) velocity = Vector2.Zero;
    }

    // How far the content stands beyond its range.
    Vector2 Overshoot()
    {
        (Vector2 low, Vector2 high) = Range;
        Vector2 at = Content!.Position;
        return Free(at - Vector2.Clamp(at, low, high));
    }

    Vector2 Free(Vector2 v) => new(Horizontal ? v.X : 0, Vertical ? v.Y : 0);
}

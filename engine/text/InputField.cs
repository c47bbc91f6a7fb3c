using System.Numerics;

namespace Kessar.Engine;

/// <summary>A single line that the player edits: caret, selection, clipboard. It shows itself in a text object below its own.</summary>
public sealed class InputField : Behaviour, IPressHandler, IDragHandler
{
    const int BlinkMilliseconds = 530;
    const int DoubleTouchMilliseconds = 350;
    const float DoubleTouchPixels = 8;

    // Milliseconds without a key after which the player has stopped typing.
    const int PauseMilliseconds = 1000;

    static readonly Color selection = new(0.25f, 0.65f, 0.48f, 0.45f);

    // Fields whose editing has begun and not ended, the latest last. All but one are covered by windows.
    static readonly List<InputField> begun = [];

    // The field that Current returned last.
    static InputField? latest;

    // The last key was pressed in that field.
    static bool isKeyOwn;

    EditLine line = new();
    UIText? display, placeholder;
    string before = "";

    // Shown in place of the selection, but no part of the text yet.
    string composition = "";
    float scroll;
    long moved, changed, touched;
    Vector2 touchedAt;

    // A double click has selected a word, and its finger has not moved on.
    bool isWordMarked;

    public string Text
    {
        get => line.Text;
        set
        {
            // The composition belongs to the old text.
            if (ReferenceEquals(latest, this)) KeepWord();
            line.Text = value ?? "";
            Show();
        }
    }

    public InputContent Content
    {
        get => line.Content;
        set
        {
            line.Content = value;
            Show();
        }
    }

    /// <summary>Only whole characters are kept.</summary>
    public int Limit
    {
        get => line.Limit;
        set
        {
            line.Limit = value;
            Show();
        }
    }

    /// <summary>Shows the line, with tags as text.</summary>
    public UIText? Display
    {
        get => display;
        set
        {
            if (display != null) display.Editor = null;
            display = value;
            if (display == null) return;
            (display.Editor, display.RichText, display.Wrap) = (this, false, false);
            Show();
        }
    }

    /// <summary>Shown while the field is empty.</summary>
    public UIText? Placeholder
    {
        set
        {
            placeholder = value;
            Show();
        }
    }

    /// <summary>Whether a window covers an object.</summary>
    public static Predicate<DisplayObject> IsCovered { get; set; } = static _ => false;

    /// <summary>Whether a touch on an object does not end the editing.</summary>
    public static Predicate<DisplayObject> IsAside { get; set; } = static _ => false;

    /// <summary>
    /// The field that gets the keys. Hidden, disabled and destroyed fields lose them. A window that covers the field gets them at the first pause in the
    /// typing, until it closes.
    /// </summary>
    public static InputField? Current
    {
        get
        {
            ForgetLost();
            InputField? current = begun.FindLast(static each => !IsCovered(each.Object) || each.IsTypedInto);
            if (ReferenceEquals(current, latest)) return current;
            latest?.KeepWord();
            isKeyOwn = false;
            return latest = current;
        }
    }

    /// <summary>A held key repeats only in the field in which it was pressed, and only until something else gets the keys.</summary>
    public static bool TakesRepeats => Current != null && isKeyOwn;

    public static void NoteKey() => isKeyOwn = Current != null;

    /// <summary>Whether such a field is being edited, even if a window that covers it has the keys.</summary>
    public static bool HasBegun(Predicate<DisplayObject> isThere)
    {
        ForgetLost();
        return begun.Exists(each => isThere(each.Object));
    }

    static void ForgetLost() => begun.RemoveAll(static each => each.Destroyed || !each.Enabled || !each.Object.ActiveInTree);

    bool IsTypedInto => Clock.Milliseconds - changed < PauseMilliseconds;

    public bool Editing => ReferenceEquals(Current, this);

    /// <summary>Passwords, accounts and numbers need no input method.</summary>
    public bool TakesPlainKeys => Content is not (InputContent.Standard or InputContent.Name);

    /// <summary>Raised when editing ends: by return or escape, or because something else was touched.</summary>
    public event Action? Ended;

    /// <summary>The player has ended the editing by return, which submits the text.</summary>
    public bool Submitted { get; private set; }

    /// <summary>The player has ended the editing by escape, which restores the text.</summary>
    public bool Cancelled { get; private set; }

    /// <summary>The edited line. Another field may take it over.</summary>
    public object Line => line;

    /// <summary>Takes over another field's line with its caret, its keys and its composition.</summary>
    public void TakeOver(InputField other)
    {
        bool wasEdited = other.Editing;
        (InputContent content, int limit) = (Content, Limit);
        (line, other.line) = (other.line, new() { Content = other.Content, Limit = other.Limit });
        (line.Content, line.Limit) = (content, limit);
        if (wasEdited)
        {
            begun.Remove(this);
            begun[begun.IndexOf(other)] = latest = this;
            (before, moved, changed) = (other.before, other.moved, other.changed);
            (composition, other.composition) = (other.composition, "");
            Submitted = Cancelled = false;
        }
        Show();
        other.Show();
        if (wasEdited) other.Ended?.Invoke();
    }

    /// <summary>Begins to edit, with all of the text selected or with the caret where it was.</summary>
    public void Activate(bool selectAll = true)
    {
        Begin();
        if (selectAll) line.SelectAll();
    }

    public void Deactivate()
    {
        bool wasEditing = Editing;
        if (wasEditing) KeepWord();
        begun.Remove(this);
        if (wasEditing) Ended?.Invoke();
    }

    // The composition stays in this field, whatever ends the typing.
    void KeepWord()
    {
        string word = Input.KeepComposition();
        composition = "";
        if (Destroyed) return;
        if (word != "") line.Insert(word);
        Show();
    }

    void Begin()
    {
        if (Editing) return;
        if (!IsCovered(Object)) Current?.Deactivate();
        begun.Remove(this);
        begun.Add(this);
        Submitted = Cancelled = false;
        // The key that opened the field must not type into it.
        Input.DropTyped();
        before = Text;
        moved = Clock.Milliseconds;
        changed = 0;
    }

    protected override void OnAttached() => ((UIObject)Object).Touchable = true;

    /// <summary>Ends editing on a touch elsewhere, before the touch reaches its target.</summary>
    protected internal override void Gui()
    {
        if (!Editing) return;
        for (int i = 0; i < Input.Touches.Count; i++)
            if (Input.Touches[i] is { Phase: TouchPhase.Began } touch && !Takes(Pointers.Hit(touch.Position)))
            {
                Deactivate();
                return;
            }
    }

    bool Takes(DisplayObject? hit)
    {
        if (hit != null && IsAside(hit)) return true;
        while (hit != null && hit.Get<IPressHandler>() is null) hit = hit.Parent;
        return ReferenceEquals(hit, Object);
    }

    protected internal override void LateFrame()
    {
        string composed = Editing ? Input.Composition : "";
        if (composed == composition) return;
        composition = composed;
        Changed();
    }

    protected internal override void Frame()
    {
        if (!Editing || (Input.Typed.Length == 0 && Input.Edits.Count == 0)) return;
        string typed = Input.Typed.ToString();
        EditKey[] keys = [.. Input.Edits];
        Input.DropTyped();
        int done = 0;
        // A key may move on to another field.
        foreach (EditKey key in keys)
        {
            Current?.Type(typed.AsSpan(done..key.TypedBefore));
            done = key.TypedBefore;
            Current?.Edit(key);
        }
        Current?.Type(typed.AsSpan(done));
    }

    void Type(ReadOnlySpan<char> typed)
    {
        if (typed.IsEmpty) return;
        line.Insert(typed);
        Changed();
    }

    void Edit(EditKey key)
    {
        switch (key.Action)
        {
            case EditAction.Return:
                Submitted = true;
                Deactivate();
                break;
            case EditAction.Escape:
                Text = before;
                Cancelled = true;
                Deactivate();
                break;
            case EditAction.Tab:
                Neighbour(isBefore: key.Select)?.Activate();
                break;
            default:
                line.Apply(key, Input.Clipboard);
                Changed();
                break;
        }
    }

    // The next field below the same parent, after the last one the first; or the other way round.
    InputField? Neighbour(bool isBefore)
    {
        DisplayObject? parent = Object.Parent;
        if (parent == null) return null;
        InputField? first = null;
        bool passed = false;
        foreach (DisplayObject sibling in isBefore ? parent.Children.Reverse() : parent.Children)
        {
            InputField? field = sibling.Get<InputField>();
            if (ReferenceEquals(sibling, Object)) passed = true;
            else if (sibling.Active && field != null && field.Enabled)
            {
                if (passed) return field;
                if (first == null) first = field;
            }
        }
        return first;
    }

    void Changed()
    {
        moved = changed = Clock.Milliseconds;
        Show();
    }

    // The line as the player sees it, with the composition.
    EditLine Seen => composition == "" ? line : line.With(composition);

    void Show()
    {
        string shown = Seen.Text;
        if (display != null) display.Text = Content == InputContent.Password ? new string('•', shown.Length) : shown;
        if (placeholder != null) placeholder.Active = shown.Length == 0;
    }

    public bool FollowsAtOnce => true;

    public void OnPointerDown(PointerEvent eventData)
    {
        if (eventData.IsSpent) return;
        long now = Input.Moment;
        isWordMarked = Editing && now - touched < DoubleTouchMilliseconds && Vector2.Distance(touchedAt, eventData.Position) < DoubleTouchPixels;
        (touched, touchedAt) = (now, eventData.Position);
        Begin();
        KeepWord();
        line.Place(CharacterAt(eventData.Position), Input.Shift);
        if (isWordMarked) line.SelectWord();
        moved = Clock.Milliseconds;
    }

    public void OnDrag(PointerEvent eventData)
    {
        // Ignores small movements after a double click.
        isWordMarked &= Vector2.Distance(touchedAt, eventData.Position) < DoubleTouchPixels;
        if (!Editing || isWordMarked) return;
        line.Place(CharacterAt(eventData.Position), select: true);
        moved = Clock.Milliseconds;
    }

    int CharacterAt(Vector2 pixel)
    {
        if (display == null || display.FontSize <= 0) return Text.Length;
        Vector2 at = DisplayObject.Inverse(display.WorldMatrix, pixel - new Vector2(Screen.Width, Screen.Height) / 2);
        return display.Layout.CharacterAt((at.X - display.LineStart + scroll) / display.FontSize);
    }

    /// <summary>Draws the display text, cut at its sides and moved so that the caret can be seen.</summary>
    internal void Draw(DrawList list, in Matrix3x2 toScreen)
    {
        UIText shown = display!;
        Clip sides = shown.ScreenClip(toScreen);
        list.PushClip(new(sides.X, 0, sides.Width, Screen.Height));
        if (Editing)
        {
            bool isComposing = composition != "";
            float start = shown.LineStart, caret = start + At(Seen.Caret);
            shown.Edges(out float left, out _, out float right, out _);
            float end = start + At(shown.Text.Length) + CaretWidth(shown);
            scroll = Math.Clamp(scroll, caret + CaretWidth(shown) - right, Math.Max(caret - left, caret + CaretWidth(shown) - right));
            scroll = Math.Min(scroll, Math.Max(end - right, Math.Min(0, start - left)));
            if (isComposing) Bar(list, toScreen, start + At(line.First), caret, shown.Color, height: CaretWidth(shown));
            else if (line.First < line.Last) Bar(list, toScreen, start + At(line.First), start + At(line.Last), selection);
            shown.Draw(list, toScreen, -scroll);
            if ((Clock.Milliseconds - moved) / BlinkMilliseconds % 2 == 0) Bar(list, toScreen, caret, caret + CaretWidth(shown), shown.Color);
        }
        else
        {
            scroll = 0;
            shown.Draw(list, toScreen, 0);
        }
        list.PopClip();

        float At(int index) => shown.Layout.CaretAt(index) * shown.FontSize;
    }

    static float CaretWidth(UIText shown) => Math.Max(1, MathF.Round(shown.FontSize / 14f));

    // As high as the line, or only its lowest part.
    void Bar(DrawList list, in Matrix3x2 toScreen, float from, float to, Color color, float? height = null)
    {
        display!.Edges(out _, out float top, out _, out float bottom);
        float middle = (top + bottom) / 2, half = display.FontSize * 0.6f;
        float low = middle - half, high = low + (height ?? 2 * half);
        Vector2 a = Vector2.Transform(new(from - scroll, high), toScreen), b = Vector2.Transform(new(to - scroll, low), toScreen);
        float x = MathF.Round(a.X);
        list.Fill(Matrix3x2.Identity, x, MathF.Round(a.Y), x + MathF.Round(b.X - a.X), MathF.Round(b.Y), color);
    }
}

using System.Globalization;
using System.Runtime.InteropServices;

namespace Kessar.Engine;

/// <summary>A line of text that is being edited, with its caret and selection.</summary>
sealed class EditLine
{
    const int LongestInsert = 10_000;

    string text = "";

    public InputContent Content { get; set; }

    /// <summary>A full line takes no more letters, and a longer one is cut at its end, by whole characters.</summary>
    public int Limit
    {
        get;
        set
        {
            field = value;
            Cut();
        }
    } = int.MaxValue;

    public string Text
    {
        get => text;
        set
        {
            if (text == value) return;
            text = value;
            Caret = Anchor = text.Length;
            Cut();
        }
    }

    /// <summary>The selection reaches from the anchor to the caret.</summary>
    public int Caret { get; private set; }
    public int Anchor { get; private set; }

    public int First => Math.Min(Caret, Anchor);
    public int Last => Math.Max(Caret, Anchor);

    bool Masked => Content == InputContent.Password;

    public void Place(int caret, bool select = false)
    {
        Caret = Math.Clamp(caret, 0, text.Length);
        if (!select) Anchor = Caret;
    }

    void Cut()
    {
        text = Fitting(text, Limit);
        (Caret, Anchor) = (Math.Min(Caret, text.Length), Math.Min(Anchor, text.Length));
    }

    // As many whole characters as have room.
    static string Fitting(string text, int room) => text.Length <= room ? text : text[..Before(text, room + 1)];

    public void SelectAll() => (Anchor, Caret) = (0, text.Length);

    public void SelectWord() => (Anchor, Caret) = (WordLeft(Math.Min(Caret + 1, text.Length)), WordRight(Caret));

    /// <summary>Puts text in place of the selection, as far as the content allows it and there is room, in composed form.</summary>
    public void Insert(ReadOnlySpan<char> typed)
    {
        string before = Composed(text[..First]), tail = text[Last..];
        List<char> head = [.. before];
        foreach (char letter in typed[..Math.Min(typed.Length, LongestInsert)])
        {
            char c = letter;
            if (InputRules.Fit(Content, CollectionsMarshal.AsSpan(head), tail, ref c)) head.Add(c);
        }
        string fitting = Fitting(Composed(new string(CollectionsMarshal.AsSpan(head))), Limit - tail.Length);
        // A mark that has no room removes no letter.
        Replace(fitting.Length < before.Length ? before : fitting, tail);
    }

    public EditLine With(ReadOnlySpan<char> typed)
    {
        EditLine next = (EditLine)MemberwiseClone();
        next.Insert(typed);
        return next;
    }

    public void Apply(EditKey key, IClipboard clipboard)
    {
        switch (key.Action)
        {
            case EditAction.Left:
                Place(First < Last && !key.Select ? First : Before(Caret), key.Select);
                break;
            case EditAction.Right:
                Place(First < Last && !key.Select ? Last : After(Caret), key.Select);
                break;
            case EditAction.WordLeft:
                Place(WordLeft(Caret), key.Select);
                break;
            case EditAction.WordRight:
                Place(WordRight(Caret), key.Select);
                break;
            case EditAction.Home:
                Place(0, key.Select);
                break;
            case EditAction.End:
                Place(text.Length, key.Select);
                break;
            case EditAction.SelectAll:
                SelectAll();
                break;
            case EditAction.Backspace:
                Erase(IsPicture(Before(Caret), Caret) ? Before(Caret) : Caret - 1);
                break;
            case EditAction.Delete:
                Erase(After(Caret));
                break;
            case EditAction.DeleteWord:
                Erase(WordLeft(Caret));
                break;
            case EditAction.Copy or EditAction.Cut when !Masked && First < Last:
                clipboard.Text = text[First..Last];
                if (key.Action == EditAction.Cut) Erase(Caret);
                break;
            case EditAction.Paste:
                Insert(clipboard.Text.ReplaceLineEndings("\n").TrimEnd('\n'));
                break;
        }
    }

    // Backspace removes the last mark of a letter first, but an emoji as a whole, whatever it is composed of.
    bool IsPicture(int start, int end) => text[start..end].Any(static c => char.IsSurrogate(c) || c == Font.AsPicture);

    // Removes the selection, or up to the given place.
    void Erase(int to)
    {
        if (First == Last) Place(to, select: true);
        Replace(text[..First], text[Last..]);
    }

    void Replace(string head, string tail)
    {
        text = head + tail;
        Caret = Anchor = head.Length;
    }

    // Drops lone halves of surrogate pairs, and joins marks to their letters.
    static string Composed(string text)
    {
        try
        {
            return text.Normalize();
        }
        catch (ArgumentException)
        {
            return string.Concat(text.EnumerateRunes()).Normalize();
        }
    }

    int After(int at) => After(text, at);

    int Before(int at) => Before(text, at);

    static int After(string text, int at) => at < text.Length ? at + StringInfo.GetNextTextElementLength(text, at) : at;

    static int Before(string text, int at)
    {
        int start = 0;
        for (int next = 0; next < at; next = After(text, next)) start = next;
        return start;
    }

    // In a password, moves by words go to its ends, which keeps the words secret.
    int WordLeft(int at)
    {
        if (Masked) return 0;
        while (at > 0 && !char.IsLetterOrDigit(text[at - 1])) at--;
        while (at > 0 && InWord(text[at - 1])) at--;
        return at;
    }

    int WordRight(int at)
    {
        if (Masked) return text.Length;
        while (at < text.Length && InWord(text[at])) at++;
        while (at < text.Length && !InWord(text[at])) at++;
        return at;
    }

    static bool InWord(char c) => char.IsLetterOrDigit(c) || char.GetUnicodeCategory(c) is UnicodeCategory.NonSpacingMark;
}

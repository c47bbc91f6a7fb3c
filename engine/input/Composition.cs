using System.Runtime.InteropServices;

namespace Kessar.Engine;

// Composition: the unfinished word of an input method. It is inserted once, at its own place, whenever the input method types it.
public static partial class Input
{
    /// <summary>The first key of this frame outside a composition: its position in the typed text and among the edits.</summary>
    record struct OtherKey(int Typed, int Edits, bool EndsWord)
    {
        public bool HasWord { get; set; }
    }

    /// <summary>Frames in which an input method may repeat a word that the field has already kept; such a repeat is ignored.</summary>
    const int FramesToEcho = 15;

    static OtherKey? otherKey;

    /// <summary>Remaining frames for such a repeat.</summary>
    static int echoFrames;

    /// <summary>The unfinished word. It is typed only once complete, and may change with that.</summary>
    public static string Composition { get; private set; } = "";

    /// <summary>
    /// The window system reports a key that ends a word before the word, and no key that the input method takes. Otherwise it reports every key first,
    /// and those during a composition are the input method's.
    /// </summary>
    public static bool KeysEndWords { get; set; }

    /// <summary>Makes the input method forget the word that a field has kept.</summary>
    public static Action? CompositionKept { get; set; }

    public static void Compose(string text)
    {
        Composition = text;
        if (text != "") echoFrames = 0;
        if (otherKey is { HasWord: true }) otherKey = null;
    }

    /// <summary>Adds text from a key, or from the input method.</summary>
    public static void Type(string text, bool byKey)
    {
        if (byKey && KeysEndWords)
        {
            NoteOtherKey();
            typed.Append(text);
            return;
        }
        if (byKey) echoFrames = 0;
        if (echoFrames > 0 && text != "" && char.IsLetterOrDigit(text, 0)) return;

        // The input method adds keys that it takes itself to the word: an unchanged word was ended by another key.
        bool isAsItStood = Composition != "" && Composition.StartsWith(text, StringComparison.Ordinal);
        Composition = isAsItStood ? Composition[text.Length..] : "";
        if (KeysEndWords && otherKey is { } key && (key.EndsWord || isAsItStood)) TypeBefore(key, text);
        else typed.Append(text);
    }

    /// <summary>Ends the composition for a field, which keeps it unfinished.</summary>
    internal static string KeepComposition()
    {
        string word = Composition;
        if (word == "") return "";
        (echoFrames, Composition) = (FramesToEcho, "");
        CompositionKept?.Invoke();
        return word;
    }

    /// <summary>The window has lost the focus: types the composition unfinished.</summary>
    public static void FinishComposition() => typed.Append(KeepComposition());

    /// <summary>Only frames in which a field uses the input method count.</summary>
    static void AwaitEcho()
    {
        if (echoFrames == 0) return;
        InputField? field = InputField.Current;
        if (field != null && !field.TakesPlainKeys) echoFrames--;
    }

    static void NoteOtherKey() => otherKey ??= new(typed.Length, edits.Count, EndsWord: Composition != "");

    static void TypeBefore(OtherKey key, string text)
    {
        typed.Insert(key.Typed, text);
        foreach (ref EditKey edit in CollectionsMarshal.AsSpan(edits)[key.Edits..]) edit = edit with { TypedBefore = edit.TypedBefore + text.Length };
        // A long word is typed in several pieces.
        otherKey = new(key.Typed + text.Length, key.Edits, EndsWord: true) { HasWord = true };
    }
}

using System.Runtime.InteropServices;

namespace Kessar.Engine;

// The word that an input method puts together: it gets to its own place, once, whenever the method types it.
public static partial class Input
{
    /// <summary>The first key of this frame that is no part of a word, by its place in the typed text and among the edits.</summary>
    record struct OtherKey(int Typed, int Edits, bool EndsWord)
    {
        public bool HasWord { get; set; }
    }

    /// <summary>A method that types a kept word once more does so as soon as it is listened to. What it types later is new, composed or not.</summary>
    const int FramesToEcho = 15;

    static OtherKey? otherKey;

    /// <summary>A field has kept the last word before the method was done with it. For so many frames, the method may still type it.</summary>
    static int echoFrames;

    /// <summary>What the input method is putting together. It is typed only once it is complete, and may change by that.</summary>
    public static string Composition { get; private set; } = "";

    /// <summary>
    /// The window system tells of a key that ends a word before it tells the word, and of no key that the method takes.
    /// Else it tells every key first of all, and those that come during a composition are the method's.
    /// </summary>
    public static bool KeysEndWords { get; set; }

    /// <summary>Makes the method forget the word that a field has kept.</summary>
    public static Action? CompositionKept { get; set; }

    public static void Compose(string text)
    {
        Composition = text;
        if (text != "") echoFrames = 0;
        if (otherKey is { HasWord: true }) otherKey = null;
    }

    /// <summary>Text that a key has typed by itself, or that comes from the input method.</summary>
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

        // The method adds the keys that it takes itself: a word as it stood was ended by another.
        bool isAsItStood = Composition != "" && Composition.StartsWith(text, StringComparison.Ordinal);
        Composition = isAsItStood ? Composition[text.Length..] : "";
        if (KeysEndWords && otherKey is { } key && (key.EndsWord || isAsItStood)) TypeBefore(key, text);
        else typed.Append(text);
    }

    /// <summary>Gives what is half composed to the field that keeps it, as it stands.</summary>
    internal static string KeepComposition()
    {
        string word = Composition;
        if (word == "") return "";
        (echoFrames, Composition) = (FramesToEcho, "");
        CompositionKept?.Invoke();
        return word;
    }

    /// <summary>The window has lost the keys: the word is typed as it stands.</summary>
    public static void FinishComposition() => typed.Append(KeepComposition());

    /// <summary>Counts down the frames in which a kept word may be typed once more. The method is listened to only while a field wants its words.</summary>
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
        // A long word is typed in pieces.
        otherKey = new(key.Typed + text.Length, key.Edits, EndsWord: true) { HasWord = true };
    }
}

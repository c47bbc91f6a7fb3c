/*
 * Reads a score's text into a flat list of tones in seconds and semitones. Read first goes through
 * all lines, which set values of the whole score or fill the current section. Only then does each
 * section in the playing order add its tones, starting where the one before ended, so a tempo
 * counts for all sections wherever it stands. Inside a section times are in beats, and Play turns
 * them into seconds.
 */
using System.Globalization;

namespace Kessar.Engine;

/// <summary>A tone: when, how long, from which pitch to which (in semitones, 69 is the A of 440 Hz), and how loud.</summary>
readonly record struct Tone(Instrument Instrument, float Length, float Pitch, float EndPitch, float Volume, float Start);

/// <summary>Music and sounds written as text; resources/README.md tells how.</summary>
sealed class Score
{
    const int DefaultChord = 4;

    readonly Dictionary<string, Section> sections = [];
    readonly List<Tone> tones = [];
    float beat = 1;

    public IReadOnlyList<Tone> Tones => tones;

    /// <summary>Seconds from the first tone to the place where a loop begins again.</summary>
    public float Seconds { get; private set; }

    public bool Loops { get; private set; }

    /// <summary>Level of the loudest moment, 0 to 1; without it the notes add up.</summary>
    public float? Volume { get; private set; }

    /// <summary>Seconds after which all has faded; without it, notes and echo end by themselves.</summary>
    public float? Length { get; private set; }

    /// <summary>Fraction of the hall's echo.</summary>
    public float Hall { get; private set; }

    public static Score Read(string text)
    {
        var score = new Score();
        // Lines before the first heading belong to the section with the empty name, which is
        // played if no play line names others.
        string[] order = [""];
        Section section = score.sections[""] = new();
        foreach (string line in text.Split('\n'))
        {
            string[] words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            switch (words)
            {
                case [] or ["#", ..]:
                    break;
                case ["tempo", var n]:
                    score.beat = 60 / Number(n);
                    break;
                case ["hall", var n]:
                    score.Hall = Number(n) / 10;
                    break;
                case ["volume", var n]:
                    score.Volume = Number(n) / 10;
                    break;
                case ["length", var n]:
                    score.Length = Number(n);
                    break;
                case ["loop"]:
                    score.Loops = true;
                    break;
                case ["play", .. var names]:
                    order = names;
                    break;
                case [['[', .. var name, ']']]:
                    section = score.sections[name] = new();
                    break;
                case ["chords", .. var chords]:
                    section.Read(chords);
                    break;
                case [var name, var volume, .. var notes] when Instrument.Find(name) is { } instrument:
                    section.Parts.Add(new(instrument, Number(volume) / 10, notes));
                    break;
                default:
                    throw new FormatException($"'{line.Trim()}' is not understood");
            }
        }
        float start = 0;
        foreach (string name in order)
            start += (score.sections.GetValueOrDefault(name) ?? throw new FormatException($"no section '{name}'")).Play(score.tones, start, score.beat);
        score.Seconds = start;
        return score;
    }

    static float Number(string word) =>
        float.TryParse(word, CultureInfo.InvariantCulture, out float n) ? n : throw new FormatException($"'{word}' is no number");

    sealed record Part(Instrument Instrument, float Volume, string[] Notes);

    sealed class Section
    {
        public readonly List<Part> Parts = [];
        /// <summary>
        /// Until is the beat, counted from the section's start, at which the chord ends. The list
        /// ascends, and Pitch relies on that to find the chord of a beat.
        /// </summary>
        readonly List<(float Until, int Root, int[] Steps)> chords = [];

        public void Read(string[] words)
        {
            float end = 0;
            foreach (string word in words)
            {
                if (word == "|") continue;
                (string name, float length) = Timed(word, DefaultChord);
                // A sign after the letter belongs to the root: Bb7 splits into Bb and 7, Am into A
                // and m.
                int letters = name.Length > 1 && name[1] is '#' or 'b' ? 2 : 1;
                int[] steps = name[letters..] switch
                {
                    "" => [0, 4, 7],
                    "m" => [0, 3, 7],
                    "sus" => [0, 5, 7],
                    "5" => [0, 7],
                    "7" => [0, 4, 7, 10],
                    "m7" => [0, 3, 7, 10],
                    _ => throw new FormatException($"unknown chord '{name}'"),
                };
                // With "Am:2 F", Am ends at beat 2 and F at beat 6: a chord without a length takes
                // 4, not that of its neighbour.
                chords.Add((end += length, Semitone(name.AsSpan(0, letters)), steps));
            }
        }

        // Adds the section's tones and returns its length. The chords set the length, and parts repeat until then.
        public float Play(List<Tone> tones, float start, float beat)
        {
            float length = chords is [.., var last] ? last.Until : Parts.Max(Length);
            foreach (Part part in Parts)
            {
                if (chords.Count > 0 && length % Length(part) > 1e-3f)
                    throw new FormatException($"{part.Instrument.Name}: {Length(part)} beats do not fit into {length}");
                float at = 0, step = 1;
                // With chords, the notes start over until the length is filled; without them, each
                // is played once. The 0.001 absorbs rounding, so that a sum of fractions just
                // short of the end starts no further note.
                for (int i = 0; chords.Count > 0 ? at < length - 1e-3f : i < part.Notes.Length; i++)
                {
                    string word = part.Notes[i % part.Notes.Length];
                    if (word == "|") continue;
                    (string note, step) = Timed(word, step);
                    if (note != "-")
                        foreach (string voice in note.Split('+'))
                        {
                            // C4>G4 slides from one pitch to the other. Without the sign both ends
                            // are the same word, and the pitch holds.
                            string[] ends = voice.Split('>');
                            float from = Pitch(ends[0], part.Instrument, at), to = Pitch(ends[^1], part.Instrument, at);
                            // Tones on a whole beat of the section are louder than those between:
                            // at beat 2 in full, at 2.5 by 0.8.
                            float accent = at == MathF.Floor(at) ? 1 : 0.8f;
                            tones.Add(new(part.Instrument, step * beat, from, to, part.Volume * accent, start + at * beat));
                        }
                    at += step;
                }
            }
            return length * beat;
        }

        static float Length(Part part)
        {
            // A note without a length takes that of the note before it, and the first takes 1:
            // "C4:2 D4 -" is 6 beats, as a rest counts too.
            float step = 1, sum = 0;
            foreach (string word in part.Notes)
                if (word != "|") sum += step = Timed(word, step).Length;
            return sum;
        }

        // Reads a name with its octave, or a digit: a tone of the current chord, counted upwards.
        float Pitch(string note, Instrument instrument, float at)
        {
            if (note is [>= '1' and <= '9'])
            {
                (_, int root, int[] steps) = chords.Find(c => at < c.Until);
                // Find returns a default tuple when no chord covers the beat, and its steps are
                // null.
                if (steps is null) throw new FormatException("a chord tone without a chord");
                int n = note[0] - '1';
                // Digits beyond the chord's steps go on an octave higher. For the harp, whose
                // octave is 3, over Am: 1 gives 12 * 4 + 9 = 57, and 4 gives n = 3, so 12 * (3 + 1
                // + 1) + 9 + 0 = 69.
                return 12 * (instrument.Octave + 1 + n / steps.Length) + root + steps[n % steps.Length];
            }
            if (note.Length < 2 || !char.IsAsciiDigit(note[^1])) throw new FormatException($"unknown note '{note}'");
            // A4 is 12 * 5 + 9 = 69. The octave is a single digit and counts from C, so Cb4 is 59,
            // the same as B3.
            return 12 * (note[^1] - '0' + 1) + Semitone(note.AsSpan(0, note.Length - 1));
        }

        static (string Name, float Length) Timed(string word, float otherwise) =>
            word.Split(':') is [var name, var length] ? (name, Number(length)) : (word, otherwise);

        static int Semitone(ReadOnlySpan<char> name)
        {
            // The place in the string is the number of semitones above C, with blanks for the
            // black keys: D is 2, F is 5, B is 11.
            int tone = "C D EF G A B".IndexOf(name[0]);
            if (tone < 0) throw new FormatException($"unknown note '{name}'");
            return name is [_, '#'] ? tone + 1 : name is [_, 'b'] ? tone - 1 : tone;
        }
    }
}

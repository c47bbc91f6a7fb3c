namespace Kessar;

/// <summary>Words joined once, for as long as they stay the same.</summary>
struct Phrase
{
    (string Start, string Between, string End) parts;
    string joined;

    public string of(string start, string between, string end)
    {
        if (joined == null || parts != (start, between, end)) (parts, joined) = ((start, between, end), start + between + end);
        return joined;
    }
}

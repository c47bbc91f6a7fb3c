namespace Kessar;

/// <summary>A text of three parts, joined anew only when one of them changes.</summary>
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

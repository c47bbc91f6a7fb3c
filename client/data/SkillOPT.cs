using System.Globalization;

namespace Kessar;

/// <summary>One effect of a skill's rank.</summary>
public class SkillOPT
{
    public int param;
    public SkillOPTTemplate optionTemplate;

    /// <summary>The text, once somebody asked for it.</summary>
    public string optionSt;

    public string getOptionString() => optionSt ??= optionTemplate.name.Replace("#", value().ToString(CultureInfo.InvariantCulture));

    // Times come in milliseconds, one kind of chance in tenths.
    double value() => optionTemplate.id switch
    {
        62 or 64 or 70 or 78 or 85 or 91 or 93 or 101 or 102 or 106 => param / 1000d,
        37 => param / 10d,
        _ => param,
    };
}

using System.Globalization;

namespace Kessar;

/// <summary>One effect of a rank of a skill.</summary>
public class SkillOPT
{
    public int param;
    public SkillOPTTemplate optionTemplate;

    /// <summary>The text, composed at the first use.</summary>
    public string optionSt;

    public string getOptionString() => optionSt ??= optionTemplate.name.Replace("#", value().ToString(CultureInfo.InvariantCulture));

    // Times are in milliseconds, one kind of chance in tenths of a percent.
    double value() => optionTemplate.id switch
    {
        62 or 64 or 70 or 78 or 85 or 91 or 93 or 101 or 102 or 106 => param / 1000d,
        37 => param / 10d,
        _ => param,
    };
}

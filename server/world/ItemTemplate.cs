namespace Kessar.Server.World;

sealed record ItemTemplate(int Id, Text Name, Text Description)
{
    const int BothGenders = 2, PlainIcon = 4199;

    /// <summary>0 to 15 worn (1 weapon), 16 HP, 17 MP, 18 food, 19 money, 26 stones, 29 to 33 mounts, 34 gem, 35 to 38 fashion.</summary>
    public int Type { get; init; } = ItemTypes.OfUse;
    /// <summary>0 women, 1 men, 2 both.</summary>
    public int Gender { get; init; } = BothGenders;
    public int Level { get; init; }
    public int Icon { get; init; } = PlainIcon;
    public bool Stacks { get; init; }
    /// <summary>Several can be used at once.</summary>
    public bool UseMany { get; init; }
    /// <summary>The only class that can use the item; 0 for all.</summary>
    public int Class { get; init; }
    /// <summary>0 none, 1 fire, 2 water, 3 wind, 4 dark: two classes share each.</summary>
    public int Element => Type == ItemTypes.ElementCloak ? Strength : (Class + 1) / 2;
    /// <summary>HP, MP or money that one unit gives, the skill that a book teaches, or the element of a cloak.</summary>
    public int Strength { get; init; }
    /// <summary>Price in the currency of the shop.</summary>
    public int Price { get; init; }
    public OptionValue[] Options { get; init; } = [];
    /// <summary>Some values were too small for the range that shops show, and were raised by its width.</summary>
    public bool HasGrown { get; init; }

    public bool Suits(int gender, ClassTemplate own) =>
        (Gender == BothGenders || Gender == gender) && (Class == 0 || Class == own.Id) && (Type != ItemTypes.ElementCloak || Element == own.Element);

    public static ItemTemplate Read(DataRow row)
    {
        OptionValue[] written = row.Options("options"), options = Array.ConvertAll(written, ItemOption.AboveSpread);
        return new(row.Int("id"), row.Text("name"), row.Text("text"))
        {
            Type = row.Byte("type"), Gender = row.Byte("gender"), Class = row.Int("class"), Level = row.Byte("level"), Icon = row.Short("icon"),
            Stacks = row.Flag("stack"), UseMany = row.Flag("many"), Strength = row.Int("strength"), Price = row.Int("price"),
            Options = options, HasGrown = !options.SequenceEqual(written),
        };
    }

    /// <summary>Fills a number that nothing in this world uses.</summary>
    public static ItemTemplate Filler(int id) =>
        new(id, new("Đồ lặt vặt", "Odds and ends", "ของจิปาถะ"), new("Chẳng để làm gì.", "Good for nothing in particular.", "ไม่มีประโยชน์อะไรเป็นพิเศษ")) { IsFiller = true };

    public bool IsFiller { get; init; }
}

/// <summary>Type: 2 to 7 are active at an upgrade level or in a set, any other value always plain.</summary>
sealed record ItemOption(Text Name, int Type)
{
    /// <summary>Clients' shops show that a value may be this much less.</summary>
    public static int SpreadOf(int id) => id switch
    {
        0 or 1 or (>= 21 and <= 26) or 138 or 139 => 49,
        (>= 6 and <= 9) or 19 => 9,
        (>= 2 and <= 5) or (>= 10 and <= 15) or 17 or 18 or 20 or 136 => 4,
        16 => 2,
        _ => 0,
    };

    /// <summary>Raises values for which a shop would show that the item may give nothing, or less.</summary>
    public static OptionValue AboveSpread(OptionValue option)
    {
        int spread = SpreadOf(option.Option);
        bool isTooSmall = option.Value >= 0 && option.Value <= spread;
        return isTooSmall ? option with { Value = option.Value + spread } : option;
    }
}

/// <summary>An option by its position in the option table, and its value.</summary>
readonly record struct OptionValue(int Option, int Value);

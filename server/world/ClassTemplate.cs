namespace Kessar.Server.World;

sealed record ClassTemplate(int Id, Text Name, SkillTemplate[] Skills)
{
    /// <summary>0 none, 1 fire, 2 water, 3 wind, 4 dark.</summary>
    public int Element { get; init; }
    /// <summary>The place of that which makes its blows stronger.</summary>
    public int Potential { get; init; }
    /// <summary>What a new character owns: items worn, by gender, what lies in the bag, and skills known from the start.</summary>
    public int[] WornByMen { get; init; } = [];
    public int[] WornByWomen { get; init; } = [];
    public ItemStack[] Bag { get; init; } = [];
    public int[] FirstSkills { get; init; } = [];
    /// <summary>What a new character owns instead on a server whose characters begin outfitted.</summary>
    public ItemStack[] Kit { get; init; } = [];
    public int[] KitSkills { get; init; } = [];
    /// <summary>What its master hands a new pupil; -1 for nothing.</summary>
    public int Book { get; init; }

    public static ClassTemplate Read(DataRow row, List<DataRow> skills, ref int rank)
    {
        int id = row.Int("id");
        List<SkillTemplate> own = [];
        foreach (DataRow skill in skills)
            if (skill.Int("class") == id) own.Add(skill.Keep(SkillTemplate.Read(skill, ref rank)));
        return new(id, row.Text("name"), [.. own])
        {
            Element = row.Int("element"), Potential = row.Int("potential"), FirstSkills = row.Ints("skills"),
            WornByMen = row.Ints("men"), WornByWomen = row.Ints("women"), Bag = row.Stacks("bag"),
            Kit = row.Stacks("kit"), KitSkills = row.Ints("kit-skills"), Book = row.Int("book"),
        };
    }
}

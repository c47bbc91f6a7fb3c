namespace Kessar.Server.World;

sealed record ClassTemplate(int Id, Text Name, SkillTemplate[] Skills)
{
    /// <summary>0 none, 1 fire, 2 water, 3 wind, 4 dark.</summary>
    public int Element { get; init; }
    /// <summary>Index of the potential that increases the class's damage.</summary>
    public int Potential { get; init; }
    /// <summary>A new character's belongings: items worn, by gender, items in the bag, and skills known from the start.</summary>
    public int[] WornByMen { get; init; } = [];
    public int[] WornByWomen { get; init; } = [];
    public ItemStack[] Bag { get; init; } = [];
    public int[] FirstSkills { get; init; } = [];
    /// <summary>The same on a server whose characters begin outfitted.</summary>
    public ItemStack[] Kit { get; init; } = [];
    public int[] KitSkills { get; init; } = [];
    /// <summary>The master's present for a new pupil; -1 for none.</summary>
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

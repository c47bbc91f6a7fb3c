namespace Kessar;

/// What a character does by itself: skills, picking up, its pet.
public partial class Char
{
    public void updateAutoSkill() { }

    public void saveLoadPreviousSkill() { }

    public void autoPickItemMap() { }

    public bool checkItemPick(ItemInMapObj item) => default;

    public void updateMobMe() { }
}

namespace Kessar;

/// The skill shortcuts and the list of buffs, kept by the server.
public partial class MapScr
{
    public void onSaveSkill(sbyte key, short[][] skillID, bool[][] isAutoSkill) { }

    public void loadSkill() { }

    public void saveSkill() { }

    public void saveSkillAll() { }

    public void resetSkillFire() { }

    public void addSkillShortcut(Skill skill) { }

    public void loadAutoSkillBuff() { }

    public Skill[] getListSkillBuff() => default;

    public static void refreshSkillNew() { }

    public void sortSkill() { }
}

namespace Kessar;

/// What a tap selects and what the fire key does with it.
public partial class MapScr
{
    public bool isAttack() => default;

    public bool checkSkillValid() => default;

    public bool checkSkillValid2() => default;

    public void doFire(bool isFireByShortCut) { }

    public void doFireSkill(int index, bool isKeyHold) { }

    public void doUseSkill(Skill skill, bool isShortcut) { }

    public void playAttack() { }

    public void touchFocus() { }

    public void changeFocus() { }

    public void changeFocusChar() { }

    public void changeFocusMonster() { }

    public void changeFocusNpc() { }

    public static int getIndexChar(Char c) => default;

    public static int getIndexMonster(MonsterGame m) => default;

    public static int getIndexNpc(NpcGame n) => default;

    public void doMenuChar() { }
}

namespace Kessar;

// Kinds of monsters, for the choice of a target.
public partial class MonsterGame
{
    const int RANK_BOSS = 3;

    /// <summary>A monster that lies in the ground until it is called up.</summary>
    const int LURKER = 202;

    public bool isAlive => status >= S_STAND_WAIT;

    public bool isTargetable => isAlive && status != S_NOTACTIVE;

    public bool isFlying => getTemplate()?.type == T_FLY;

    public bool isBossRank => levelBoss == RANK_BOSS;

    public bool isLurker => templateId == LURKER;

    public bool isLurking => isLurker && status == S_NOTACTIVE && !isPaint();

    // Each side of a battle, as Char.tPk names it, has guards, a pillar and a chief.

    public bool isGuardOf(int side) => (side, templateId) is (Char.T_PHE_1, 97 or 98) or (Char.T_PHE_2, 96 or 99);

    public bool isPillarOf(int side) => (side, templateId) is (Char.T_PHE_1, 142) or (Char.T_PHE_2, 143);

    public bool isChiefOf(int side) => (side, templateId) is (Char.T_PHE_1, 167) or (Char.T_PHE_2, 166);

    public bool isPillar => isPillarOf(Char.T_PHE_1) || isPillarOf(Char.T_PHE_2);

    public bool isAllyOf(int side) => isGuardOf(side) || isPillarOf(side) || isChiefOf(side);
}

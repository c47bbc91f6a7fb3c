namespace Kessar;

/// <summary>One of the two tracks of a pass, as the game data and the player's progress have it now.</summary>
readonly record struct PassTrack(int pass, int type)
{
    public static PassTrack[] of(int pass) => [new(pass, BattleObj.S_NORMAL), new(pass, BattleObj.S_VIP)];

    public int key => 2 * pass + type;

    public BattleRewardTemplate[] cells => ManagerDataGame.listPassBattleRewardTemplate.ElementAtOrDefault(key) ?? [];
    public int price => BattleRewardTemplate.UNLOCK_GOLD.ElementAtOrDefault(key);
    public string[] description => (BattleRewardTemplate.detailUnlockPass?.ElementAtOrDefault(key) ?? "").Split('\n');

    sbyte[] states => MapScr.passBattle?.ElementAtOrDefault(pass)?.listBattle.ElementAtOrDefault(type);

    public bool isOpen => states != null;

    /// <summary>The first cell that can be claimed; -1 for none.</summary>
    public int firstGift => isOpen ? Array.IndexOf(states, BattleObj.T_UNLOCK, 0, Math.Min(states.Length, cells.Length)) : -1;

    public sbyte stateOf(int index) => states?.ElementAtOrDefault(index) ?? BattleObj.T_LOCK;

    /// <summary>The cell's level has not been reached. Always false in a locked track.</summary>
    public bool isAhead(BattleRewardTemplate cell) => isOpen && MapScr.levelPassBattle[pass] < cell.unlock;

    public void markClaimed(int index)
    {
        if (stateOf(index) == BattleObj.T_UNLOCK) states[index] = BattleObj.T_RECEIVED;
    }
}

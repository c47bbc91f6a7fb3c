using Kessar.Engine;

namespace Kessar;

/// <summary>Draws rewards for all windows: the picture of one, or the slots of several in a cell.</summary>
public static class RewardSlots
{
    /// <summary>
    /// <c>coinSide</c> 0 leaves money at its picture's size. Only some windows show gold.
    /// <c>wSlot</c> is the slot's width where icons that nearly fill it are drawn smaller.
    /// </summary>
    public record Look(float itemScale, float coinSide, bool showsGold = false, float wSlot = float.MaxValue);

    public static readonly Look small = new(0.7f, 10), full = new(1, 0);

    /// <summary>The alpha of rewards that cannot be claimed yet.</summary>
    public const float DIM = 0.35f;

    const int EXP_COLOR = 0xFFF7D2, EXP_OUTLINE = 0x784221;

    // The text colour on a dimmed band, where white would be unreadable.
    const int DIM_INK = 0x9C8272;

    public static ItemGameTemplate itemOf(RewardObj reward) =>
        reward.type is RewardObj.T_ITEM or RewardObj.T_THU_CUOI ? ManagerDataGame.getItemTemplate(reward.idReward) : null;

    public static Sprite coinOf(RewardObj reward) => reward.type switch
    {
        RewardObj.T_XU => LoadData.sprIconXu,
        RewardObj.T_YEN => LoadData.sprIconYen,
        BattleRewardTemplate.T_LUONG => LoadData.sprIconVang,
        _ => null,
    };

    /// <summary>Null for a reward that has no picture.</summary>
    public static UIObject createPicture(UIObject parent, RewardObj reward, Look look)
    {
        if (itemOf(reward) is { } item) return IconWatch.createIcon(parent, 0, 0, item.iconID, look.itemScale, look.wSlot);
        if (reward.type == RewardObj.T_EXP) return mUILib.createFont(parent, "EXP", 0, 0, mUILib.ROBOTO_BORDER_SMALL, EXP_COLOR, EXP_OUTLINE, 1).trans;
        if (coinOf(reward) is not { } coin || (reward.type == BattleRewardTemplate.T_LUONG && !look.showsGold)) return null;
        return look.coinSide > 0 ? mUILib.CreateImage(parent, 0, 0, look.coinSide, look.coinSide, coin) : mUILib.CreateImage(parent, 0, 0, coin);
    }

    public static UIImage createSlot(UIObject parent, float x, float y, float side, Sprite border, RewardObj reward, Look look)
    {
        UIImage slot = mUILib.CreateImage(parent, x, y, side, side, border);
        slot.Name = "slot";
        createPicture(slot, reward, look);
        return slot;
    }

    /// <summary>Creates up to four slots in two columns around the height y; a single one in the middle.</summary>
    public static void createGrid(UIObject cell, float y, float side, float pitch, Sprite border, IReadOnlyList<RewardObj> rewards, Look look)
    {
        const int MOST = 4;
        int count = Math.Min(rewards.Count, MOST);
        float left = count > 1 ? -pitch / 2 : 0, top = count > 2 ? y - pitch / 2 : y;
        for (int i = 0; i < count; i++) createSlot(cell, left + pitch * (i % 2), top + pitch * (i / 2), side, border, rewards[i], look);
    }

    /// <summary>Dims an object and all its children, which do not inherit its alpha.</summary>
    public static void dim(DisplayObject o)
    {
        if (o is UIImage image) image.Color = image.Color.WithAlpha(DIM);
        if (o is UIText text) (text.Color, text.OutlineColor) = (mUILib.getColor(DIM_INK), Color.Clear);
        foreach (DisplayObject child in o.Children) dim(child);
    }

    /// <summary>Plays one of the sparkling effects over the middle of an object. The scales are design units for a unit of the effect.</summary>
    public static DisplayObject sparkle(UIObject over, string effect, float scaleX = 0.25f, float scaleY = 0.25f)
    {
        DisplayObject sparks = Resources.Template("UI/imgBattle/" + effect)?.Create(over);
        if (sparks != null) (sparks.ScaleX, sparks.ScaleY) = (GameMidlet.zoomLevel * scaleX, GameMidlet.zoomLevel * scaleY);
        return sparks;
    }
}

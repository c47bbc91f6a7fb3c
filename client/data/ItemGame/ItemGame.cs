using Kessar.Engine;

namespace Kessar;

/// <summary>An item: in a bag, on a body, in a shop, in a trade.</summary>
public partial class ItemGame
{
    /// <summary>The options that represent a gem in its socket.</summary>
    public static short[] OPTION_NAME_NGOC;

    public ItemGameTemplate template;

    /// <summary>Null if the server has sent none.</summary>
    public List<ItemOption> options;

    /// <summary>Identifies an offer on the stall market.</summary>
    public int itemId;
    public int playerId;

    /// <summary>The container (a U_ code) and the slot in it.</summary>
    public int typeUI, indexUI;

    /// <summary>The number of pieces, and how many of them are in a trade offer.</summary>
    public int quantity, numberTrade;

    /// <summary>The number of pieces that are in no offer.</summary>
    public int rest => quantity - numberTrade;

    public const int FOR_EVER = -1;

    TimeLeft life;

    /// <summary>Seconds; 0 and less don't run out.</summary>
    public int expires
    {
        get => life.now;
        set => life = new(value);
    }

    /// <summary>The server has sent the item's options and lifetime.</summary>
    public bool hasDetails => expires != 0;

    /// <summary>Makes the client request the details again as soon as the player looks at the item.</summary>
    public void forgetDetails() => expires = 0;

    public bool isLock;

    /// <summary>The element of equipment, the stars of a mount.</summary>
    public int sys;

    /// <summary>The level of a mount if the message doesn't contain it.</summary>
    public const int UNTOLD = -1;

    /// <summary>The upgrade +N of equipment, the level of a gem, or that of a mount minus one.</summary>
    public int upgrade;

    /// <summary>The price in a shop, in silver, coins and gold.</summary>
    public int buyCoin, buyCoinLock, buyGold, buyGoldLock;

    /// <summary>The price that a shop pays, in coins.</summary>
    public int saleCoinLock;
    public bool isExpires, isSelect, isSelectLuyenDa;

    /// <summary>The item's own picture.</summary>
    public Sprite spr;
    public int indexUpdate;

    /// <summary>The experience of a gem.</summary>
    public int exp;
    public List<ItemGame> listGem;

    /// <summary>No new request for the item's details before this time.</summary>
    public long timeRequest;

    /// <summary>An item of the same kind and state, with a copy of the options.</summary>
    public ItemGame clone() => new()
    {
        template = template,
        options = options?.ConvertAll(o => new ItemOption { optTemplate = o.optTemplate, param = o.param }),
        itemId = itemId, playerId = playerId, typeUI = typeUI, indexUI = indexUI, quantity = quantity,
        life = life, isLock = isLock, sys = sys, upgrade = upgrade,
        buyCoin = buyCoin, buyCoinLock = buyCoinLock, buyGold = buyGold, buyGoldLock = buyGoldLock,
        saleCoinLock = saleCoinLock, isExpires = isExpires,
    };

    /// <summary>The same kind and level of item, as far as the bag's lists show.</summary>
    public bool isLike(ItemGame other)
    {
        bool isLevelOpen = upgrade == UNTOLD || other.upgrade == UNTOLD;
        return (template, exp) == (other.template, other.exp) && (upgrade == other.upgrade || isLevelOpen);
    }

    /// <summary>Removes the time limit, except from mounts.</summary>
    public void clearExpire()
    {
        if (!isTypeMounts()) forgetDetails();
    }
}

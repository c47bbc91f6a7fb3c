using Kessar.Engine;

namespace Kessar;

/// <summary>An item: in a bag, on a body, in a shop, in a trade.</summary>
public partial class ItemGame
{
    /// <summary>The options that stand for a gem in its socket.</summary>
    public static short[] OPTION_NAME_NGOC;

    public ItemGameTemplate template;

    /// <summary>Null when the server has sent none.</summary>
    public List<ItemOption> options;

    /// <summary>Names an offer of the stall market.</summary>
    public int itemId;
    public int playerId;

    /// <summary>Where it is: the container, a U_ code, and the place in it.</summary>
    public int typeUI, indexUI;

    /// <summary>How many there are in that place, and how many of these are in an offer.</summary>
    public int quantity, numberTrade;

    /// <summary>How many are in no offer.</summary>
    public int rest => quantity - numberTrade;

    public const int FOR_EVER = -1;

    TimeLeft life;

    /// <summary>Seconds; nothing runs out at 0 or less.</summary>
    public int expires
    {
        get => life.now;
        set => life = new(value);
    }

    /// <summary>The server has told what it can do, and how long it lasts.</summary>
    public bool hasDetails => expires != 0;

    /// <summary>Its details are asked for anew as soon as somebody looks at it.</summary>
    public void forgetDetails() => expires = 0;

    public bool isLock;

    /// <summary>The element of equipment, the stars of a mount.</summary>
    public int sys;

    /// <summary>The level of a mount, where a message does not tell it.</summary>
    public const int UNTOLD = -1;

    /// <summary>The +N of equipment, the level of a gem, that of a mount less one.</summary>
    public int upgrade;

    /// <summary>What a shop asks in silver, coins and gold.</summary>
    public int buyCoin, buyCoinLock, buyGold, buyGoldLock;

    /// <summary>What a shop pays, in coins.</summary>
    public int saleCoinLock;
    public bool isExpires, isSelect, isSelectLuyenDa;

    /// <summary>A picture of its own.</summary>
    public Sprite spr;
    public int indexUpdate;

    /// <summary>The experience of a gem.</summary>
    public int exp;
    public List<ItemGame> listGem;

    /// <summary>Until then the server is not asked again what it is.</summary>
    public long timeRequest;

    /// <summary>An item of the same kind and state, with options of its own.</summary>
    public ItemGame clone() => new()
    {
        template = template,
        options = options?.ConvertAll(o => new ItemOption { optTemplate = o.optTemplate, param = o.param }),
        itemId = itemId, playerId = playerId, typeUI = typeUI, indexUI = indexUI, quantity = quantity,
        life = life, isLock = isLock, sys = sys, upgrade = upgrade,
        buyCoin = buyCoin, buyCoinLock = buyCoinLock, buyGold = buyGold, buyGoldLock = buyGoldLock,
        saleCoinLock = saleCoinLock, isExpires = isExpires,
    };

    /// <summary>The same thing, as far as the bag's lists tell.</summary>
    public bool isLike(ItemGame other)
    {
        bool isLevelOpen = upgrade == UNTOLD || other.upgrade == UNTOLD;
        return (template, exp) == (other.template, other.exp) && (upgrade == other.upgrade || isLevelOpen);
    }

    /// <summary>Makes it last for ever. Only mounts go on ageing.</summary>
    public void clearExpire()
    {
        if (!isTypeMounts()) forgetDetails();
    }
}

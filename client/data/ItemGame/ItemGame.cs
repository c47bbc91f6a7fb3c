using Kessar.Engine;

namespace Kessar;

/// An item: in a bag, on a body, in a shop, in a trade.
public partial class ItemGame
{
    /// The options that stand for a gem in its socket.
    public static short[] OPTION_NAME_NGOC;

    public ItemGameTemplate template;

    /// Null when the server has sent none.
    public List<ItemOption> options;

    /// Names an offer of the stall market.
    public int itemId;
    public int playerId;

    /// Where it is: the container, a U_ code, and the place in it.
    public int typeUI, indexUI;

    /// How many there are in that place, and how many of these are in an offer.
    public int quantity, numberTrade;

    /// How many are in no offer.
    public int rest => quantity - numberTrade;

    /// Seconds; nothing runs out at 0 or less.
    public int expires;
    public bool isLock;

    /// The element of equipment, the stars of a mount.
    public int sys;

    /// The +N of equipment, the level of a gem.
    public int upgrade;

    /// What a shop asks in silver, coins and gold.
    public int buyCoin, buyCoinLock, buyGold, buyGoldLock;

    /// What a shop pays, in coins.
    public int saleCoinLock;
    public bool isExpires, isSelect, isSelectLuyenDa;

    /// A picture of its own.
    public Sprite spr;
    public int indexUpdate;

    /// The experience of a gem.
    public int exp;
    public List<ItemGame> listGem;

    /// Until then the server is not asked again what it is.
    public long timeRequest;

    /// An item of the same kind and state, with options of its own.
    public ItemGame clone() => new()
    {
        template = template,
        options = options?.ConvertAll(o => new ItemOption { optTemplate = o.optTemplate, param = o.param }),
        itemId = itemId, playerId = playerId, typeUI = typeUI, indexUI = indexUI, quantity = quantity,
        expires = expires, isLock = isLock, sys = sys, upgrade = upgrade,
        buyCoin = buyCoin, buyCoinLock = buyCoinLock, buyGold = buyGold, buyGoldLock = buyGoldLock,
        saleCoinLock = saleCoinLock, isExpires = isExpires,
    };

    /// The same thing, as far as the bag's lists tell.
    public bool isLike(ItemGame other) => (template, upgrade, exp) == (other.template, other.upgrade, other.exp);

    /// Mounts go on ageing.
    public void clearExpire()
    {
        if (!isTypeMounts()) expires = 0;
    }
}

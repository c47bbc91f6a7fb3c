namespace Kessar;

/// <summary>A row of the friend list.</summary>
public record FriendObj
{
    /// <summary>Added by the player; just confirmed by the other player; friends of each other; not yet confirmed.</summary>
    public const sbyte ADDED = 0, CONFIRMED = 1, MUTUAL = 3, UNCONFIRMED = 4;

    public string friendName;
    public sbyte type;

    /// <summary>Gender and hair are -1 while the friend is offline.</summary>
    public sbyte classID, cgender;
    public short level, hair;
    public int hp, hpMax, mp, mpMax;
    public bool isOnline;

    public FriendObj(string friendName, sbyte type) => (this.friendName, this.type) = (friendName, type);

    public FriendObj(string friendName, sbyte classID, short level, int hp, int hpMax, int mp, int mpMax,
        bool isOnline, sbyte cgender, short hair, sbyte type)
        : this(friendName, type)
    {
        (this.classID, this.level, this.isOnline, this.cgender, this.hair) = (classID, level, isOnline, cgender, hair);
        (this.hp, this.hpMax, this.mp, this.mpMax) = (hp, hpMax, mp, mpMax);
    }
}

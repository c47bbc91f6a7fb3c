namespace Kessar;

/// <summary>A member of the party, or a request by another player.</summary>
public class PartyObj
{
    /// <summary>Kinds of request.</summary>
    public const sbyte T_INVITE = 0, T_PLEASE_ENTER = 1, T_LOI_DAI_INVITE = 2, T_TRADE_INVITE = 3, T_CLAN_INVITE = 4,
        T_FRIEND_INVITE = 5, T_XIN_VAO_CLAN = 6, T_CALL_TO_WAR = 7;

    /// <summary>Kinds of request that are only shown as a question, not in a list.</summary>
    public const sbyte T_DUEL = 8, T_CLAN_WAR = 9;

    public bool isOnlyAsked => type is T_DUEL or T_CLAN_WAR;

    /// <summary>The banner asks, unless a window covers it.</summary>
    public bool isForTop => type is T_INVITE or T_CLAN_INVITE or T_XIN_VAO_CLAN;

    public int charId, level, hp, maxHP, mp, maxMP;
    public short iconId;
    public string name, clanName;
    public bool isLock;

    /// <summary>The character, while it is on the hero's map.</summary>
    public Char c;
    public int size, moneyCuoc;

    /// <summary>For a request that does not lapse.</summary>
    public const sbyte UNTIL_ANSWERED = -1;

    /// <summary>Seconds until a request lapses.</summary>
    public short timeRemove;
    public sbyte type, sizeParty;
    public short zoneID;
    public sbyte hair;
    public int gender;
    public bool isSkin;

    public PartyObj(int classId, int level, string name, int hp, int maxHP, int mp, int maxMP, int size)
    {
        initIcon(classId);
        (this.level, this.name, this.size) = (level, name, size);
        (this.hp, this.maxHP, this.mp, this.maxMP) = (hp, maxHP, mp, maxMP);
    }

    public PartyObj(int classId, int level, string name, int hp, int maxHP, int mp, int maxMP, int size, int gender, int hair)
        : this(classId, level, name, hp, maxHP, mp, maxMP, size) => (this.gender, this.hair) = (gender, (sbyte)hair);

    /// <summary>A member of the party.</summary>
    public PartyObj(int charId, int classId, string name, short zoneID, int hair, int gender, bool isLock)
    {
        initIcon(classId);
        (this.charId, this.name, this.zoneID, this.hair, this.gender, this.isLock) = (charId, name, zoneID, (sbyte)hair, gender, isLock);
        c = charId == Char.itMe().charID ? Char.itMe() : MapScr.getCharInMap(charId);
        if (c != null) (hp, maxHP, mp, maxMP, level) = (c.getHP(), c.maxHP, c.MP, c.maxMP, c.level);
    }

    /// <summary>The same kind of request by the same player. Some requests lack the player's id.</summary>
    public bool isRepeatOf(PartyObj other) => type == other.type && isBySameAs(other);

    public bool isBySameAs(PartyObj other) => charId == other.charId && (charId != 0 || name == other.name);

    public bool isChallenge => type is T_DUEL or T_LOI_DAI_INVITE;

    /// <summary>Has no effect while the other player is on another map.</summary>
    public bool needsAsker => isChallenge || type is T_TRADE_INVITE or T_CLAN_WAR;

    public bool hasStakeOf(PartyObj other) => (moneyCuoc, sizeParty) == (other.moneyCuoc, other.sizeParty);

    public void initIcon(int classId)
    {
        if ((byte)classId <= 8) iconId = (short)TeamListPopupQor.getIconClass(classId);
    }

    /// <summary>Finds the party members who are on the hero's map, after a change of map.</summary>
    public static void refreshAll()
    {
        foreach (PartyObj member in TeamListPopupQor.listParty)
            if (member.charId != Char.itMe().charID) member.c = MapScr.getCharInMap(member.charId);
    }

    public static void refresh(Char cc) => bind(cc.charID, cc);

    public static void clear(int charId) => bind(charId, null);

    static void bind(int charId, Char c)
    {
        if (TeamListPopupQor.listParty.Find(member => member.charId == charId) is { } member) member.c = c;
    }
}

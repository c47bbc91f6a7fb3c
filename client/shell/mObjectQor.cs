/*
 * Carries the arguments of a command in one object: the type of the constructor's argument picks
 * the field that is filled, and the other fields keep their defaults, so whoever reads it has to
 * know which field the command uses.
 */
namespace Kessar;

/// <summary>The parameters of a command.</summary>
public class mObjectQor
{
    public int iValue;
    public string sValue;
    public Char charValue;
    public string[] arrSValue;

    /// <summary>An icon for each text.</summary>
    public sbyte[] subIcon;
    public ChatTabObj chatTabValue;
    public ItemGame itemValue;
    public Skill skillValue;
    public NpcGame npcValue;
    public PartyObj partyValue;
    public FriendObj friendValue;
    public ItemGame[] arrItemValue;
    public mObjectQor[] arrObject;

    /// <summary>
    /// Leaves every field at its default, for a command that needs several values set one by one.
    /// </summary>
    public mObjectQor() { }
    public mObjectQor(PartyObj value) => partyValue = value;
    public mObjectQor(NpcGame value) => npcValue = value;
    public mObjectQor(FriendObj value) => friendValue = value;
    public mObjectQor(mObjectQor[] values) => arrObject = values;
    public mObjectQor(ItemGame[] values) => arrItemValue = values;
    public mObjectQor(ItemGame value) => itemValue = value;
    public mObjectQor(ChatTabObj value) => chatTabValue = value;
    /// <summary>
    /// An iValue of 0 looks the same as one that was not given.
    /// </summary>
    public mObjectQor(int value) => iValue = value;
    public mObjectQor(string value) => sValue = value;
    public mObjectQor(Char value) => charValue = value;
    public mObjectQor(string[] values) => arrSValue = values;
    public mObjectQor(string[] values, sbyte[] icons) => (arrSValue, subIcon) = (values, icons);
}

namespace Kessar;

/// <summary>A row of a list that the server sends: a match or a rank.</summary>
public class GList
{
    public int id;

    /// <summary>The two sides of a match.</summary>
    public string name1, name2;
    public string name;
    public int ranked;
    public string stt;

    /// <summary>The ranked character's looks.</summary>
    public sbyte hair, levelWp, levelBody, levelLeg, cgender, classId, aoChoangId;
    public short weaponId, bodyId, legId;
    public string strTime;
}

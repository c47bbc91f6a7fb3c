namespace Kessar;

/// A row of a list that the server sends: a match or a rank.
public class GList
{
    public int id;

    /// The two sides of a match.
    public string name1, name2;
    public string name;
    public int ranked;
    public string stt;

    /// The ranked character's looks.
    public sbyte hair, levelWp, levelBody, levelLeg, cgender, classId, aoChoangId;
    public short weaponId, bodyId, legId;
    public string strTime;
}

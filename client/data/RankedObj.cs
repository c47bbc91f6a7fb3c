namespace Kessar;

/// <summary>An entry of a ranking.</summary>
public class RankedObj : GList
{
    public RankedObj() { }

    public RankedObj(int id, string name, int ranked, string stt) =>
        (this.id, this.name, this.ranked, this.stt) = (id, name, ranked, stt);
}

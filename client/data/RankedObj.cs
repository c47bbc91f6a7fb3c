namespace Kessar;

/// <summary>A place in a ranking.</summary>
public class RankedObj : GList
{
    public RankedObj() { }

    public RankedObj(int id, string name, int ranked, string stt) =>
        (this.id, this.name, this.ranked, this.stt) = (id, name, ranked, stt);
}

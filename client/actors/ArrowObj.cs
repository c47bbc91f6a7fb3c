namespace Kessar;

/// What a character shoots.
public partial class ArrowObj
{
    public static readonly List<ArrowObj> list = [];
    public int life = 100, idArr;
    public float ax, ay, axTo, ayTo;
    public Char owner;
    public ArrowpaintObj arrp;
    public mObj focus;
    public sbyte indexArr;
    public bool isEndMe, isRemove;

    public ArrowObj(Char owner, ArrowpaintObj arrp, mObj focus) { }

    public ArrowObj(Char owner, int idArr, mObj focus) { }

    public void update() { }

    public void paint() { }

    public void endMe() { }

    public void close() { }
}

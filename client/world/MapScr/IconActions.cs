namespace Kessar;

/// What the icons do, and the strips of smaller icons that some of them open.
public partial class MapScr
{
    public void doButIcon(int index) { }

    public void doSubIcon(string[][] name, sbyte[] indexSpr, float x) { }

    public void clickTypeSubMenu(int type) { }

    public bool mapShowShop() => default;

    public bool mapShowLatHinh() => default;

    class IActionButIcon(MapScr me, int index) : IActionQor
    {
        public void performAction() => me.doButIcon(index);
    }
}

namespace Kessar;

/// <summary>An aura round a character. Each round starts the next, for as long as he is on the map.</summary>
public class EffectCharAura : EffectSkeletonObj
{
    const int LIFE = 500;

    public string nameEff;

    EffectCharAura(ObjectLoad obj, string nameEff, Char c) : base(obj, nameEff, true, LIFE) => (this.nameEff, charFollow) = (nameEff, c);

    public static void addEffAura(string nameEff, Char c)
    {
        ObjectLoad aura = LoadData.loadCharEffAura();
        aura.place(c.painted.X, c.painted.Y, false, 1);
        MapScr.listEffectObj.Add(new EffectCharAura(aura, nameEff, c));
    }

    public override void update()
    {
        base.update();
        if (!charFollow.isOnMap) isRemove = true;
        else if (track?.IsComplete == true) addEffAura(nameEff, charFollow);
    }
}

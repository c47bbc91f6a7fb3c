namespace Kessar;

/// <summary>An aura around a character. It repeats for as long as the character is on the map.</summary>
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

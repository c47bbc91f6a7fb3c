/*
 * Puts a particle effect on the canvas, seeded with the object's Serial and drawn with the given
 * matrix unchanged and in white.
 */
using System.Numerics;

namespace Kessar.Engine;

/// <summary>Particles on the canvas; a picture pixel is a pixel.</summary>
sealed class UIParticles : UIObject, IAnimated, IParticleObject
{
    public UIParticles(DisplayObject? parent, string name, ParticleRecipe recipe) : base(parent, name) =>
        Particles = new(recipe, Serial);

    public Particles Particles { get; }

    public void Advance(float seconds)
    {
        Particles.Advance(seconds);
        // Only an effect that plays once is ever Gone; a looping recipe keeps its object.
        if (Particles.Gone) Destroy();
    }

    protected internal override void Draw(DrawList list, in Matrix3x2 toScreen) => Particles.Draw(list, toScreen, Color.White);
}

/*
 * Puts a particle effect into the world: it takes its drawing order from the recipe, its seed from
 * Serial, and destroys itself once a one-time effect has ended.
 */
using System.Numerics;

namespace Kessar.Engine;

/// <summary>Particles in the world. They move with their object.</summary>
sealed class WorldParticles : WorldRenderer, IAnimated, IParticleObject
{
    const float Unit = 1 / WorldSprite.PixelsPerUnit;

    public WorldParticles(DisplayObject? parent, string name, ParticleRecipe recipe) : base(parent, name)
    {
        Particles = new(recipe, Serial);
        Order = recipe.Order;
    }

    public Particles Particles { get; }

    public void Advance(float seconds)
    {
        Particles.Advance(seconds);
        if (Particles.Gone) Destroy();
    }

    /// <summary>
    /// The scale stands first because it applies first: picture pixels become world units, then
    /// screen positions.
    /// </summary>
    protected internal override void Draw(DrawList list, in Matrix3x2 toScreen) =>
        Particles.Draw(list, Matrix3x2.CreateScale(Unit) * toScreen, Shade);
}

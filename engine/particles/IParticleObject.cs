namespace Kessar.Engine;

/// A display object that carries a particle effect, in the world or on the canvas.
public interface IParticleObject
{
    Particles Particles { get; }
}

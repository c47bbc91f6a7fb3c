namespace Kessar.Engine;

/// <summary>A display object that carries a particle effect, in the world or on the canvas.</summary>
public interface IParticleObject
{
    Particles Particles { get; }
}

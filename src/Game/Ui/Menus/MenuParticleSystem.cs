using Shoalkin.Engine.Graphics;

/// <summary>Lets particles play for a while before anybody sees them, so that they look as if they had always been there.</summary>
public sealed class MenuParticleSystem : Component
{
    public required ParticleSystem ParticleSystem { get; init; }

    /// <summary>Seconds.</summary>
    public float MinTime { get; init; } = 50;

    public float MaxTime { get; init; } = 100;

    protected override void OnStart()
    {
        ParticleSystem.Advance(Dice.Float(MinTime, MaxTime));
        ParticleSystem.Play();
    }
}

namespace Shoalkin.Engine.Graphics;

/// <summary>A value picked anew for each particle, anywhere between two ends.</summary>
public readonly record struct Spread(float Min, float Max)
{
    public static implicit operator Spread(float value) => new(value, value);
}

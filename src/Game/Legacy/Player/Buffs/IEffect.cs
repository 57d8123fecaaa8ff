/// <summary>Something that works on the older generation's player for a while, and is shown by an icon meanwhile.</summary>
public interface IEffect
{
    /// <summary>What is left of it, within 0..1.</summary>
    float NormalizedBuffValue { get; }
}

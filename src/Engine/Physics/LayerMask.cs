/*
 * Keeps layer n as bit 1 << n, so that masks combine and are tested with plain bit operations.
 */
namespace Shoalkin.Engine;

/// <summary>A choice among the 32 layers of scene objects.</summary>
public readonly record struct LayerMask(int Bits)
{
    public static LayerMask None => default;

    public static LayerMask All => new(-1);

    public bool IsEmpty => Bits == 0;

    public static LayerMask Of(params ReadOnlySpan<int> layers)
    {
        int bits = 0;
        foreach (int layer in layers)
        {
            // The shift counts modulo 32, so layer 32 sets bit 0.
            bits |= 1 << layer;
        }
        return new LayerMask(bits);
    }

    public bool Contains(int layer) => (Bits & (1 << layer)) != 0;

    /// <summary>
    /// Reads the number as bits, not as a layer: 5 means layers 0 and 2.
    /// </summary>
    public static implicit operator LayerMask(int bits) => new(bits);

    public static LayerMask operator |(LayerMask one, LayerMask other) => new(one.Bits | other.Bits);

    public static LayerMask operator ~(LayerMask mask) => new(~mask.Bits);
}

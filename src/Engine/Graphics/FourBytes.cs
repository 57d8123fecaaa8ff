namespace Shoalkin.Engine;

/// <summary>Four small numbers of a vertex as the card reads them, in a quarter of the memory; as shares, 255 is 1.</summary>
public readonly record struct FourBytes
{
    private readonly byte first;
    private readonly byte second;
    private readonly byte third;
    private readonly byte fourth;

    public FourBytes(byte first, byte second, byte third, byte fourth) => (this.first, this.second, this.third, this.fourth) = (first, second, third, fourth);

    public static implicit operator FourBytes(Color color) => new(ToByte(color.R), ToByte(color.G), ToByte(color.B), ToByte(color.A));

    public static implicit operator FourBytes(Vector4 shares) => new(ToByte(shares.X), ToByte(shares.Y), ToByte(shares.Z), ToByte(shares.W));

    public static implicit operator Color(FourBytes color) => new(color.first / 255f, color.second / 255f, color.third / 255f, color.fourth / 255f);

    public static implicit operator Vector4(FourBytes shares) => new Vector4(shares.first, shares.second, shares.third, shares.fourth) / 255;

    private static byte ToByte(float part) => (byte)((Math.Clamp(part, 0, 1) * 255) + 0.5f);
}

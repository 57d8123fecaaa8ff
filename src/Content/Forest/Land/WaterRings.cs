using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Rings that run out over the water from the legs of whoever wades, and from the lips of whoever drinks.</summary>
internal sealed class WaterRings : Component
{
    private const int Size = 96;

    private static WaterRings? current;

    private static readonly Material ring = new()
    {
        Name = "Rings",
        Shading = Shading.Unlit,
        Blend = Blend.Fade,
        IsTwoSided = true,
        // On the water and under its foam.
        Queue = 3040,
        // Seen flat, smaller copies would be one grey disc.
        Texture = new Texture(Size, Size, "Rings", PaintRings) { HasMipMaps = false, Repeats = false },
    };

    private ParticleSystem rings = null!;

    /// <param name="place">On the water.</param>
    /// <param name="size">Metres that it gets wide.</param>
    public static void Add(Vector3 place, float size) => current?.rings.Add(place + new Vector3(0, 0.012f, 0), size);

    protected override void OnCreate() => rings = SceneObject.Add(new ParticleSystem
    {
        Material = ring,
        IsInWorld = true,
        IsLevel = true,
        Rate = 0,
        Loops = false,
        Duration = 0.1f,
        Limit = 48,
        Lifetime = 1.7f,
        Speed = 0,
        SizeOverLife = [0.12f, 0.42f, 0.64f, 0.84f, 1],
        ColorOverLife = [Color.White.WithAlpha(0.5f), Color.White.WithAlpha(0.75f), Color.White.WithAlpha(0.6f), Color.White.WithAlpha(0.3f), Color.White.WithAlpha(0)],
        HasShadow = false,
    });

    protected override void OnEnable() => current = this;

    protected override void OnDisable() => current = null;

    private static byte[] PaintRings() => Texture.Paint(Size, Size, static (x, y) =>
    {
        var from = (new Vector2(x, y) - new Vector2(0.5f)) * 2;
        float far = from.Length();
        // The sky lies on the one side of each wave, and the woods on the other.
        float wave = MathF.Sin(far * MathF.Tau * 2.4f);
        float strength = Smooth.Step(0.1f, 0.4f, far) * Smooth.Step(1, 0.9f, far) * (0.75f + (0.25f * MathF.Sin((MathF.Atan2(from.Y, from.X) * 3) + (far * 5))));
        return wave > 0 ? Color.Hex(0xD8ECEE).WithAlpha(strength * wave * wave) : Color.Hex(0x10302E).WithAlpha(0.6f * strength * wave * wave);
    }).Pixels;
}

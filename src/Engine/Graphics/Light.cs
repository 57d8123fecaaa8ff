namespace Shoalkin.Engine.Graphics;

public enum LightKind
{
    /// <summary>Shines everywhere along its object's forward axis.</summary>
    Sun,

    /// <summary>Comes from all sides.</summary>
    Ambient,

    /// <summary>Shines from its object, weaker with distance and gone at <see cref="Light.Range"/>.</summary>
    Point,
}

public sealed class Light : Component
{
    public static ActiveList<Light> Active { get; } = new();

    public LightKind Kind { get; set; }

    public Color Color { get; set; } = Color.White;

    public float Intensity { get; set; } = 1;

    /// <summary>In metres, for a point light.</summary>
    public float Range { get; set; } = 10;

    protected override void OnEnable() => Active.Add(this);

    protected override void OnDisable() => Active.Remove(this);
}

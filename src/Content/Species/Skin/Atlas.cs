namespace Shoalkin.Content;

/// <summary>Which part of a skin's texture belongs to what.</summary>
internal sealed class Atlas
{
    /// <summary>In pixels of a skin that is seen from close by; others have fewer.</summary>
    public const int Width = 768;

    public const int Height = 450;

    private const int FinHeight = 150;

    /// <summary>Pixels around each part that go on with its colours, for the smaller copies of the texture.</summary>
    private const int Hem = 4;

    private readonly Area[] fins;

    public Atlas(Species species)
    {
        int trunk = Height - FinHeight;
        if (species.Shell is not null)
        {
            // Little more than a head looks out of it.
            trunk /= 3;
            Shell = new Area(0, trunk, Width, trunk * 2);
        }
        Trunk = new Area(0, 0, Width, trunk);
        fins = new Area[species.Sheets];
        int width = (Width - FinHeight) / Math.Max(fins.Length, 1);
        for (int i = 0; i < fins.Length; i++) { fins[i] = new Area(i * width, Height - FinHeight, width, FinHeight); }
        Eye = new Area(Width - FinHeight, Height - FinHeight, FinHeight, FinHeight - 24);
        White = new Area(Width - FinHeight, Height - 24, FinHeight, 24);
    }

    /// <summary>A part of the texture, in pixels.</summary>
    public readonly record struct Area(int X, int Y, int Width, int Height)
    {
        public Vector2 At(float x, float y) => new(
            (X + Hem + (x * (Width - (2 * Hem)))) / Atlas.Width,
            (Y + Hem + (y * (Height - (2 * Hem)))) / Atlas.Height);

        /// <summary>The way back, 0..1; the hem counts as the edge.</summary>
        public float Across(float x) => Math.Clamp((x - X - Hem) / (Width - (2 * Hem)), 0, 1);

        public float Down(float y) => Math.Clamp((y - Y - Hem) / (Height - (2 * Hem)), 0, 1);
    }

    public Area Trunk { get; }

    public Area Shell { get; }

    public Area Eye { get; }

    public Area White { get; }

    public IReadOnlyList<Area> Fins => fins;

    /// <summary>A white spot, for what has its colours in the mesh.</summary>
    public Vector2 Plain => White.At(0.5f, 0.5f);

    public Vector2 OfTrunk(float along, float around) => Trunk.At(along, around);

    public Vector2 OfShell(Vector2 place) => Shell.At(place.X, place.Y);

    public Vector2 OfFin(int index, float ray, float way) => fins[index].At(ray, way);

    /// <param name="place">Within the circle of radius 1.</param>
    public Vector2 OfEye(Vector2 place) => Eye.At((place.X + 1) / 2, (1 - place.Y) / 2);
}

using System.Threading.Tasks;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The reef from high above, as if there were no water: what the map shows.</summary>
[OutlivesWorld]
internal sealed class MapPicture
{
    private const int Size = 1024;
    private const float PixelsPerMetre = Size / (ReefMap.Reach * 2);

    private static readonly (Region Region, Color Color)[] grounds =
    [
        (Region.Garden, Color.Hex(0xFFE2C4)),
        (Region.Kelp, Color.Hex(0xB0B45C)),
        (Region.Sand, Color.Hex(0xFFF2CC)),
        (Region.Canyon, Color.Hex(0xF0A070)),
        (Region.Deep, Color.Hex(0x8CC0DC)),
    ];

    private readonly ReefPlan plan;
    private readonly float[] heights = new float[Size * Size];
    private readonly Color[] colors = new Color[Size * Size];

    private MapPicture(ReefPlan plan) => this.plan = plan;

    public static Texture Texture { get; } = new(Size, Size, "Map", static () => new MapPicture(ReefPlan.Make().Result).Paint()) { Repeats = false };

    /// <summary>Begins to paint in the background, so that the map opens at once.</summary>
    public static void Prepare() => Leisure.Run(static () => Texture.Pixels);

    private byte[] Paint()
    {
        Toil.For(0, Size, LayGround);
        foreach (var block in plan.Blocks) { AddRock(block); }
        for (int i = 0; i < plan.Plants.Count; i++) { AddPlants(plan.Plants[i], plan.Copies[i]); }
        byte[] pixels = new byte[Size * Size * 4];
        Toil.For(0, Size, row => Develop(row, pixels));
        return pixels;
    }

    private void LayGround(int row)
    {
        for (int column = 0; column < Size; column++)
        {
            var place = (new Vector2(column + 0.5f, Size - row - 0.5f) / PixelsPerMetre) - new Vector2(ReefMap.Reach);
            var shares = ReefMap.SharesAt(place);
            var color = Vector3.Zero;
            foreach (var (region, ground) in grounds) { color += new Vector3(ground.R, ground.G, ground.B) * shares[region]; }
            heights[(row * Size) + column] = plan.Rock.GroundAt(new Vector3(place.X, 0, place.Y));
            colors[(row * Size) + column] = new Color(color.X, color.Y, color.Z);
        }
    }

    private void AddRock(RockBlock block)
    {
        var mesh = block.Mesh;
        for (int i = 0; i < mesh.Triangles.Length; i += 3)
        {
            var (a, b, c) = (mesh.Triangles[i], mesh.Triangles[i + 1], mesh.Triangles[i + 2]);
            var color = Color.Lerp(Color.Lerp(mesh.Colors[a], mesh.Colors[b], 0.5f), mesh.Colors[c], 0.333f);
            Fill(OnPicture(block.Place + mesh.Vertices[a]), OnPicture(block.Place + mesh.Vertices[b]), OnPicture(block.Place + mesh.Vertices[c]), color);
        }
    }

    /// <summary>Column and row, with the height above the sea's floor as z.</summary>
    private static Vector3 OnPicture(Vector3 place) => new((place.X + ReefMap.Reach) * PixelsPerMetre, (ReefMap.Reach - place.Z) * PixelsPerMetre, place.Y);

    private void Fill(Vector3 a, Vector3 b, Vector3 c, Color color)
    {
        float area = ((b.X - a.X) * (c.Y - a.Y)) - ((b.Y - a.Y) * (c.X - a.X));
        if (area == 0) { return; }
        var (min, max) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        for (int row = Math.Max((int)min.Y, 0); row <= Math.Min(max.Y, Size - 1); row++)
        {
            for (int column = Math.Max((int)min.X, 0); column <= Math.Min(max.X, Size - 1); column++)
            {
                var (x, y) = (column + 0.5f, row + 0.5f);
                float partB = (((x - a.X) * (c.Y - a.Y)) - ((y - a.Y) * (c.X - a.X))) / area;
                float partC = (((b.X - a.X) * (y - a.Y)) - ((b.Y - a.Y) * (x - a.X))) / area;
                if (partB < 0 || partC < 0 || partB + partC > 1) { continue; }
                float height = a.Z + (partB * (b.Z - a.Z)) + (partC * (c.Z - a.Z));
                int pixel = (row * Size) + column;
                if (height <= heights[pixel]) { continue; }
                (heights[pixel], colors[pixel]) = (height, color);
            }
        }
    }

    /// <summary>Each is a dot of its colour, and the large ones a blot.</summary>
    private void AddPlants(Plant plant, Matrix4x4[] copies)
    {
        var mean = Vector3.Zero;
        foreach (var color in plant.Far.Colors) { mean += new Vector3(color.R, color.G, color.B) / plant.Far.Colors.Length; }
        foreach (var copy in copies)
        {
            var middle = OnPicture(copy.Translation);
            float radius = MathF.Max(new Vector3(copy.M11, copy.M12, copy.M13).Length() * PixelsPerMetre * 0.8f, 0.5f);
            for (int row = Math.Max((int)(middle.Y - radius), 0); row <= Math.Min(middle.Y + radius, Size - 1); row++)
            {
                for (int column = Math.Max((int)(middle.X - radius), 0); column <= Math.Min(middle.X + radius, Size - 1); column++)
                {
                    int pixel = (row * Size) + column;
                    float cover = radius + 0.5f - Vector2.Distance(new Vector2(column + 0.5f, row + 0.5f), new Vector2(middle.X, middle.Y));
                    if (cover <= 0 || middle.Z < heights[pixel] - 2) { continue; }
                    colors[pixel] = Color.Lerp(colors[pixel], new Color(mean.X, mean.Y, mean.Z) * 1.25f, Math.Min(cover, 1) * 0.55f);
                }
            }
        }
    }

    /// <summary>Light falls from the north-west, and what lies deeper is bluer.</summary>
    private void Develop(int row, byte[] pixels)
    {
        for (int column = 0; column < Size; column++)
        {
            int pixel = (row * Size) + column;
            float height = heights[pixel];
            float slope = height - heights[(Math.Min(row + 1, Size - 1) * Size) + Math.Min(column + 1, Size - 1)];
            float light = Math.Clamp(1 - (slope * 0.2f), 0.55f, 1.3f);
            var color = colors[pixel] * light;
            float clear = Math.Clamp(MathF.Exp((height - 47) / 24), 0, 1);
            var seen = Color.Lerp(Color.Hex(0x11508C), color, clear);
            (pixels[pixel * 4], pixels[(pixel * 4) + 1], pixels[(pixel * 4) + 2], pixels[(pixel * 4) + 3]) = (ToByte(seen.R), ToByte(seen.G), ToByte(seen.B), 255);
        }
    }

    private static byte ToByte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255);
}

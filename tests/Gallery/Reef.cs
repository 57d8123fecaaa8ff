/*
 * Builds an underwater landscape in code and sets a camera in it at one of several named places.
 * Build makes the ground first, because plants, fish, particles and camera take their heights from
 * it, then scatters boulders, gathers rocks and corals around them, and adds the rest. One seeded
 * random generator is handed from Scatter to Scatter and on to AddFish, so the order of these
 * calls decides where things end up.
 */
using Shoalkin.Content;

namespace Shoalkin.Gallery;

/// <summary>A bit of everything that the drawing can do: hills, rocks, corals, weed, fish, plankton, bubbles.</summary>
internal static class Reef
{
    /// <summary>
    /// Length of one edge of the square ground. The grid, the falling edge and the scattering
    /// follow from it, while the views, fish and particles use fixed positions that would not move
    /// along.
    /// </summary>
    private const float Side = 240;

    /// <summary>The places to look from: x, z and height above the ground, pitch and yaw.</summary>
    public static readonly Dictionary<string, (Vector3 Place, float Pitch, float Yaw)> Views = new()
    {
        ["reef"] = (new Vector3(0, 2.6f, -14), 6, 0),
        ["edge"] = (new Vector3(-12, 4, 34), 10, 15),
        ["up"] = (new Vector3(10, 1.5f, -30), -32, -60),
        ["down"] = (new Vector3(-20, 7, -20), 35, 60),
        ["weed"] = (new Vector3(-9, 1.2f, -9), 2, -35),
    };

    /// <summary>
    /// Needs the scene only for its name, which selects the view; a name that is not in Views falls
    /// back to "reef".
    /// </summary>
    public static void Build(Scene scene)
    {
        // The fixed seed gives the same draws on each run. One more draw anywhere shifts whatever
        // is placed after it.
        var random = new Random(7);
        var terrain = new SceneObject("Ground");
        // The height field counts from its corner, 0 to 240, so moving it by half a side puts the
        // world's origin in the middle, with the ground from -120 to 120.
        terrain.Transform.Position = new Vector3(-Side / 2, 0, -Side / 2);
        var ground = terrain.Add(MakeGround());
        new SceneObject("Water").Add(new Sea { SurfaceHeight = 26 });
        var sun = new SceneObject("Sun").Add(new Light { Kind = LightKind.Sun });
        sun.Transform.Rotation = Angles.FromEuler(62, 40);

        // The rocks have no texture layout made for them, so the stone is projected; the ground
        // uses the same texture as its second layer.
        var stone = new Material { Texture = Stone, IsTextureProjected = true, TextureScale = new Vector2(0.35f) };
        // The number of rings is the only difference between the near and the far mesh: the bulges
        // come from noise at the point itself, so both keep roughly the same outline.
        Mesh Rock(int rings) => Shapes.Ball(rings, p => p * new Vector3(1, 0.8f, 1) * (0.45f + (Noise.Rough((p.X * 1.5f) + 9, (p.Y * 1.5f) + 4, (p.Z * 1.5f) + 2) * 1.1f)),
            (p, n) => Color.Lerp(Color.Hex(0x8E7F86), Color.Hex(0xE6D9B4), Math.Clamp((n.Y * 0.7f) + (p.Y * 0.4f), 0, 1)));
        // Shape and colour use the same sine, so the light colour falls on the ridges, at radius
        // 1.05, and the dark one in the grooves, at 0.95, before the flattening.
        Mesh Brain(int rings) => Shapes.Ball(rings, p => p * new Vector3(1, 0.7f, 1) * (1 + (0.05f * MathF.Sin((p.X * 17) + (3 * MathF.Sin(p.Z * 9))))),
            (p, _) => Color.Lerp(Color.Hex(0xC9622E), Color.Hex(0xFFD98A), 0.5f + (0.5f * MathF.Sin((p.X * 17) + (3 * MathF.Sin(p.Z * 9))))));
        Mesh Red(int forks, int sides) => Shapes.Branches(forks, sides, 0.5f, 0.09f, Color.Hex(0xB0304C), Color.Hex(0xFFA58A));
        Mesh Violet(int forks, int sides) => Shapes.Branches(forks, sides, 0.6f, 0.13f, Color.Hex(0x6B3FB0), Color.Hex(0xE9B6FF));
        Mesh Yellow(int forks, int sides) => Shapes.Branches(forks, sides, 0.35f, 0.07f, Color.Hex(0xB07A18), Color.Hex(0xFFE36B));
        Mesh Weed(int blades, int joints) => Shapes.Weed(blades, joints, 1.8f, 0.16f, Color.Hex(0x1F5A3C), Color.Hex(0xA5D24B));
        Mesh Grass(int blades, int joints) => Shapes.Weed(blades, joints, 0.5f, 0.07f, Color.Hex(0x2E7050), Color.Hex(0xB7D968));

        // These places are kept because the five calls below gather around them, so this call has
        // to come first.
        var boulders = Scatter("Boulders", ground, random, Rock(14), Rock(8), stone, 46, 2.5f, 6.5f, 130, sink: 0.35f);
        Scatter("Rocks", ground, random, Rock(7), Rock(4), stone, 260, 0.3f, 1.4f, 90, sink: 0.25f, near: boulders);
        Scatter("Brain corals", ground, random, Brain(12), Brain(6), new Material(), 260, 0.25f, 1.1f, 80, sink: 0.1f, near: boulders);
        Scatter("Red branches", ground, random, Red(3, 5), Red(3, 3), new Material(), 500, 0.6f, 1.9f, 55, near: boulders);
        Scatter("Violet branches", ground, random, Violet(2, 6), Violet(2, 3), new Material(), 420, 0.5f, 1.5f, 55, near: boulders);
        Scatter("Yellow branches", ground, random, Yellow(3, 5), Yellow(2, 3), new Material(), 420, 0.5f, 1.4f, 55, near: boulders);
        // A blade is a single sheet without thickness, so it has to be drawn from both sides.
        Scatter("Weed", ground, random, Weed(7, 5), Weed(4, 2), new Material { IsTwoSided = true, Sway = 0.16f }, 2600, 0.6f, 1.6f, 65, patchy: true);
        Scatter("Grass", ground, random, Grass(5, 3), Grass(3, 1), new Material { IsTwoSided = true, Sway = 0.2f }, 5000, 0.7f, 1.5f, 40, patchy: true);

        AddFish(ground, random);
        AddParticles(ground);

        new SceneObject("Meter").Add<Meter>();
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.SceneObject.Add<Stroll>();
        var (place, pitch, yaw) = Views.GetValueOrDefault(scene.Name, Views["reef"]);
        // The view's Y is a height above the ground, so the ground's height at that spot is added
        // to it.
        camera.Transform.SetPose(place + new Vector3(0, ground.HeightAt(place), 0), Angles.FromEuler(pitch, yaw));
    }

    /// <summary>
    /// Painted once and then shared by rocks and ground. A coarse and a fine noise are added, both
    /// through Tiled so that repeats show no edge.
    /// </summary>
    private static Texture Stone { get; } = Texture.Paint(256, 256, (x, y) => Color.Hex(0xC8C0C4) * (0.42f + (Tiled(x, y, 7) * 0.75f) + (Tiled(x, y, 31) * 0.45f)));

    /// <summary>
    /// Heights are filled in completely before the cover is painted, since the slope at a point
    /// depends on its neighbours.
    /// </summary>
    private static Terrain MakeGround()
    {
        const float cell = 1.5f;
        // 240 / 1.5 gives 160 cells, which need 161 points. A cell size that does not divide the
        // side would leave the ground short, because the cast cuts off the rest.
        int points = (int)(Side / cell) + 1;
        var field = new HeightField(points, points, cell);
        var cover = new Texture(points, points);
        for (int row = 0; row < points; row++)
        {
            for (int column = 0; column < points; column++)
            {
                var (x, z) = (column * cell, row * cell);
                float hills = Noise.Rough(x * 0.018f, z * 0.018f) * 17;
                // Lets the ground drop towards high z. It starts at 148.8 from the corner, which
                // is 28.8 in the world, and reaches the full 26 at 220.8; the power of 1.5 makes
                // the start gentle.
                float fall = MathF.Pow(Math.Clamp((z - (Side * 0.62f)) / (Side * 0.3f), 0, 1), 1.5f) * 26;
                field[column, row] = hills - fall + (Noise.At(x * 0.22f, z * 0.22f) * 0.7f);
            }
        }
        for (int row = 0; row < points; row++)
        {
            for (int column = 0; column < points; column++)
            {
                var (x, z) = (column * cell, row * cell);
                float steep = 1 - field.NormalAt(x, z).Y;
                // Rock begins where the normal's Y drops below 0.93, a slope of about 22 degrees,
                // and covers the ground fully from about 35 degrees.
                float rock = Math.Clamp((steep - 0.07f) * 9, 0, 1);
                // Moss takes its share from what rock leaves, so the three weights add up to 1 and
                // sand cannot go below 0. With rock at 0.6 and full moss noise, moss gets 0.4 and
                // sand 0.
                float moss = Math.Clamp((Noise.Rough((x * 0.05f) + 40, z * 0.05f) - 0.5f) * 7, 0, 1) * (1 - rock);
                // The channels stand in the same order as Layers below: sand, stone, moss.
                // Changing one order means changing the other.
                cover[column, row] = new Color(1 - rock - moss, rock, moss, 0);
            }
        }
        var sand = Texture.Paint(256, 256, (x, y) =>
        {
            // The waves make a whole number of turns across the texture, so they meet again at its
            // edges.
            float bend = MathF.Sin((x * MathF.Tau * 2) + 1) * 0.6f;
            float ripple = MathF.Sin((y * MathF.Tau * 9) + bend + (MathF.Sin((x * MathF.Tau * 3) + (y * MathF.Tau * 2)) * 0.9f));
            return Color.Hex(0xF4E6C8) * (0.86f + (0.1f * ripple) + (0.1f * Noise.At(x * 90, y * 90)));
        });
        var moss_ = Texture.Paint(256, 256, (x, y) => Color.Hex(0x6E9A55) * (0.45f + (Tiled(x, y, 16) * 1.1f)));
        return new Terrain
        {
            Field = field,
            Cover = cover,
            Layers = [new GroundLayer(sand, 5, Color.White), new GroundLayer(Stone, 5, Color.White), new GroundLayer(moss_, 5, Color.White)],
        };
    }

    /// <summary>Noise whose edges fit together.</summary>
    private static float Tiled(float x, float y, float scale)
    {
        // Blends four samples that lie one tile apart. At x = 0 only the sample at 0 counts, and
        // at x = 1 only the one shifted back from 1 to 0, so both edges get the same value; y
        // works alike.
        float Corner(float dx, float dy) => Noise.Rough((x + dx) * scale, (y + dy) * scale);
        float across = (Corner(0, 0) * (1 - x)) + (Corner(-1, 0) * x);
        float below = (Corner(0, -1) * (1 - x)) + (Corner(-1, -1) * x);
        return (across * (1 - y)) + (below * y);
    }

    /// <summary>
    /// Returns the matrices so that a later call can pass them as near. The sizes are drawn between
    /// smallest and largest, and sink is a share of the size, not a distance.
    /// </summary>
    private static List<Matrix4x4> Scatter(string name, Terrain ground, Random random, Mesh mesh, Mesh farMesh, Material material, int count, float smallest, float largest, float range,
        float sink = 0.02f, bool patchy = false, List<Matrix4x4>? near = null)
    {
        var places = new List<Matrix4x4>();
        // Counts accepted places, so patchy growth still reaches the full count by trying again.
        // The noise must therefore exceed the threshold somewhere on the ground.
        while (places.Count < count)
        {
            var place = new Vector3((random.NextSingle() - 0.5f) * Side, 0, (random.NextSingle() - 0.5f) * Side);
            if (patchy && Noise.At((place.X * 0.09f) + 50, place.Z * 0.09f) < 0.55f) { continue; }
            if (near is not null)
            {
                // A ring of life around each boulder.
                var boulder = near[random.Next(near.Count)];
                var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
                // The first matrix row is the turned X axis times the scale, so its length is the
                // boulder's size. A size of 4 gives distances from 3.4 to 8.6, and squaring the
                // draw crowds them towards the stone.
                float far = new Vector3(boulder.M11, boulder.M12, boulder.M13).Length() * (0.85f + (MathF.Pow(random.NextSingle(), 2) * 1.3f));
                place = boulder.Translation + new Vector3(cos * far, 0, sin * far);
            }
            // Squaring favours small ones: for boulders from 2.5 to 6.5, a draw of 0.5 gives 3.5
            // instead of 4.5.
            float size = smallest + ((largest - smallest) * MathF.Pow(random.NextSingle(), 2));
            place.Y = ground.HeightAt(place) - (sink * size);
            // Scale and turn come before the move; the other way round they would also scale and
            // swing the position about the origin.
            places.Add(Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(random.NextSingle() * MathF.Tau) * Matrix4x4.CreateTranslation(place));
        }
        new SceneObject(name).Add(new ScatterRenderer { Mesh = mesh, FarMesh = farMesh, Material = material, Places = [.. places], VisibleRange = range });
        return places;
    }

    private static void AddFish(Terrain ground, Random random)
    {
        (Species Kind, float Speed)[] kinds = [(Cast.Wild[0], 1.7f), (Cast.Heroes[0], 2.2f), (Cast.Heroes[1], 2.2f), (Cast.Wild[1], 1), (Cast.Wild[3], 2.6f)];
        // One controller is made for each kind and shared by its fish. The index i % 5 picks the
        // same entry in both arrays, so their order must match.
        var controllers = Array.ConvertAll(kinds, entry => CreatureController.Make(entry.Kind));
        for (int i = 0; i < 46; i++)
        {
            var (kind, speed) = kinds[i % kinds.Length];
            var middle = new Vector3((random.NextSingle() - 0.5f) * 70, 0, (random.NextSingle() * 70) - 14);
            middle.Y = ground.HeightAt(middle) + 2 + (random.NextSingle() * 4);
            var fish = new SceneObject($"{kind.Id} {i}");
            CreatureBody.AddTo(fish, kind, controllers[i % kinds.Length]);
            fish.Add(new Swimmer(middle, 4 + (random.NextSingle() * 9), speed, random.NextSingle() * 7));
        }
    }

    private static void AddParticles(Terrain ground)
    {
        var dot = Texture.Paint(32, 32, (x, y) => Color.White.WithAlpha(MathF.Pow(Math.Clamp(1 - (Vector2.Distance(new Vector2(x, y), new Vector2(0.5f)) * 2), 0, 1), 1.6f)));
        var plankton = new SceneObject("Plankton").Add(new ParticleSystem
        {
            Material = new Material { Shading = Shading.Unlit, Blend = Blend.Add, Texture = dot },
            Shape = EmissionShape.Box,
            ShapeSize = new Vector3(40, 12, 40),
            Rate = 60,
            Limit = 600,
            Lifetime = new Spread(6, 10),
            Speed = new Spread(0, 0.15f),
            Size = new Spread(0.03f, 0.09f),
            Drift = 0.12f,
            Color = Color.Hex(0xDFFBFF, 0.7f),
            ColorOverLife = [Color.Clear, Color.White, Color.White, Color.Clear],
            IsInWorld = true,
        });
        plankton.Transform.Position = new Vector3(0, ground.HeightAt(Vector3.Zero) + 4, 4);
        // Runs 12 seconds ahead, longer than the longest life of 10, so the water is already
        // filled in the first picture.
        plankton.Advance(12);

        var ring = Texture.Paint(64, 64, (x, y) =>
        {
            // Runs from 0 in the middle to 1 at the edge. The fifth power keeps the inside faint
            // and the rim strong, and beyond 0.95 nothing is drawn, which leaves the corners
            // clear.
            float far = Vector2.Distance(new Vector2(x, y), new Vector2(0.5f)) * 2;
            float light = Vector2.Distance(new Vector2(x, y), new Vector2(0.35f, 0.32f)) * 6;
            return new Color(1, 1, 1, far > 0.95f ? 0 : (0.15f + (0.75f * MathF.Pow(far, 5)) + (0.8f * Math.Clamp(1 - light, 0, 1))));
        });
        var bubbles = new SceneObject("Bubbles").Add(new ParticleSystem
        {
            Material = new Material { Shading = Shading.Unlit, Blend = Blend.Fade, Texture = ring },
            Rate = 9,
            Lifetime = new Spread(4, 6),
            Speed = 0.2f,
            Size = new Spread(0.06f, 0.2f),
            SizeOverLife = [0.5f, 1, 1.4f],
            Force = new Vector3(0, 2.2f, 0),
            Drag = 1.2f,
            Drift = 0.5f,
            ShapeSize = new Vector3(0.25f),
        });
        bubbles.Transform.Position = new Vector3(3, ground.HeightAt(new Vector3(3, 0, -4)), -4);
        // Six seconds is the longest life here, so the column already stands at its full height.
        bubbles.Advance(6);
    }
}

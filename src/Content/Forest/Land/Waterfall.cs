using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>A step of rock over which the brook falls from one pool into the next.</summary>
internal sealed class Waterfall
{
    public const string Threads = "Falling threads";
    public const string Foam = "Carried foam";

    /// <summary>Metres from the edge to where the water strikes the pool below.</summary>
    private const float Throw = 1.7f;

    /// <summary>Metres from the edge to where the foam has thinned out, and nobody's head hangs over it.</summary>
    private const float FoamEnd = 4.3f;

    /// <summary>Of the picture of threads, metres across.</summary>
    private const float Tile = 1.9f;

    /// <summary>How much of the falls a second goes by. Real water would only flicker.</summary>
    private const float Pace = 0.62f;

    private readonly Vector2 lip;
    private readonly Vector2 along;
    private readonly float top;
    private readonly float drop;
    private readonly int number;

    private Waterfall(Vector2 lip, Vector2 along, float top, float drop, int number) => (this.lip, this.along, this.top, this.drop, this.number) = (lip, along, top, drop, number);

    /// <summary>Those that can be seen from where one can get to.</summary>
    public static IReadOnlyList<Waterfall> All { get; } = [.. Find()];

    /// <summary>Over which the brook comes into the forest.</summary>
    public static Waterfall AtBorder { get; } = All.Where(static fall => !fall.IsWithinBorder).MinBy(static fall => ForestMap.DistanceFromMiddle(fall.lip))!;

    public static Material Water { get; } = new()
    {
        Name = "Falling water",
        Blend = Blend.Fade,
        IsTwoSided = true,
        // White even in the shade, and not blank in the sun.
        Glow = 0.62f,
        // Over the pools, and under the foam.
        Queue = 3050,
        Texture = GroundPictures.Paint(static (x, y) =>
        {
            // Threads that are torn, the thin ones first.
            float broad = GroundPictures.Hills(x, y, 7, 2), thin = GroundPictures.Hills(x, y, 31, 3), drops = GroundPictures.Hills(y, x, 24);
            return Bubbling(thin).WithAlpha(Smooth.Step(0.36f, 0.72f, (broad * 0.55f) + (thin * 0.5f) + ((drops - 0.5f) * 0.16f)));
        }),
    };

    /// <summary>Foam that the pool carries off, and the rings that go out before it.</summary>
    public static Material CarriedFoam { get; } = new()
    {
        Name = Foam,
        Blend = Blend.Fade,
        Glow = 0.3f,
        Queue = 3100,
        Texture = GroundPictures.Paint(static (x, y) =>
        {
            float threads = 1 - (MathF.Abs(GroundPictures.Hills(x, y, 6) - 0.5f) * 6);
            float bubbles = GroundPictures.Hills(y, x, 22) - 0.5f;
            float ring = MathF.Sin((y * MathF.Tau * 4) + ((GroundPictures.Hills(x, y, 3) - 0.5f) * 5));
            return Bubbling(bubbles + 0.5f).WithAlpha(MathF.Max(Smooth.Step(0.2f, 0.95f, threads + (bubbles * 1.3f)), 0.55f * Smooth.Step(0.8f, 1, ring + bubbles)));
        }),
    };

    private static readonly Material froth = new()
    {
        Name = "Froth",
        Shading = Shading.Unlit,
        Blend = Blend.Fade,
        Queue = 3110,
        Texture = Texture.Paint(64, 64, static (x, y) =>
        {
            float near = 1 - (Vector2.Distance(new Vector2(x, y), new Vector2(0.5f)) * 2);
            return Bubbling(0.1f + (0.8f * GroundPictures.Hills(y, x, 9))).WithAlpha(Smooth.Step(0.1f, 1, near + ((GroundPictures.Hills(x, y, 3) - 0.45f) * 2.2f)) * Smooth.Step(0, 0.4f, near));
        }),
    };

    public bool IsWithinBorder => ForestMap.DistanceFromMiddle(lip) < ForestMap.Reach;

    private Quaternion Facing => Angles.FromEuler(0, MathF.Atan2(along.X, along.Y) * Angles.ToDegrees);

    /// <summary>The stones that make the step, dark with water: an edge of several blocks, more on the way down, and a few at its foot.</summary>
    public IEnumerable<Matrix4x4> Stones()
    {
        var random = new Random(90 + number);
        float Any(float least, float most) => float.Lerp(least, most, random.NextSingle());
        // The last close the gaps in the edge: from upstream, the white water below showed in them like teeth.
        foreach (var (ahead, lower, spacing, least, most) in ((float, float, float, float, float)[])[(-0.62f, 0.2f, 0.85f, 0.42f, 0.62f), (0.22f, 0.06f, 0.9f, 0.55f, 0.8f), (0.55f, 0.55f, 0.74f, 0.56f, 0.78f), (1.2f, 1.27f, 0.95f, 0.5f, 0.75f), (0.5f, 0.14f, 0.5f, 0.5f, 0.62f)])
        {
            for (float side = -3; side <= 3; side += spacing * Any(0.8f, 1.2f))
            {
                float size = Any(least, most);
                // Some stand out of the water and part it.
                float height = top - (lower * drop / 1.5f) + Any(-0.1f, 0.04f) + (random.NextSingle() < 0.2f && ahead is > 0 and < 0.5f ? 0.22f : 0) + (0.16f * MathF.Max(MathF.Abs(side) - 1.7f, 0));
                var turned = Matrix4x4.CreateScale(size, size * Any(0.8f, 1), size) * Matrix4x4.CreateRotationX(Any(-0.22f, 0.22f)) * Matrix4x4.CreateRotationY(Any(0, MathF.Tau));
                var middle = new Vector2(ahead + Any(-0.13f, 0.13f), height - (size * 0.66f));
                // Where it came through the falling water, its edges cut that into pieces.
                while (MathF.Abs(side) < Brook.HalfWidth + (size * 0.6f) && IsInWater(middle, size * 0.92f)) { middle.X -= 0.05f; }
                yield return turned * Matrix4x4.CreateTranslation(At(side, middle.X, middle.Y));
            }
        }
    }

    /// <summary>Whether a stone reaches into the water that has left the edge behind.</summary>
    /// <param name="middle">Its place ahead of the edge, and its height.</param>
    private bool IsInWater(Vector2 middle, float radius)
    {
        for (float time = 0.4f; time < 1.05f; time += 0.1f)
        {
            if (Vector2.Distance(middle, new Vector2(Throw * time * 0.9f, top - (drop * time * time))) < radius) { return true; }
        }
        return false;
    }

    /// <summary>What the water has washed against the step from above, and out from below it.</summary>
    public IEnumerable<Matrix4x4> Gravel(HeightField ground)
    {
        var random = new Random(190 + number);
        for (int i = 0; i < 22; i++)
        {
            float ahead = i % 2 == 0 ? -0.9f - (0.9f * random.NextSingle()) : 1.9f + random.NextSingle();
            var at = At(((i / 2 * 0.46f) - 2.3f) + (0.3f * random.NextSingle()), ahead, 0);
            yield return Matrix4x4.CreateScale(0.75f + (0.6f * random.NextSingle())) * Matrix4x4.CreateRotationY(random.NextSingle() * MathF.Tau) * Matrix4x4.CreateTranslation(ForestMap.OnGround(ground, new Vector2(at.X, at.Z)));
        }
    }

    /// <summary>A thin veil that breaks over the edge, and before it threads that tear, spread and turn white.</summary>
    public Mesh Shape() => WithDistant(Shape(30, 7), Shape(15, 3));

    /// <summary>It lies on the pool, heaped up at the fall and in shreds farther off.</summary>
    public Mesh ShapeFoam() => WithDistant(ShapeFoam(12, 10), ShapeFoam(6, 5));

    /// <summary>Half as many corners do from where half the way between two of them is hardly more than a dot.</summary>
    private static Mesh WithDistant(Mesh mesh, Mesh distant)
    {
        (mesh.Simpler, distant.Error) = (distant, 0.06f);
        return mesh;
    }

    private Mesh Shape(int columns, int rows)
    {
        var draft = new MeshDraft();
        for (int layer = 0; layer < 2; layer++)
        {
            int own = layer;
            draft.Sheet(rows, columns, (fallen, across) =>
            {
                float side = (across * 2) - 1;
                float time = fallen * 1.03f;
                float stream = StreamAt(side);
                // What is much water shoots out further.
                float ahead = 0.02f + (Throw * time * (0.86f + (0.2f * stream) + (0.06f * own)));
                float height = top + 0.015f - (drop * time * time) + (0.05f * own * (1 - time));
                var place = At(side * Brook.HalfWidth * (1.02f + (0.05f * time)), ahead, height);
                float white = Smooth.Step(0.1f, 0.75f, time + ((stream - 0.5f) * 0.5f));
                // Streams grow wider on their way, and the gaps between them close.
                float open = Smooth.Step(0.5f - (0.26f * time), 0.68f - (0.2f * time), stream);
                float opacity = own == 0 ? open * (0.5f + (0.38f * white)) : (0.2f + (0.7f * open)) * white;
                opacity *= Smooth.Step(0, 0.12f, time) * Smooth.Step(1, 0.8f, MathF.Abs(side)) * Smooth.Step(1.03f, 0.88f, time);
                var color = Color.Lerp(Color.Hex(0x8CC8C8), Color.Hex(0xCCDCE2), white);
                var facing = Vector3.Normalize(new Vector3(along.X, 0.9f, along.Y));
                return new Corner(place, facing, new Vector2((side * Brook.HalfWidth / Tile) + (own * 0.37f) + (number * 0.21f), -time * (own == 0 ? 0.8f : 1.1f)), color.WithAlpha(opacity), default);
            });
        }
        return draft.Finish(Threads);
    }

    private Mesh ShapeFoam(int columns, int rows)
    {
        var draft = new MeshDraft();
        draft.Sheet(rows, columns, (far, across) =>
        {
            float side = (across * 2) - 1;
            float ahead = (5.2f * far * far) - 0.5f;
            // It is carried furthest where most comes down.
            float reach = 1.6f + (2.6f * StreamAt(side * 0.6f) * (1 - (0.5f * side * side)));
            // The far side of the heap fades: its crest would be a line across the fall.
            float opacity = Smooth.Step(-0.35f, 0.5f, ahead) * Smooth.Step(reach, 0.1f, ahead) * Smooth.Step(1, 0.7f, MathF.Abs(side));
            var place = At(side * (Brook.HalfWidth + 0.25f + (0.1f * ahead)), Throw + ahead, top - drop + 0.025f + (0.3f * Smooth.Step(0.8f, 0, MathF.Abs(ahead)) * StreamAt(side * 1.6f)));
            // Its pictures go out in arcs.
            return new Corner(place, Vector3.UnitY, new Vector2(side * 1.3f, -(ahead + (0.9f * side * side)) / Tile), Color.Hex(0xEAF4F5).WithAlpha(opacity), default);
        });
        return draft.Finish(Foam);
    }

    /// <summary>Whoever runs up the brook leaps over it, but nobody lives, waits or looks for a way there: as long as this stands, it is a solid thing.</summary>
    public SceneObject Block(Transform place)
    {
        var block = new SceneObject("Fall", place) { Layer = Layers.Obstacle };
        block.Transform.SetPose(At(0, Throw / 2, top), Facing);
        block.Add(new BoxCollider { Size = new Vector3(Brook.HalfWidth * 2, drop * 4, Throw + 1) });
        // The player may wade through the foam, and is led through it.
        var foam = block.AddChild("Foam", new Vector3(0, 0, FoamEnd / 2));
        foam.Layer = Layers.Obstacle;
        foam.Add(new BoxCollider { Size = new Vector3((Brook.HalfWidth * 2) + 1, drop * 4, FoamEnd - Throw) });
        foam.Add(new NavModifier { Area = NavAreas.Foam, IsAbove = true });
        return block;
    }

    /// <summary>Carries off whoever gets into it, from where its hind legs would hang over the edge to where its head is out of the water.</summary>
    public void AddPull(Transform place)
    {
        const float Before = 0.5f, Beyond = 0.8f;
        var pull = new SceneObject("Pull", place);
        pull.Transform.SetPose(At(0, -Before, top), Facing);
        pull.Add(new Cascade { Width = (Brook.HalfWidth * 2) + 1, Length = Before + Throw + Beyond });
    }

    /// <summary>White water that boils up where it strikes.</summary>
    public void AddFroth(Transform place)
    {
        var foot = new SceneObject("Froth", place);
        foot.Transform.SetPose(At(0, Throw + 0.2f, top - drop + 0.1f), Facing);
        var boiling = foot.Add(new ParticleSystem
        {
            Material = froth,
            Shape = EmissionShape.Box,
            ShapeSize = new Vector3(Brook.HalfWidth * 1.9f, 0.1f, 0.5f),
            PlaysOnEnable = true,
            Enabled = false,
            Rate = 58,
            Limit = 64,
            Lifetime = new Spread(0.7f, 1.4f),
            Speed = new Spread(0.1f, 0.45f),
            Force = new Vector3(along.X * 0.7f, 0.25f, along.Y * 0.7f),
            Drag = 1,
            Size = new Spread(0.24f, 0.66f),
            IsTurned = true,
            Spin = new Spread(-40, 40),
            SizeOverLife = [0.5f, 0.95f, 1.2f],
            ColorOverLife = [Color.White.WithAlpha(0), Color.White.WithAlpha(0.75f), Color.White.WithAlpha(0.4f), Color.White.WithAlpha(0)],
            Color = Color.Hex(0xF4F8F6),
            HasShadow = false,
        });
        foot.Add(new WhenNear { Thing = boiling });
    }

    /// <summary>Foam is white only on its bubbles: between them it has the colour of the shade.</summary>
    private static Color Bubbling(float height) => Color.Lerp(Color.Hex(0xA4BAC0), Color.Hex(0xF4FAFA), Smooth.Step(0.25f, 0.75f, height));

    /// <summary>How much water comes down where, 0..1: a few broad streams, and thin ones beside them.</summary>
    /// <param name="side">From bank to bank, -1..1.</param>
    private float StreamAt(float side) =>
        (Noise.Rough(new Vector3(side * 2.1f, number * 3.7f, 0)) * 0.72f) + (Noise.Rough(new Vector3(side * 8.3f, number * 5.1f, 4)) * 0.28f);

    /// <summary>In its pool, where the ground begins to rise to the step.</summary>
    /// <param name="side">Metres from the middle, to the left for whoever looks at it.</param>
    public Vector2 FootAt(float side)
    {
        var place = At(side, Throw + 0.7f, 0);
        return new Vector2(place.X, place.Z);
    }

    private Vector3 At(float side, float ahead, float height)
    {
        var place = lip + (along * ahead) + (new Vector2(along.Y, -along.X) * side);
        return new Vector3(place.X, height, place.Y);
    }

    private static IEnumerable<Waterfall> Find()
    {
        int number = 0;
        foreach (var part in Brook.Parts.Where(static part => part.IsSteep))
        {
            foreach (var (place, along) in part.Falls())
            {
                if (ForestMap.DistanceFromMiddle(place) > ForestMap.WaterReach || LandShape.PondAt(place) < 1.3f) { continue; }
                float top = part.LevelAt(Brook.Nearest(place).Way - 0.05f);
                yield return new Waterfall(place, along, top, part.Drop, number++);
            }
        }
    }

    /// <summary>Lets the threads fall and the foam go.</summary>
    public static void AddMotion(Transform place)
    {
        new SceneObject("Falling", place).Add(new TextureDrift(new Vector2(0, Pace), Water));
        new SceneObject("Carried", place).Add(new TextureDrift(new Vector2(0, 0.17f), CarriedFoam));
    }

    /// <summary>From afar nobody sees it, and it takes time.</summary>
    private sealed class WhenNear : Component
    {
        public required Component Thing { get; init; }

        protected override void OnUpdate() => Thing.Enabled = Camera.Main is { } eye && Vector3.DistanceSquared(eye.Transform.Position, Transform.Position) < 35 * 35;
    }
}

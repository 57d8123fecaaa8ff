using System.Collections.Concurrent;
using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// What a species looks like. Made once, when it is first needed, and shared by all of its kind; the skin is painted when
/// somebody first looks at it.
/// </summary>
[OutlivesWorld]
public sealed class Looks
{
    private static readonly ConcurrentDictionary<Species, Lazy<Looks>> all = new(ReferenceEqualityComparer.Instance);

    private Looks(Species species)
    {
        var kin = species.Kin is null ? null : Of(species.Kin);
        var hull = new Hull(species.Body, species.Length, species.Thinness, species.Mouth, swellings: species.Swellings);
        var atlas = new Atlas(species);
        Bones = kin?.Bones ?? new Bones(species, hull);
        Movements = kin?.Movements ?? new Movements(species, Bones.Skeleton);
        var plan = new Blueprint(species, hull, Bones, atlas);
        if (Array.Find(species.Fins, fin => fin.Bulb > 0) is { } rod) { Lamp = new FinSheet(species, hull, rod).At(0.5f, 1, 0).Place; }
        (Mesh, DistantMesh, Material) = ReadyMade.Get($"Body of a {species.Id}", () =>
        {
            var mesh = new BodyBuilder(plan, isCoarse: false).Build();
            var distant = new BodyBuilder(plan, isCoarse: true).Build();
            mesh.Bounds = distant.Bounds = RoomOf(mesh);
            Link(mesh, distant, species.Length);
            return new Body(mesh, distant, new Material { Name = species.Id, IsSkin = true, HasFins = true, Texture = SkinPainter.Prepare(species, canvas => new SkinPainter(plan, canvas)), Gloss = species.Gloss });
        });
    }

    /// <summary>What is seen of a species, and takes the longest to make.</summary>
    internal sealed record Body(Mesh Mesh, Mesh DistantMesh, Material Material);

    public static Looks Of(Species species) => all.GetOrAdd(species, static species => new Lazy<Looks>(() => new Looks(species))).Value;

    public Mesh Mesh { get; }

    public Mesh DistantMesh { get; }

    public Material Material { get; }

    /// <summary>Where it carries a light.</summary>
    public Vector3? Lamp { get; }

    public Skeleton Skeleton => Bones.Skeleton;

    internal Bones Bones { get; }

    internal Movements Movements { get; }

    /// <summary>Lets a distant mesh stand in for a body that is no longer than a tenth of the picture, and others before and after it.</summary>
    internal static void Link(Mesh mesh, Mesh distant, float length)
    {
        float error = length / 72;
        (mesh.Simpler, distant.Error) = (distant, error);
        MeshSimplifier.Prepare(mesh, hasPicture: true, shade: error / 4, error / 6, error / 4, error / 2);
        MeshSimplifier.Prepare(distant, hasPicture: true, shade: error / 4, error * 2, error * 4);
    }

    /// <summary>The trunk stays in the middle of the box, whatever stands up from its back; the game takes that for the creature's middle.</summary>
    private static Bounds RoomOf(Mesh mesh)
    {
        var bounds = Bounds.Around(mesh.Vertices);
        float height = MathF.Max(MathF.Abs(bounds.Min.Y), MathF.Abs(bounds.Max.Y)) * 2;
        return new Bounds(bounds.Center with { X = 0, Y = 0 }, bounds.Size with { X = 2 * MathF.Max(-bounds.Min.X, bounds.Max.X), Y = height });
    }
}

using System.Collections.Concurrent;
using System.Linq;
using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// What a kind looks like. Made once, when it is first needed, and shared by all of its kind; the fur is painted when
/// somebody first looks at it.
/// </summary>
[OutlivesWorld]
public sealed class BeastLooks
{
    private static readonly ConcurrentDictionary<BeastKind, Lazy<BeastLooks>> all = new(ReferenceEqualityComparer.Instance);

    private readonly BeastBones bones;

    private BeastLooks(BeastKind kind)
    {
        var hull = new Hull(kind.Body, kind.Length, mouth: kind.Mouth, middle: kind.Middle, swellings: kind.Swellings, face: kind.Face);
        var trunk = Flesh.Of(hull);
        var tubes = Array.ConvertAll(kind.Limbs, limb => new Tube(kind, limb));
        var kin = kind.Kin is BeastKind other ? Of(other) : null;
        var bones = kin?.bones ?? new BeastBones(kind, hull, tubes);
        var plan = new Blueprint(kind, hull, bones, new Atlas(kind));
        this.bones = bones;
        (Mesh, DistantMesh, Material) = ReadyMade.Get($"Body of a {kind.Id}", () =>
        {
            var mesh = new BeastBuilder(plan, kind, trunk, tubes, isCoarse: false).Build();
            var distant = new BeastBuilder(plan, kind, trunk, tubes, isCoarse: true).Build();
            // The game takes it for the body's size, which must not depend on how far away one looks from.
            distant.Bounds = mesh.Bounds;
            Looks.Link(mesh, distant, kind.Length);
            return new Looks.Body(mesh, distant, new Material { Name = kind.Id, IsSkin = true, Texture = SkinPainter.Prepare(kind, canvas => new BeastPainter(plan, kind, trunk, tubes, canvas)), Gloss = kind.Gloss });
        });
        Movements = kin?.Movements ?? new BeastMovements(new BeastBuild(kind, bones, hull, DistantMesh));
        Controller = kin?.Controller ?? BeastController.Make(kind.Id, Movements);
        Feet = bones.Feet;
        Mouth = hull.Place(hull.FrontOfMouth, Hull.Lip) with { X = 0 };
    }

    public static BeastLooks Of(BeastKind kind) => all.GetOrAdd(kind, static kind => new Lazy<BeastLooks>(() => new BeastLooks(kind))).Value;

    public Skeleton Skeleton => bones.Skeleton;

    public Mesh Mesh { get; }

    public Mesh DistantMesh { get; }

    public Material Material { get; }

    internal BeastMovements Movements { get; }

    internal AnimationController Controller { get; }

    /// <summary>Where it touches the ground.</summary>
    public (int Bone, Vector3 Place)[] Feet { get; }

    /// <summary>Where the lips meet in front.</summary>
    public Vector3 Mouth { get; }
}

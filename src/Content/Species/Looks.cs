using System.Collections.Concurrent;
using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>What a species looks like. Made once, when it is first needed, and shared by all of its kind.</summary>
[OutlivesWorld]
public sealed class Looks
{
    private static readonly ConcurrentDictionary<Species, Lazy<Looks>> all = new(ReferenceEqualityComparer.Instance);

    private Looks(Species species, Looks? kin = null)
    {
        var hull = new Hull(species.Body, species.Length, species.Thinness, species.Mouth);
        var shell = species.Shell.Length > 0 ? new Hull(species.Shell, species.Length) : null;
        var atlas = new Atlas(species);
        Bones = kin?.Bones ?? new Bones(species, hull);
        Mesh = BodyBuilder.Build(species, hull, shell, Bones, atlas, isCoarse: false);
        DistantMesh = BodyBuilder.Build(species, hull, shell, Bones, atlas, isCoarse: true);
        Material = new Material { Name = species.Id, IsSkin = true, Texture = SkinPainter.Paint(species, hull, shell, atlas), Gloss = species.Gloss };
    }

    public static Looks Of(Species species) => all.GetOrAdd(species, static species => new Lazy<Looks>(() => new Looks(species))).Value;

    public Mesh Mesh { get; }

    public Mesh DistantMesh { get; }

    public Material Material { get; }

    public Skeleton Skeleton => Bones.Skeleton;

    internal Bones Bones { get; }
}

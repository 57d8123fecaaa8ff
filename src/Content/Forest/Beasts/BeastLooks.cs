using System.Collections.Concurrent;
using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>What a kind looks like. Made once, when it is first needed, and shared by all of its kind.</summary>
[OutlivesWorld]
internal sealed class BeastLooks
{
    private static readonly ConcurrentDictionary<BeastKind, Lazy<BeastLooks>> all = new(ReferenceEqualityComparer.Instance);
    private static readonly string[] legs = ["LeftFore", "RightFore", "LeftHind", "RightHind"];

    private BeastLooks(BeastKind kind)
    {
        var body = new Vector3(0, 0.75f, 0) * kind.Height;
        Bone[] bones =
        [
            new("Body", -1, At(body)),
            new("Head", 0, At(new Vector3(0, 0.15f, 0.55f) * kind.Height)),
            new("Tail", 0, At(new Vector3(0, 0.1f, -0.6f) * kind.Height)),
            .. Array.ConvertAll(legs, leg => new Bone(leg, 0, At(new Vector3(leg.StartsWith('L') ? -0.17f : 0.17f, -0.1f, leg.EndsWith("Fore") ? 0.4f : -0.45f) * kind.Height))),
        ];
        Skeleton = new Skeleton(bones);
        Controller = BeastController.Make(kind.Id, new BeastMovements(Skeleton));

        var draft = new MeshDraft();
        void Ball(int bone, Vector3 middle, Vector3 size) => draft.Sheet(6, 10, (down, round) =>
        {
            var (aside, up) = MathF.SinCos(down * MathF.PI);
            var (sin, cos) = MathF.SinCos(round * MathF.Tau);
            var way = new Vector3(sin * aside, up, cos * aside);
            var place = body + ((middle + (way * size)) * kind.Height);
            return new Corner(place, Vector3.Normalize(way / size), default, Color.White, Bones.Only(bone));
        });
        Ball(0, Vector3.Zero, new(0.23f, 0.26f, 0.65f));
        Ball(1, new(0, 0.28f, 0.7f), new(0.17f, 0.19f, 0.22f));
        Ball(1, new(0, 0.22f, 0.9f), new(0.08f, 0.08f, 0.17f));
        Ball(2, new(0, 0, -0.85f), new(0.08f, 0.08f, 0.28f));
        for (int i = 0; i < legs.Length; i++) { Ball(3 + i, new(i % 2 == 0 ? -0.17f : 0.17f, -0.4f, i < 2 ? 0.4f : -0.45f), new(0.08f, 0.35f, 0.1f)); }
        Mesh = draft.Finish(kind.Id);
        Material = new Material { Name = kind.Id, Color = kind.Coat };
    }

    public static BeastLooks Of(BeastKind kind) => all.GetOrAdd(kind, static kind => new Lazy<BeastLooks>(() => new BeastLooks(kind))).Value;

    public Skeleton Skeleton { get; }

    public AnimationController Controller { get; }

    public Mesh Mesh { get; }

    public Material Material { get; }

    private static BonePose At(Vector3 place) => BonePose.Identity with { Position = place };
}

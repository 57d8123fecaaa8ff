using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Old trunks across the paths: a wolf leaps over them, and so do its pack and whoever else lives there.</summary>
internal static class FallenTrees
{
    private const float Length = 7;
    private const float Radius = 0.44f;

    /// <summary>Metres from the middle of a trunk to where a leap begins or ends.</summary>
    private const float Leap = 1.5f;

    /// <summary>
    /// Where they lie, and the way of the path there in degrees from north to east. No tree stands within 1.4 m: whoever ran
    /// into the corner between them was caught there.
    /// </summary>
    private static readonly (Vector2 Place, float Yaw)[] places =
    [
        (new(-23, -34), 41),
        (new(-1, 22), 14),
        (new(-59, -37.7f), -82),
        (new(1.5f, -66), 16),
        (new(39.4f, -25.1f), 130),
        (new(27, 46), 78),
    ];

    public static void Build(Transform place, HeightField ground, Material bark)
    {
        var mesh = Carve();
        foreach (var (middle, yaw) in places)
        {
            var (sin, cos) = MathF.SinCos((yaw + 90) * Angles.ToRadians);
            var half = new Vector2(sin, cos) * (Length / 2);
            var (from, to) = (ForestMap.OnGround(ground, middle - half), ForestMap.OnGround(ground, middle + half));
            var tree = new SceneObject("Fallen tree", place);
            tree.Transform.SetPose((from + to) / 2, Angles.Look(to - from));
            tree.Add(new MeshRenderer { Mesh = mesh, Material = bark });
            // Else the eye would be caught between it and the next tree.
            tree.Add<NearEye>();
            var trunk = tree.AddChild("Trunk", new Vector3(0, Radius * 0.8f, 0));
            (trunk.Layer, trunk.Tag) = (Layers.Obstacle, Tags.GivesWay);
            trunk.Transform.LocalRotation = Angles.FromEuler(90, 0);
            trunk.Add(new CapsuleCollider { Radius = Radius, Height = Length });
            for (int i = -1; i <= 1; i++) { tree.Add(new NavLink { Start = new Vector3(-Leap, 0, i * 1.6f), End = new Vector3(Leap, 0, i * 1.6f) }); }
        }
    }

    /// <summary>From its torn roots to where it broke, with the stubs of two boughs.</summary>
    private static Mesh Carve()
    {
        var wood = new Wood(Color.Hex(0x7C6A56), Color.Hex(0x7C9440));
        wood.AddLimb(
            12,
            [
                new(0, 0.3f, -Length / 2, 0.1f), new(0, 0.34f, (-Length / 2) + 0.05f, 0.62f), new(0, 0.36f, (-Length / 2) + 0.5f, 0.5f), new(0.03f, 0.36f, -1.6f, 0.46f),
                new(-0.03f, 0.35f, 0, 0.44f), new(0.02f, 0.35f, 1.8f, 0.41f), new(0, 0.34f, (Length / 2) - 0.25f, 0.38f), new(0.05f, 0.4f, Length / 2, 0.02f),
            ],
            mossiness: 0.6f);
        wood.AddLimb(6, [new(0, 0.5f, 2.5f, 0.12f), new(0.25f, 1, 2.8f, 0.09f), new(0.34f, 1.3f, 2.9f, 0.01f)]);
        wood.AddLimb(6, [new(0, 0.4f, -2.7f, 0.14f), new(-0.5f, 0.72f, -2.9f, 0.09f), new(-0.8f, 0.8f, -3, 0.01f)]);
        for (int i = 0; i < 7; i++)
        {
            // Roots that stand out of the thick end, and splinters at the thin one.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float reach = 0.75f + (0.35f * MathF.Abs(MathF.Sin(i * 1.7f)));
            wood.AddLimb(
                5,
                [
                    new(cos * 0.2f, 0.36f + (sin * 0.2f), (-Length / 2) + 0.3f, 0.2f), new(cos * 0.62f * reach, 0.36f + (sin * 0.62f * reach), (-Length / 2) - 0.05f, 0.1f),
                    new(cos * reach, 0.3f + (sin * reach), (-Length / 2) - 0.2f, 0.01f),
                ]);
            if (i < 5) { wood.AddLimb(4, [new(cos * 0.2f, 0.36f + (sin * 0.2f), (Length / 2) - 0.4f, 0.17f), new(cos * 0.24f, 0.37f + (sin * 0.22f), (Length / 2) + (0.5f * reach) - 0.2f, 0.01f)]); }
        }
        return wood.Finish("Fallen tree");
    }
}

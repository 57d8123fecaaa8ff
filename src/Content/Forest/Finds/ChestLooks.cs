/*
 * Describes the closed chest and the effect that takes its place when it opens. Both are put
 * together by AddPieces and kept clear by KeepNosesOut, so they look alike and block the same
 * ground. The closed one has a single box for a collider; the opening one has one for the body and
 * one that turns with the lid. A timeline moves the lid and then shrinks the chest, while light,
 * sparks and a sound are timed to the lid's swing.
 */
using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Chests as they stand in the forest, and how they open.</summary>
internal static class ChestLooks
{
    /// <summary>From a wolf's shoulders to its nose, metres.</summary>
    private const float Room = 0.5f;

    private static readonly Material material = new() { Name = "Chest", Glow = 0.1f, Gloss = 0.2f };

    public static Template Chest { get; } = new("Chest", static chest =>
    {
        chest.Layer = Layers.Obstacle;
        chest.Add(new BoxCollider { Center = new Vector3(0, 0.37f, 0), Size = new Vector3(ChestMeshes.Width, 0.74f, ChestMeshes.Depth) });
        // With Room on both sides the blocked ground grows from 1.15 by 0.72 metres to 2.15 by
        // 1.72, as paths are kept for a wolf's middle and not for its nose.
        KeepNosesOut(chest);
        var graphic = chest.AddChild("Graphic");
        AddPieces(graphic);
        graphic.AddChild("Glints", new Vector3(0, ChestMeshes.Rim, ChestMeshes.Depth / 2)).Add(FindBuilder.Glints(Color.Hex(0xFFE9A0), 0.4f, new Spread(0.8f, 1.6f), rate: 1));
        // Opening is set after Chest, being declared below it, so this builder finds it only when
        // it runs after both have been set.
        chest.Add(new Chest { GraphicGO = graphic, Height = 0.8f, openingVFX = Opening });
    });

    /// <summary>The lid flies open, light and coins come out, and the empty chest sinks away.</summary>
    public static Template Opening { get; } = new("Chest opens", static root =>
    {
        root.Add(new VFXEffect { useFullHeirarchy = true, poolLimit = 2 });
        var chest = root.AddChild("Chest");
        var lid = AddPieces(chest);
        // Whoever opens it on the run would run on through the lid, and its pack, too.
        KeepNosesOut(chest);
        (chest.Layer, lid.SceneObject.Layer) = (Layers.Obstacle, Layers.Obstacle);
        chest.Add(new BoxCollider { Center = new Vector3(0, ChestMeshes.Rim / 2, 0), Size = new Vector3(ChestMeshes.Width, ChestMeshes.Rim, ChestMeshes.Depth) });
        // Measured from the hinge, where the lid has its origin: the box reaches forward from
        // there over the whole depth, and swings up with the lid.
        lid.SceneObject.Add(new BoxCollider { Center = new Vector3(0, ChestMeshes.LidHeight / 2, ChestMeshes.Depth / 2), Size = new Vector3(ChestMeshes.Width, ChestMeshes.LidHeight, ChestMeshes.Depth) });
        // Meant to be the chest's body and not its lid, which is why AddPieces adds the body
        // first.
        var body = chest.FindInChildren<MeshRenderer>(inactive: true)!;
        root.Add(new Timeline(2.2f) { IsUnscaled = false, PlaysWhenEnabled = false }
            .Follow(new Curve((0, 0), (0.12f, 4), (0.45f, -118), (0.6f, -104), (0.75f, -110)), angle => lid.LocalRotation = Angles.FromEuler(angle, 0))
            .Follow(new Curve((1.6f, 1), (2.2f, 0)), size =>
            {
                // Stops short of zero, as a scale of zero cannot be inverted.
                chest.Transform.LocalScale = new Vector3(MathF.Max(size, 0.01f));
                body.Pressure = size;
            }));
        var light = root.AddChild("Light", new Vector3(0, ChestMeshes.Rim, 0));
        light.AddRipple(Color.Hex(0xFFE9A0), 3.2f, 0.7f, delay: 0.25f, isOnGround: true);
        // Nothing but the two bursts gives out sparks, and 14 and 10 make up the limit of 24, so a
        // larger burst needs a larger limit. The last are gone by 0.45 + 1.3 = 1.75 seconds,
        // before the timeline ends at 2.2.
        light.Add(new ParticleSystem
        {
            Material = EffectBuilder.Spark,
            IsInWorld = true,
            Shape = EmissionShape.Cone,
            ConeAngle = 28,
            ShapeSize = new Vector3(0.3f),
            Rate = 0,
            Bursts = [new Burst(0.25f, 14), new Burst(0.45f, 10)],
            Limit = 24,
            Loops = false,
            Duration = 0.6f,
            Lifetime = new Spread(0.7f, 1.3f),
            Speed = new Spread(2.5f, 5),
            Force = new Vector3(0, -6, 0),
            Size = new Spread(0.2f, 0.45f),
            SizeOverLife = [1, 0.9f, 0],
            Color = Color.Hex(0xFFD45A),
            HasShadow = false,
        }).Transform.LocalRotation = Angles.FromEuler(-90, 0);
        root.AddSound([Sounds.Coin], 0.9f, pitch: 0.8f);
    });

    /// <summary>Whoever stands where it comes out of a heap gets out of the way, too.</summary>
    private static void KeepNosesOut(SceneObject chest) => chest.Add(new NavObstacle { Shape = NavObstacleShape.Box, Size = new Vector3(ChestMeshes.Width + (Room * 2), 1, ChestMeshes.Depth + (Room * 2)), Carves = true });

    /// <returns>The lid, which turns about its hinge.</returns>
    private static Transform AddPieces(SceneObject chest)
    {
        chest.AddChild("Body").Add(new MeshRenderer { Mesh = ChestMeshes.Body, Material = material, Pressure = 1 });
        // Placed on the upper back edge of the body, so that turning this object alone opens the
        // lid.
        var lid = chest.AddChild("Lid", new Vector3(0, ChestMeshes.Rim, -ChestMeshes.Depth / 2));
        lid.Add(new MeshRenderer { Mesh = ChestMeshes.Lid, Material = material });
        return lid.Transform;
    }
}

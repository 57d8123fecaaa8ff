using Shoalkin.Engine.Graphics;
using Tovik;

namespace Shoalkin.Content;

/// <summary>A ring of light around the feet of whoever the player's wolf would bite now.</summary>
public sealed class PreyRing : Component
{
    private const int Sides = 40;

    /// <summary>Grass and small waves of the ground do not hide it.</summary>
    private const float Height = 0.3f;

    private const float Depth = 0.12f;

    /// <summary>Seconds in which it closes around another animal.</summary>
    private const float CloseTime = 0.18f;

    /// <summary>How quickly it leans as the ground does, in a second.</summary>
    private const float TiltRate = 10;

    private static readonly Material light = new()
    {
        Name = "Prey ring",
        Shading = Shading.Unlit,
        Blend = Blend.Fade,
        IsTwoSided = true,
        Color = Color.Hex(0xFF6A4D),
        Texture = Texture.Paint(4, 32, static (_, y) => Color.White.WithAlpha(0.95f * MathF.Pow(1 - y, 1.6f))),
    };

    private static readonly Mesh band = MakeBand();

    private MeshRenderer ring = null!;
    private DamageTaker_Legacy? prey;
    private float seconds;

    protected override void OnCreate() => ring = SceneObject.Add(new MeshRenderer { Mesh = band, Material = light, HasShadow = false, Enabled = false });

    protected override void OnLateUpdate()
    {
        var quarry = PlayerSpawner_Legacy.Player.OrNull()?.DamageDealer.Quarry as NPCDamageTaker_Legacy;
        bool isNew = quarry != prey;
        if (isNew) { (prey, seconds) = (quarry, 0); }
        ring.Enabled = quarry is not null;
        if (quarry is null) { return; }
        seconds += Time.Delta;
        float closed = Smooth.Step(0, CloseTime, seconds);
        float radius = 0.35f + (1.5f * quarry.Npc.StateController.ScaledNavAgentRadius);
        float width = radius * (1.5f - (0.5f * closed)) * (1 + (0.03f * MathF.Sin(seconds * 5)));
        // On the ground and leaning with it, or on the water.
        var feet = quarry.Npc.GraphicGO.Transform.Position;
        if (quarry.Npc.WaterFinder.IsInWater) { feet.Y = MathF.Max(feet.Y, quarry.Npc.WaterFinder.WaterSurfaceY); }
        var tilt = QuaternionUtils.GetRotation(Vector3.UnitY, quarry.Npc.Graphic.GroundNormal, 180);
        Transform.SetPose(feet, Quaternion.Slerp(tilt, Transform.Rotation, isNew ? 0 : MathF.Exp(-TiltRate * Time.Delta)));
        Transform.LocalScale = new Vector3(width, 1, width);
    }

    /// <summary>Upright, and one metre from its middle.</summary>
    private static Mesh MakeBand()
    {
        var mesh = new Mesh { Name = "Band", Vertices = new Vector3[(Sides + 1) * 2], Normals = new Vector3[(Sides + 1) * 2], TextureCoordinates = new Vector2[(Sides + 1) * 2], Triangles = new int[Sides * 6] };
        for (int i = 0; i <= Sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sides);
            (mesh.Vertices[i * 2], mesh.Vertices[(i * 2) + 1]) = (new Vector3(sin, -Depth, cos), new Vector3(sin, Height, cos));
            mesh.Normals[i * 2] = mesh.Normals[(i * 2) + 1] = new Vector3(sin, 0, cos);
            mesh.TextureCoordinates[(i * 2) + 1] = new Vector2(0, 1);
            if (i == Sides) { break; }
            int[] square = [0, 2, 1, 1, 2, 3];
            for (int j = 0; j < 6; j++) { mesh.Triangles[(i * 6) + j] = (i * 2) + square[j]; }
        }
        return mesh;
    }
}

using Shoalkin.Engine.Graphics;
using Tovik;

namespace Shoalkin.Content;

/// <summary>A band of light that lies around an animal, on the ground and leaning with it, or on the water.</summary>
internal static class GroundRing
{
    private const int Sides = 40;

    /// <summary>Grass and small waves of the ground do not hide it.</summary>
    private const float Height = 0.3f;

    private const float Depth = 0.12f;

    /// <summary>Upright, and one metre from its middle.</summary>
    private static readonly Mesh band = MakeBand();

    /// <summary>Brightest at its foot.</summary>
    private static readonly Texture light = Texture.Paint(4, 32, static (_, y) => Color.White.WithAlpha(0.95f * MathF.Pow(1 - y, 1.6f)));

    public static MeshRenderer AddTo(SceneObject owner, string name, Color color) => owner.Add(new MeshRenderer
    {
        Mesh = band,
        Material = new Material
        {
            Name = name,
            Shading = Shading.Unlit,
            Blend = Blend.Fade,
            // Water and its foam would cover it.
            Queue = 3200,
            IsTwoSided = true,
            Color = color,
            Texture = light,
        },
        HasShadow = false,
        Enabled = false,
    });

    /// <param name="ring">What is laid down.</param>
    /// <param name="animal">In its middle.</param>
    /// <param name="radius">Metres.</param>
    /// <param name="lag">Share of its old slope that it keeps.</param>
    public static void Lay(Transform ring, NPC_Legacy animal, float radius, float lag = 0)
    {
        var feet = animal.GraphicGO.Transform.Position;
        bool isAfloat = animal.WaterFinder.IsInWater && animal.WaterFinder.WaterSurfaceY > feet.Y;
        if (isAfloat) { feet.Y = animal.WaterFinder.WaterSurfaceY; }
        var tilt = isAfloat ? Quaternion.Identity : QuaternionUtils.GetRotation(Vector3.UnitY, animal.Graphic.GroundNormal, 180);
        ring.SetPose(feet, Quaternion.Slerp(tilt, ring.Rotation, lag));
        ring.LocalScale = new Vector3(radius, 1, radius);
    }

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

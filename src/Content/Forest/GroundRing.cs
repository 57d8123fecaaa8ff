using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>A band of light around an animal that follows the ground up and down, and lies on the water.</summary>
internal sealed class GroundRing
{
    private const int Sides = 48;

    private const float Height = 0.3f;

    /// <summary>The share of it that is left at the sides.</summary>
    private const float LeastHeight = 0.2f;

    /// <summary>By so much nearer to the eye than it looks, in metres: so grass does not hide it.</summary>
    private const float Nearness = 0.8f;

    /// <summary>Brightest at its foot.</summary>
    private static readonly Texture light = Texture.Paint(4, 32, static (_, y) => Color.White.WithAlpha(0.95f * MathF.Pow(1 - y, 1.6f)));

    /// <summary>Where its corners are, one metre from its middle.</summary>
    private static readonly Vector3[] corners = [.. Enumerable.Range(0, Sides + 1).Select(static i => new Vector3(MathF.Sin(i * MathF.Tau / Sides), 0, MathF.Cos(i * MathF.Tau / Sides)))];

    private readonly Mesh band = MakeBand();
    private readonly MeshRenderer renderer;

    public GroundRing(SceneObject owner, string name, Color color) => renderer = owner.Add(new MeshRenderer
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

    public void Hide() => renderer.Enabled = false;

    /// <param name="animal">In its middle.</param>
    /// <param name="radius">Metres.</param>
    /// <param name="way">By so much the ring is drawn out to one side, into a lane.</param>
    /// <param name="isFan">Only the part before the animal.</param>
    /// <param name="breadth">Across the animal it is only so much of its length wide.</param>
    public void Lay(NPC_Legacy animal, float radius, Vector3 way = default, bool isFan = false, float breadth = 1)
    {
        renderer.Enabled = true;
        var feet = animal.GraphicGO.Transform.Position;
        renderer.Transform.SetPose(feet, Quaternion.Identity);
        var ground = Terrain.Active.Current;
        // Whoever stands on a rock has its ring as far above the ground.
        float lift = ground is null ? 0 : MathF.Max(feet.Y - ground.HeightAt(feet), 0);
        float surface = animal.WaterFinder.IsInWater ? animal.WaterFinder.WaterSurfaceY - feet.Y : float.MinValue;
        // Around a hare a band as high as around a bear would be no ring but a wall.
        float height = Height * MathF.Min(radius, 1);
        var ahead = way.Normalized();
        var turn = Angles.FromEuler(0, animal.GraphicGO.Transform.Yaw);
        var eye = (Camera.Main is { } camera ? camera.Transform.Position : feet) - feet;
        // Behind the animal it would come before its legs.
        float leastNearness = MathF.Min(radius * breadth * 0.4f, Nearness);
        for (int i = 0; i <= Sides; i++)
        {
            var corner = isFan ? FanCorner(i, animal.Transform.Yaw) * radius
                : way == default ? Vector3.Transform(corners[i] * new Vector3(breadth, 1, 1) * radius, turn) : DrawOut(corners[i], radius, way, ahead);
            float foot = MathF.Max(ground is null ? 0 : ground.HeightAt(feet + corner) + lift - feet.Y, surface);
            float facing = Vector3.Dot(corner.Normalized(), ((eye - corner) with { Y = 0 }).Normalized());
            float nearness = float.Lerp(leastNearness, Nearness, Math.Clamp(facing * 4, 0, 1));
            // Where one looks along it, it would end in an upright edge.
            float top = foot + (height * MathF.Max(MathF.Abs(facing), LeastHeight));
            band.Vertices[i * 2] = Approach(corner with { Y = foot }, nearness);
            band.Vertices[(i * 2) + 1] = Approach(corner with { Y = top }, nearness);
        }
        band.Changed();

        // On the way to the eye, where it covers the same part of the picture.
        Vector3 Approach(Vector3 place, float nearness) => place + ((eye - place).Normalized() * nearness);
    }

    /// <summary>The same in open water.</summary>
    /// <param name="middle">Its place.</param>
    /// <param name="radius">Metres.</param>
    /// <param name="way">By so much the ring is drawn out to one side, into a lane.</param>
    public void Hang(Vector3 middle, float radius, Vector3 way = default)
    {
        renderer.Enabled = true;
        renderer.Transform.SetPose(middle, Quaternion.Identity);
        var ahead = way.Normalized();
        for (int i = 0; i <= Sides; i++)
        {
            var corner = way == default ? corners[i] * radius : DrawOut(corners[i], radius, way, ahead);
            band.Vertices[i * 2] = corner - new Vector3(0, Height / 2, 0);
            band.Vertices[(i * 2) + 1] = corner + new Vector3(0, Height / 2, 0);
        }
        band.Changed();
    }

    /// <summary>Out from the animal's middle, along the arc before it, and back.</summary>
    private static Vector3 FanCorner(int i, float yaw)
    {
        const float Straight = 6;
        float along = Math.Clamp((i - Straight) / (Sides - (2 * Straight)), 0, 1);
        var (sin, cos) = MathF.SinCos((yaw + (NPCDamageDealer_Legacy.Breadth * ((2 * along) - 1))) * Angles.ToRadians);
        return new Vector3(sin, 0, cos) * MathF.Min(MathF.Min(i, Sides - i) / Straight, 1);
    }

    /// <summary>Corners before and behind the animal go round the ends of the lane, all others stand along its sides.</summary>
    private static Vector3 DrawOut(Vector3 corner, float radius, Vector3 way, Vector3 ahead)
    {
        const float End = 0.8f;
        float along = Vector3.Dot(corner, ahead);
        var aside = (corner - (ahead * along)).Normalized() * radius;
        float beyond = MathF.Max((MathF.Abs(along) - End) / (1 - End), 0);
        float part = (Math.Clamp(along / End, -1, 1) + 1) / 2;
        return (way * part) + (ahead * MathF.CopySign(beyond * radius, along)) + (aside * MathF.Sqrt(MathF.Max(1 - (beyond * beyond), 0)));
    }

    private static Mesh MakeBand()
    {
        var mesh = new Mesh { Name = "Band", ChangesOften = true, Vertices = new Vector3[(Sides + 1) * 2], Normals = new Vector3[(Sides + 1) * 2], TextureCoordinates = new Vector2[(Sides + 1) * 2], Triangles = new int[Sides * 6] };
        for (int i = 0; i <= Sides; i++)
        {
            mesh.Normals[i * 2] = mesh.Normals[(i * 2) + 1] = corners[i];
            mesh.TextureCoordinates[(i * 2) + 1] = new Vector2(0, 1);
            if (i == Sides) { break; }
            int[] square = [0, 2, 1, 1, 2, 3];
            for (int j = 0; j < 6; j++) { mesh.Triangles[(i * 6) + j] = (i * 2) + square[j]; }
        }
        return mesh;
    }
}

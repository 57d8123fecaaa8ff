using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>A ring of old stones on a hill, which somebody has put up there long before the wolves.</summary>
internal static class StandingStones
{
    private const int Count = 9;

    /// <summary>No two neighbours are of one shape.</summary>
    private const int Kinds = 3;

    /// <summary>Metres from the middle of the ring.</summary>
    private const float Reach = 6.2f;

    /// <summary>How thick one is at each side of its middle, as a share of its size.</summary>
    public const float Width = 0.6f;

    public static void Build(Transform place, HeightField ground)
    {
        Matrix4x4[] stones = [.. Places(ground)];
        var ring = new SceneObject("Stone ring", place);
        var skin = new Material { Texture = Cobbles.Picture };
        for (int kind = 0; kind < Kinds; kind++)
        {
            var shape = Cobbles.Pillar(12, 16, kind + 2);
            Matrix4x4[] places = [.. stones.Where((_, i) => i % Kinds == kind)];
            ring.Add(new ScatterRenderer { Mesh = shape, FarMesh = Cobbles.Pillar(6, 8, kind + 2), FarFrom = 24, Material = skin, Places = places, VisibleRange = 130 });
            foreach (var stone in places)
            {
                Matrix4x4.Decompose(stone, out var size, out var lean, out var foot);
                var rock = new SceneObject("Standing stone", ring.Transform) { Layer = Layers.Obstacle, Tag = Tags.Stone };
                rock.Transform.SetPose(foot, lean);
                rock.Transform.LocalScale = size;
                rock.Add(new MeshCollider { Mesh = shape });
            }
        }
    }

    /// <summary>One lies where it fell.</summary>
    public static IEnumerable<Matrix4x4> Places(HeightField ground)
    {
        var random = new Random(82);
        for (int i = 0; i < Count; i++)
        {
            var (sin, cos) = MathF.SinCos((i + (0.3f * random.NextSingle())) * MathF.Tau / Count);
            var foot = ForestMap.OnGround(ground, ForestMap.StoneRing + (new Vector2(sin, cos) * Reach));
            // Who trod the path went between them.
            if (ForestMap.DistanceToPath(new Vector2(foot.X, foot.Z)) < 2.2f) { continue; }
            bool isFallen = i == 4;
            float lean = isFallen ? 1.28f : 0.16f * (random.NextSingle() - 0.5f);
            yield return Matrix4x4.CreateScale(0.8f + (0.2f * random.NextSingle()), 2.3f + (0.9f * random.NextSingle()), 0.5f + (0.12f * random.NextSingle()))
                * Matrix4x4.CreateRotationX(lean) * Matrix4x4.CreateRotationY(MathF.Atan2(sin, cos) + (0.4f * (random.NextSingle() - 0.5f)))
                * Matrix4x4.CreateTranslation(foot + new Vector3(0, isFallen ? -0.25f : 0, 0));
        }
    }
}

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

    public static void Build(Transform place, HeightField ground)
    {
        Matrix4x4[] stones = [.. Places(ground)];
        var ring = new SceneObject("Stone ring", place);
        var skin = new Material { Texture = Cobbles.Picture };
        for (int kind = 0; kind < Kinds; kind++)
        {
            ring.Add(new ScatterRenderer { Mesh = Cobbles.Pillar(12, 16, kind + 2), FarMesh = Cobbles.Pillar(6, 8, kind + 2), FarFrom = 24, Material = skin, Places = [.. stones.Where((_, i) => i % Kinds == kind)], VisibleRange = 130 });
        }
        foreach (var stone in stones)
        {
            var rock = new SceneObject("Standing stone", ring.Transform) { Layer = Layers.Obstacle, Tag = Tags.Stone };
            rock.Transform.SetPose(stone.Translation, Quaternion.CreateFromRotationMatrix(Matrix4x4.CreateScale(1 / Width(stone)) * stone));
            rock.Add(new BoxCollider { Size = new Vector3(1.5f, 1.4f, 1.5f) * new Vector3(Width(stone), new Vector3(stone.M21, stone.M22, stone.M23).Length(), new Vector3(stone.M31, stone.M32, stone.M33).Length()) });
        }

        static float Width(Matrix4x4 stone) => new Vector3(stone.M11, stone.M12, stone.M13).Length();
    }

    /// <summary>One lies where it fell.</summary>
    private static IEnumerable<Matrix4x4> Places(HeightField ground)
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

/*
 * Builds a scene of generated ground, rocks, water and light in which the player is spawned. Build
 * sets up the core objects and the scene's installer first, then the ground, since the rocks read
 * their heights from it. The spawner is in place before Start is added, because Start asks
 * PlayerSpawner.Instance to spawn when it begins.
 */
using Shoalkin.Content;

namespace Shoalkin.Gallery;

/// <summary>The real player on hills, cliffs and among rocks, to be swum.</summary>
internal static class SwimPage
{
    private const float Side = 200;

    public static void Build(Scene scene)
    {
        FrameOrder.Apply();
        CoreObjects.Build();
        var context = new SceneObject("Scene");
        context.Add<SceneContext>();
        context.Add<MainSceneInstaller>();

        var ground = AddGround();
        AddRocks(ground, new Random(3));
        new SceneObject("Water").Add(new Sea { SurfaceHeight = 40 });
        new SceneObject("Sun").Add(new Light { Kind = LightKind.Sun }).Transform.Rotation = Angles.FromEuler(62, 40);

        var point = new SceneObject("Cave");
        point.Transform.Position = new Vector3(0, 30, 0);
        point.Add(new Cave { PlayerSpawnPoint = point.Add<PlayerSpawnPoint>() });
        PlayerBody.AddSpawner();
        new SceneObject("Start").Add<Start>();
    }

    private static Terrain AddGround()
    {
        var sand = Texture.Paint(256, 256, (x, y) => Color.Hex(0xE9D8AE) * (0.75f + (0.1f * MathF.Sin(y * MathF.Tau / 32)) + (Noise.At(x * 0.2f, y * 0.2f) * 0.2f)));
        const float cell = 1;
        // One more point than cells, so that both edges are covered: 200 cells need 201 points.
        int points = (int)(Side / cell) + 1;
        var field = new HeightField(points, points, cell);
        for (int row = 0; row < points; row++)
        {
            for (int column = 0; column < points; column++)
            {
                var place = new Vector2(column, row) * cell;
                float hills = Noise.Rough(place.X * 0.03f, place.Y * 0.03f) * 14;
                // Rises from 0 at X 130 to the full 9 at X 134, which is 30 to 34 in the world
                // once the ground is centred below.
                float cliff = Math.Clamp((place.X - 130) / 4, 0, 1) * 9;
                field[column, row] = 6 + hills + cliff;
            }
        }
        var ground = new SceneObject("Ground") { Layer = Layers.Ground, Tag = Tags.Ground };
        ground.Transform.Position = new Vector3(-Side / 2, 0, -Side / 2);
        return ground.Add(new Terrain { Field = field, Layers = [new GroundLayer(sand, 6, Color.White)] });
    }

    private static void AddRocks(Terrain ground, Random random)
    {
        var mesh = Shapes.Ball(14, p => p * new Vector3(1, 0.8f, 1) * (0.45f + (Noise.Rough((p.X * 1.5f) + 9, (p.Y * 1.5f) + 4, (p.Z * 1.5f) + 2) * 1.1f)), (_, n) => Color.Lerp(Color.Hex(0x8E7F86), Color.Hex(0xE6D9B4), n.Y));
        for (int i = 0; i < 90; i++)
        {
            var place = new Vector3((random.NextSingle() - 0.5f) * 150, 0, (random.NextSingle() - 0.5f) * 150);
            // Keeps the middle free, above which the cave's spawn point hangs. A skipped turn adds
            // no rock, so there can be fewer than 90.
            if (place.Length() < 8) { continue; }
            // The product of two random numbers favours small rocks: 0.5 and 0.5 give 2.3, and the
            // size stays below 6.8.
            float size = 0.8f + (random.NextSingle() * random.NextSingle() * 6);
            place.Y = ground.HeightAt(place) + (size * 0.1f);
            var rock = new SceneObject("Rock") { Layer = Layers.Obstacle };
            rock.Transform.SetPose(place, Angles.FromEuler(0, random.NextSingle() * 360));
            rock.Transform.LocalScale = new Vector3(size);
            rock.Add(new MeshRenderer { Mesh = mesh });
            rock.Add(new MeshCollider { Mesh = mesh });
        }
    }

    private sealed class Start : Component
    {
        protected override void OnStart() => PlayerSpawner.Instance.Spawn();
    }
}

using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>What the wolf digs in: four kinds of heaps, what is in them, and how many there are.</summary>
public static class ForestHeaps
{
    /// <summary>Metres from which one can dig in a heap: whoever comes up to it can, and takes the last steps by itself.</summary>
    internal const float Reach = 4.6f;

    private static readonly Material clod = new()
    {
        Name = "Clod",
        Blend = Blend.Fade,
        Texture = Texture.Paint(32, 32, static (x, y) => PaintClod(new Vector2((x * 2) - 1, 1 - (y * 2)))),
    };

    /// <param name="managers">Each manager is a child of it.</param>
    internal static void Tune(SceneObject managers)
    {
        var manager = managers.AddChild(nameof(HeapManager)).Add(new HeapManager
        {
            InteractionRange = Reach,
            GraphicRange = 70,
            digExperience = new(50),
            appearDisappearScaleEffect = true,
            DigMaximum = 25,
            DigDisappearTime = 1.2f,
            DropResources = [new(ResourceType.Coin, 3, 100), new(ResourceType.Coin, 3, 40), new(ResourceType.Scroll, 1, 6), new(ResourceType.Key, 1, 8)],
        });
        Add(HeapType.Sand, HeapMeshes.Sand(), Color.Hex(0xD8C088), complexity: 0.6f, chest: 10);
        Add(HeapType.Ground, HeapMeshes.Earth(), Color.Hex(0x6E4E34), complexity: 0.8f, chest: 15);
        Add(HeapType.Stick, HeapMeshes.Sticks(), Color.Hex(0xA07A3C), complexity: 0.7f, chest: 12, new DropResource(ResourceType.Scroll, 1, 8));
        Add(HeapType.Stone, HeapMeshes.Stones(), Color.Hex(0x9A948A), complexity: 1.2f, chest: 22, new DropResource(ResourceType.Coin, 3, 60));

        void Add(HeapType type, Mesh mesh, Color dust, float complexity, float chest, params List<DropResource> extra)
        {
            // The first heaps come into the first picture.
            BackgroundThreads.Run(() => MeshCollider.Prepare(mesh)).Forget();
            manager.SceneObject.AddChild(type.ToString()).Add(new HeapTemplate
            {
                objectTemplate = MakeTemplate(mesh, dust),
                Type = type,
                Complexity = complexity,
                ChestChance = chest,
                DropResourcesAdd = extra,
            });
        }
    }

    /// <summary>Needs spawn points and <see cref="SpawnBounds"/> in its scene.</summary>
    public static HeapSpawner AddSpawner()
    {
        var spawner = new SceneObject("Heaps");
        spawner.AddChild("Spawned");
        spawner.AddChild("Pool");
        return spawner.Add(new HeapSpawner
        {
            minimum = 8,
            maximum = 24,
            spawnPointCooldown = 180,
            heapPriorities = [new(HeapType.Ground, 14), new(HeapType.Stick, 12), new(HeapType.Stone, 8), new(HeapType.Sand, 6)],
            spawnSurfaceLayerMask = LayerMask.Of(Layers.Ground),
            spawnSurfaceTags = [Tags.Ground],
        });
    }

    /// <summary>Earth that flies out between the hind legs.</summary>
    internal static VFXEffect AddDiggingEffect(SceneObject helpers)
    {
        var effect = helpers.AddChild("Digging", new Vector3(0, 0.3f, 0.7f));
        effect.AddChild("Earth").Add(Clods(Color.Hex(0x6E4E34), new Spread(3.4f, 6.4f))).Transform.LocalRotation = Angles.FromEuler(-34, 180);
        effect.AddSound(WolfSounds.Digging);
        effect.FindInChildren<AudioSource>()!.Loop = true;
        return effect.Add(new VFXEffect { loop = true });
    }

    private static Template MakeTemplate(Mesh mesh, Color dust) => new(mesh.Name, root =>
    {
        root.Layer = Layers.Obstacle;
        var graphic = root.AddChild("Graphic");
        graphic.Add(new MeshRenderer { Mesh = mesh, Material = HeapMeshes.Material });
        root.Add(new MeshCollider { Mesh = mesh });
        // Whoever walks by itself goes around it.
        root.Add(new NavObstacle { Radius = mesh.Bounds.Size.X * 0.4f, Height = 2, Carves = true });
        var cloud = root.AddChild("Dust", new Vector3(0, 0.3f, 0));
        var clods = Clods(dust, new Spread(1.2f, 3));
        (clods.Loops, clods.Rate, clods.Bursts, clods.ConeAngle) = (false, 0, [new Burst(0, 26)], 60);
        cloud.AddChild("Clods").Add(clods).Transform.LocalRotation = Angles.FromEuler(-90, 0);
        cloud.Add<VFXEffect>();
        root.Add(new Heap { GraphicGO = graphic });
    });

    /// <summary>A lump with corners, lit from above, and crumbs that come off it.</summary>
    private static Color PaintClod(Vector2 place)
    {
        float turn = MathF.Atan2(place.Y, place.X);
        float edge = 0.62f + (0.1f * MathF.Sin((turn * 3) + 1)) + (0.08f * MathF.Sin((turn * 5) + 4));
        float lump = (edge - place.Length()) * 9;
        float crumbs = (0.12f - MathF.Min(Vector2.Distance(place, new Vector2(0.74f, 0.42f)), Vector2.Distance(place, new Vector2(-0.6f, -0.7f)))) * 12;
        float light = 0.86f + (0.34f * place.Y) + (0.4f * (Noise.At(new Vector3(place * 3.4f, 5)) - 0.5f));
        return (Color.White * Math.Clamp(light, 0.3f, 1)) with { A = Math.Clamp(MathF.Max(lump, crumbs), 0, 1) };
    }

    private static ParticleSystem Clods(Color color, Spread speed) => new()
    {
        Material = clod,
        IsInWorld = true,
        Shape = EmissionShape.Cone,
        ShapeSize = new Vector3(0.25f),
        ConeAngle = 20,
        Rate = 110,
        Limit = 90,
        Lifetime = new Spread(0.5f, 0.9f),
        Speed = speed,
        Force = new Vector3(0, -9, 0),
        Size = new Spread(0.04f, 0.13f),
        SizeOverLife = [1, 1, 0.7f],
        IsTurned = true,
        Spin = new Spread(-500, 500),
        Color = color,
        HasShadow = false,
    };
}

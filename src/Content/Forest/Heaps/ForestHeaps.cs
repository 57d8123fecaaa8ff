/*
 * Builds what digging needs in the scene: the kinds of heap with their drops, the spawner that
 * sets them out, and the effect of flying earth. Tune makes one HeapManager and hangs a
 * HeapTemplate for each kind below it, whose scene object MakeTemplate puts together from a
 * HeapLook. AddSpawner is called apart from that and names the same four types with their
 * priorities. The digging effect and the dust of a heap both take their particles from Clods,
 * which share one painted material.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>What the wolf digs in: four kinds of heaps, what is in them, and how many there are.</summary>
public static class ForestHeaps
{
    /// <summary>Metres from which one can dig in a heap: whoever comes up to it can, and takes the last steps by itself.</summary>
    internal const float Reach = 4.6f;

    /// <summary>
    /// Given x and y from 0 to 1, this puts the middle of the picture at zero and turns y over, so
    /// that up is positive. PaintClod counts on that when it lights lumps from above.
    /// </summary>
    private static readonly Material clod = new()
    {
        Name = "Clod",
        Blend = Blend.Fade,
        Texture = Texture.Paint(64, 64, static (x, y) => PaintClod(new Vector2((x * 2) - 1, 1 - (y * 2)))),
    };

    /// <param name="managers">Each manager is a child of it.</param>
    internal static void Tune(SceneObject managers)
    {
        // These values hold for the four kinds alike. The local Add below uses this variable, so
        // the manager has to be there before the first call.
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
        // Each look is built here, once, and the template's callback only holds on to it, so that
        // heaps made from one template share their meshes.
        Add(HeapType.Sand, HeapLooks.Sand(), Color.Hex(0xD8C088), complexity: 0.6f, chest: 10);
        Add(HeapType.Ground, HeapLooks.Earth(), Color.Hex(0x5A4230), complexity: 0.8f, chest: 15);
        Add(HeapType.Stick, HeapLooks.Sticks(), Color.Hex(0xA07A3C), complexity: 0.7f, chest: 12, new DropResource(ResourceType.Scroll, 1, 8));
        Add(HeapType.Stone, HeapLooks.Stones(), Color.Hex(0x9A948A), complexity: 1.2f, chest: 22, new DropResource(ResourceType.Coin, 3, 60));

        // Who names no extra drops, as sand and earth do, hands over an empty list, not null.
        void Add(HeapType type, HeapLook look, Color dust, float complexity, float chest, params List<DropResource> extra)
        {
            manager.SceneObject.AddChild(type.ToString()).Add(new HeapTemplate
            {
                objectTemplate = MakeTemplate(look, dust),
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
        // The sound is added before its AudioSource is looked up: the other way round the search
        // would find none and setting Loop would throw.
        var effect = helpers.AddChild("Digging", new Vector3(0, 0.25f, -0.2f));
        // Add returns the particle system, so that the turn goes to the child "Earth" and leaves
        // the effect itself as it is.
        effect.AddChild("Earth").Add(Clods(Color.Hex(0x5A4230), new Spread(2.6f, 5.4f))).Transform.LocalRotation = Angles.FromEuler(-42, 180);
        effect.AddSound(WolfSounds.Digging);
        effect.FindInChildren<AudioSource>()!.Loop = true;
        return effect.Add(new VFXEffect { loop = true });
    }

    /// <summary>
    /// The collider's middle lies 1.4 m below the ground with a radius of 1.75 m, so that it rises
    /// 0.35 m above it and is about 1.05 m in radius at ground level (the root of 1.75² - 1.4²).
    /// </summary>
    private static Template MakeTemplate(HeapLook look, Color dust) => new(look.Mesh.Name, root =>
    {
        root.Layer = Layers.Obstacle;
        var graphic = root.AddChild("Graphic");
        // A child of the graphic, so it moves and scales with it. Heap gets both, to be able to
        // treat it by itself.
        var around = look.Show(graphic);
        // Low and round: whoever digs stands on it, with its paws in the earth.
        root.Add(new SphereCollider { Radius = 1.75f, Center = new Vector3(0, -1.4f, 0) });
        // Whoever walks by itself goes around it.
        root.Add(new NavObstacle { Radius = look.Mesh.Bounds.Size.X * 0.4f, Height = 2, Carves = true });
        var cloud = root.AddChild("Dust", new Vector3(0, 0.3f, 0));
        // The stream from Clods becomes a single puff: no rate and no loop, but 26 clods at once
        // in a wider cone, well below the limit of 130.
        var clods = Clods(dust, new Spread(1.2f, 3));
        (clods.Loops, clods.Rate, clods.Bursts, clods.ConeAngle) = (false, 0, [new Burst(0, 26)], 60);
        cloud.AddChild("Clods").Add(clods).Transform.LocalRotation = Angles.FromEuler(-90, 0);
        cloud.Add<VFXEffect>();
        root.Add(new Heap { GraphicGO = graphic, Around = around });
    });

    /// <summary>A lump that falls apart, lit from above, and crumbs that have come off it.</summary>
    private static Color PaintClod(Vector2 place)
    {
        var (cover, light) = (0f, 0f);
        // Middle and size of each lump, in a picture that goes from -1 to 1.
        foreach (var (middle, size) in (ReadOnlySpan<(Vector2, float)>)[(new(-0.06f, 0.02f), 0.58f), (new(0.3f, -0.24f), 0.34f), (new(0.74f, 0.46f), 0.16f), (new(-0.66f, -0.62f), 0.13f), (new(-0.6f, 0.66f), 0.09f)])
        {
            // Noise makes the size differ from place to place, which frays the outline.
            var away = (place - middle) / (size * (0.82f + (0.36f * Noise.At(new Vector3(place * 4.5f, 9)))));
            // 1 in the middle of the lump and 0 at its edge; what lies outside adds nothing.
            // Multiplied by size it is a distance again, so that large and small lumps fade over a
            // rim of the same breadth, about 1/14.
            float inside = 1 - away.Length();
            if (inside <= 0) { continue; }
            (cover, light) = (MathF.Max(cover, inside * size * 14), MathF.Max(light, 0.62f + (0.3f * away.Y) + (0.25f * inside)));
        }
        return (Color.White * Math.Clamp(light + (0.5f * (Noise.At(new Vector3(place * 8, 5)) - 0.5f)), 0.25f, 1)).WithAlpha(Math.Clamp(cover, 0, 1));
    }

    /// <summary>
    /// Makes a new system at each call, since MakeTemplate changes the one it gets. At 190 a second
    /// and about 0.7 seconds of life some 133 clods would be in the air, so a higher rate needs a
    /// higher limit, too.
    /// </summary>
    private static ParticleSystem Clods(Color color, Spread speed) => new()
    {
        Material = clod,
        IsInWorld = true,
        Shape = EmissionShape.Cone,
        ShapeSize = new Vector3(0.25f),
        ConeAngle = 24,
        Rate = 190,
        Limit = 130,
        Lifetime = new Spread(0.5f, 0.9f),
        Speed = speed,
        Force = new Vector3(0, -9, 0),
        Size = new Spread(0.03f, 0.17f),
        SizeOverLife = [1, 1, 0.7f],
        IsTurned = true,
        Spin = new Spread(-500, 500),
        Color = color,
        HasShadow = false,
    };
}

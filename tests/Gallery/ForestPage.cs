/*
 * Registers scenes that show trees, herbs, finds, chests, food and other things of the forest on a
 * flat ground. Each scene sets its things out around the middle, ahead of the origin, and ends
 * with Stand, which adds the air, the ground, the meter and the camera. FoodLooks gathers the
 * templates for both food scenes, and Row lays out the finds. Replay keeps the chests opening for
 * as long as the scene runs.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Gallery;

/// <summary>What grows in the forest, each kind for itself on plain ground.</summary>
internal static class ForestPage
{
    public static void AddTo(Dictionary<string, Action<Scene>> scenes)
    {
        scenes.Add("forest-trees", _ => Trees(9, 3.2f, 36, -6));
        scenes.Add("forest-finds", _ => Finds());
        scenes.Add("forest-chests", _ => Chests());
        scenes.Add("forest-butterflies", _ => ShowButterflies());
        scenes.Add("forest-trees-near", _ => Trees(6, 1.1f, 11, -14));
        scenes.Add("forest-herbs", _ => ShowHerbs());
        scenes.Add("forest-heaps", _ => Heaps());
        scenes.Add("forest-food", _ => Food());
        scenes.Add("forest-carried", _ => Carried());
    }

    private static Template[] FoodLooks()
    {
        // The managers are made inactive because only their templates are wanted, not a running
        // food system. For the same reason the search below has to include inactive objects.
        var managers = new SceneObject("Managers", active: false);
        managers.AddChild("Food").Add<FoodManager_Legacy>();
        ForestFood.Tune(managers);
        return [.. managers.FindAllInChildren<FoodTemplate_Legacy>(inactive: true).SelectMany(static kind => kind.objectTemplates)];
    }

    /// <summary>A wolf with each of them in its mouth.</summary>
    private static void Carried()
    {
        var looks = FoodLooks();
        for (int i = 0; i < looks.Length; i++)
        {
            // Four wolves to a row, and each further row 1.1 higher.
            var wolf = new SceneObject("Wolf") { Transform = { Position = new Vector3(((i % 4) - 1.5f) * 1.25f, i / 4 * 1.1f, 3.2f), Rotation = Angles.FromEuler(0, 120) } };
            var mouth = Beast.AddTo(wolf, ForestKinds.Wolf).Mouth;
            var food = looks[i].Create(prepare: static root => root.Get<Item>().Enabled = false);
            // The item is picked up first and then hung on the mouth, so it moves with the wolf's
            // head.
            food.Get<Item>().Pick(mouth);
            food.Transform.SetParent(mouth);
        }
        Stand(1.2f, 8);
    }

    /// <summary>All that a wolf can eat or carry, from 2.5, 8 and 25 metres.</summary>
    private static void Food()
    {
        var looks = FoodLooks();
        foreach (float distance in (ReadOnlySpan<float>)[2.5f, 8, 25])
        {
            for (int i = 0; i < looks.Length; i++)
            {
                // Side steps grow with the distance, so all three rows span the same angle of
                // view. The item is disabled while being prepared, so the piece is only on show.
                looks[i].Create(position: new Vector3((i - ((looks.Length - 1) / 2f)) * distance * 0.21f, 0, distance), prepare: static root => root.Get<Item>().Enabled = false);
            }
        }
        Stand(1.1f, 18);
    }

    private static void Finds()
    {
        // Keys and scrolls come in neighbouring pairs because Row picks the variant by odd or even
        // index; separated by one other thing, both would look the same.
        Row([FindLooks.Coin, FindLooks.Key, FindLooks.Key, FindLooks.Scroll, FindLooks.Scroll, FindLooks.Bag], 0.9f, new Vector3(0, FindLooks.Lift, 2.6f));
        Stand(1.1f, -6);
    }

    private static void ShowButterflies()
    {
        for (int i = 0; i < 12; i++)
        {
            // The column chooses the kind, so the three rows repeat the same four, one unit behind
            // each other.
            Butterflies.Kinds[i % 4].Create(position: new Vector3((i % 4) - 1.5f, 0, 1.5f + (i / 4))).Get<Butterfly>().Spawn();
        }
        Stand(1.3f, 12);
    }

    /// <summary>Closed from both sides, and three moments of one that opens.</summary>
    private static void Chests()
    {
        for (int i = 0; i < 5; i++)
        {
            var place = new Vector3((i - 2) * 1.7f, 0, 4.6f);
            // Numbers 0 and 1 are the closed chest from two sides; the other three open and are
            // turned like number 1.
            var chest = (i < 2 ? ChestLooks.Chest : ChestLooks.Opening).Create(
                position: place,
                rotation: Angles.FromEuler(0, i == 0 ? 20 : 200),
                // Without a spawner it has no sight to come into.
                prepare: static root => root.FindAllInChildren<Chest>().ForEach(static chest => chest.Enabled = false));
            // Delays of 0, 0.5 and 1 second keep the three apart, so they show different moments
            // of the same movement.
            if (i >= 2) { new SceneObject("Moment").Add(new Replay { Opening = chest.Get<VFXEffect>(), Delay = (i - 2) * 0.5f }); }
        }
        Stand(1.9f, 16);
    }

    private static void Row(Template[] things, float spacing, Vector3 middle)
    {
        for (int i = 0; i < things.Length; i++)
        {
            var thing = things[i].Create(position: middle + new Vector3((i - ((things.Length - 1) / 2f)) * spacing, 0, 0), rotation: Angles.FromEuler(0, 180));
            // Things without a Resource need no further dressing and stay as they were created.
            if (thing.Find<Resource>() is not { } find) { continue; }
            find.GraphicGO.Transform.LocalRotation = Angles.FromEuler(0, 0);
            find.GraphicGO.Add(new Rotator_XYZ { YRotation = true, ZRotation = false, YAngularSpeed = 10 });
            // Hides one of the two graphics: the key at index 1 keeps the first, the key at index
            // 2 the second.
            if (find is Key key) { (i % 2 == 0 ? key.graphic1GO : key.graphic2GO).SetActive(false); }
            if (find is Scroll scroll) { scroll.scrollIconRenderer.Material = FindLooks.Wax(i % 2 == 0 ? Color.Hex(0xFF8A2B) : Color.Hex(0x8FD8FF)); }
        }
    }

    private static void Trees(float spacing, float height, float distance, float pitch)
    {
        var trees = TreeList.Make();
        for (int i = 0; i < trees.Count; i++)
        {
            var tree = trees[i].Tree;
            Console.WriteLine($"{tree.Name}: {tree.Wood.Triangles.Length / 3} + {tree.Leaves.Triangles.Length / 3} triangles");
            // The trees stand side by side, centred on the camera. Each gets its place as a matrix
            // under an object of its own, which stays at the origin.
            var place = Matrix4x4.CreateTranslation((i - ((trees.Count - 1) / 2f)) * spacing, 0, distance);
            Woods.Show(new SceneObject(tree.Name).Transform, tree, [place]);
        }
        Stand(height, pitch);
    }

    private static void ShowHerbs()
    {
        var herbs = Undergrowth.List();
        for (int i = 0; i < herbs.Count; i++)
        {
            // Scaling comes first in the product, so it changes the herb and not its position.
            // Index 8 is column 2 of the second row: x -0.55, z 5.5.
            var place = Matrix4x4.CreateScale(herbs[i].Size.Most) * Matrix4x4.CreateTranslation(((i % 6) - 2.5f) * 1.1f, 0, 3.8f + (i / 6 * 1.7f));
            Undergrowth.Show(new SceneObject("Herbs").Transform, herbs[i], [place]);
        }
        Stand(1.3f, 14);
    }

    private static void Heaps()
    {
        HeapLook[] heaps = [HeapLooks.Earth(), HeapLooks.Sand(), HeapLooks.Sticks(), HeapLooks.Stones()];
        for (int i = 0; i < heaps.Length; i++)
        {
            heaps[i].Show(new SceneObject("Heap") { Transform = { Position = new Vector3((i - 1.5f) * 2.6f, 0, 6) } });
        }
        Stand(1.5f, 12);
    }

    /// <summary>
    /// Closes each scene. The height is that of the camera above the ground, and the camera stands
    /// at the origin looking along z, so things have to be placed at a positive z.
    /// </summary>
    private static void Stand(float height, float pitch)
    {
        var place = new SceneObject("Place").Transform;
        ForestAir.Build(place);
        var ground = new SceneObject("Ground");
        ground.Transform.Position = new Vector3(-100, 0, -100);
        // 101 points, 2 apart, span 200, and the shift by -100 puts the middle at the origin. The
        // field is left flat, so things at y 0 stand on the ground.
        ground.Add(new Terrain { Field = new HeightField(101, 101, 2), Layers = [new GroundLayer(GroundPictures.Turf(), 6, Color.Hex(0x9DB07A))] });
        new SceneObject("Meter").Add<Meter>();
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.SetPose(new Vector3(0, height, 0), Angles.FromEuler(pitch, 0));
    }
}

/// <summary>Plays an effect again and again.</summary>
internal sealed class Replay : Component
{
    public required VFXEffect Opening { get; init; }

    /// <summary>
    /// Counts down once. After that it stays below zero, and only the end of the effect decides
    /// when it plays again.
    /// </summary>
    public float Delay { get; set; }

    protected override void OnUpdate()
    {
        Delay -= Time.Delta;
        if (Delay > 0 || Opening.IsPlaying) { return; }
        Opening.Play();
    }
}

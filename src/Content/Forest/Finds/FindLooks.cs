/*
 * Puts together what a player sees of each find, and of the bag an ally gives. Coins, keys and
 * scrolls follow one pattern: a graphic object is made first, the meshes and the glitter go below
 * it, and AddFind then adds the component that makes it a find and is given that graphic. The bag
 * is a mesh and nothing else.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Coins, keys and scrolls as they lie about in the forest.</summary>
internal static class FindLooks
{
    /// <summary>Metres above the ground: over grass and fern, and before the wolf's nose.</summary>
    public const float Lift = 0.75f;

    private static readonly Material metal = new() { Name = "Key", Glow = 0.6f, Gloss = 1 };
    private static readonly Material paper = new() { Name = "Parchment", Glow = 0.45f };

    public static Template Coin { get; } = new("Coin", static coin =>
    {
        var graphic = coin.AddGraphic();
        Coins.AddLook(graphic, CoinMesh.Paw);
        coin.AddFind<Resource_Legacy>(ResourceType.Coin, graphic, CoinMesh.Radius * 2, Lift);
    });

    public static Template Key { get; } = new("Key", static key =>
    {
        var graphic = key.AddGraphic();
        var brass = AddModel(KeyMeshes.Ring, Color.Hex(0xFFD890, 0.5f));
        var silver = AddModel(KeyMeshes.Clover, Color.Hex(0xBFE4FF, 0.5f));
        // Both models are in the same place under the graphic; Key is given the two, to tell them
        // apart.
        var find = key.AddFind<Key>(ResourceType.Key, graphic, width: 0.5f, Lift);
        (find.graphic1GO, find.graphic2GO) = (brass, silver);

        SceneObject AddModel(Mesh mesh, Color glow)
        {
            var model = graphic.AddChild("Model");
            var body = model.AddChild("Key").Add(new MeshRenderer { Mesh = mesh, Material = metal });
            // Tilts the key and not the model around it, so the model keeps its own axes upright.
            body.Transform.LocalRotation = Angles.FromEuler(0, 0, 24);
            model.AddGlitter(body, glow, Color.White, KeyMeshes.Length / 2);
            return model;
        }
    });

    public static Template Scroll { get; } = new("Scroll", static scroll =>
    {
        var graphic = scroll.AddGraphic();
        var roll = graphic.AddChild("Roll").Add(new MeshRenderer { Mesh = ScrollMeshes.Roll, Material = paper });
        roll.Transform.LocalRotation = Angles.FromEuler(0, 0, 18);
        // A child of the roll, so that it shares its tilt and stays on the ribbon. It gets no
        // material here, but its renderer is passed to Scroll as the icon.
        var seal = roll.SceneObject.AddChild("Seal").Add(new MeshRenderer { Mesh = ScrollMeshes.Seal });
        graphic.AddGlitter(roll, Color.Hex(0xE8D8FF, 0.5f), Color.Hex(0xFFF4D8), ScrollMeshes.Length / 2);
        scroll.AddFind<Scroll>(ResourceType.Scroll, graphic, width: 0.6f, Lift).scrollIconRenderer = seal;
    });

    /// <summary>In which an ally hands over its thanks.</summary>
    public static Template Bag { get; } = new("Bag of thanks", static bag => bag.AddChild("Bag").Add(new MeshRenderer { Mesh = BagMesh.Full, Material = paper }));

    /// <summary>
    /// Makes a new material at each call, so whoever needs a colour again should keep the one it
    /// got.
    /// </summary>
    public static Material Wax(Color color) => new() { Name = "Seal", Color = color, Glow = 0.8f, Gloss = 0.8f };
}

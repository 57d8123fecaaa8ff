using System.Linq;
using System.Threading.Tasks;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// All that takes long to work out about the forest and needs no scene. It is the same at every start, so it can be made
/// while the window opens.
/// </summary>
[OutlivesWorld]
internal sealed class ForestPlan
{
    private static readonly object turn = new();
    private static Task<ForestPlan>? work;

    private ForestPlan()
    {
        var stands = Task.Run(TreeList.Make);
        var layers = Task.Run(ForestGround.PaintLayers);
        var bed = Task.Run(ForestGround.Bed);
        var earth = Task.Run(EarthWall.Picture.Prepare);
        Field = LandShape.Make();
        var crags = Task.Run(() => Crags.Carve(Field));
        var roots = Task.Run(() => BurrowRoots.Grow(Field));
        var herbs = Task.Run(() =>
        {
            Herbs = Undergrowth.List();
            HerbPlaces = Undergrowth.FindPlaces(Herbs, Field);
            Foam = [.. BrookFoam.Shape([.. Herbs.Zip(HerbPlaces).Where(static kind => kind.First.IsAtFalls).SelectMany(static kind => kind.Second)])];
        });
        var waters = Task.Run(() => WaterSurfaces.Shape(Field));
        Stands = stands.Result;
        var pictures = Task.Run(() => ParallelWork.For(0, Stands.Count, i => _ = Stands[i].Tree.Picture.Material.Texture!.Pixels));
        Trees = Woods.FindPlaces(Stands, Field);
        var mirror = pictures.ContinueWith(_ => WaterMirror.Paint(Field, Stands, Trees), TaskScheduler.Default);
        var shade = new TreeShade(Stands, Trees, ForestAir.SunDirection);
        Shade = shade.Paint();
        Cover = ForestGround.PaintCover(Field, shade);
        Tint = ForestGround.PaintTint(Field, Cover);
        for (int i = 0; i < Stands.Count; i++) { ForestGround.Darken(Tint, Field.CellSize, Stands[i].Tree, Trees[i]); }
        ForestGround.TellGloom(Cover, Tint, Shade);
        foreach (var mound in Burrows.Crags(Field)) { ForestGround.Darken(Tint, Field, mound); }
        Matrix4x4[] skirts = [.. Undergrowth.FindPlacesAtTrunks(Field, Stands, Trees), .. Undergrowth.FindPlacesAtStones(Field, StandingStones.Width, StandingStones.Places(Field))];
        Trees[0] = [.. Trees[0], .. Burrows.Oaks(Field)];
        Layers = layers.Result;
        Rocks = crags.Result;
        Roots = roots.Result;
        Waters = waters.Result;
        Mirror = mirror.Result;
        Bed = bed.Result;
        Task.WaitAll(herbs, pictures, earth);
        for (int i = 0; i < Herbs.Count; i++) { if (Herbs[i].IsAtTrunks) { HerbPlaces[i] = [.. skirts, .. Herbs.Zip(HerbPlaces).Where(static kind => kind.First.GrassAround > 0).SelectMany(kind => Undergrowth.FindPlacesAtStones(Field, kind.First.GrassAround, kind.Second))]; } }
    }

    public HeightField Field { get; }

    public IReadOnlyList<GroundLayer> Layers { get; }

    public Texture Cover { get; }

    /// <summary>What the colours of the ground are multiplied by where.</summary>
    public Texture Tint { get; }

    public IReadOnlyList<Stand> Stands { get; }

    /// <summary>Where the trees of each stand are.</summary>
    public Matrix4x4[][] Trees { get; }

    public IReadOnlyList<Herb> Herbs { get; private set; } = [];

    /// <summary>Where each of the herbs grows.</summary>
    public Matrix4x4[][] HerbPlaces { get; private set; } = [];

    public Texture Shade { get; }

    /// <summary>Rocks and burrows.</summary>
    public IReadOnlyList<Crags.Rock> Rocks { get; }

    /// <summary>Of the oaks on the burrows, seen from the middle of each floor.</summary>
    public IReadOnlyList<(Mesh Outside, Mesh Within)> Roots { get; }

    public IReadOnlyList<Mesh> Waters { get; }

    public IReadOnlyList<Mesh> Foam { get; private set; } = [];

    /// <summary>What the waters throw back.</summary>
    public Texture Mirror { get; }

    /// <summary>The stones below shallow water.</summary>
    public Texture Bed { get; }

    /// <summary>Null until the work is done.</summary>
    public static ForestPlan? Made => work is { IsCompletedSuccessfully: true } ? work.Result : null;

    /// <summary>Begins the work in the background, or tells of the work that was begun earlier.</summary>
    public static Task<ForestPlan> Make()
    {
        lock (turn) { return work ??= Task.Run(static () => ReadyMade.Get("Forest", static () => new ForestPlan())); }
    }
}

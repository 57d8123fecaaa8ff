using System.Linq;
using System.Threading.Tasks;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// All that takes long to work out about the reef and needs no scene: the lie of the land, the rock, where everything
/// grows. It is the same at every start, so it can be made while the player is still in the menu.
/// </summary>
[OutlivesWorld]
internal sealed class ReefPlan
{
    private static readonly object turn = new();
    private static Task<ReefPlan>? work;

    private ReefPlan()
    {
        var plants = ParallelWork.Run(PlantList.Make);
        var stone = ParallelWork.Run(static () => Sandstone.Hewn.Pixels);
        Field = GroundShape.Make();
        // What it remembers of every place is needed for the plan alone.
        var rock = new RockMass(Field, [.. Landmarks.Stones(Field), .. Caves.Stones(Field), .. Vents.Stones(Field), .. Overhangs.Stones(Field), .. Boulders.Stones(Field)]);
        var layers = ParallelWork.Run(Ground.PaintLayers);
        var cover = ParallelWork.Run(() => Ground.PaintCover(Field, rock));
        var tint = ParallelWork.Run(() => Ground.PaintTint(Field));
        var smallLife = ParallelWork.Run(() => SmallLife.Settle(rock));
        var ruin = ParallelWork.Run(() => Colonnade.Raise(Field));
        var gardeners = ParallelWork.Run(() => Gardens.PlantGround(plants.Result, rock));
        Blocks = Rocks.Carve(rock);
        Plants = plants.Result;
        Layers = layers.Result;
        Cover = cover.Result;
        Tint = tint.Result;
        Ruin = ruin.Result;
        SmallLife = smallLife.Result;
        Copies = Gardens.PlantRocks(Plants, gardeners.Result, [.. Blocks, .. Ruin.Select(static stone => stone.ToRock())]);
        Ground.AddLight(Tint, Plants, Copies);
        stone.Wait();
    }

    public HeightField Field { get; }

    public IReadOnlyList<GroundLayer> Layers { get; }

    public Texture Cover { get; }

    public Texture Tint { get; }

    public IReadOnlyList<RockBlock> Blocks { get; }

    /// <summary>What is left of the colonnade.</summary>
    public IReadOnlyList<HewnStone> Ruin { get; }

    public SmallLife SmallLife { get; }

    public IReadOnlyList<Plant> Plants { get; }

    /// <summary>Where each of the plants stands.</summary>
    public Matrix4x4[][] Copies { get; }

    /// <summary>Begins the work in the background, or tells of the work that was begun earlier.</summary>
    public static Task<ReefPlan> Make()
    {
        lock (turn) { return work ??= ParallelWork.Run(Work); }
    }

    private static ReefPlan Work()
    {
        var plan = ReadyMade.Get("Reef", static () => new ReefPlan());
        // Somebody who is on the way to the reef will wait for a better moment.
        if (!BackgroundThreads.IsHurried) { GarbageCollection.Sweep(); }
        return plan;
    }
}

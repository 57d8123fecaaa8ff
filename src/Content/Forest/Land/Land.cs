/*
 * Turns a finished forest plan into scene objects: ground, trees, rocks, water, burrows, light,
 * sounds and undergrowth, all below one parent. Prepare starts the slow planning ahead of time,
 * and Build waits for its result. Order matters in Build: what blocks walkers comes first, then
 * the navigation mesh, then the markers, and last the herbs, which make room for heaps and chests.
 */
using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The ground of the forest and what stands on it.</summary>
internal static class Land
{
    /// <summary>Begins in the background with what takes long.</summary>
    public static void Prepare()
    {
        BackgroundThreads.Hurry();
        ForestPlan.Make();
    }

    /// <summary>Builds all of it below an object that stands in the middle of the world.</summary>
    public static void Build(SceneObject forest)
    {
        Prepare();
        var plan = ForestPlan.Make().Result;
        var place = forest.Transform;
        var ground = new SceneObject("Ground", place) { Layer = Layers.Ground, Tag = Tags.Ground };
        // Half a side back on both axes, so that the middle of the field lies at the middle of the
        // world.
        ground.Transform.Position = new Vector3(-ForestMap.Side / 2, 0, -ForestMap.Side / 2);
        ground.Add(new Terrain { Field = plan.Field, Layers = plan.Layers, Cover = plan.Cover, Tint = plan.Tint });

        var trunks = new SceneObject("Trunks", place).Transform;
        // Trees[i] holds the places of Stands[i]; Hideouts relies on the same index.
        foreach (var (i, stand) in plan.Stands.Index())
        {
            Woods.Show(place, stand.Tree, plan.Trees[i]);
            Woods.AddColliders(trunks, stand.Tree, plan.Trees[i]);
        }
        // The first stand lends its bark to fallen trees and burrows, so another order of stands
        // changes both.
        FallenTrees.Build(place, plan.Field, plan.Stands[0].Tree.Bark);
        Crags.Build(place, plan.Rocks);
        StandingStones.Build(place, plan.Field);
        LandWater.Build(place, plan.Field);
        WaterSurfaces.Build(place, plan.Waters, plan.Foam, plan.Mirror, plan.Bed);
        LandBorder.Build(place);
        Burrows.Furnish(place, plan.Field, plan.Stands[0].Tree.Bark, plan.Roots);
        Sunbeams.Build(place, plan.Field, plan.Shade);
        Swallows.Build(place, plan.Field);
        // Pollen in the sun. Higher up, before the sky, it would look like faults in the picture.
        Specks.AddTo(new SceneObject("Pollen", place), Color.Hex(0xFFF0B8, 0.5f), height: 4);
        ForestNoises.Build(place, plan.Field);
        BakeNavigation(forest);
        var (heaps, chests) = LandMarkers.Build(plan);
        foreach (var (i, herb) in plan.Herbs.Index())
        {
            // Written back, so that the plan holds the places that are shown.
            plan.HerbPlaces[i] = Undergrowth.MakeRoom(herb, plan.HerbPlaces[i], heaps, chests);
            Undergrowth.Show(place, herb, plan.HerbPlaces[i]);
        }
        MapPainter.PaintSoon(ForestPicture.Texture);
    }

    private static void BakeNavigation(SceneObject forest)
    {
        // These blocks stand only while the mesh is baked: it leaves the falls out, and no block
        // remains afterwards.
        SceneObject[] falls = [.. Waterfall.All.Select(fall => fall.Block(forest.Transform))];
        forest.Add(new NavSurface
        {
            Layers = Layers.Solid | LayerMask.Of(Layers.Border),
            Settings = new NavSettings { AgentRadius = 0.5f, AgentHeight = 1.6f, StepHeight = 0.3f, MaxSlope = 42, CellSize = LandShape.CellSize / 2, SmallestIsland = 2000 },
        });
        forest.Add(new NavMeshBaker { WaterLayer = Layers.Obstacle, WaterYOffset = -0.7f }).Bake();
        foreach (var fall in falls) { fall.DestroyNow(); }
    }
}

using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The ground of the forest and what stands on it.</summary>
internal static class Land
{
    /// <summary>Begins in the background with what takes long.</summary>
    public static void Prepare()
    {
        Toil.Hurry();
        ForestPlan.Make();
    }

    /// <summary>Builds all of it below an object that stands in the middle of the world.</summary>
    public static void Build(SceneObject forest)
    {
        Prepare();
        var plan = ForestPlan.Make().Result;
        var place = forest.Transform;
        var ground = new SceneObject("Ground", place) { Layer = Layers.Ground, Tag = Tags.Ground };
        ground.Transform.Position = new Vector3(-ForestMap.Side / 2, 0, -ForestMap.Side / 2);
        ground.Add(new Terrain { Field = plan.Field, Layers = plan.Layers, Cover = plan.Cover });

        foreach (var (i, stand) in plan.Stands.Index()) { Woods.Show(place, stand.Tree, plan.Trees[i]); }

        var bounds = new SceneObject("Bounds", place);
        bounds.Transform.LocalScale = new Vector3(ForestMap.Reach * 2);
        bounds.Add<SpawnBounds>();
        forest.Add(new NavSurface { Layers = Layers.Solid }).SceneObject.Add<NavMeshBaker>().Bake();
    }
}

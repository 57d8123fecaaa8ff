using System.Linq;

namespace Shoalkin.Content;

/// <summary>
/// Young spruces whose boughs reach the ground. Whoever leaves the forest slips away below the nearest one: it is a long way to
/// the burrows for those who walk, and nothing can be done with them meanwhile.
/// </summary>
internal static class Hideouts
{
    /// <summary>Metres between two of them.</summary>
    private const float Spacing = 24;

    public static void AddMarkers(Transform markers, ForestPlan plan)
    {
        var chosen = new List<Vector2>();
        var way = new NavPath();
        var burrow = ForestMap.OnGround(plan.Field, Burrows.Plans[0].Place);
        int stand = plan.Stands.Index().First(static entry => entry.Item.Tree.Name == TreeList.YoungSpruce).Index;
        // The largest hide most.
        foreach (var tree in plan.Trees[stand].OrderByDescending(static tree => tree.M22))
        {
            var place = new Vector2(tree.M41, tree.M43);
            bool isWanted = ForestMap.DistanceFromMiddle(place) < ForestMap.Reach - 3
                && !BossLand.Contains(place, 4)
                && chosen.TrueForAll(other => Vector2.Distance(other, place) > Spacing)
                && Navigation.FindPath(burrow, tree.Translation, 1 << NavAreas.Walkable, way)
                && way.Status == PathStatus.Complete;
            if (!isWanted) { continue; }
            chosen.Add(place);
            var hideout = new SceneObject("Hideout", markers);
            hideout.Transform.Position = tree.Translation;
            var boughs = hideout.AddChild("Boughs");
            boughs.Transform.LocalScale = new Vector3(5);
            hideout.Add(new Cave
            {
                // No wolf wakes there.
                MinPlayerLevel = int.MaxValue,
                PlayerSpawnPoint = hideout.AddChild("Player spawn point", new Vector3(0, 1, 0)).Add<PlayerSpawnPoint>(),
                NPCEscapeStartPoint = boughs,
                NPCEscapeEndPoint = hideout.AddChild("Depth", new Vector3(0, -2, 0)),
            });
        }
    }
}

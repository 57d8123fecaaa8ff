using System.Linq;

namespace Shoalkin.Content;

/// <summary>
/// Young spruces whose boughs reach the ground. Whoever leaves the forest slips away below the nearest one: it is a long way to
/// the burrows for those who walk, and nothing can be done with them meanwhile. A beaten wolf wakes beside one.
/// </summary>
internal static class Hideouts
{
    public const string Name = "Hideout";

    /// <summary>Metres from the trunk to a wolf that lies beside it.</summary>
    private const float Bed = 3.4f;

    /// <summary>Metres from there to the eye behind the wolf, which sees nothing within boughs.</summary>
    private const float Eye = 5;

    /// <summary>Metres between two of them.</summary>
    private const float Spacing = 24;

    public static void AddMarkers(Transform markers, ForestPlan plan)
    {
        var ground = new OpenGround(ForestMap.Reach, 90, 1 << NavAreas.Walkable);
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
            var hideout = new SceneObject(Name, markers);
            hideout.Transform.Position = tree.Translation;
            var boughs = hideout.AddChild("Boughs");
            boughs.Transform.LocalScale = new Vector3(5);
            hideout.Add(new Cave
            {
                // Nobody begins there.
                MinPlayerLevel = int.MaxValue,
                PlayerSpawnPoint = AddBed(hideout, ground, plan.Field),
                NPCEscapeStartPoint = boughs,
                NPCEscapeEndPoint = hideout.AddChild("Depth", new Vector3(0, -2, 0)),
            });
        }
    }

    /// <summary>On the side with the most room, from where one looks along the boughs, but not along a slope: on its side the wolf would lie within that.</summary>
    private static PlayerSpawnPoint AddBed(SceneObject hideout, OpenGround ground, HeightField field)
    {
        var bed = hideout.AddChild("Player spawn point", new Vector3(0, 1, 0));
        float most = 0;
        for (int side = 0; side < 16; side++)
        {
            var outwards = Vector3.UnitZ.Rotate(side / 2 * 45, Vector3.UnitY);
            var view = Vector3.Cross(outwards, Vector3.UnitY) * (side % 2 == 0 ? 1 : -1);
            var place = hideout.Transform.Position + (outwards * Bed);
            float slope = MathF.Abs(Vector3.Dot(ForestMap.NormalAt(field, new Vector2(place.X, place.Z)), outwards));
            float room = (RoomAt(place) + RoomAt(place - (view * Eye))) * Smooth.Step(0.3f, 0.1f, slope);
            if (room <= most) { continue; }
            most = room;
            bed.Transform.SetPose(place + Vector3.UnitY, Angles.Look(view));
        }
        return bed.Add<PlayerSpawnPoint>();

        float RoomAt(Vector3 place)
        {
            float room = 0;
            while (room < 3 && ground.IsOpen(place, out var foot) && ground.HasRoom(foot, room + 0.5f)) { room += 0.5f; }
            return room;
        }
    }
}

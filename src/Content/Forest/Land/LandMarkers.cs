using System.Linq;

namespace Shoalkin.Content;

/// <summary>Where things appear and live in the forest.</summary>
internal static class LandMarkers
{
    /// <summary>Metres along the sides of a patrol zone.</summary>
    private const float ZoneSide = 16;

    /// <summary>No squad lives so near to the burrow where newcomers begin.</summary>
    private const float PeaceAroundStart = 34;

    /// <summary>Metres around the first den in which nobody mighty lives.</summary>
    private const float CalmAroundStart = 85;

    private static readonly OpenGround places = new(ForestMap.Reach - 8, 90, 1 << NavAreas.Walkable);

    /// <returns>The middles of the places where heaps may lie, and of those where chests may stand.</returns>
    public static (IReadOnlyList<Vector3> Heaps, IReadOnlyList<Vector3> Chests) Build(ForestPlan plan)
    {
        var ground = plan.Field;
        var markers = new SceneObject("Markers").Transform;
        AddBox<SpawnBounds>(markers, ForestMap.Reach);
        AddBox<MapBox>(markers, ForestMap.MapReach);
        Burrows.AddMarkers(markers, ground);
        Hideouts.AddMarkers(markers, plan);
        BossLand.AddMarkers(markers, ground, plan.Stands[1].Tree.Foliage);
        AddHabitats(Group("Habitats"));

        // Saved games know a chest by its place among the others.
        var chests = Group("Chest points");
        foreach (var place in Spread(33, 1.5f, 3))
        {
            var point = Add(chests, place, 1);
            if (!IsInWater(place)) { point.Add<ChestSpawnPoint>(); }
        }
        var food = Group("Food points");
        foreach (var place in Spread(14, 2.2f, 4))
        {
            Add(food, place, 5).Add(new FoodSpawnPoint_Legacy { ItemIdMask = FoodAt(ForestMap.WoodlandAt(new Vector2(place.X, place.Z))) });
        }
        var heaps = Group("Heaps");
        Matrix4x4[] bushes = [.. plan.Herbs.Index().Where(static herb => herb.Item.IsOffPaths).SelectMany(herb => plan.HerbPlaces[herb.Index])];
        foreach (var place in Spread(22, 2.2f, 5))
        {
            // A chest may come out of it.
            if (IsInWater(place)) { continue; }
            // One key is for both: there is never a doubt which is meant.
            if (chests.Children.Any(chest => (chest.Position - place).IsShorter(ForestChests.Reach + ForestHeaps.Reach))) { continue; }
            // Whoever digs would stand in a bush: the heap may lie two metres off, and the digger at any side of it.
            if (bushes.Any(bush => (bush.Translation - place).IsShorter(4.5f))) { continue; }
            Add(heaps, place, 4).Add(new HeapSpawnPoint { AllowedHeapsMask = HeapsAt(new Vector2(place.X, place.Z)) });
        }
        Spread<ButterflySpawnPoint>(Group("Butterfly points"), 44, 3, 6, 10);
        var finds = Group("Finds");
        foreach (var place in Spread(26, 0.6f, 7).Concat(ForestMap.Sights.SelectMany(Around)))
        {
            Add(finds, place + new Vector3(0, FindLooks.Lift, 0), 1).Add(new ResourceSpawnPoint_Legacy { isHardPlace = !places.HasRoom(place, 1.6f) });
        }
        Vector3[] dug = [.. heaps.Children.Select(static heap => heap.Position)];
        return (dug, [.. dug, .. chests.Children.Select(static chest => chest.Position)]);

        Transform Group(string name) => new SceneObject(name, markers).Transform;
    }

    /// <summary>Flowers want the sun and mushrooms trees; berries grow wherever the wood is thin.</summary>
    private static ItemTypeId FoodAt(Woodland wood)
    {
        float trees = wood.Oak + wood.Birch + wood.Pine + wood.Spruce;
        var kinds = ItemTypeId.None;
        if (wood.Meadow + wood.Swamp + (wood.Birch * 0.6f) > 0.4f) { kinds |= ItemTypeId.Flower; }
        if (wood.Birch + wood.Pine + wood.Swamp + (wood.Meadow * 0.6f) > 0.3f) { kinds |= ItemTypeId.Berries; }
        if (trees > 0.4f) { kinds |= ItemTypeId.Mushroom; }
        if (wood.Birch + wood.Pine + wood.Spruce > 0.3f) { kinds |= ItemTypeId.InedibleMushroom; }
        return kinds;
    }

    /// <summary>Sand lies where there is or was water, and boughs where there are trees.</summary>
    private static HeapType HeapsAt(Vector2 place)
    {
        if (LandShape.PondAt(place) < 1.8f || Brook.Nearest(place).Distance < 14) { return HeapType.Sand | HeapType.Stone; }
        return ForestMap.WoodlandAt(place).Meadow > 0.5f ? HeapType.Ground | HeapType.Stone : HeapType.Ground | HeapType.Stick;
    }

    private static void AddBox<T>(Transform markers, float reach) where T : Component, new()
    {
        var box = new SceneObject(typeof(T).Name, markers);
        box.Transform.Position = new Vector3(0, 20, 0);
        box.Transform.LocalScale = new Vector3(reach * 2, 60, reach * 2);
        box.Add<T>();
    }

    /// <summary>In its corners the ground goes on behind the border.</summary>
    private static IEnumerable<Vector3> Spread(float spacing, float room, int seed) => places.Spread(spacing, room, seed).Where(IsWithinBorder);

    /// <summary>Open ground on each side of a sight, as near to it as there is any.</summary>
    private static IEnumerable<Vector3> Around(Vector2 sight)
    {
        for (int side = 0; side < 3; side++)
        {
            for (float distance = 4; distance < 20; distance++)
            {
                var aside = Vector3.UnitZ.Rotate(side * 120, Vector3.UnitY) * distance;
                if (!places.IsOpen(new Vector3(sight.X, 0, sight.Y) + aside, out var place) || !places.HasRoom(place, 0.6f)) { continue; }
                yield return place;
                break;
            }
        }
    }

    private static bool IsInWater(Vector3 place) => Brook.LevelAt(new Vector2(place.X, place.Z)) > place.Y;

    private static bool IsWithinBorder(Vector3 place) => ForestMap.DistanceFromMiddle(new Vector2(place.X, place.Z)) < ForestMap.Reach - 2;

    private static void Spread<T>(Transform parent, float spacing, float room, int seed, float size) where T : Component, new()
    {
        foreach (var place in Spread(spacing, room, seed)) { Add(parent, place, size).Add<T>(); }
    }

    private static SceneObject Add(Transform parent, Vector3 place, float size)
    {
        var point = new SceneObject("Point", parent);
        point.Transform.Position = place;
        point.Transform.LocalScale = new Vector3(size);
        return point;
    }

    /// <summary>Each habitat has two zones side by side in the open.</summary>
    private static void AddHabitats(Transform parent)
    {
        var start = Burrows.Plans[0].Place;
        foreach (var place in Spread(28, 2, 38))
        {
            var level = new Vector2(place.X, place.Z);
            if (Vector2.Distance(level, start) < PeaceAroundStart || Burrows.DistanceTo(level) < 14) { continue; }
            // Nobody can be helped behind the thorns.
            if (BossLand.Contains(level, ZoneSide / 2)) { continue; }
            var habitat = new SceneObject("Habitat", parent);
            habitat.Transform.Position = place;
            AddZone(habitat, place);
            for (int i = 0; i < 8; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8);
                if (!places.IsOpen(place + (new Vector3(sin, 0, cos) * ZoneSide), out var beside) || !IsWithinBorder(beside) || BossLand.Contains(new Vector2(beside.X, beside.Z), ZoneSide / 2)) { continue; }
                AddZone(habitat, beside);
                break;
            }
            habitat.Add(new HabitatArea_Legacy { IsCalm = Vector2.Distance(level, start) < CalmAroundStart });
        }
    }

    private static void AddZone(SceneObject habitat, Vector3 middle)
    {
        var zone = habitat.AddChild("Patrol zone");
        zone.Transform.Position = middle;
        zone.Transform.LocalScale = new Vector3(ZoneSide, 6, ZoneSide);
        zone.Add<NPCPatrolZone>();
    }
}

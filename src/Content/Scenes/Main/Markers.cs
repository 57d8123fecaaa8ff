namespace Shoalkin.Content;

/// <summary>Where things appear and live.</summary>
internal static class Markers
{
    /// <summary>Metres between neighbouring places where plankton grows.</summary>
    private const float PlanktonSpacing = 24;

    public static void Build(HeightField ground)
    {
        var markers = new SceneObject("Markers").Transform;
        AddBox<SpawnBounds>(markers);
        AddBox<MapBox>(markers);
        Caves.AddMarkers(markers, ground);
        AddPlankton(new SceneObject("Plankton points", markers).Transform);
    }

    private static void AddBox<T>(Transform markers) where T : Component, new()
    {
        var box = new SceneObject(typeof(T).Name, markers);
        box.Transform.Position = new Vector3(0, ReefMap.SurfaceHeight / 2, 0);
        box.Transform.LocalScale = new Vector3(ReefMap.Reach * 2, ReefMap.SurfaceHeight, ReefMap.Reach * 2);
        box.Add<T>();
    }

    private static void AddPlankton(Transform parent)
    {
        foreach (var place in Spread(PlanktonSpacing, 31))
        {
            var point = new SceneObject("Plankton", parent);
            point.Transform.Position = place;
            point.Transform.LocalScale = new Vector3(6);
            point.Add<FoodSpawnPoint>();
        }
    }

    /// <summary>One point of open ground in each square of the map that has any.</summary>
    private static IEnumerable<Vector3> Spread(float spacing, int seed)
    {
        var random = new Random(seed);
        int count = (int)(ReefMap.Reach * 2 / spacing);
        for (int square = 0; square < count * count; square++)
        {
            var corner = new Vector2(square % count, square / count) * spacing - new Vector2(count * spacing / 2);
            for (int attempt = 0; attempt < 8; attempt++)
            {
                var place = corner + (new Vector2(0.15f + (random.NextSingle() * 0.7f), 0.15f + (random.NextSingle() * 0.7f)) * spacing);
                if (!Navigation.FindNearest(new Vector3(place.X, 0, place.Y), ReefMap.SurfaceHeight, out var hit)) { continue; }
                if (Vector2.Distance(place, new Vector2(hit.Position.X, hit.Position.Z)) > 0.1f) { continue; }
                yield return hit.Position;
                break;
            }
        }
    }
}

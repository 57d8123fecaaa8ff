namespace Shoalkin.Content;

/// <summary>Where things appear and live.</summary>
internal static class Markers
{
    /// <summary>Metres between neighbouring places where plankton grows.</summary>
    private const float PlanktonSpacing = 24;

    /// <summary>Food lies within this distance of its point, and nowhere where one could not get at it.</summary>
    private const float PlanktonReach = 2.8f;

    /// <summary>Metres between neighbouring places where coins lie.</summary>
    private const float CoinSpacing = 40;

    /// <summary>With less open ground around it, a coin's place is hard to get at.</summary>
    private const float CoinRoom = 1;

    private const int CoinsAtSight = 5;

    /// <summary>Metres between neighbouring habitats.</summary>
    private const float HabitatSpacing = 52;

    /// <summary>The same in the canyon, whose walls leave few places for them.</summary>
    private const float CanyonHabitatSpacing = 43;

    /// <summary>The same in the garden, which is full of rocks, and where newcomers look for their first fights.</summary>
    private const float GardenHabitatSpacing = 36;

    /// <summary>No squad lives so near to the cave where newcomers begin.</summary>
    private const float PeaceAroundStart = 40;

    /// <summary>From where whoever wakes in another cave is not heard at once.</summary>
    private const float PeaceAroundCaves = 14;

    /// <summary>Within this distance of it lies what the first quests ask for, and nobody whom a newcomer cannot stand up to.</summary>
    private const float CalmAroundStart = 140;

    /// <summary>Metres along the sides of a patrol zone.</summary>
    private const float ZoneSide = 30;

    /// <summary>The same in the canyon.</summary>
    private const float CanyonZoneSide = 16;

    /// <summary>The same in the garden.</summary>
    private const float GardenZoneSide = 18;

    private static readonly OpenGround places = new(ReefMap.Reach, ReefMap.SurfaceHeight);

    public static void Build(HeightField ground)
    {
        var markers = new SceneObject("Markers").Transform;
        AddBox<SpawnBounds>(markers, ReefMap.Reach);
        AddBox<MapBox>(markers, ReefMap.MapReach);
        Caves.AddMarkers(markers, ground);
        AddPlankton(new SceneObject("Plankton points", markers).Transform);
        var coins = new SceneObject("Coin points", markers).Transform;
        AddCoins(coins);
        AddTreasure(coins);
        AddHabitats(new SceneObject("Habitats", markers).Transform);
    }

    private static void AddBox<T>(Transform markers, float reach) where T : Component, new()
    {
        var box = new SceneObject(typeof(T).Name, markers);
        box.Transform.Position = new Vector3(0, ReefMap.SurfaceHeight / 2, 0);
        box.Transform.LocalScale = new Vector3(reach * 2, ReefMap.SurfaceHeight, reach * 2);
        box.Add<T>();
    }

    private static void AddPlankton(Transform parent)
    {
        foreach (var place in places.Spread(PlanktonSpacing, PlanktonReach + 0.4f, 33))
        {
            var point = new SceneObject("Plankton", parent);
            point.Transform.Position = place;
            point.Transform.LocalScale = new Vector3(PlanktonReach * 2);
            point.Add<FoodSpawnPoint>();
        }
    }

    private static void AddCoins(Transform parent)
    {
        foreach (var place in places.Spread(CoinSpacing, 0.6f, 46))
        {
            AddCoin(parent, place, isHardPlace: !places.HasRoom(place, CoinRoom));
        }
    }

    /// <summary>Whoever looks into a cave or comes to a sight is to find something there.</summary>
    private static void AddTreasure(Transform parent)
    {
        foreach (var sight in ReefMap.Sights)
        {
            var middle = new Vector3(sight.X, 0, sight.Y);
            // Below the arch, and in the eye of the needles.
            if (IsOpen(middle, out var place)) { AddCoin(parent, place, isHardPlace: true); }
            AddRing(parent, middle);
        }
        // Nobody needs to be led into the one where the game begins.
        foreach (var plan in Caves.Plans[1..])
        {
            for (int i = -2; i <= 2; i++)
            {
                var inwards = Vector3.Transform(-Vector3.UnitZ, Angles.FromEuler(0, plan.Yaw + (i * 36))) * plan.Size * 0.5f;
                if (IsOpen(new Vector3(plan.Place.X, 0, plan.Place.Y) + inwards, out var place)) { AddCoin(parent, place, isHardPlace: true); }
            }
        }
    }

    /// <summary>On each side of a sight one coin, as near to it as there is room.</summary>
    private static void AddRing(Transform parent, Vector3 middle)
    {
        for (int side = 0; side < CoinsAtSight; side++)
        {
            for (float distance = 5; distance < 20; distance++)
            {
                var aside = Vector3.UnitZ.Rotate(side * 360f / CoinsAtSight, Vector3.UnitY) * distance;
                if (!IsOpen(middle + aside, out var place) || !places.HasRoom(place, 0.6f)) { continue; }
                AddCoin(parent, place, isHardPlace: true);
                break;
            }
        }
    }

    private static void AddCoin(Transform parent, Vector3 ground, bool isHardPlace)
    {
        var point = new SceneObject("Coin", parent);
        point.Transform.Position = ground + (Vector3.UnitY * Coins.Lift);
        point.Add(new ResourceSpawnPoint { isHardPlace = isHardPlace });
    }

    /// <summary>Each habitat has a zone in the open, and a second one beside it where there is room.</summary>
    private static void AddHabitats(Transform parent)
    {
        var random = new Random(43);
        AddHabitats(parent, static here => here is { Canyon: <= 0.5f, Garden: <= 0.5f }, HabitatSpacing, ZoneSide, random);
        AddHabitats(parent, static here => here.Canyon > 0.5f, CanyonHabitatSpacing, CanyonZoneSide, random);
        AddHabitats(parent, static here => here.Garden > 0.5f, GardenHabitatSpacing, GardenZoneSide, random);
    }

    private static void AddHabitats(Transform parent, Func<Shares, bool> belongs, float spacing, float side, Random random)
    {
        foreach (var place in places.Spread(spacing, 0, 37))
        {
            if (!belongs(ReefMap.SharesAt(new Vector2(place.X, place.Z)))) { continue; }
            if (FindZone(place, spacing / 4, side, random) is not { } middle || IsNearStart(middle, PeaceAroundStart)) { continue; }
            var habitat = new SceneObject("Habitat", parent);
            habitat.Transform.Position = middle;
            AddZone(habitat, middle, side, random);
            float angle = random.NextSingle() * MathF.Tau;
            var beside = middle + (new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * side);
            if (FindZone(beside, side / 4, side, random) is { } second && !IsNearStart(second, PeaceAroundStart)) { AddZone(habitat, second, side, random); }
            habitat.Add(new HabitatArea { IsCalm = IsNearStart(middle, CalmAroundStart) });
        }
    }

    private static bool IsNearStart(Vector3 place, float distance) => Vector2.Distance(Caves.Plans[0].Place, new Vector2(place.X, place.Z)) < distance;

    private static bool IsNearCave(Vector3 place, float distance) =>
        Array.Exists(Caves.Plans[1..], plan => Vector2.Distance(plan.Place, new Vector2(place.X, place.Z)) < distance);

    private static void AddZone(SceneObject habitat, Vector3 middle, float side, Random random)
    {
        var zone = habitat.AddChild("Patrol zone");
        zone.Transform.SetPose(middle, Angles.FromEuler(0, random.NextSingle() * 90));
        zone.Transform.LocalScale = new Vector3(side, 6, side);
        zone.Add<NPCPatrolZone>();
    }

    /// <summary>The middle of the square with the most room for creatures that can be found around a place, if there is enough.</summary>
    private static Vector3? FindZone(Vector3 place, float reach, float side, Random random)
    {
        const int Attempts = 12, Samples = 6;
        Vector3? best = null;
        int most = Samples * Samples / 2;
        for (int attempt = 0; attempt < Attempts; attempt++)
        {
            var middle = place + (new Vector3(random.NextSingle() - 0.5f, 0, random.NextSingle() - 0.5f) * reach * 2);
            int open = 0;
            for (int i = 0; i < Samples * Samples; i++)
            {
                var offset = (new Vector3(i % Samples, 0, i / Samples) / (Samples - 1)) - new Vector3(0.5f, 0, 0.5f);
                if (IsOpen(middle + (offset * side), out _)) { open++; }
            }
            if (open <= most || !IsOpen(middle, out var ground) || IsNearCave(middle, PeaceAroundCaves + (side / 2))) { continue; }
            most = open;
            best = ground;
        }
        return best;
    }

    private static bool IsOpen(Vector3 place, out Vector3 ground) => places.IsOpen(place, out ground);
}

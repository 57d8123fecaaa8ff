using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>Coins that lead to a sight to which a fish cannot swim straight on.</summary>
public class CoinLinesInTheReefTests : WorldTest
{
    /// <summary>Metres that a coin may be farther than if all of them divided the way evenly.</summary>
    private const float Leeway = 25;

    private readonly NavPath way = new();

    public static TheoryData<Vector2, Vector2> Journeys => new()
    {
        { new(89, 76), ReefMap.CanyonSquare },
        { new(165, 8), ReefMap.CanyonBend },
        { new(183, -86), ReefMap.CanyonSquare },
        { new(95, -117), ReefMap.CanyonBend },
    };

    private static Vector3 Place => ProjectContext.Container!.Resolve<PlayerModel>().movement.Position;

    /// <summary>Beside the line one more was laid each second, and the quest was done far from its sight. After a defeat the next one was 105 m away.</summary>
    [Theory, MemberData(nameof(Journeys))]
    public void Coins_lead_round_the_walls_of_the_canyon_and_lie_nowhere_else(Vector2 from, Vector2 sight)
    {
        Dice.Seed(1);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);
        PlayerManager.Required.deadpool = true;
        ProjectContext.Container!.Resolve<PlayerModel>().combat.detectability = 0;
        var trail = new SceneObject("Trail").Add(new Trail { Sight = sight, targetValue = new(8, 8) });
        Go(OnGround(from));
        trail.StartQuest();
        var far = new List<string>();
        for (int found = 0; found < 6; found++)
        {
            // It is beaten, and wakes where it came from.
            if (found == 4) { Go(OnGround(from)); }
            Frames(120);
            var next = trail.FindNearest(Place)!.Value;
            float share = WayTo(sight) / trail.CoinsLeft, metres = WayTo(new Vector2(next.X, next.Z));
            if (metres > share + Leeway) { far.Add($"coin {found}: {metres:0} m instead of {share:0} m"); }
            Go(next);
            Frames(60);
            trail.Find();
        }
        Assert.Equal([], far);
        Assert.All(trail.Laid, static coin => Assert.True(coin.IsOfLine, $"one more at {coin.Position:0}"));
    }

    private static Vector3 OnGround(Vector2 place) =>
        Navigation.FindNearest(new Vector3(place.X, 44, place.Y), 60, out var ground) ? ground.Position : throw new InvalidOperationException("There is no ground.");

    private static void Go(Vector3 place) => PlayerSpawner.Player!.Movement.Teleport(place + Vector3.UnitY, Quaternion.Identity);

    private float WayTo(Vector2 place)
    {
        Assert.True(Navigation.FindPath(OnGround(new Vector2(Place.X, Place.Z)), OnGround(place), NavAreas.All, way));
        return way.Length;
    }

    /// <summary>Tells where its coins are laid.</summary>
    private sealed class Trail : FindCoinsQuestBase
    {
        public List<ResourceSpawnPoint> Laid { get; } = [];

        public void Find() => OnPickCoin(ResourceOrigin.Forest);

        public override void LayCoin(ResourceSpawnPoint point)
        {
            Laid.Add(point);
            ResourceSpawner.Required.SpawnAt(point, ResourceType.Coin);
        }

        public override void ClearCoins(Func<ResourceSpawnPoint, bool> isThere) => ResourceSpawner.Required.Clear(ResourceType.Coin, isThere);

        protected override void BeforeStart() { }

        protected override void ShowTreasure(Vector3 place, int coins) { }
    }
}

using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// Puts into the text of its object where the nearest thing is that the quest asks for: the region, how far away, and on
/// which side of the picture, for there is no compass. Whoever has a wall before it is told how to get round that.
/// </summary>
public sealed class QuestRegion : Component
{
    /// <summary>Metres from the player within which a wall is in its way. Farther off it may come by.</summary>
    private const float CloseBy = 12;

    /// <summary>Over what is lower than this one swims, metres.</summary>
    private const float WallHeight = 7;

    /// <summary>Under a roof that is no higher than this one is in a cave, metres.</summary>
    private const float RoofHeight = 25;

    /// <summary>Metres of the way round a wall that are looked at together: it bends round every stone and ledge, over which one swims.</summary>
    private const float Outlook = 100;

    /// <summary>Metres above the ground from which whoever walks on it looks along the way: from its feet each bump would hide that.</summary>
    private const float EyeHeight = 1;

    /// <summary>Metres between the places on the way that are tried.</summary>
    private const float Step = 4;

    /// <summary>How far beside the ways on the ground the player and its goal may be, metres.</summary>
    private const float Reach = 15;

    /// <summary>No water is deeper, metres.</summary>
    private const float Depth = 100;

    /// <summary>Of a way that is so many times as long as the straight line one is told at once.</summary>
    private const float Detour = 1.6f;

    /// <summary>Whoever follows it is led on until no more than this is left of it: else it would be sent back to the wall.</summary>
    private const float RestOfDetour = 1.15f;

    /// <summary>Seconds. Whoever looks around sees the side change with the view.</summary>
    private const float RefreshTime = 0.5f;

    private readonly Timer refreshing = new(RefreshTime, Timer.StartState.Full);
    private readonly NavPath path = new();
    private PlayerModel player = null!;
    private bool isGoingRound;

    /// <summary>Where the text is read while the player swims on: it follows as long as this is open.</summary>
    public FoldingPanel? Card { get; init; }

    /// <summary>Shows what the text leads to, where the quest's own sign does not.</summary>
    public Image? Sign { get; init; }

    /// <summary>What the text leads to.</summary>
    public Vector3? Goal { get; private set; }

    public void Construct(PlayerModel playerModel) => player = playerModel;

    protected override void OnEnable()
    {
        // What is on the card is looked for as soon as somebody reads it.
        refreshing.SetToZero();
        if (Card is null) { Refresh(); }
        // Until then it says nothing: its words are still missing.
        else { SayNothing(); }
    }

    protected override void OnUpdate()
    {
        if (Card is not { TargetState: FoldingPanel.State.Opened })
        {
            refreshing.SetToZero();
            return;
        }
        refreshing.Tick(Time.Delta);
        if (!refreshing.Expired) { return; }
        refreshing.Restart();
        Refresh();
    }

    // Without Linq, which would have to be compiled when the first hint opens.
    private static string FindRegion(Vector3 place)
    {
        var shares = ReefMap.SharesAt(new Vector2(place.X, place.Z));
        var most = Region.Garden;
        for (var region = most; region <= Region.Deep; region++)
        {
            if (shares[region] > shares[most]) { most = region; }
        }
        return $"Map/{most}";
    }

    private void Refresh()
    {
        var words = SceneObject.Get<TextParameters>();
        var quest = QuestSpawner.Instance?.ActiveQuest;
        Goal = quest?.FindNearest(player.movement.Position);
        if (Sign is not null) { (Sign.Sprite, Sign.Enabled) = (quest?.NearestSprite, Goal is not null && quest?.NearestSprite is not null); }
        if (Goal is not { } place)
        {
            if (Card is null) { return; }
            if (quest is null) { SayNothing(); }
            else { SceneObject.Get<LocalisedLabel>().Term = "Quests/NoneInSight"; }
            return;
        }
        // The card has no room for it, and it takes a while to find out.
        if (Card is null) { words.Set("region", FindRegion(place), isTerm: true); }
        var way = place - player.movement.Position;
        words.Set("metres", $"{MathF.Max(MathF.Round(way.Length() / 5) * 5, 5):0}");
        var turn = FindWayRound(place);
        // The pointer shows straight through the wall: the card says that it means the way.
        if (Card is not null) { SceneObject.Get<LocalisedLabel>().Term = turn is not null ? "Quests/WayRound" : quest is FindCoinsQuest { IsAtLastCoin: true } ? "Quests/WayToLast" : "Quests/Way"; }
        var side = turn is { } bend
            ? (bend - player.movement.Position) with { Y = 0 }
            // As it is seen: what lies in the picture before the player is not behind anybody.
            : (CameraUtils.IsInPicture(place) ? place - CameraUtils.CameraPosition : way) with { Y = way.Y };
        words.Set("side", Sides.TermFor(side, player.movement.cameraForward), isTerm: true);
    }

    /// <summary>
    /// How far one sees along the way that leads out of a cave or round a wall. None in open water, where nobody keeps to
    /// the ways of those who live on the ground.
    /// </summary>
    private Vector3? FindWayRound(Vector3 goal)
    {
        var place = player.movement.Position;
        bool wasGoingRound = isGoingRound;
        isGoingRound = false;
        if (!IsBlocked(place, goal)
            // Whoever swims over a cave is not in it.
            || !FindGround(place, out var start) || IsBlocked(place, start.Position)
            || !FindGround(goal, out var end)
            || !Navigation.FindPath(start.Position, end.Position, NavAreas.All, path)) { return null; }
        // Whoever looks into a cave has no wall close by, and yet the way does not lead there.
        isGoingRound = path.Length > Vector3.Distance(place, goal) * (wasGoingRound ? RestOfDetour : Detour);
        if (!isGoingRound && !IsInCave(place) && !IsBeforeWall(place, goal)) { return null; }
        var lift = new Vector3(0, MathF.Max(place.Y - start.Position.Y, EyeHeight), 0);
        var eye = place with { Y = start.Position.Y + lift.Y };
        for (float ahead = MathF.Min(Outlook, path.Length); ahead > Step; ahead -= Step)
        {
            var seen = path.PointAt(ahead) + lift;
            if (!IsBlocked(eye, seen)) { return seen; }
        }
        return path.PointAt(Step) + lift;
    }

    /// <summary>Better nothing than a way to nowhere. Without its words the line is written anew as soon as there are some.</summary>
    private void SayNothing()
    {
        SceneObject.Get<TextParameters>().Clear();
        SceneObject.Get<Label>().Text = "";
    }

    /// <summary>Where the ways pass below whoever swims there, however high.</summary>
    private static bool FindGround(Vector3 place, out NavHit ground) =>
        Navigation.FindNearest(Physics.CastRay(place, -Vector3.UnitY, Depth, Layers.Solid, out var floor) ? floor.Point : place, Reach, out ground);

    private static bool IsInCave(Vector3 place) => Physics.CastRay(place, Vector3.UnitY, RoofHeight, Layers.Solid, out _);

    private static bool IsBeforeWall(Vector3 place, Vector3 goal)
    {
        var way = (goal - place) with { Y = 0 };
        var end = way.IsLonger(CloseBy) ? way.Normalized() * CloseBy : way;
        var lift = new Vector3(0, WallHeight, 0);
        return IsBlocked(place, place + end) && IsBlocked(place + lift, place + end + lift);
    }

    private static bool IsBlocked(Vector3 place, Vector3 goal)
    {
        var way = goal - place;
        return Physics.CastRay(place, way.Normalized(), way.Length() - 1, Layers.Solid, out _);
    }
}

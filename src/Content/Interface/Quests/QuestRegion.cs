using Shoalkin.Engine.Graphics;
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

    /// <summary>Metres of height over which one can swim.</summary>
    private const float WallHeight = 7;

    /// <summary>Metres up to a roof below which one is in a cave.</summary>
    private const float RoofHeight = 25;

    /// <summary>How many times as long as the straight line a way has to be for the player to be led round.</summary>
    private const float Detour = 1.6f;

    /// <summary>The same for whoever is led already, and would else be sent back to the wall.</summary>
    private const float RestOfDetour = 1.15f;

    /// <summary>Metres above its goal from which on one has swum onto what hides that, and not up to it.</summary>
    private const float Height = 3;

    /// <summary>Metres to where the way turns within which one looks for what comes next, and by which its goal may move.</summary>
    private const float Arrival = 5;

    /// <summary>Metres within which a wolf stays where it is, also while it leaps or pushes against a bank.</summary>
    private const float Standing = 2;

    /// <summary>Seconds.</summary>
    private const float RefreshTime = 0.5f;

    /// <summary>Degrees by which the view turns until the side is told anew, without waiting for that.</summary>
    private const float Turn = 10;

    private readonly Timer refreshing = new(RefreshTime, Timer.StartState.Full);
    private readonly WayRound wayRound = new(Layers.Solid | LayerMask.Of(Layers.Border));
    private PlayerModel player = null!;
    private bool isGoingRound;

    /// <summary>Where the way turns first, if the player is led round something.</summary>
    private Vector3? bend;

    /// <summary>The goal to which that way leads.</summary>
    private Vector3 aim;

    /// <summary>Where the player and its goal were when the way was thought over.</summary>
    private (Vector3 Place, Vector3 Goal)? last;

    /// <summary>What the text leads to.</summary>
    private Vector3? target;

    /// <summary>Which way the player looked when the side was told.</summary>
    private Vector3 view;

    /// <summary>The open card sends the player round a wall: no sign is to point through that.</summary>
    public static bool IsLeadingRound { get; private set; }

    /// <summary>Where the text is read while the player swims on: it follows as long as this is open.</summary>
    public FoldingPanel? Card { get; init; }

    /// <summary>Shows what the text leads to, where the quest's own sign does not.</summary>
    public Image? Sign { get; init; }

    /// <summary>The player's own: where the help is read the picture is that of a menu.</summary>
    private static Camera? Eye => (PlayerSpawner_Legacy.Player.OrNull()?.PersonCamera ?? PlayerSpawner.Player.OrNull()?.PersonCamera).OrNull()?.SceneObject.Get<Camera>();

    public void Construct(PlayerModel playerModel) => player = playerModel;

    /// <summary>What the player has to follow, if it is led round a wall.</summary>
    public NavPath? FindPath() =>
        QuestSpawner.Instance?.ActiveQuest?.FindNearest(player.movement.Position) is { } goal && FindWayRound(goal) is not null ? wayRound.Path : null;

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
        if (refreshing.Expired)
        {
            refreshing.Restart();
            Refresh();
        }
        else if (target is { } place && Angles.Between(view, player.movement.cameraForward) > Turn) { TellSide(place); }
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
        target = quest?.FindNearest(player.movement.Position);
        if (Sign is not null) { (Sign.Sprite, Sign.Enabled) = (quest?.NearestSprite, target is not null && quest?.NearestSprite is not null); }
        if (target is not { } place)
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
        // On the map, which is opened beside a longer text, one sees where the goal itself is.
        if (Card is null) { bend = null; }
        else if (!IsStanding(place))
        {
            if (!IsOnWayTo(bend, place)) { bend = FindWayRound(place); }
            last = (player.movement.Position, place);
        }
        aim = place;
        if (Card is not null)
        {
            IsLeadingRound = bend is not null;
            SceneObject.Get<LocalisedLabel>().Term = IsLeadingRound ? "Quests/WayRound" : "Quests/Way";
        }
        TellSide(place);
    }

    private void TellSide(Vector3 place)
    {
        view = player.movement.cameraForward;
        var way = place - player.movement.Position;
        var side = bend is { } turn
            ? turn - player.movement.Position
            // As it is seen: what lies in the picture before the player is not behind anybody.
            : (Eye is { } eye && CameraUtils.IsInPictureOf(eye, place) ? place - eye.Transform.Position : way) with { Y = way.Y };
        // A wolf cannot rise to what lies uphill.
        if (PlayerSpawner_Legacy.Player.Exists()) { side.Y = 0; }
        SceneObject.Get<TextParameters>().Set("side", Sides.TermFor(side, view), isTerm: true);
    }

    /// <summary>On the ground a step hides the goal or shows it: the wolf was sent now to that and now round the hill. A fish needs each metre to get round a rock.</summary>
    private bool IsStanding(Vector3 goal) =>
        PlayerSpawner_Legacy.Player.Exists() && last is { } then && (player.movement.Position - then.Place).IsShorter(Standing) && (goal - then.Goal).IsShorter(Arrival);

    /// <summary>Else the way would lead round the other side of a rock every few metres.</summary>
    private bool IsOnWayTo(Vector3? turn, Vector3 goal)
    {
        var place = player.movement.Position;
        return turn is { } next && (goal - aim).IsShorter(Arrival) && ((next - place) with { Y = 0 }).IsLonger(Arrival)
            && !wayRound.IsBlocked(place, next) && wayRound.IsBlocked(place, goal);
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
        if (!wayRound.IsBlocked(place, goal)) { return null; }
        bool isAboveIt = place.Y > goal.Y + Height && (goal - place).IsShorter(RoofHeight);
        if (!wayRound.Find(place, goal))
        {
            if (!isAboveIt || wayRound.FindWayDown(place, goal, player.movement.Forward, last: null) is not { } edge) { return null; }
            isGoingRound = true;
            // Whoever has nearly got there is to swim on until it is off the roof.
            return edge + ((edge - place).Normalized() * Arrival);
        }
        // Whoever looks into a cave has no wall close by, and yet the way does not lead there.
        isGoingRound = wayRound.Path.Length > Vector3.Distance(place, goal) * (wasGoingRound ? RestOfDetour : Detour);
        if (isAboveIt) { return wayRound.FindLowBend(place, goal); }
        return isGoingRound || IsInCave(place) || IsBeforeWall(place, goal) ? wayRound.FindBend(place) : null;
    }

    /// <summary>Better nothing than a way to nowhere. Without its words the line is written anew as soon as there are some.</summary>
    private void SayNothing()
    {
        SceneObject.Get<TextParameters>().Clear();
        SceneObject.Get<Label>().Text = "";
    }

    private static bool IsInCave(Vector3 place) => Physics.CastRay(place, Vector3.UnitY, RoofHeight, Layers.Solid, out _);

    private bool IsBeforeWall(Vector3 place, Vector3 goal)
    {
        var way = (goal - place) with { Y = 0 };
        var end = way.IsLonger(CloseBy) ? way.Normalized() * CloseBy : way;
        var lift = new Vector3(0, WallHeight, 0);
        return wayRound.IsBlocked(place, place + end) && wayRound.IsBlocked(place + lift, place + end + lift);
    }
}

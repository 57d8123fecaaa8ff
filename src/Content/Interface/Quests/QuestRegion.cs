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
    /// <summary>Metres of rock that a fish swims over, without being led round.</summary>
    private const float Ledge = 5;

    /// <summary>Metres, and parts of the straight way, that a wolf goes farther to get round trees without being told.</summary>
    private const float Detour = 2, Winding = 0.03f;

    /// <summary>Metres to where the way turns within which one looks for what comes next, and by which its goal may move.</summary>
    private const float Arrival = 5;

    /// <summary>Metres within which a wolf stays where it is, also while it leaps or pushes against a bank.</summary>
    private const float Standing = 2;

    /// <summary>Seconds.</summary>
    private const float RefreshTime = 0.5f;

    /// <summary>Degrees by which the view turns until the side is told anew, without waiting for that.</summary>
    private const float Turn = 10;

    private readonly Timer refreshing = new(RefreshTime, Timer.StartState.Full);
    private PlayerModel player = null!;

    /// <summary>Where the way turns first, if the player is led round something.</summary>
    private Vector3? bend;

    /// <summary>The goal to which that way leads.</summary>
    private Vector3? aim;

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

    /// <summary>A wolf goes round whatever it cannot walk up.</summary>
    private WayRound WayRound => field ??= new(Layers.Solid | LayerMask.Of(Layers.Border))
    {
        Climb = PlayerSpawner_Legacy.Player.Exists() ? 0 : Ledge,
        Girth = 0.5f,
    };

    public void Construct(PlayerModel playerModel) => player = playerModel;

    /// <summary>What the player has to follow from where it is, if it is led round a wall.</summary>
    public NavPath? FindPath()
    {
        (aim, bend) = (null, null);
        return QuestSpawner.Instance?.ActiveQuest?.FindNearest(player.movement.Position) is { } goal && FindBend(goal) is not null ? WayRound.Path : null;
    }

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
        // On the map, which is opened beside a longer text, one sees where the goal itself is.
        if (Card is null) { bend = null; }
        else if (!IsStanding(place))
        {
            bend = FindBend(place);
            last = (player.movement.Position, place);
        }
        // Whoever looks up only now and then has to know how far to go until it turns.
        float way = ((bend ?? place) - player.movement.Position).Length();
        words.Set("metres", $"{MathF.Max(MathF.Round(way / 5) * 5, 5):0}");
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
        // A wolf cannot rise to what lies uphill, and a fish follows the ground on its way.
        if (PlayerSpawner_Legacy.Player.Exists() || bend is not null) { side.Y = 0; }
        SceneObject.Get<TextParameters>().Set("side", Sides.TermFor(side, view), isTerm: true);
    }

    /// <summary>On the ground a step hides the goal or shows it: the wolf was sent now to that and now round the hill. A fish needs each metre to get round a rock.</summary>
    private bool IsStanding(Vector3 goal) =>
        PlayerSpawner_Legacy.Player.Exists() && last is { } then && (player.movement.Position - then.Place).IsShorter(Standing) && (goal - then.Goal).IsShorter(Arrival);

    /// <summary>Where to go first to a goal that is hidden: as far along the shortest way there as one can go straight on.</summary>
    private Vector3? FindBend(Vector3 goal)
    {
        var place = player.movement.Position;
        if (WayRound.IsStraight(place, goal, Ledge)) { return null; }
        // Another way might lead round the other side of a rock. A wolf would be led across a ravine.
        if (PlayerSpawner_Legacy.Player.OrNull() is null && aim is { } same && (goal - same).IsShorter(Arrival))
        {
            if (WayRound.FindNext(place) is { } next) { return next; }
            if (bend is { } turn && ((turn - place) with { Y = 0 }).IsLonger(Arrival) && WayRound.IsStraight(place, turn, height: 1)) { return turn; }
        }
        aim = WayRound.Find(place, goal) ? goal : null;
        if (aim is not null)
        {
            bool isNearlyStraight = PlayerSpawner_Legacy.Player.Exists() && WayRound.Path.Length < (Vector3.Distance(place, goal) * (1 + Winding)) + Detour;
            return isNearlyStraight ? null : WayRound.FindNext(place) ?? WayRound.FindBend(place);
        }
        // Whoever has nearly got there is to swim on until it is off the roof.
        return WayRound.FindWayDown(place, goal, player.movement.Forward, last: null) is { } edge ? edge + ((edge - place).Normalized() * Arrival) : null;
    }

    /// <summary>Better nothing than a way to nowhere. Without its words the line is written anew as soon as there are some.</summary>
    private void SayNothing()
    {
        SceneObject.Get<TextParameters>().Clear();
        SceneObject.Get<Label>().Text = "";
    }
}

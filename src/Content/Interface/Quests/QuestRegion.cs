using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// Puts into the text of its object where the nearest thing is that the quest asks for: the region, how far away, and on
/// which side of the picture. Whoever has a wall before it is told how to get round that.
/// </summary>
public sealed class QuestRegion : Component
{
    /// <summary>Seconds.</summary>
    private const float RefreshTime = 0.5f;

    /// <summary>Degrees by which the view turns until the side is told anew, without waiting for that.</summary>
    private const float Turn = 10;

    /// <summary>Metres to which ways are rounded.</summary>
    private const float Step = 5;

    private readonly Timer refreshing = new(RefreshTime, Timer.StartState.Full);
    private PlayerModel player = null!;

    /// <summary>Where the way turns first, if the player is led round something.</summary>
    private Vector3? bend;

    /// <summary>What the text leads to.</summary>
    private Vector3? target;

    /// <summary>Of the quest, when that was looked for.</summary>
    private float progress;

    /// <summary>Which way the player looked when the side was told.</summary>
    private Vector3 view;

    /// <summary>The open card sends the player round a wall: no sign is to point through that.</summary>
    public static bool IsLeadingRound { get; private set; }

    /// <summary>The open card sends the player up or down.</summary>
    public static bool IsLeadingUpOrDown { get; private set; }

    /// <summary>The one on the quest's card.</summary>
    public static QuestRegion? OfCard => QuestPanel.Instance?.SceneObject.FindInChildren<QuestRegion>(inactive: true);

    /// <summary>Where the text is read while the player swims on: it follows as long as this is open.</summary>
    public FoldingPanel? Card { get; init; }

    /// <summary>Shows what the text leads to, where the quest's own sign does not.</summary>
    public Image? Sign { get; init; }

    /// <summary>Turns to where the player has to go now, also while that is led round something.</summary>
    public Image? Needle { get; init; }

    /// <summary>The player's own: where the help is read the picture is that of a menu.</summary>
    private Camera? Eye => Way.Player?.PersonCamera.OrNull()?.SceneObject.Get<Camera>();

    /// <summary>The help tells the same way as the card.</summary>
    private QuestWay Way => field ??= Card is null && OfCard is { } card ? card.Way : PlayerSpawner_Legacy.Player.Exists() ? new WalkersWay() : new SwimmersWay();

    public void Construct(PlayerModel playerModel) => player = playerModel;

    /// <summary>What the player has to follow from where it is, if it is led round a wall.</summary>
    public NavPath? FindPath() =>
        QuestSpawner.Instance?.ActiveQuest?.FindNearest(player.movement.Position) is { } goal ? Way.FindPath(player.movement, goal) : null;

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
            IsLeadingUpOrDown = false;
            refreshing.SetToZero();
            // Whoever reads it again may be anywhere by then.
            if (target is not null) { Way.Forget(); }
            return;
        }
        refreshing.Tick(Time.Delta);
        // Whoever has picked up a coin is not to read of that any more.
        float done = QuestSpawner.Instance?.ActiveQuest?.CurProgress ?? 0;
        if (refreshing.Expired || done != progress)
        {
            progress = done;
            refreshing.Restart();
            Refresh();
        }
        else if (target is { } place && Angles.Between(view, player.movement.cameraForward) > Turn) { TellSide(place); }
        TurnNeedle();
    }

    /// <summary>A quest that is done leads nowhere any more.</summary>
    protected override void OnDisable()
    {
        if (Card is not null) { IsLeadingRound = IsLeadingUpOrDown = false; }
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
        quest!.Turn = bend = Way.FindTurn(player.movement, place);
        float way = ((bend ?? place) - player.movement.Position).Length() + (bend is null ? 0 : Way.Rest);
        words.Set("metres", $"{MathF.Max(MathF.Round(way / Step) * Step, Step):0}");
        if (Card is not null)
        {
            IsLeadingRound = bend is not null;
            SceneObject.Get<LocalisedLabel>().Term = "Quests/Way";
        }
        TellSide(place);
    }

    /// <summary>As it is seen: what lies in the picture before the player is not behind anybody.</summary>
    private Vector3 FindSide(Vector3 place)
    {
        var way = (bend ?? place) - player.movement.Position;
        return bend is null && Eye is { } eye && CameraUtils.IsInPictureOf(eye, place) ? (place - eye.Transform.Position) with { Y = way.Y } : way;
    }

    /// <summary>What lies above or below is to no side.</summary>
    private void TurnNeedle()
    {
        if (Needle is null) { return; }
        Needle.Enabled = target is not null && !IsLeadingUpOrDown;
        if (target is not { } place) { return; }
        float angle = Angles.Delta(Angles.HeadingOf(player.movement.cameraForward), Angles.HeadingOf(FindSide(place)));
        Needle.Transform.LocalRotation = Angles.FromEuler(0, 0, -angle);
    }

    private void TellSide(Vector3 place)
    {
        view = player.movement.cameraForward;
        var side = FindSide(place);
        // A fish follows the ground on its way. Where it would soon reach that, it gets down a slope only by swimming on.
        if (!Way.CanRise || bend is not null || (side.Y < 0 && DepthLimit.FindWayLeft(player.movement, isForRise: false) < -side.Y / 2)) { side.Y = 0; }
        string term = Sides.TermFor(side, view);
        IsLeadingUpOrDown = Card is not null && term is ("Map/Above" or "Map/Below");
        SceneObject.Get<TextParameters>().Set("side", term, isTerm: true);
    }

    /// <summary>Better nothing than a way to nowhere. Without its words the line is written anew as soon as there are some.</summary>
    private void SayNothing()
    {
        IsLeadingUpOrDown = false;
        SceneObject.Get<TextParameters>().Clear();
        SceneObject.Get<Label>().Text = "";
    }
}

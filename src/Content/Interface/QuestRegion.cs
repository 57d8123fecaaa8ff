using System.Linq;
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
    /// <summary>A turn of the way that is nearer than this is as good as taken, metres.</summary>
    private const float Taken = 3;

    /// <summary>How far above its ground the player may be, metres.</summary>
    private const float Reach = 7;

    private readonly Timer refreshing = new(1, Timer.StartState.Full);
    private readonly NavPath path = new();
    private PlayerModel player = null!;

    /// <summary>Where the text is read while the player swims on: it follows as long as this is open.</summary>
    public FoldingPanel? Card { get; init; }

    public void Construct(PlayerModel playerModel) => player = playerModel;

    protected override void OnEnable()
    {
        // What is on the card is looked for as soon as somebody reads it.
        refreshing.SetToZero();
        if (Card is null) { Refresh(); }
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

    private static string FindRegion(Vector3 place)
    {
        var shares = ReefMap.SharesAt(new Vector2(place.X, place.Z));
        return $"Map/{Enum.GetValues<Region>().MaxBy(region => shares[region])}";
    }

    private void Refresh()
    {
        var words = SceneObject.Get<TextParameters>();
        if (!QuestSpawner.Exists || QuestSpawner.Instance.ActiveQuest?.FindNearest(player.movement.Position) is not { } place)
        {
            if (Card is null) { return; }
            // Better nothing than a way to nowhere.
            words.Clear();
            SceneObject.Get<Label>().Text = "";
            return;
        }
        // The card has no room for it, and it takes a while to find out.
        if (Card is null) { words.Set("region", FindRegion(place), isTerm: true); }
        var way = place - player.movement.Position;
        words.Set("metres", $"{MathF.Max(MathF.Round(way.Length() / 5) * 5, 5):0}");
        var side = FindTurn(place) is { } turn
            ? (turn - player.movement.Position) with { Y = 0 }
            // As it is seen: what lies between the eye and the player is not behind anybody.
            : place - CameraUtils.CameraPosition;
        words.Set("side", Sides.TermFor(side, player.movement.cameraForward), isTerm: true);
    }

    /// <summary>Where the way turns next that leads round the walls, as out of a cave; none where there is none before the goal.</summary>
    private Vector3? FindTurn(Vector3 goal)
    {
        var place = player.movement.Position;
        var way = goal - place;
        bool isWalled = Physics.CastRay(place, way.Normalized(), way.Length() - 1, Layers.Solid, out _);
        if (!isWalled || !Navigation.FindNearest(place, Reach, out var start) || !Navigation.FindNearest(goal, Reach, out var end)
            || !Navigation.FindPath(start.Position, end.Position, NavAreas.All, path)) { return null; }
        foreach (var corner in path.Corners)
        {
            if (((corner - place) with { Y = 0 }).IsLonger(Taken)) { return corner; }
        }
        return null;
    }
}

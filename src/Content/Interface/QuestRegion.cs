using System.Linq;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// Puts into the text of its object where the nearest thing is that the quest asks for: the region, how far away, and on
/// which side of the picture, for there is no compass.
/// </summary>
public sealed class QuestRegion : Component
{
    private readonly Timer refreshing = new(1, Timer.StartState.Full);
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
        // As it is seen: what lies between the eye and the player is not behind anybody.
        words.Set("side", Sides.TermFor(place - CameraUtils.CameraPosition, player.movement.cameraForward), isTerm: true);
    }
}

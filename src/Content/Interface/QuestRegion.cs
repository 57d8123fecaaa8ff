using System.Linq;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>Puts the region where the nearest thing is that the quest asks for into the text of its object.</summary>
public sealed class QuestRegion : Component
{
    private PlayerModel player = null!;

    public void Construct(PlayerModel playerModel) => player = playerModel;

    protected override void OnEnable()
    {
        if (!QuestSpawner.Exists || QuestSpawner.Instance.ActiveQuest?.FindNearest(player.movement.Position) is not { } place) { return; }
        var shares = ReefMap.SharesAt(new Vector2(place.X, place.Z));
        SceneObject.Get<TextParameters>().Set("region", $"Map/{Enum.GetValues<Region>().MaxBy(region => shares[region])}", isTerm: true);
    }
}

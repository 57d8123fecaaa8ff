using System.Linq;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>Puts into the text of its object in which region and on which side the nearest thing is that the quest asks for.</summary>
public sealed class QuestRegion : Component
{
    /// <summary>As the map shows them, from its upper side clockwise.</summary>
    private static readonly string[] sides = ["North", "East", "South", "West"];

    private PlayerModel player = null!;

    public void Construct(PlayerModel playerModel) => player = playerModel;

    protected override void OnEnable()
    {
        if (!QuestSpawner.Exists || QuestSpawner.Instance.ActiveQuest?.FindNearest(player.movement.Position) is not { } place) { return; }
        var shares = ReefMap.SharesAt(new Vector2(place.X, place.Z));
        var words = SceneObject.Get<TextParameters>();
        words.Set("region", $"Map/{Enum.GetValues<Region>().MaxBy(region => shares[region])}", isTerm: true);
        var way = place - player.movement.Position;
        float quarter = MathF.Round(MathF.Atan2(way.X, way.Z) / (MathF.PI / 2));
        words.Set("side", $"Map/{sides[((int)quarter + 4) % 4]}", isTerm: true);
    }
}

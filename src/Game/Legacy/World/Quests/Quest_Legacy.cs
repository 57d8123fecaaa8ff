using System.Linq;

/// <summary>A quest of the older generation. How much it asks for goes by the level of that generation's player.</summary>
public abstract class Quest_Legacy : Quest
{
    protected override int PlayerLevel => PlayerManager_Legacy.Instance.level;

    protected static bool HasCompanion => AllySpawner.Instance.OrNull() is { PlayerHasCompanions: true };

    protected static Vector3? FindNearest(IEnumerable<IMapObject>? things, Vector3 place) =>
        things?.MinBy(thing => Vector3.DistanceSquared(thing.GetWorldPosition(), place))?.GetWorldPosition();

    protected void Complete() => CurProgress = MaxProgress;
}

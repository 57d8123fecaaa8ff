/// <summary>A quest of the older generation. How much it asks for goes by the level of that generation's player.</summary>
public abstract class Quest_Legacy : Quest
{
    protected override int PlayerLevel => PlayerManager_Legacy.Required.level;

    protected static bool HasCompanion => AllySpawner.Instance is { PlayerHasCompanions: true };

    /// <summary>Whoever is on its way out of the forest can no longer be helped.</summary>
    protected static Vector3? FindNearest(IEnumerable<IMapObject>? things, Vector3 place) =>
        FindNearest(PlacesOf(things ?? []), place);

    // Without Linq, which would have to be compiled when the first hint opens.
    protected static Vector3? FindNearest(IEnumerable<Vector3> places, Vector3 place)
    {
        Vector3? nearest = null;
        float least = float.PositiveInfinity;
        foreach (var open in places)
        {
            float distance = Vector3.DistanceSquared(open, place);
            if (distance >= least || !IsOpen(open)) { continue; }
            (nearest, least) = (open, distance);
        }
        return nearest;
    }

    protected void Complete() => CurProgress = MaxProgress;

    private static IEnumerable<Vector3> PlacesOf(IEnumerable<IMapObject> things)
    {
        foreach (var thing in things)
        {
            if (thing is not SquadSpawnData { needDestroy: true }) { yield return thing.GetWorldPosition(); }
        }
    }

    /// <summary>Nobody is sent into the land of a boss that still keeps the player out.</summary>
    private static bool IsOpen(Vector3 place) =>
        EnemySpawner_Legacy.Instance is not { IsBossBlocked: true } || BossZone.Instance is not { IsPlayerInside: false } zone || !zone.Contains(place);
}

/// <summary>A quest of the older generation. How much it asks for goes by the level of that generation's player.</summary>
public abstract class Quest_Legacy : Quest
{
    /// <summary>Metres around the land of a boss that what keeps the player out takes up.</summary>
    private const float barrier = 2;

    /// <summary>Whom the wolf has startled it can let calm down.</summary>
    private readonly QuestGoal<IMapObject> goal = new() { Patience = 10 };

    private readonly QuestGoal<FoodSpawner_Legacy.ItemSpawnData> meal = new();

    protected override int PlayerLevel => PlayerManager_Legacy.Required.level;

    /// <summary>What the player has in its mouth.</summary>
    protected static ItemTypeId? Carried => PlayerSpawner_Legacy.Player.OrNull() is { Picker: { HasPickedItem: true, PickedItem: { } item } } ? item.Id : null;

    protected static bool HasCompanion => AllySpawner.Instance is { PlayerHasCompanions: true };

    /// <summary>Whoever is on its way out of the forest can no longer be helped, and a heap that has been dug out only sinks.</summary>
    protected static bool IsInReach(IMapObject thing) => thing is not (SquadSpawnData { needDestroy: true } or HeapSpawner.HeapSpawnData { needDestroy: true }) && IsOpen(thing.GetWorldPosition());

    /// <summary>The player is on its way there.</summary>
    public static bool IsGoal(IMapObject thing) => QuestSpawner.Instance?.ActiveQuest is Quest_Legacy { IsInProgress: true } quest && quest.LeadsTo(thing);

    protected virtual bool LeadsTo(IMapObject thing) => goal.Chosen == thing;

    protected Vector3? FindNearest(IEnumerable<IMapObject>? things, Vector3 place) => FindNearest(things, place, out _);

    protected Vector3? FindNearest(IEnumerable<IMapObject>? things, Vector3 place, out IMapObject? nearest)
    {
        goal.Follow(place, Turn ?? goal.Chosen?.GetWorldPosition());
        foreach (var thing in things ?? [])
        {
            if (!IsInReach(thing)) { continue; }
            Offer(goal, thing, thing.GetWorldPosition() - place, FindDetour(thing), IsUseless(thing));
        }
        nearest = goal.Choose();
        NearestSprite = nearest is SquadSpawnData { allyScheme: { } ally } ? UIManager_Legacy.Instance?.GetAllySprite(ally) : null;
        return nearest?.GetWorldPosition();
    }

    private static void Offer<T>(QuestGoal<T> goal, T thing, Vector3 way, float detour = 0, bool isUseless = false) where T : class
    {
        var view = CameraUtils.MainCamera?.Transform.Forward ?? default;
        if (thing != goal.Chosen) { detour += FindTurnDetour(way, view); }
        goal.Offer(thing, way.Length(), detour, isUseless, IsAtHand(way, view));
    }

    /// <summary>Nothing can be done with it now.</summary>
    protected virtual bool IsUseless(IMapObject thing) => false;

    /// <summary>Metres that one would rather go to another.</summary>
    protected virtual float FindDetour(IMapObject thing) => 0;

    protected Vector3? FindFood(ItemTypeId food, Vector3 place)
    {
        meal.Follow(place, Turn ?? meal.Chosen?.GetPosition());
        foreach (var record in FoodSpawner_Legacy.Instance?.SpawnDatas ?? [])
        {
            var there = record.GetPosition();
            if (record.id == food && CanBeFound(record) && IsOpen(there)) { Offer(meal, record, there - place); }
        }
        NearestSprite = UIManager_Legacy.Instance?.GetItemSprite(food);
        return meal.Choose()?.GetPosition();
    }

    protected void Complete() => CurProgress = MaxProgress;

    /// <summary>Nobody is sent into the land of a boss that still keeps the player out.</summary>
    public static bool IsOpen(Vector3 place) =>
        EnemySpawner_Legacy.Instance is not { IsBossBlocked: true } || BossZone.Instance is not { IsPlayerInside: false } zone || !zone.Contains(place, barrier);

    /// <summary>What has just grown before the player's eyes is not to be seen yet, and what is far away is there by the time it comes.</summary>
    private static bool CanBeFound(FoodSpawner_Legacy.ItemSpawnData record) =>
        record.spawnedObject is { } item ? !item.IsHeld && record.CheckVisibility() : !record.CheckVisibility();
}

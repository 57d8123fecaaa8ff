/// <summary>
/// Knows what each hungry ally would like to have: something that grows not far from it, but not under its nose.
/// </summary>
public sealed class AllyDemandGenerator : Singleton<AllyDemandGenerator>
{
    /// <summary>
    /// One tally serves every call of ChooseDemand. It is cleared at the start of each and means
    /// nothing in between.
    /// </summary>
    private readonly Dictionary<ItemTypeId, int> foodCounts = [];

    public static event EventHandler<DemandChangedArgs>? DemandChanged;

    /// <summary>
    /// An ally stays in here from GenerateDemand until it gets a gift or its record goes.
    /// OnFoodSpawned reads it to keep later food at a distance too.
    /// </summary>
    public Dictionary<SquadSpawnData, ItemTypeId> AllyToDemand { get; } = [];

    /// <summary>
    /// The radii and the chance behind this follow the player's level and are read anew at each
    /// use, so a wish is judged by the level of that moment.
    /// </summary>
    private static AllyManager Tuning => AllyManager.Required;

    /// <summary>
    /// The wish is stored first, then the food is moved, and the event comes last, so listeners
    /// find both done. A second call for the same ally replaces its wish.
    /// </summary>
    public bool GenerateDemand(SquadSpawnData allySpawnData, bool isAllySpawnWithExcludeInGraphicRange)
    {
        var demand = ChooseDemand(allySpawnData);
        AllyToDemand[allySpawnData] = demand;
        ClearSurroundings(allySpawnData, demand, isAllySpawnWithExcludeInGraphicRange);
        DemandChanged?.Invoke(this, new DemandChangedArgs(allySpawnData, demand, isAllySpawnWithExcludeInGraphicRange));
        return true;
    }

    /// <summary>
    /// Only a call that finds a wish raises the event. An ally that was fed and whose record goes
    /// later is therefore announced once, and a skirmish ally, which has no wish, not at all.
    /// </summary>
    public void RemoveDemand(SquadSpawnData allySpawnData)
    {
        if (AllyToDemand.Remove(allySpawnData)) { DemandChanged?.Invoke(this, new DemandChangedArgs(allySpawnData, ItemTypeId.None, false)); }
    }

    protected override void OnSingletonInitialize()
    {
        // Allies that were there before the subscription below get their wish here, as their event
        // has already passed.
        if (AllySpawner.Instance is { } allies)
        {
            foreach (var record in allies.HungryAllySpawnDatas)
            {
                GenerateDemand(record, false);
            }
        }
        AllySpawner.AllySquadDataSpawned += OnAllySquadDataSpawned;
        AllySpawner.AllySquadDataUnspawned += OnAllySquadDataUnspawned;
        PlayerGiftGiver.GaveGift += OnGaveGift;
        FoodSpawner_Legacy.DataSpawned += OnFoodSpawned;
    }

    protected override void OnSingletonDestroy()
    {
        AllySpawner.AllySquadDataSpawned -= OnAllySquadDataSpawned;
        AllySpawner.AllySquadDataUnspawned -= OnAllySquadDataUnspawned;
        PlayerGiftGiver.GaveGift -= OnGaveGift;
        FoodSpawner_Legacy.DataSpawned -= OnFoodSpawned;
    }

    private ItemTypeId ChooseDemand(SquadSpawnData ally)
    {
        foodCounts.Clear();
        if (FoodSpawner_Legacy.Instance is { } larder)
        {
            foreach (var food in larder.SpawnDatas)
            {
                // The first member's place stands for the whole squad.
                bool isNear = (food.GetPosition() - ally.squadMembersData[0].position).IsShorter(Tuning.DemandRadius);
                if (isNear && Tuning.Demands.Contains(food.id)) { foodCounts[food.id] = foodCounts.GetValueOrDefault(food.id) + 1; }
            }
        }
        // Nothing suitable grows near by, so any permitted food will do.
        if (foodCounts.Count == 0) { return Tuning.Demands.Random(); }
        // With three of one food and one of another near by, a roll below the chance picks the
        // first kind. Otherwise both kinds are drawn from the tally as single entries, however
        // many pieces each has.
        bool isCommon = Dice.Float(0, 100) < Tuning.DemandMaxFoodChance;
        return isCommon ? foodCounts.Max(static food => food.Value).Key : foodCounts.Random().Key;
    }

    private static void ClearSurroundings(SquadSpawnData ally, ItemTypeId demand, bool outOfSight)
    {
        if (demand == ItemTypeId.None || FoodSpawner_Legacy.Instance is not { } larder) { return; }
        foreach (var food in larder.SpawnDatas)
        {
            if (food.id == demand) { MoveAway(food, ally, outOfSight); }
        }
    }

    private static void MoveAway(FoodSpawner_Legacy.ItemSpawnData food, SquadSpawnData ally, bool outOfSight)
    {
        var way = food.GetPosition() - ally.squadMembersData[0].position;
        // With a minimum of 25 and food 10 away, 15 are missing and the food is moved by that
        // much. At 25 or more it stays where it is.
        float missing = Tuning.MinDemandRadius - way.Length();
        if (missing > 0) { FoodSpawner_Legacy.Required.MoveFood(food, way with { Y = 0 }, missing, outOfSight); }
    }

    private void OnAllySquadDataSpawned(object? sender, AllySpawner.DataSpawnedEventArgs args)
    {
        // The event also comes for allies of a skirmish, which want no food. The spawner files a
        // hungry record before it raises the event, so this test can rely on the set.
        if (AllySpawner.Required.HungryAllySpawnDatas.Contains(args.squadSpawnData)) { GenerateDemand(args.squadSpawnData, args.excludeInGraphicRange); }
    }

    private void OnAllySquadDataUnspawned(object? sender, AllySpawner.DataUnspawnedEventArgs args) => RemoveDemand(args.squadSpawnData);

    /// <summary>Whatever it was.</summary>
    private void OnGaveGift(object? sender, PlayerGiftGiver.GiftEventArgs args)
    {
        if (args.npc.Squad is { } squad) { RemoveDemand(squad.SquadSpawnData); }
    }

    private void OnFoodSpawned(object? sender, FoodSpawner_Legacy.FoodDataSpawnedArgs args)
    {
        foreach (var (ally, demand) in AllyToDemand)
        {
            if (demand == args.foodSpawnData.id) { MoveAway(args.foodSpawnData, ally, outOfSight: true); }
        }
    }

    /// <param name="allySpawnData">Whose wish it is.</param>
    /// <param name="demand">None when it wants nothing any more.</param>
    /// <param name="isAllySpawnWithExcludeInGraphicRange">Nothing may change before the player's eyes.</param>
    public readonly record struct DemandChangedArgs(SquadSpawnData allySpawnData, ItemTypeId demand, bool isAllySpawnWithExcludeInGraphicRange);
}

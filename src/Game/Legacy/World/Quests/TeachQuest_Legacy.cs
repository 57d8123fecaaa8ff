/*
 * Counts the demands of a growing child that get satisfied while the quest runs, and shows the way
 * to whatever the current one needs. FindNearest reads the demand afresh on each call, so the goal
 * moves by itself from heap, prey or food to the child. Progress comes only from the two static
 * events, which BeforeStart and OnEnd must hook and unhook in pairs.
 */
using System.Linq;

/// <summary>To do what a growing child asks for, until it has grown up.</summary>
public sealed class TeachQuest_Legacy : Quest_Legacy
{
    public override bool CanBeStarted => base.CanBeStarted && HasGrowingChild;

    protected override int MaxTargetValueAvailable => TargetValueRange.Most;

    private static bool HasGrowingChild => FamilyManager_Legacy.Required.GrowingChild is not null;

    /// <summary>To what the child wants at the moment, and with that in the mouth to the child.</summary>
    public override Vector3? FindNearest(Vector3 place)
    {
        NearestSprite = null;
        if (FamilyManager_Legacy.Required.GrowingChild is not { CurDemand: { } demand } child) { return null; }
        if (demand == FamilyMemberDemandsController.DigDemandId) { return FindNearest(HeapSpawner.Instance?.SpawnDatas, place); }
        if (!FamilyMemberDemandsController.IsFoodDemand(demand))
        {
            var prey = FindNearest(EnemySpawner_Legacy.Instance?.SpawnDatas.Where(squad => squad.FindEnemy((enemy, _) => enemy.IsWanted(demand)) is not null), place);
            // Set after the search, because the inherited FindNearest overwrites NearestSprite.
            NearestSprite = UIManager_Legacy.Instance?.GetEnemySprite(demand);
            return prey;
        }
        // Parse throws on a name that is no ItemTypeId, so the other kinds of demand have to
        // return before this.
        var food = Enum.Parse<ItemTypeId>(demand);
        // With the food in the mouth only the child counts, and the result is null if it has no
        // body. With an empty mouth, a demand for Meat and none to be found, the way leads to a
        // simple squad instead.
        return Carried == food
            ? FamilySpawner_Legacy.Instance?.SaveDataToFamilyMember.GetValueOrDefault(child)?.Transform.Position
            : FindFood(food, place) ?? (food == ItemTypeId.Meat ? FindGame(place) : null);
    }

    /// <summary>Meat lies about only where somebody has hunted.</summary>
    private Vector3? FindGame(Vector3 place)
    {
        var game = FindNearest(EnemySpawner_Legacy.Instance?.SpawnDatas.Where(static squad => squad.IsSimple), place);
        NearestSprite = UIManager_Legacy.Instance?.GetItemSprite(ItemTypeId.Meat);
        return game;
    }

    protected override void BeforeStart()
    {
        FamilyMemberDemandsController.DemandSatisfied += OnDemandSatisfied;
        FamilyManager_Legacy.StageChanged += OnStageChanged;
    }

    protected override void OnEnd()
    {
        FamilyMemberDemandsController.DemandSatisfied -= OnDemandSatisfied;
        FamilyManager_Legacy.StageChanged -= OnStageChanged;
    }

    private void OnDemandSatisfied(object? sender, EventArgs args)
    {
        // Once no child is growing there is nothing left to count, so the quest is filled up at
        // whatever progress it had.
        if (HasGrowingChild) { CurProgress++; }
        else { Complete(); }
    }

    private void OnStageChanged(FamilyManager_Legacy.FamilyMemberData member)
    {
        if (member.schemeId == FamilyMemberScheme_Legacy.Id.ChildEndStage) { Complete(); }
    }
}

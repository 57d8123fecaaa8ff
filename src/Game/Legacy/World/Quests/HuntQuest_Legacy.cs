using System.Linq;

/// <summary>To meet certain enemies in a fight.</summary>
public abstract class HuntQuest_Legacy : Quest_Legacy
{
    /// <summary>The only animals with whom it counts, if there are any.</summary>
    public List<string> SchemeIds { get; init; } = [];

    public override bool CanBeStarted => base.CanBeStarted && FindPrey().Any();

    public override Vector3? FindNearest(Vector3 place)
    {
        var there = FindNearest(FindPrey(), place, out var nearest);
        // Not those who only go with it.
        NearestSprite = UIManager_Legacy.Instance?.GetEnemySprite((nearest as SquadSpawnData)?.FindEnemy(IsPrey));
        return there;
    }

    protected virtual bool IsWanted(EnemyScheme enemy) => SchemeIds.Count == 0 || SchemeIds.Contains(enemy.Id);

    /// <summary>The way may lead to it.</summary>
    protected virtual bool CanBeGoal(EnemyScheme enemy, int reinforce) => true;

    protected bool IsWanted(DamageTaker_Legacy target) =>
        target is NPCDamageTaker_Legacy && target.Find<NPC_Legacy>() is { EnemyScheme: { } enemy } && IsWanted(enemy);

    /// <summary>Nobody is sent to the boss unprepared.</summary>
    private IEnumerable<SquadSpawnData> FindPrey() =>
        (EnemySpawner_Legacy.Instance?.SpawnDatas ?? []).Where(squad => !squad.IsBossSquad && squad.FindEnemy(IsPrey) is not null);

    private bool IsPrey(EnemyScheme enemy, int reinforce) => IsWanted(enemy) && CanBeGoal(enemy, reinforce);
}

/// <summary>Allies and enemies spar until the player comes near enough to matter.</summary>
public sealed class SquadSkirmishState : SquadState_Legacy
{
    public Squad_Legacy AllySquad { get; private set; } = null!;

    public Squad_Legacy EnemySquad { get; private set; } = null!;

    /// <summary>It is time to fight in earnest.</summary>
    public bool NeedCombat => throw new NotImplementedException();

    public override void Update(float deltaTime, float time) => throw new NotImplementedException();

    public override Id GetId() => Id.Skirmish;

    protected override void OnEnter(DefaultStateEnterArgs enterArgs) => throw new NotImplementedException();

    protected override void OnExit() => throw new NotImplementedException();

    public sealed class StateEnterArgs(Squad_Legacy enemySquad, Squad_Legacy allySquad) : DefaultStateEnterArgs
    {
        public Squad_Legacy EnemySquad { get; } = enemySquad;

        public Squad_Legacy AllySquad { get; } = allySquad;
    }
}

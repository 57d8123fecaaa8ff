/// <summary>Leaves the world through a cave.</summary>
public sealed class SquadDisappearState : SquadState_Legacy
{
    public Cave? ChosenCave { get; private set; }

    public override void Update(float deltaTime, float time) => throw new NotImplementedException();

    public override Id GetId() => Id.Disappear;

    protected override void OnEnter(DefaultStateEnterArgs enterArgs) => throw new NotImplementedException();

    protected override void OnExit() => throw new NotImplementedException();

    public sealed class StateEnterArgs(Squad_Legacy? enemySquad, Squad_Legacy? allySquad) : DefaultStateEnterArgs
    {
        /// <summary>It leaves for itself, not out of a skirmish.</summary>
        public static readonly StateEnterArgs SoloLeave = new(null, null) { IsSoloLeave = true };

        public Squad_Legacy? EnemySquad { get; } = enemySquad;

        public Squad_Legacy? AllySquad { get; } = allySquad;

        public bool IsSoloLeave { get; private init; }
    }
}

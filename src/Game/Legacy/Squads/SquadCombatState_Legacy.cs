/// <summary>Fights the targets that its members are given.</summary>
public sealed class SquadCombatState_Legacy : SquadState_Legacy
{
    public override void Update(float deltaTime, float time) => throw new NotImplementedException();

    public override Id GetId() => Id.Combat;

    protected override void OnEnter(DefaultStateEnterArgs enterArgs) => throw new NotImplementedException();

    protected override void OnExit() => throw new NotImplementedException();
}

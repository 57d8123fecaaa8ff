/// <summary>Greets the player whom it has just joined.</summary>
public sealed class CompanionApproachOnJoinState : SquadState_Legacy
{
    public bool IsGreetingOver => throw new NotImplementedException();

    public override void Update(float deltaTime, float time) => throw new NotImplementedException();

    public override Id GetId() => Id.ApproachPlayerOnJoin;

    protected override void OnEnter(DefaultStateEnterArgs enterArgs) => throw new NotImplementedException();

    protected override void OnExit() => throw new NotImplementedException();
}

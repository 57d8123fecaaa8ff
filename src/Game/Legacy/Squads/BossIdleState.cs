/// <summary>A boss and its convoy stand at their posts.</summary>
public sealed class BossIdleState : SquadState_Legacy
{
    public override void Update(float deltaTime, float time) => throw new NotImplementedException();

    public override Id GetId() => Id.BossIdle;

    protected override void OnEnter(DefaultStateEnterArgs enterArgs) => throw new NotImplementedException();

    protected override void OnExit() => throw new NotImplementedException();
}

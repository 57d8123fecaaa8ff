/// <summary>A boss has had enough, and gathers its strength to leave.</summary>
public sealed class BossPrepareEscapeState : SquadState_Legacy
{
    public bool ReadyToEscape => throw new NotImplementedException();

    public override void Update(float deltaTime, float time) => throw new NotImplementedException();

    public override Id GetId() => Id.BossPrepareEscape;

    protected override void OnEnter(DefaultStateEnterArgs enterArgs) => throw new NotImplementedException();

    protected override void OnExit() => throw new NotImplementedException();
}

/// <summary>Thanks the player, and waits a moment.</summary>
public sealed class ExpressGratitudeState : SquadState_Legacy
{
    public bool IsGratitudeExpressed => throw new NotImplementedException();

    public override void Update(float deltaTime, float time) => throw new NotImplementedException();

    public override Id GetId() => Id.ExpressGratitudeState;

    protected override void OnEnter(DefaultStateEnterArgs enterArgs) => throw new NotImplementedException();

    protected override void OnExit() => throw new NotImplementedException();
}

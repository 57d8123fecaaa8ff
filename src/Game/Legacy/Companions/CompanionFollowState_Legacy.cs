/// <summary>Goes with the player.</summary>
public sealed class CompanionFollowState_Legacy : SquadState_Legacy
{
    public override void Update(float deltaTime, float time) => throw new NotImplementedException();

    public override Id GetId() => Id.FollowPlayer;

    protected override void OnEnter(DefaultStateEnterArgs enterArgs) => throw new NotImplementedException();

    protected override void OnExit() => throw new NotImplementedException();
}

/// <summary>Goes with the player.</summary>
public sealed class FamilyMemberFollowState : FamilyMemberState
{
    public override Id GetId() => Id.Follow;

    public override void Update(float deltaTime) => throw new NotImplementedException();

    protected override void OnEnter() => throw new NotImplementedException();

    protected override void OnExit() => throw new NotImplementedException();
}

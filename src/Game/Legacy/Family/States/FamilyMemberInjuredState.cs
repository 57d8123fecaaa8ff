/// <summary>Limps away from a fight.</summary>
public sealed class FamilyMemberInjuredState : FamilyMemberState
{
    public override Id GetId() => Id.Injured;

    public override void Update(float deltaTime) => throw new NotImplementedException();

    protected override void OnEnter() => throw new NotImplementedException();

    protected override void OnExit() => throw new NotImplementedException();
}

/// <summary>Strolls around a player who stays in one place.</summary>
public sealed class FamilyMemberWalkState : FamilyMemberState
{
    /// <summary>There is something else to do, and the last game is over.</summary>
    public bool ReadyToExit => throw new NotImplementedException();

    public override Id GetId() => Id.Walk;

    public override void Update(float deltaTime) => throw new NotImplementedException();

    protected override void OnEnter() => throw new NotImplementedException();

    protected override void OnExit() => throw new NotImplementedException();
}

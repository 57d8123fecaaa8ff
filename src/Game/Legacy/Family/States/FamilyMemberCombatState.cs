/// <summary>Fights beside the player, or growls from where it is safe.</summary>
public sealed class FamilyMemberCombatState : FamilyMemberState
{
    public override Id GetId() => Id.Combat;

    public override void Update(float deltaTime) => throw new NotImplementedException();

    protected override void OnEnter() => throw new NotImplementedException();

    protected override void OnExit() => throw new NotImplementedException();
}

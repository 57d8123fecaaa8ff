/// <summary>Watches the player dig.</summary>
public sealed class FamilyMemberLearnDigState : FamilyMemberState
{
    public override Id GetId() => Id.LearnDig;

    public override void Update(float deltaTime) => throw new NotImplementedException();

    protected override void OnEnter() => throw new NotImplementedException();

    protected override void OnExit() => throw new NotImplementedException();
}

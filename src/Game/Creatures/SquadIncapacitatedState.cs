/// <summary>A badly wounded member of the family limps away from the player.</summary>
public sealed class SquadIncapacitatedState : SquadState
{
    public override Id GetId() => Id.Incapacitated;

    public override void Update(float deltaTime, float time) => throw new NotImplementedException();

    protected override void OnEnter() => throw new NotImplementedException();
}

/// <summary>A member of the family accompanies the player.</summary>
public sealed class SquadEscortPlayerState : SquadState
{
    public override Id GetId() => Id.EscortingPlayer;

    public override void Update(float deltaTime, float time) => throw new NotImplementedException();

    protected override void OnEnter() => throw new NotImplementedException();
}

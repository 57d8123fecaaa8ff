/// <summary>A member of the family eats what it was given.</summary>
public sealed class SquadEatState : SquadState
{
    public bool HasFinishedEating { get; private set; }

    public override Id GetId() => Id.Eating;

    public override void Update(float deltaTime, float time) => throw new NotImplementedException();

    protected override void OnEnter() => throw new NotImplementedException();
}

/// <summary>Strolls around a player who stays in one place.</summary>
public sealed class CompanionWalkState : SquadState_Legacy
{
    /// <summary>How long it stays where it has gone.</summary>
    public Timer IdleTimer { get; } = new(0, Timer.StartState.Expired);

    public override void Update(float deltaTime, float time) => throw new NotImplementedException();

    public override Id GetId() => Id.WalkAroundPlayer;

    protected override void OnEnter(DefaultStateEnterArgs enterArgs) => throw new NotImplementedException();

    protected override void OnExit() => throw new NotImplementedException();
}

/// <summary>Sleeps beside the player.</summary>
public sealed class FamilyMemberSleepState(Vector3 positionToSleep) : FamilyMemberState
{
    public Vector3 PositionToSleep { get; } = positionToSleep;

    public bool IsAsleep { get; private set; }

    /// <summary>It is up again.</summary>
    public bool TimeToExitState { get; private set; }

    public override Id GetId() => Id.Sleep;

    /// <summary>Wakes it.</summary>
    public void ExitSleep() => throw new NotImplementedException();

    public override void Update(float deltaTime) => throw new NotImplementedException();

    protected override void OnEnter() => throw new NotImplementedException();

    protected override void OnExit() => throw new NotImplementedException();
}

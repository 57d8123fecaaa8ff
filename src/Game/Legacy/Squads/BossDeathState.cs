/// <summary>The last boss goes where it will die.</summary>
public sealed class BossDeathState : SquadState_Legacy
{
    /// <summary>It has arrived.</summary>
    public bool IsReadyToDie { get; set; }

    public override void Update(float deltaTime, float time) => throw new NotImplementedException();

    public override Id GetId() => Id.BossDeath;

    protected override void OnEnter(DefaultStateEnterArgs enterArgs) => throw new NotImplementedException();

    protected override void OnExit() => throw new NotImplementedException();
}

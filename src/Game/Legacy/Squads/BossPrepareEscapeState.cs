/// <summary>A boss has had enough, and gathers its strength to leave.</summary>
public sealed class BossPrepareEscapeState : SquadState_Legacy
{
    private readonly DefeatAnimation defeat = new();

    public override bool IsOver => defeat.IsOver;

    public override void Update(float deltaTime, float time) => defeat.Update();

    public override Id GetId() => Id.BossPrepareEscape;

    protected override void OnEnter(DefaultStateEnterArgs enterArgs) => defeat.Begin(Squad.AliveMembers[0]);

    protected override void OnExit() { }
}

/// <summary>Stands still and looks at the player.</summary>
public sealed class AllyWatchState : SquadState_Legacy
{
    public static event EventHandler? Entered;

    public override void Update(float deltaTime, float time) => throw new NotImplementedException();

    public override Id GetId() => Id.Watch;

    protected override void OnEnter(DefaultStateEnterArgs enterArgs) => throw new NotImplementedException();

    protected override void OnExit() => throw new NotImplementedException();
}
